/*
 * Turns addresses into files and files into assets, sharing one instance among those who load the
 * same file. Find asks the mounted sources before the packaged folder, and Import decodes under a
 * lock of the file's entry, so threads that want the same file wait for one result. Each import
 * holds its asset firmly until ReleaseUnused; from then on a weak reference hands out the same
 * instance while others still use it. Preload runs imports ahead of time along the names in
 * documents.
 */
using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine.Loading;

/// <summary>The session's sources, importers and loaded assets. Finding and importing are allowed from any thread.</summary>
internal sealed class AssetLibrary
{
    /// <summary>
    /// The key is the file object itself, not the record's value, so equal paths in two sources
    /// have separate entries.
    /// </summary>
    private readonly ConcurrentDictionary<AssetFile, Entry> _entries = new(ReferenceEqualityComparer.Instance);
    private readonly ConditionalWeakTable<IObjectSource, SceneObject> _templates = [];
    private readonly Lazy<Dictionary<string, IAssetImporter>> _importers = new(FindImporters);
    /// <summary>
    /// Replaced as a whole and not altered in place, so a search on another thread keeps walking
    /// the array it began with.
    /// </summary>
    private IAssetSource[] _mounted = [];

    public IAssetSource Packaged { get; } = AssetSource.FromFolder(Session.Current.Options.DataFolder);

    public IEnumerable<Asset> Loaded => _entries.Values.Select(entry => entry.Asset).OfType<Asset>();

    public IEnumerable<AssetFile> Files => _mounted.Append(Packaged).SelectMany(source => source.Files);

    public void Mount(IAssetSource source) => _mounted = [source, .. _mounted];

    public void Unmount(IAssetSource source)
    {
        _mounted = Array.FindAll(_mounted, mounted => mounted != source);
        foreach (var file in source.Files)
        {
            // Otherwise the entry would go on holding an asset of the removed source until the
            // next release. Mounted again, the same file is decoded anew.
            _entries.TryRemove(file, out _);
        }
    }

    public AssetFile? Find(string address)
    {
        foreach (var source in _mounted)
        {
            if (source.Find(address) is { } file)
            {
                return file;
            }
        }

        return Packaged.Find(address);
    }

    public Asset Import(AssetFile file)
    {
        // Racing threads may create two entries, but GetOrAdd gives both the one that was stored,
        // so they lock the same object.
        var entry = _entries.GetOrAdd(file, static _ => new Entry());
        lock (entry)
        {
            var asset = entry.Asset.Alive() ?? Decode(file);
            // Also done for an asset found through the weak reference, which thereby becomes firm
            // again.
            entry.Hold(asset);
            return asset;
        }
    }

    public SceneObject TemplateOf(IObjectSource source)
    {
        if (!_templates.TryGetValue(source, out var template) || template == null)
        {
            template = source.Build();
            _templates.AddOrUpdate(source, template);
        }

        return template;
    }

    /// <summary>Throws when one of the wanted files can't be read; a broken file that they only name is reported when it is used.</summary>
    public List<Asset> Preload(string[] addresses)
    {
        // Documents that name each other would otherwise keep the loop below going for ever.
        var seen = new HashSet<string>(addresses);
        var all = addresses.Select(Find).OfType<AssetFile>().Select(Import).ToList();
        IEnumerable<Asset?> level = [.. all];
        // Goes one level deeper each round: if A names B and C, and C names A and D, the rounds
        // import B and C, then D; A is seen already. ToArray runs the filter just once, because
        // seen.Add changes the set.
        while (level.OfType<Document>().SelectMany(FilesNamedBy).Where(seen.Add).ToArray() is [_, ..] named)
        {
            // The caller works along and never waits for a worker to come free, so many preloads at once can't starve the pool.
            var next = new Asset?[named.Length];
            var options = new ParallelOptions { MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount / 2) };
            Parallel.For(0, named.Length, options, i => next[i] = TryImport(named[i]));
            all.AddRange(next.OfType<Asset>());
            level = next;
        }

        return all;
    }

    public void ReleaseUnused()
    {
        foreach (var entry in _entries.Values)
        {
            entry.LetGo();
        }

        // Doesn't wait for the collection, so until it has run, an import can still find a
        // released asset and hold it again.
        GC.Collect(2, GCCollectionMode.Forced, blocking: false);
    }

    private static Dictionary<string, IAssetImporter> FindImporters()
    {
        var importers = new Dictionary<string, IAssetImporter>(StringComparer.OrdinalIgnoreCase);
        foreach (var type in TypeRegistry.AllTypes.Where(typeof(IAssetImporter).IsAssignableFrom))
        {
            foreach (var extension in type.GetCustomAttribute<AssetImporterAttribute>()?.Extensions ?? [])
            {
                // Of two importers for one extension, the later type wins.
                importers[extension] = (IAssetImporter)AuthoredShape.Of(type).Create();
            }
        }

        return importers;
    }

    // A template may make an address of a parameter, as in "art/places/walk_{block}"; only its user knows which.
    private IEnumerable<string> FilesNamedBy(Document document) => document.Dependencies.Concat(
        from use in document.Root.Descendants("object")
        let address = use.Attribute("from")?.Value
        where address is not null && Find(address) is { Extension: ".xml" }
        let template = TryImport(address) as Document
        where template is { Root.HasAttributes: true }
        from placed in template.PlacedFor(use)
        select placed);

    private Asset? TryImport(string address)
    {
        try
        {
            return Find(address) is { } file ? Import(file) : null;
        }
        catch (AssetException)
        {
            return null;
        }
    }

    private Asset Decode(AssetFile file)
    {
        try
        {
            var asset = _importers.Value.TryGetValue(file.Extension, out var importer)
                ? importer.Import(file)
                : new TextAsset(file.ReadAllBytes());
            asset.Address = file.Address;
            // Without a name from the importer, "art/tree.png" is called "tree", since the address
            // has lost its extension.
            asset.Name = asset.Name is "" ? Path.GetFileName(file.Address) : asset.Name;
            return asset;
        }
        catch (Exception failure) when (failure is not AssetException)
        {
            throw new AssetException($"{file.Path} can't be read: {failure.Message}", failure);
        }
    }

    /// <summary>Holds its asset firmly from each load until the next release, and after that only while others do.</summary>
    private sealed class Entry
    {
        private readonly WeakReference<Asset?> _weak = new(null);
        private Asset? _firm;

        /// <summary>
        /// After LetGo the weak reference answers until the garbage collector has taken the asset.
        /// </summary>
        public Asset? Asset => _firm.Alive() ?? (_weak.TryGetTarget(out var asset) ? asset.Alive() : null);

        public void Hold(Asset asset) => _weak.SetTarget(_firm = asset);

        public void LetGo() => _firm = null;
    }
}
