/*
 * Handles clicks on Android in three steps: the base class raises Click, the tracking links are
 * followed, and then one destination is opened. Both overloads run inside TryAsync, so a failure
 * in any step becomes a logged false.
 */
using Engine.Hosting;

namespace Kestrum.CrossPromo.Android;

/// <summary>Tracks the click, then opens the most exact thing known: a deep link, a store page, the app itself, the store.</summary>
public sealed class ClickTargetAndroid : ClickTarget
{
    /// <summary>
    /// One above ClickTargetWeb's 99, so this target is asked first.
    /// </summary>
    public override int Priority => 100;

    public override Task<bool> ExecuteClick(AdUnit adUnit, IAdInfo adInfo) => TryAsync(async () =>
    {
        await base.ExecuteClick(adUnit, adInfo);
        // The links are followed before Open chooses, so tracking happens even when a deep link
        // wins. An ad already clicked follows none and has no store link from them.
        Open(adInfo, await FollowAsync(adInfo.AlreadyClicked ? [] : adInfo.Clicks));
    });

    public override Task<bool> ExecuteClick(AdUnit adUnit, IAdInfo adInfo, string? appId, IReadOnlyList<string> trackingEndpoints) =>
        TryAsync(async () =>
        {
            await base.ExecuteClick(adUnit, adInfo, appId, trackingEndpoints);
            // A split ad's app uses only its own links. If none ends in the store, the page is
            // built from appId, and the ad's deep link, web and store addresses are not consulted.
            if (await FollowAsync(trackingEndpoints) is { } storeLink)
            {
                AndroidStore.OpenStore(adInfo.VendorBundleId, storeLink, overlayMode: false);
            }
            else
            {
                AndroidStore.OpenStore(appId, adInfo.VendorBundleId, adInfo.UtmSource);
            }
        });

    /// <summary>
    /// Only Play Store pages count, and case matters. A redirect to another store is followed as an
    /// ordinary hop.
    /// </summary>
    protected override bool MatchStoreUrl(string url) => url.Contains(AndroidStore.PlayStoreHost + "/store", StringComparison.Ordinal);

    /// <summary>
    /// The first destination present wins. An installed app with a StoreUrl, but no deep, direct or
    /// tracked link, gets its store page and is not launched.
    /// </summary>
    private static void Open(IAdInfo adInfo, string? storeLink)
    {
        if (!string.IsNullOrEmpty(adInfo.Deeplink))
        {
            Opener.Open(adInfo.Deeplink);
        }
        else if (!string.IsNullOrEmpty(adInfo.DirectClickLink))
        {
            Opener.Open(adInfo.DirectClickLink);
        }
        else if (storeLink is not null)
        {
            AndroidStore.OpenStore(adInfo.VendorBundleId, storeLink, overlayMode: false);
        }
        else if (!string.IsNullOrEmpty(adInfo.StoreUrl))
        {
            Opener.Open(adInfo.StoreUrl);
        }
        else if (adInfo.IsInstalled)
        {
            AndroidStore.OpenAppDirectly(adInfo.BundleId);
        }
        else
        {
            AndroidStore.OpenStore(adInfo);
        }
    }

    /// <summary>
    /// Cancellation is let through to the caller; other exceptions give false, though Click may
    /// have been raised and links followed by then.
    /// </summary>
    private static async Task<bool> TryAsync(Func<Task> click)
    {
        try
        {
            await click();
            return true;
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            Log.ErrorFormat("[CP] Could not execute target on Android due to exception: {0}", failure);
            return false;
        }
    }
}
