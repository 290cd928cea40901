/*
 * Shows a full-screen web page through the plug-in and carries out the clicks and impressions it
 * reports. Show builds the content map, calls the plug-in and registers a listener, whose events
 * reach the ad through its controller. A click concerns either the whole ad or one game of a split
 * page; both run without being awaited by the caller and catch their own exceptions. Subclasses
 * supply the unit, the listener, the hiding and the handling of click results.
 */
using System.Collections;
using Engine.Hosting;
using Engine.Plugins;
using Kestrum.Serialization.Json;
using Kestrum.Vantry;

namespace Kestrum.CrossPromo;

/// <summary>A page that promotes several games at once, each with tracking links of its own.</summary>
public interface ISplitAd
{
    void Click(string? appId, List<string>? endpoints);

    void Impress(string? appId, List<string>? endpoints);
}

/// <summary>What the twins <see cref="Interstitial"/> and <see cref="Rewarded"/> share.</summary>
public abstract class FullscreenWebViewAd(
    string identifier, string? localHostAssetUrl, string? localContentAssetUrl, DisplayedAdInfo adInfo)
    : WebViewAd(identifier, localHostAssetUrl, localContentAssetUrl, adInfo), IAd, ISplitAd
{
    private static string PlatformName => OperatingSystem.IsIOS() ? "ios" : Identity.RunsOnAndroid ? "googlePlay" : "not-supported";

    public void Show()
    {
        if (!CanBeUsed)
        {
            return;
        }

        try
        {
            var contents = Json.SerializeToString(ContentMap());
            var kind = Unit.ToString().ToLowerInvariant();
            Log.InfoFormat("[CP] Show {0} with id {1}. Host asset {2}. Contents:{3}.", kind, Identifier, LocalHostAssetUrl, contents);
            if (Record.isMoreGames)
            {
                Log.InfoFormat("[CP] MORE GAMES AS {0} DETECTED name = {1}", kind.ToUpperInvariant(), Record.promotedAppName);
            }

            // The unit's name forms both names: AdUnit.Rewarded calls ShowRewarded on
            // WebViewRewarded. Renaming an enum member would therefore break the call.
            var javaClass = $"com.ostrel.crosspromotion.WebView{Unit}";
            PluginHost.CallStatic(javaClass, $"Show{Unit}", Identifier, LocalHostAssetUrl, contents);
            // Set before the listener is registered, so if that throws, Discard still treats the
            // ad as held by the plug-in.
            HasReachedPlugin = true;
            NewListener().ListenTo(javaClass);
        }
        catch (Exception failure)
        {
            Log.ErrorFormat("[CP] Exception during show: {0}.", failure);
            // Reports the failure without OnExecuted, so the queue isn't advanced.
            RaiseShowFailed();
        }
    }

    public void Click() => ClickAsync().Forget();

    public void Click(string? appId, List<string>? endpoints) => ClickAsync(appId, endpoints).Forget();

    /// <summary>Apart from the ad's own impression: it counts every time, and doesn't move the queue.</summary>
    public void Impress(string? appId, List<string>? endpoints) => Service?.ExecuteImpression(DisplayedAdInfo, endpoints ?? []);

    /// <summary>Takes effect a frame later.</summary>
    public abstract void Hide();

    /// <summary>
    /// Only sets the mark; the plug-in isn't told, and the controller keeps its entry until
    /// "hidden".
    /// </summary>
    public void Destroy() => IsDestroyed = true;

    internal void OnAdExecuted(bool success) => OnExecuted(success);

    private protected static void NextFrame(Action action)
    {
        // Without a host service nothing is scheduled and the action doesn't run.
        Core.GetService<IFramewrightHostService>()?.StartCoroutine(Later());

        IEnumerator Later()
        {
            yield return null;
            action();
        }
    }

    private protected abstract AndroidCallbackHandler NewListener();

    /// <summary>
    /// Called after a click on the whole ad only; a click on one game does its own bookkeeping.
    /// </summary>
    private protected abstract void OnClickEnded(bool wasExecuted);

    private protected abstract void OnClickFailed(Exception failure, bool isSplit);

    private Dictionary<string, string> ContentMap()
    {
        var map = new Dictionary<string, string>();
        if (LocalContentAssetUrl is { } path)
        {
            map[AssetPathKey] = "file://" + string.Join('/', path.Split('/').Select(Uri.EscapeDataString));
        }

        map[CrossPromoConfigNode.VideoPauseJsCallString] = "\n";
        map["$platform_name$"] = PlatformName;
        return map;
    }

    private async Task ClickAsync()
    {
        try
        {
            // OnClickEnded runs inside the try, so an exception that escapes it also ends in
            // OnClickFailed.
            OnClickEnded(await RunningService.ExecuteClickAsync(Unit, DisplayedAdInfo));
        }
        catch (Exception failure)
        {
            OnClickFailed(failure, isSplit: false);
        }
    }

    private async Task ClickAsync(string? appId, List<string>? endpoints)
    {
        try
        {
            var wasExecuted = await RunningService.ExecuteClickAsync(Unit, Record, appId, endpoints ?? []);
            RaiseClicked();
            Record.alreadyClicked = wasExecuted;
            // Remembers which game was clicked, if the record has a collection for it; a null id
            // is stored as an empty string.
            Record.AlreadyClickedSplit?.Add(appId ?? "");
        }
        catch (Exception failure)
        {
            OnClickFailed(failure, isSplit: true);
        }
    }
}
