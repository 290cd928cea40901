using Kestrum.Utility;

namespace Kestrum.Assets;

/// <summary>A request that goes on from the file to something in memory.</summary>
public abstract class LoadingRequest : AssetRequest
{
    internal void LoadResourceFromFile(string relativePath, TargetDirectory directory)
    {
        State = AssetRequestState.Loading;
        Load(FileUtility.GetGlobalPathToFile(relativePath, directory));
    }

    private protected override void OnDownloaded(string relativePath) => LoadResourceFromFile(relativePath, Cache.CacheTargetDirectory);

    /// <summary>Ends the request, now or later.</summary>
    private protected abstract void Load(string path);
}
