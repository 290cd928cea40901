/*
 * Loads a bundle file into memory as the last stage of a request. Load receives the global path
 * from LoadingRequest and starts LoadAsync, which ends the request when the content system has
 * answered. The hooks of AssetRequest are passed on as the two events.
 */
using Engine.Content;

namespace Kestrum.Assets;

public interface IBundleRequest : IAssetRequest
{
    event Action<IBundleRequest>? ProgressUpdated;

    event Action<IBundleRequest>? Finished;

    /// <summary>Its files answer to their addresses until the caller unloads it.</summary>
    LoadedBundle? Bundle { get; set; }
}

/// <summary>The bundle goes by the given name, else by its file's.</summary>
public sealed class BundleRequest(string? name = null) : LoadingRequest, IBundleRequest
{
    public event Action<IBundleRequest>? ProgressUpdated;

    public event Action<IBundleRequest>? Finished;

    public LoadedBundle? Bundle { get; set; }

    protected override void OnProgress() => ProgressUpdated?.Invoke(this);

    protected override void OnFinished() => Finished?.Invoke(this);

    private protected override void Load(string path) => LoadAsync(path).Forget();

    private async Task LoadAsync(string path)
    {
        // Without a name, "cache/levels.bin" is loaded as "levels.bin", extension included.
        var bundle = await ContentSystem.LoadBundleFileAsync(string.IsNullOrEmpty(name) ? Path.GetFileName(path) : name, path);
        // The services may have shut down during the await. The bundle is then unloaded here,
        // since it is not handed to the caller through Bundle.
        if (Core.IsDeinitializing || Core.Assets is not { IsInitialized: true })
        {
            bundle?.Unload();
            Finish(success: false);
        }
        else if (bundle is null)
        {
            Fail(
                AssetsRequestStatusCode.ResourceLoadFailed,
                "Requested asset bundle cannot be loaded. Make sure it has not been loaded already.");
        }
        else
        {
            // Set before Finish, because the Finished handlers run inside that call and read it.
            Bundle = bundle;
            Finish(success: true);
        }
    }
}
