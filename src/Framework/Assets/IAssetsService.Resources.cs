/*
 * Lets callers check, download, load and delete resources by configured name, and load temporary
 * ones by address. A null variant name falls back on the default variants, so these should be
 * added before the first such call. Load methods return their request and report through its
 * callbacks; downloads report through callbacks alone. The bundle methods at the end have bodies
 * here that forward to the resource methods, so bundles follow the same rules and share the same
 * cache.
 */
using Kestrum.Assets;

namespace Kestrum;

// Configured resources, and loading. An unknown resource or variant is an ArgumentException.
public partial interface IAssetsService
{
    /// <summary>
    /// Nothing filters duplicates, and they do not change the choice. The service empties the list
    /// when it stops.
    /// </summary>
    void AddDefaultVariant(string variantIdentifier);

    /// <summary>The list itself. Of a resource's variants, its own first that is in it serves.</summary>
    List<string> GetDefaultVariants();

    bool IsDownloadingResource(string resourceIdentifier, string? variantIdentifier = null);

    /// <summary>
    /// Gives whatever request the variant holds, without testing its state; IsDownloadingResource
    /// tells whether one is running.
    /// </summary>
    IAssetRequest? GetCurrentDownloadRequest(string resourceIdentifier, string? variantIdentifier = null);

    /// <summary>
    /// With no active download it only logs a warning.
    /// </summary>
    void CancelDownload(string resourceIdentifier, string? variantIdentifier = null);

    /// <summary>The package or the cache has the required version, or a higher one.</summary>
    bool IsResourceUpToDate(string resourceIdentifier, string? variantIdentifier = null);

    /// <summary>
    /// The copy in the package is untouched, so the resource can still be up to date afterwards.
    /// </summary>
    void DeleteCachedResource(string resourceIdentifier, string? variantIdentifier = null);

    /// <summary>Absolute and without extension, whether the file is there or not.</summary>
    string GetCachedResourcePath(string resourceIdentifier, string? variantIdentifier = null);

    /// <summary>
    /// A resource already there takes the succeeded callback without a download; one that another
    /// request is downloading takes failed. Progress gets 1 in both cases.
    /// </summary>
    void DownloadResource(
        string resourceIdentifier,
        string? variantIdentifier = null,
        Action<float>? progressChangedTo = null,
        Action<IAssetFileDownloadRequest>? succeeded = null,
        Action<IAssetFileDownloadRequest>? failed = null);

    ITextureRequest LoadTexture(
        string resourceIdentifier,
        string? variantIdentifier = null,
        Action<ITextureRequest>? ended = null,
        Action<ITextureRequest>? progressUpdated = null);

    /// <summary>
    /// The version is a minimum: a cached 4 serves a request for 3, while a cached 2 leads to a
    /// download.
    /// </summary>
    ITextureRequest LoadTemporaryTexture(
        string url,
        uint resourceVersion,
        ITextureLoadArgs? args = null,
        Action<ITextureRequest>? ended = null,
        Action<ITextureRequest>? progressUpdated = null);

    /// <summary>
    /// Unlike a texture, a bundle is first looked for among those already loaded.
    /// </summary>
    IBundleRequest LoadBundle(
        string resourceIdentifier,
        string? variantIdentifier = null,
        Action<IBundleRequest>? ended = null,
        Action<IBundleRequest>? progressUpdated = null);

    /// <summary>
    /// Goes straight to the cache or the server and does not search the loaded bundles.
    /// </summary>
    IBundleRequest LoadTemporaryBundle(
        string url, uint resourceVersion, Action<IBundleRequest>? ended = null, Action<IBundleRequest>? progressUpdated = null);

    /// <summary>
    /// As a default body, this and the two below are called through the interface, not through a
    /// class that doesn't define them itself.
    /// </summary>
    bool IsBundleUpToDate(string resourceIdentifier, string? variantIdentifier = null) =>
        IsResourceUpToDate(resourceIdentifier, variantIdentifier);

    void DeleteCachedBundle(string resourceIdentifier, string? variantIdentifier = null) =>
        DeleteCachedResource(resourceIdentifier, variantIdentifier);

    void DownloadBundle(
        string resourceIdentifier,
        string? variantIdentifier = null,
        Action<float>? progressChangedTo = null,
        Action<IAssetFileDownloadRequest>? succeeded = null,
        Action<IAssetFileDownloadRequest>? failed = null) =>
        DownloadResource(resourceIdentifier, variantIdentifier, progressChangedTo, succeeded, failed);
}
