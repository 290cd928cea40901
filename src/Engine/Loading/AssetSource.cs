using System.Text;

namespace Engine.Loading;

/// <summary>A file by its path under the content folder, with "/" between the names, and a way to read it from any thread.</summary>
public sealed record AssetFile(string Path, Func<Stream> Open)
{
    public string Extension => System.IO.Path.GetExtension(Path);

    public string Address => Path[..^Extension.Length];

    /// <summary>It lies by itself on the disk for as long as the game runs.</summary>
    public bool IsLoose { get; private init; }

    public static AssetFile Under(string folder, string fullPath) =>
        new(System.IO.Path.GetRelativePath(folder, fullPath).Replace('\\', '/'), () => File.OpenRead(fullPath)) { IsLoose = true };

    public byte[] ReadAllBytes()
    {
        using var stream = Open();
        if (stream.CanSeek)
        {
            var bytes = new byte[stream.Length - stream.Position];
            stream.ReadExactly(bytes);
            return bytes;
        }

        using var copy = new MemoryStream();
        stream.CopyTo(copy);
        return copy.ToArray();
    }
}

/// <summary>A set of files that assets are loaded from: the packaged folder, a bundle. Any thread.</summary>
public interface IAssetSource
{
    IReadOnlyCollection<AssetFile> Files { get; }

    AssetFile? Find(string address);
}

/// <summary>
/// A fixed set of files. Each answers to its path with and without extension; without, plain text gives way to any other kind.
/// </summary>
public sealed class AssetSource : IAssetSource
{
    private readonly Dictionary<string, AssetFile> _byAddress = [];

    public AssetSource(IEnumerable<AssetFile> files)
    {
        Files = [.. files];
        foreach (var file in Files)
        {
            _byAddress[file.Path] = file;
            if (file.Extension is not (".json" or ".txt" or ".md") || !_byAddress.ContainsKey(file.Address))
            {
                _byAddress[file.Address] = file;
            }
        }
    }

    public IReadOnlyCollection<AssetFile> Files { get; }

    /// <summary>The files that a folder holds now; none when it is missing.</summary>
    public static AssetSource FromFolder(string? folder) => new(!Directory.Exists(folder)
        ? []
        : Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories).Select(path => AssetFile.Under(folder, path)));

    /// <summary>Files held in memory, each path with its extension.</summary>
    public static AssetSource FromTexts(params (string Path, string Text)[] files) =>
        new(files.Select(file => new AssetFile(file.Path, () => new MemoryStream(Encoding.UTF8.GetBytes(file.Text)))));

    public AssetFile? Find(string address) => _byAddress.GetValueOrDefault(address);
}
