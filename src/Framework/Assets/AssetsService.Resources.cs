/*
 * Queries, deletes, downloads and cancels configured resources. Choose looks the names up anew on
 * each call, in the config node and the default list, so a change to the defaults changes what a
 * null variant name means. Download stores its request on the variant, where
 * GetCurrentDownloadRequest and Cancel find it. Choose throws when the names match nothing or the
 * service is not running.
 */
namespace Kestrum.Assets;

// The resources that the configuration names. A variant has one download at a time.
public sealed partial class AssetsService
{
    /// <summary>
    /// Membership counts, not order: with defaults hd, sd and a resource that lists sd before hd,
    /// sd is chosen.
    /// </summary>
    private readonly List<string> _defaultVariants = [];

    public void AddDefaultVariant(string variantIdentifier) => _defaultVariants.Add(variantIdentifier);

    public List<string> GetDefaultVariants() => _defaultVariants;

    public bool IsDownloadingResource(string resourceIdentifier, string? variantIdentifier = null) =>
        Choose(resourceIdentifier, variantIdentifier).Variant.IsDownloading;

    public IAssetRequest? GetCurrentDownloadRequest(string resourceIdentifier, string? variantIdentifier = null) =>
        Choose(resourceIdentifier, variantIdentifier).Variant.DownloadRequest;

    public void CancelDownload(string resourceIdentifier, string? variantIdentifier = null)
    {
        var variant = Choose(resourceIdentifier, variantIdentifier).Variant;
        if (!variant.IsDownloading)
        {
            var named = variantIdentifier is null ? "" : $" with variant {variantIdentifier}";
            Log.Warning($"There is no asset download request being active for the resource: {resourceIdentifier}{named}.");
        }

        // Reached after the warning too; Cancel checks the state itself and then does nothing.
        Cancel(variant);
    }

    /// <summary>
    /// Looks only at the package and the current cache path. A file still at its older path does
    /// not count until a load or download has moved it.
    /// </summary>
    public bool IsResourceUpToDate(string resourceIdentifier, string? variantIdentifier = null) =>
        Choose(resourceIdentifier, variantIdentifier) is { Variant.IsPackagedUpToDate: true } or { IsCached: true };

    /// <summary>
    /// DeleteFile removes the data file by the exact path it is given, so the extension has to be
    /// added first.
    /// </summary>
    public void DeleteCachedResource(string resourceIdentifier, string? variantIdentifier = null) =>
        Cache.DeleteFile(Cache.WithExtension(Choose(resourceIdentifier, variantIdentifier).CachePath), deleteEmptyParentDirectories: true);

    public string GetCachedResourcePath(string resourceIdentifier, string? variantIdentifier = null) =>
        Cache.FullPath(Choose(resourceIdentifier, variantIdentifier).CachePath);

    public void DownloadResource(
        string resourceIdentifier,
        string? variantIdentifier = null,
        Action<float>? progressChangedTo = null,
        Action<IAssetFileDownloadRequest>? succeeded = null,
        Action<IAssetFileDownloadRequest>? failed = null)
    {
        var chosen = Choose(resourceIdentifier, variantIdentifier);
        // AdoptLegacyFile stands last because it moves files; it runs only when neither package
        // nor cache will do.
        var isThere = chosen.Variant.IsPackagedUpToDate || chosen.IsCached || chosen.AdoptLegacyFile();
        if (isThere || chosen.Variant.IsDownloading)
        {
            progressChangedTo?.Invoke(1f);
            // This request is finished without being started, so the callbacks get the same kind
            // of object as after a download. If the variant is merely being downloaded by another
            // request, isThere is false and failed is passed.
            FileRequest(chosen.Url, Cache.WithExtension(chosen.CachePath), chosen.Variant.requiredVersion)
                .Finish(isThere, isThere ? succeeded : failed);
            return;
        }

        Download(chosen, new AssetRequest(), progressChangedTo, file => (file.IsSuccessful ? succeeded : failed)?.Invoke(file));
    }

    private static void Cancel(AssetsResourceVariant variant)
    {
        // A variant without a request, or with one in another state, is left alone.
        if (variant.DownloadRequest is { State: AssetRequestState.Downloading } request)
        {
            request.CancelDownload();
        }
    }

    private ChosenVariant Choose(string resource, string? variant) => ChosenVariant.Find(Node, resource, variant, _defaultVariants);

    private void Download(
        ChosenVariant chosen, AssetRequest request, Action<float>? progress = null, Action<IAssetFileDownloadRequest>? ended = null)
    {
        Log.Info($"Downloading resource {chosen} from remote server...");
        var file = FileRequest(chosen.Url, chosen.CachePath, chosen.Variant.requiredVersion);
        // Stored before the start, so a callback raised at once already finds the request on its
        // variant.
        chosen.Variant.DownloadRequest = request;
        request.Download(file, progress, ended);
    }
}
