/*
 * Runs the service from start to stop and serves files known only by their address. Initialize
 * reads the config and sweeps the cache; the node it keeps then serves the lookups of configured
 * resources until Deinitialize cancels their downloads and drops it. For an address, a cached file
 * of at least the wanted version is used, else a download starts. Building a file request reads
 * the node's timeout, so it throws while the service is not running.
 */
using Kestrum.Vantry;

namespace Kestrum.Assets;

/// <summary>Marks the module's service.</summary>
[System.Diagnostics.CodeAnalysis.SuppressMessage("Naming", "CA1715", Justification = "Type names are stored data.")]
public interface AssetsModule;

/// <inheritdoc cref="IAssetsService"/>
[RequiredServices(typeof(IFramewrightHostService))]
public sealed partial class AssetsService : CoreService, IAssetsService, AssetsModule
{
    /// <summary>
    /// Null before Initialize and after Deinitialize; read it through Node, which throws then.
    /// </summary>
    private AssetsConfigNode? _configNode;

    private AssetsConfigNode Node => _configNode ?? throw new InvalidOperationException("The asset cache is not running.");

    public void DownloadTemporaryResource(
        string? url,
        uint resourceVersion,
        Action<float>? progressChangedTo,
        Action<IAssetFileDownloadRequest>? succeeded,
        Action<IAssetFileDownloadRequest>? failed)
    {
        // A missing address is reported through the failed callback, not by an exception, and
        // progress still reaches 1.
        if (string.IsNullOrEmpty(url))
        {
            Log.ErrorFormat("Invalid url `{0}`.", url);
            progressChangedTo?.Invoke(1f);
            failed?.Invoke(new FailedProcessingAssetFileDownloadRequest(url ?? ""));
        }
        else if (UseCached(url, resourceVersion) is { } path)
        {
            progressChangedTo?.Invoke(1f);
            // Here the path has its extension, while the download below gets the base path without
            // one.
            FileRequest(url, path, resourceVersion).Finish(isSuccessful: true, succeeded);
        }
        else
        {
            Log.InfoFormat("Downloading resource \"{0}\" from remote server...", url);
            FileRequest(url, AssetsUtility.GetTemporaryBasePath(url), resourceVersion).StartDownload(progressChangedTo, succeeded, failed);
        }
    }

    /// <summary>
    /// Asking does not count as a use, so it does not keep the file from the sweep.
    /// </summary>
    public bool IsTemporaryResourceUpToDate(string url, uint resourceVersion) =>
        Cache.GetCachedFilePathForUrl(url, resourceVersion, out var isUpToDate) is not null && isUpToDate;

    public void DeleteTemporaryResource(string url) =>
        Cache.DeleteFile(AssetsUtility.GetTemporaryCachePathForUrl(url, out _), deleteEmptyParentDirectories: true);

    /// <summary>
    /// Decided by the metadata alone; neither the version nor the data file is checked.
    /// </summary>
    public string? GetCachedTemporaryResourcePath(string url)
    {
        var path = AssetsUtility.GetTemporaryCachePathForUrl(url, out var metadata);
        return metadata is null ? null : Cache.FullPath(path);
    }

    protected override void Initialize()
    {
        _configNode = Core.Config.GetDeserializedPropertyTree<AssetsConfigNode>(AssetsConfigNode.ConfigKey) ?? new();
        // Needs the node, since the sweep compares the cached files with the configured variants.
        CacheSweep.Run(_configNode);
    }

    protected override void Deinitialize()
    {
        _defaultVariants.Clear();
        foreach (var variant in (Node.resources ?? []).OfType<AssetsResource>().SelectMany(static resource => resource.GetVariants()))
        {
            Cancel(variant);
        }

        // Dropped last, because the loop above still reads Node.
        _configNode = null;
    }

    /// <summary>The path of the address's file if it is up to date, which counts as a use.</summary>
    private static string? UseCached(string url, uint version)
    {
        if (Cache.GetCachedFilePathForUrl(url, version, out var isUpToDate) is not { } path || !isUpToDate)
        {
            return null;
        }

        // CacheSweep goes by the last access time, so without this a file in regular use could be
        // removed.
        Cache.Touch(path);
        return path;
    }

    private AssetFileDownloadRequest FileRequest(string url, string path, uint version) => new(url, path, version, Node.timeout);
}
