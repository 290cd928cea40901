namespace Engine.Testing;

/// <summary>What a folder holds at one moment, to be put back later.</summary>
internal sealed class FolderSnapshot(string folder)
{
    private readonly Dictionary<string, (DateTime Used, DateTime Written, byte[] Bytes)> _files =
        Files(folder).ToDictionary(path => path, path => (File.GetLastAccessTimeUtc(path), File.GetLastWriteTimeUtc(path), Read(path)));

    public void Restore()
    {
        Array.ForEach(Files(folder), File.Delete);
        foreach (var (path, (used, written, bytes)) in _files)
        {
            new FileInfo(path).Directory?.Create();
            File.WriteAllBytes(path, bytes);
            File.SetLastWriteTimeUtc(path, written);
            File.SetLastAccessTimeUtc(path, used);
        }
    }

    private static string[] Files(string folder) =>
        Directory.Exists(folder) ? Directory.GetFiles(folder, "*", SearchOption.AllDirectories) : [];

    // The game still has some of them open for writing, and shares its empty lock file with nobody.
    private static byte[] Read(string path) => new FileInfo(path).Length == 0
        ? []
        : new AssetFile(path, () => new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite)).ReadAllBytes();
}
