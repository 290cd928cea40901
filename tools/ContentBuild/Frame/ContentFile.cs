namespace ContentBuild.Frame;

/// <summary>A source or a result of the build.</summary>
/// <param name="Path">Its place in the content tree, with forward slashes and extension: "art/people/wren.glb".</param>
/// <param name="DiskPath">Where its bytes lie.</param>
/// <param name="Origin">How a problem names it: "content/art/people/wren.glb".</param>
public sealed record ContentFile(string Path, string DiskPath, string Origin)
{
    /// <summary>The path without its extension.</summary>
    public string Address => Path[..^Extension.Length];

    /// <summary>The last part of the address.</summary>
    public string Name => System.IO.Path.GetFileNameWithoutExtension(Path);

    public string Extension => System.IO.Path.GetExtension(Path);

    public string ReadText() => File.ReadAllText(DiskPath);

    public byte[] ReadBytes() => File.ReadAllBytes(DiskPath);
}
