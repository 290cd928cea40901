using Kestrum.Assets;
using Kestrum.Config;

namespace Kestrum;

/// <summary>
/// Keeps files from servers on the device, by version. A configured resource is named in the node "CoreAssets"; a temporary one is
/// any address, and goes when it has not been used for a week. Without a variant's name, the default variants choose. A request that
/// needs no download has ended, and called back, when the call returns. Main thread.
/// </summary>
[ServiceTypeKey(ServicesFacadeConfigNode.CoreServicesConfigPath + "/assetsServiceType", "Kestrum.Assets.AssetsService")]
[ServiceInitializationConfiguration(true)]
public partial interface IAssetsService : ICoreService, ICoreServiceBase
{
    /// <summary>One download of an address at a time: the caller sees to that.</summary>
    void DownloadTemporaryResource(
        string? url,
        uint resourceVersion,
        Action<float>? progressChangedTo,
        Action<IAssetFileDownloadRequest>? succeeded,
        Action<IAssetFileDownloadRequest>? failed);

    bool IsTemporaryResourceUpToDate(string url, uint resourceVersion);

    void DeleteTemporaryResource(string url);

    /// <summary>Absolute; none for an address that was never cached.</summary>
    string? GetCachedTemporaryResourcePath(string url);
}
