namespace Engine.Loading;

/// <summary>
/// Loads by address from the packaged folder and whatever is mounted over it. An address is a file's path under the content
/// folder, usually without its extension; "address#name" is a part of that file. The same address gives the same instance
/// for as long as anything holds it.
/// </summary>
public static class Assets
{
    /// <summary>Every asset in memory; a data asset stands for its document.</summary>
    public static IEnumerable<Asset> Loaded => Library.Loaded.Select(asset => (asset as Document)?.BuiltAsset.Alive() ?? asset);

    internal static AssetLibrary Library => Session.State<AssetLibrary>();

    /// <summary>Lays a source over the others.</summary>
    public static void Mount(IAssetSource source) => Library.Mount(source);

    /// <summary>What was loaded from it stays usable for those who hold it.</summary>
    public static void Unmount(IAssetSource source) => Library.Unmount(source);

    /// <summary>Any thread.</summary>
    public static bool Exists(string address) => Find(address) is not null;

    /// <summary>The file behind an address. Any thread.</summary>
    public static AssetFile? Find(string address) => Library.Find(FileOf(address));

    /// <summary>
    /// An asset, a data asset, or a template as its root object or a component of that. None when there is no such thing;
    /// a file that can't be read is logged and gives none too.
    /// </summary>
    public static T? Load<T>(string address) where T : class
    {
        try
        {
            return Load(address, typeof(T)) as T;
        }
        catch (AssetException failure)
        {
            EngineLog.Error(failure.Message);
            return null;
        }
    }

    /// <summary>As <see cref="Load{T}"/>, but what is missing or unreadable throws <see cref="AssetException"/>.</summary>
    public static T Require<T>(string address) where T : class =>
        Load(address, typeof(T)) as T ?? throw new AssetException($"There is no {typeof(T).Name} at \"{address}\".");

    /// <summary>None when missing or of another type; throws <see cref="AssetException"/> when the file can't be read.</summary>
    public static Thing? Load(string address, Type type)
    {
        if (Find(address) is not { } file)
        {
            return null;
        }

        var asset = Library.Import(file);
        if (asset is Document { Kind: DocumentKind.Asset } document && type != typeof(Document))
        {
            asset = document.BuildAsset();
        }

        var part = address.IndexOf('#');
        Thing? found = part < 0 ? asset : asset.Part(address[(part + 1)..]);
        if (found is IObjectSource source && !type.IsInstanceOfType(found) && found is not Document { Kind: not DocumentKind.Template })
        {
            var template = Library.TemplateOf(source);
            found = type == typeof(SceneObject) ? template : template.Get(type);
        }

        return type.IsInstanceOfType(found) ? found : null;
    }

    /// <summary>
    /// Decodes files, and all that their documents name, on workers, so that loading them afterwards costs the frame little.
    /// </summary>
    public static Task PreloadAsync(IEnumerable<string> addresses)
    {
        var library = Library;
        var wanted = addresses.Select(FileOf).ToArray();
        return BackgroundWork.Run(() => { library.Preload(wanted); });
    }

    /// <summary>As <see cref="PreloadAsync"/>, for a use that may come much later: holding the result keeps it all in memory.</summary>
    public static Task<List<Asset>> HoldAsync(string address)
    {
        var library = Library;
        return BackgroundWork.Run(() => library.Preload([FileOf(address)]));
    }

    /// <summary>The addresses of the documents directly in a folder, in order of name. Any thread.</summary>
    internal static string[] DocumentsIn(string folder) => [.. Library.Files
        .Where(file => file.Path.StartsWith(folder, StringComparison.Ordinal) && file.Path.LastIndexOf('/') == folder.Length)
        .Where(file => file.Extension is ".xml")
        .Select(file => file.Address)
        .Distinct()
        .Order(StringComparer.Ordinal)];

    internal static string FileOf(string address) => address.IndexOf('#') is >= 0 and var part ? address[..part] : address;
}

/// <summary>A file is missing or can't be read; the message is a sentence for whoever made it.</summary>
public sealed class AssetException(string message, Exception? cause = null) : Exception(message, cause);
