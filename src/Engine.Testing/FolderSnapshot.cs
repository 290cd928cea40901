namespace Engine.Testing;

/// <summary>What a folder holds at one moment, to be put back later.</summary>
internal sealed class FolderSnapshot(string folder)
{
    private readonly Dictionary<string, (byte[] Bytes, DateTime Written)> _files =
        Files(folder).ToDictionary(path => path, path => (Read(path), File.GetLastWriteTimeUtc(path)));

    public void Restore()
    {
        Array.ForEach(Files(folder), File.Delete);
        foreach (var (path, (bytes, written)) in _files)
        {
            new FileInfo(path).Directory?.Create();
            File.WriteAllBytes(path, bytes);
            File.SetLastWriteTimeUtc(path, written);
        }
    }

    private static string[] Files(string folder) =>
        Directory.Exists(folder) ? Directory.GetFiles(folder, "*", SearchOption.AllDirectories) : [];

    // The game still has some of them open for writing, and shares its empty lock file with nobody.
    private static byte[] Read(string path) => new FileInfo(path).Length == 0
        ? []
        : new AssetFile(path, () => new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite)).ReadAllBytes();
}
