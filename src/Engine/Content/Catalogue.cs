using System.Security.Cryptography;
using System.Text;
using Engine.Serialisation;
using Engine.Storage;

namespace Engine.Content;

/// <summary>A set of files that is downloaded as one.</summary>
public sealed record Bundle
{
    public string Name { get; init; } = "";

    /// <summary>SHA-256 of its archive in lower-case hex. Empty for files that ship with the game and only carry labels.</summary>
    public string Hash { get; init; } = "";

    /// <summary>Of its archive, in bytes.</summary>
    public long Size { get; init; }

    public IReadOnlyList<string> Labels { get; init; } = [];

    /// <summary>The names of the bundles whose files its documents name.</summary>
    public IReadOnlyList<string> Dependencies { get; init; } = [];

    /// <summary>Each file's path, and the name of the type that it loads as.</summary>
    public IReadOnlyDictionary<string, string> Files { get; init; } = new Dictionary<string, string>();

    public bool IsPackaged => Hash is "";

    /// <summary>Its name on the server.</summary>
    public string FileName => $"{Name}.{Hash}.zip";

    /// <summary>Names become folders in the cache and parts of addresses.</summary>
    public static bool IsValidName(string? name) =>
        name is { Length: > 0 and <= 100 } && name.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '_' or '-');
}

/// <summary>Where a key leads. A file that ships with the game has no bundle.</summary>
public sealed record ContentLocation(string Address, Bundle? Bundle);

/// <summary>Which bundles exist and what is in them. It never changes; an update brings a new one.</summary>
public sealed class Catalogue
{
    public const string FileName = "catalogue.json";
    public const string HashFileName = "catalogue.hash";

    private const int Format = 1;

    private readonly Dictionary<string, Bundle> _byName = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<string, (string Path, Bundle Bundle)> _byAddress = [];
    private readonly ILookup<string, Bundle> _byLabel;

    private Catalogue(IReadOnlyList<Bundle> bundles, string hash)
    {
        Bundles = bundles;
        Hash = hash;
        foreach (var bundle in bundles)
        {
            if (!IsSound(bundle) || !_byName.TryAdd(bundle.Name, bundle))
            {
                throw new InvalidDataException("The catalogue has a bundle with a name, hash or path that can't be used.");
            }

            foreach (var path in bundle.Files.Keys)
            {
                _byAddress[path] = (path, bundle);
                _byAddress.TryAdd(Path.ChangeExtension(path, null), (path, bundle));
            }
        }

        if (!bundles.SelectMany(bundle => bundle.Dependencies).All(_byName.ContainsKey))
        {
            throw new InvalidDataException("The catalogue names a bundle that it doesn't have.");
        }

        _byLabel = bundles
            .SelectMany(bundle => bundle.Labels, (bundle, label) => (bundle, label))
            .ToLookup(pair => pair.label, pair => pair.bundle);
    }

    public static Catalogue Empty { get; } = new([], "none");

    /// <summary>Of its file; tells one catalogue from another.</summary>
    public string Hash { get; }

    public IReadOnlyList<Bundle> Bundles { get; }

    /// <summary>Throws for anything but a whole catalogue whose names are all harmless.</summary>
    public static Catalogue Parse(byte[] bytes) =>
        Json.Read<Stored>(Encoding.UTF8.GetString(bytes)) is { Format: Format, Bundles: { } bundles }
            ? new Catalogue(bundles, HashOf(bytes))
            : throw new InvalidDataException("This is no catalogue that this version of the game can read.");

    public static byte[] Write(IEnumerable<Bundle> bundles) =>
        Encoding.UTF8.GetBytes(Json.Write(new Stored(Format, [.. bundles]), indented: true));

    public static string HashOf(byte[] bytes) => Convert.ToHexStringLower(SHA256.HashData(bytes));

    /// <summary>The one file of an address, or all files of a label; of a label, only those that load as the type.</summary>
    internal List<ContentLocation> Locate(string key, Type? type)
    {
        if (_byAddress.TryGetValue(Assets.FileOf(key), out var found))
        {
            return [At(key, found.Bundle)];
        }

        return Assets.Exists(key)
            ? [new ContentLocation(key, null)]
            : [.. _byLabel[key].SelectMany(bundle =>
                bundle.Files.Where(file => LoadsAs(file.Value, type)).Select(file => At(file.Key, bundle)))];

        static ContentLocation At(string address, Bundle bundle) => new(address, bundle.IsPackaged ? null : bundle);
    }

    /// <summary>The bundles of these locations with all that they depend on, each once.</summary>
    internal List<Bundle> BundlesFor(IEnumerable<ContentLocation> locations)
    {
        var needed = locations.Select(location => location.Bundle).OfType<Bundle>().DistinctBy(bundle => bundle.Name).ToList();
        var seen = needed.Select(bundle => bundle.Name).ToHashSet();
        for (var i = 0; i < needed.Count; i++)
        {
            needed.AddRange(
                needed[i].Dependencies.Select(name => _byName[name]).Where(bundle => !bundle.IsPackaged && seen.Add(bundle.Name)));
        }

        return needed;
    }

    private static bool LoadsAs(string typeName, Type? wanted) =>
        wanted is null || TypeRegistry.Find(typeName, wanted) is not null
        || (wanted == typeof(SceneObject)
            && TypeRegistry.Find(typeName, typeof(IObjectSource)) is { } source && source != typeof(Document));

    private static bool IsSound(Bundle? bundle) =>
        bundle is { Hash: { Length: 0 or 64 } hash, Size: >= 0, Labels: not null, Dependencies: not null, Files: not null }
        && Bundle.IsValidName(bundle.Name) && hash.All(char.IsAsciiHexDigitLower)
        && bundle.Dependencies.All(Bundle.IsValidName)
        && bundle.Files.All(file => Files.IsPlainRelativePath(file.Key) && file.Value is not null);

    private sealed record Stored(int Format, Bundle[]? Bundles);
}
