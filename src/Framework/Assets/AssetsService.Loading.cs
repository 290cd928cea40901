/*
 * Turns a configured resource or a bare address into a texture or bundle request and decides where
 * its data comes from. The public methods build a request with its callbacks attached, hand it to
 * LoadResource (configured) or LoadTemporary (by address) and return that same object. Configured
 * resources are tried in a fixed order: package, cache, a file at the older path, then the server;
 * addresses know only the cache and the server. Callbacks are attached before loading starts, so
 * they are in place even if the request ends within the call.
 */
using Engine.Content;
using Kestrum.Utility;

namespace Kestrum.Assets;

// Pictures and bundles in memory: from the package, else from the cache, else from the server.
public sealed partial class AssetsService
{
    public ITextureRequest LoadTexture(
        string resourceIdentifier,
        string? variantIdentifier = null,
        Action<ITextureRequest>? ended = null,
        Action<ITextureRequest>? progressUpdated = null)
    {
        var request = NewRequest(args: null, ended, progressUpdated);
        LoadResource(request, Choose(resourceIdentifier, variantIdentifier));
        return request;
    }

    public ITextureRequest LoadTemporaryTexture(
        string url,
        uint resourceVersion,
        ITextureLoadArgs? args = null,
        Action<ITextureRequest>? ended = null,
        Action<ITextureRequest>? progressUpdated = null)
    {
        var request = NewRequest(args, ended, progressUpdated);
        LoadTemporary(request, url, resourceVersion);
        return request;
    }

    public IBundleRequest LoadBundle(
        string resourceIdentifier,
        string? variantIdentifier = null,
        Action<IBundleRequest>? ended = null,
        Action<IBundleRequest>? progressUpdated = null)
    {
        var chosen = Choose(resourceIdentifier, variantIdentifier);
        var name = chosen.Variant.resourceName;
        var request = NewRequest(string.IsNullOrEmpty(name) ? chosen.CachePath : name, ended, progressUpdated);
        // A bundle already in memory under the variant's own name is reused, and then no version
        // is compared. The cache path that may name the request plays no part in this search.
        request.Bundle = ContentSystem.LoadedBundles.FirstOrDefault(bundle => bundle.Name == name);
        if (request.Bundle is null)
        {
            LoadResource(request, chosen);
        }
        else
        {
            Log.InfoFormat("Loading asset bundle \"{0}\" from memory...", name);
            // Finish runs before the method returns, so a callback must use the request it is
            // given and not count on the caller holding the returned one.
            request.Finish(success: true);
        }

        return request;
    }

    public IBundleRequest LoadTemporaryBundle(
        string url, uint resourceVersion, Action<IBundleRequest>? ended = null, Action<IBundleRequest>? progressUpdated = null)
    {
        var request = NewRequest(name: null, ended, progressUpdated);
        LoadTemporary(request, url, resourceVersion);
        return request;
    }

    private static TextureRequest NewRequest(ITextureLoadArgs? args, Action<ITextureRequest>? ended, Action<ITextureRequest>? progress)
    {
        var request = new TextureRequest(args);
        request.Finished += ended;
        request.ProgressUpdated += progress;
        return request;
    }

    private static BundleRequest NewRequest(string? name, Action<IBundleRequest>? ended, Action<IBundleRequest>? progress)
    {
        var request = new BundleRequest(name);
        request.Finished += ended;
        request.ProgressUpdated += progress;
        return request;
    }

    private void LoadTemporary(LoadingRequest request, string url, uint version)
    {
        // A hit also renews the file's last use, and the path it gives already has its extension.
        if (UseCached(url, version) is { } path)
        {
            Log.InfoFormat("Will load resource '{0}' from local cache under path '{1}'.", url, path);
            request.LoadResourceFromFile(path, Cache.CacheTargetDirectory);
        }
        else
        {
            Log.InfoFormat("Will download resource '{0}' from remote server.", url);
            // The target has no extension: later lookups start from the same base path and take
            // the extension from the metadata.
            request.Download(FileRequest(url, AssetsUtility.GetTemporaryBasePath(url), version));
        }
    }

    private void LoadResource(LoadingRequest request, ChosenVariant chosen)
    {
        // Both conditions must hold: an up-to-date package without a path falls through to the
        // cache.
        if (chosen.Variant is { IsPackagedUpToDate: true, streamingAssetsPath: { } packaged } variant)
        {
            // Only a warning: with 3 required and 5 packaged, the packaged file is still loaded.
            if (variant.versionInStreamingAssets > variant.requiredVersion)
            {
                Log.Warning($"Resource {chosen} version in streaming assets is higher than required. "
                    + "It can cause unexpected error in future updates.");
            }

            Log.Info($"Loading resource {chosen} from streaming assets...");
            request.LoadResourceFromFile(packaged, TargetDirectory.StreamingAssets);
        }
        else if (chosen.IsCached || chosen.AdoptLegacyFile())
        {
            Log.Info($"Loading resource {chosen} from local cache...");
            // The extension is read only now because AdoptLegacyFile may just have moved the file
            // and its metadata here.
            request.LoadResourceFromFile(Cache.WithExtension(chosen.CachePath), Cache.CacheTargetDirectory);
        }
        else if (chosen.Variant.IsDownloading)
        {
            // The second request fails instead of joining the running download, so the caller
            // learns of it through the request and not by an exception.
            request.Fail(
                AssetsRequestStatusCode.AlreadyDownloading,
                "Another request is already downloading the resource variant. "
                + "Check if any request is downloading the variant before starting the download. ");
        }
        else
        {
            Download(chosen, request);
        }
    }
}
