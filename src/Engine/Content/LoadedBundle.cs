using System.IO.Compression;

namespace Engine.Content;

/// <summary>A bundle whose files answer to their addresses in <see cref="Assets"/>, for as long as a handle needs it.</summary>
public sealed class LoadedBundle
{
    private const long LargestFile = 64 << 20;

    // All files together may unpack to this allowance plus so many times the archive's size.
    private const long Allowance = 16 << 20;
    private const int MostSwelling = 20;

    private readonly List<LoadedBundle> _loaded;
    private readonly AssetSource _source;

    internal LoadedBundle(Bundle bundle, string archivePath, List<LoadedBundle> loaded)
    {
        Bundle = bundle;
        ArchivePath = archivePath;
        _loaded = loaded;

        // Nothing is ever unpacked, and only what the catalogue lists is looked for.
        _source = new AssetSource(bundle.Files.Keys.Select(path => new AssetFile(path, () => Read(archivePath, bundle.Size, path))));
        Assets.Mount(_source);
        loaded.Add(this);
    }

    public Bundle Bundle { get; }

    public string Name => Bundle.Name;

    /// <summary>The paths of the scenes in it.</summary>
    public IEnumerable<string> ScenePaths => Bundle.Files.Where(file => file.Value == typeof(Scene).FullName).Select(file => file.Key);

    internal string ArchivePath { get; }

    internal int Users { get; set; }

    /// <summary>Takes it out now, whoever still holds a handle. What was loaded from it stays usable.</summary>
    public void Unload()
    {
        if (_loaded.Remove(this))
        {
            Assets.Unmount(_source);
        }
    }

    /// <summary>What a catalogue would say about an archive, but for its files' types. Any thread.</summary>
    internal static Bundle? Describe(string name, string archivePath)
    {
        try
        {
            using var archive = ZipFile.OpenRead(archivePath);
            var paths = archive.Entries.Select(entry => entry.FullName).Where(Storage.Files.IsPlainRelativePath).Distinct();
            return new Bundle { Name = name, Size = new FileInfo(archivePath).Length, Files = paths.ToDictionary(path => path, _ => "") };
        }
        catch (Exception failure) when (failure is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    internal void Release()
    {
        if (--Users == 0)
        {
            Unload();
        }
    }

    // Each read opens the archive anew: workers don't queue up, and no file stays open behind an asset.
    private static MemoryStream Read(string archivePath, long archiveSize, string path)
    {
        using var archive = ZipFile.OpenRead(archivePath);
        var entry = archive.GetEntry(path) ?? throw new FileNotFoundException($"Its bundle has no \"{path}\".");
        var unpacked = archive.Entries.Sum(each => (double)each.Length);
        if (entry.Length > LargestFile || unpacked > Allowance + (MostSwelling * archiveSize))
        {
            throw new InvalidDataException($"Its bundle of {archiveSize >> 10} KB would unpack to {(long)unpacked >> 20} MB.");
        }

        using var packed = entry.Open();
        var bytes = new byte[entry.Length];
        packed.ReadExactly(bytes);
        return new MemoryStream(bytes, writable: false);
    }
}
