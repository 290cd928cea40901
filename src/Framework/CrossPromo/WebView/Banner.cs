/*
 * Shows one banner through static calls to the Android plug-in and turns the plug-in's answers
 * into the ad's events. Show sends the identifier, the host page and a JSON content map; the
 * answers come back through BannerController.HandleAdEvent, which finds the banner by that
 * identifier. Whether the plug-in is initialised, and its one callback handler, are session state
 * that banners share.
 */
using Engine.Plugins;
using Kestrum.Serialization.Json;

namespace Kestrum.CrossPromo;

/// <summary>One banner. The plug-in holds one at a time, so hiding and unloading name none.</summary>
public sealed class Banner : WebViewAd, IAd
{
    private const string JavaClass = "com.ostrel.crosspromotion.WebViewBanner";

    public Banner(string identifier, string? localHostAssetUrl, string? localContentAssetUrl, DisplayedAdInfo adInfo)
        : base(identifier, localHostAssetUrl, localContentAssetUrl, adInfo)
    {
        // The flag is set after the call, so if Initialize throws, the next banner tries again.
        if (!Plugin.IsInitialized)
        {
            PluginHost.CallStatic(JavaClass, "Initialize");
            Plugin.IsInitialized = true;
        }
    }

    private protected override AdUnit Unit => AdUnit.Banner;

    private static PluginState Plugin => Session.State<PluginState>();

    public void Show()
    {
        if (!CanBeUsed)
        {
            return;
        }

        // This refusal skips OnExecuted, so it doesn't ask the controller to advance the queue.
        if (Service is { IsFullscreenAdCurrentlyDisplayed: true })
        {
            Log.Warning("[CP] Attempted to show a banner on top of a fullscreen ad. Cannot show a banner over the fullscreen ad.");
            RaiseShowFailed();
            return;
        }

        var contents = Json.SerializeToString(new Dictionary<string, string> { [AssetPathKey] = "file://" + LocalContentAssetUrl });
        Log.InfoFormat("[CP] Show banner with id {0}. Host asset {1}. Contents:{2}.", Identifier, LocalHostAssetUrl, contents);
        // One handler serves later banners too, since it forwards to a static method that looks
        // the banner up by id. It listens before ShowBanner so that this show's events are heard.
        if (Plugin.CallbackHandler is null)
        {
            var handler = new AndroidCallbackHandler(BannerController.HandleAdEvent);
            handler.ListenTo(JavaClass);
            Plugin.CallbackHandler = handler;
        }

        PluginHost.CallStatic(JavaClass, "ShowBanner", Identifier, LocalHostAssetUrl, contents);
        // From here on Discard leaves the banner alone, and the controller keeps it until
        // "unloaded".
        HasReachedPlugin = true;
    }

    public void Click() => ClickAsync().Forget();

    /// <summary>It can be shown again.</summary>
    public void Hide()
    {
        Log.Info("[CP] Hide banner");
        PluginHost.CallStatic(JavaClass, "HideBanner");
        RaiseHidden();
    }

    public void Destroy()
    {
        DestroyInternal();
        PluginHost.CallStatic(JavaClass, "UnloadBanner");
    }

    /// <summary>
    /// Leaves out UnloadBanner, which names no banner and so could hit the one that has replaced
    /// this.
    /// </summary>
    internal void DestroyInternal() => IsDestroyed = true;

    internal void OnBannerExecuted(bool success)
    {
        OnExecuted(success);
        if (!success)
        {
            Destroy();
        }
    }

    private async Task ClickAsync()
    {
        try
        {
            Log.Info("CP Banner has been clicked.");
            var wasExecuted = await RunningService.ExecuteClickAsync(Unit, DisplayedAdInfo);
            // Written through Record, because DisplayedAdInfo hands out a copy, and before
            // RaiseClicked, so that handlers see the new value.
            Record.alreadyClicked = wasExecuted;
            RaiseClicked();
        }
        catch (Exception failure)
        {
            Log.ErrorFormat("[CP] Exception during click: {0}.", failure);
        }
    }

    private sealed class PluginState
    {
        public bool IsInitialized { get; set; }

        public AndroidCallbackHandler? CallbackHandler { get; set; }
    }
}
