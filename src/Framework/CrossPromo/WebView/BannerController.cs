/*
 * Creates banners from the waterfall queues and routes the plug-in's events to them.
 * GetAdForPlacement stores each new banner under a fresh GUID, which the plug-in hands back as
 * adId. The static HandleAdEvent takes the current controller from session state, so Initialize
 * must have run, and then picks a handler by event name. An entry leaves the dictionary on
 * "unloaded", or on Discarded if the banner never reached the plug-in.
 */
using System.Collections.Concurrent;
using System.Numerics;

namespace Kestrum.CrossPromo;

/// <summary>Makes banners, and keeps each until the plug-in has unloaded it.</summary>
public sealed class BannerController : AdUnitControllerBase
{
    private readonly ConcurrentDictionary<string, Banner> _banners = [];

    public override AdUnit SupportedAdUnit => AdUnit.Banner;

    private static Listening<BannerController> Listening => Session.State<Listening<BannerController>>();

    public static Vector2 GetSupportedBannerSize() => new(320f, 50f);

    public static void HandleAdEvent(string? adId, string? eventId, string? data)
    {
        if (Listening.Controller is not { } controller)
        {
            Log.Error("[CP] Banner event received, but the controller is not set!");
            return;
        }

        Log.InfoFormat("[CP] Native callback from banner ad. adId: {0}, eventId: {1}, data: {2}.", adId, eventId, data);
        // A dictionary lookup throws on a null key. As the keys are GUIDs, the replacement matches
        // no banner and ends in Match's complaint.
        adId ??= "";
        switch (eventId)
        {
            case "click":
                controller.OnAdClicked(adId);
                break;
            case "hidden":
                OnAdHidden(adId);
                break;
            case "override":
                controller.OnAdOverriden(adId);
                break;
            case "unloaded":
                controller.OnBannerUnloaded(adId);
                break;
            case "shown":
                controller.OnAdExecuted(adId, AndroidCallbackHandler.IsTrue(data));
                break;
            default:
                Log.ErrorFormat("[CP] Unrecognized ad event {0} for banner with id {1} and data: {2}.", eventId, adId, data);
                break;
        }
    }

    public override void Initialize() => Listening.Controller = this;

    /// <summary>
    /// Events that arrive later are logged and dropped; the banners already made stay in the
    /// dictionary.
    /// </summary>
    public override void Deinitialize() => Listening.Controller = null;

    public override void SetWaterfallsData(List<WaterfallEntry> entries)
    {
        // Must come first, as the base method takes over the same list.
        Creatives.RemoveFilms(entries);
        base.SetWaterfallsData(entries);
    }

    public override IAd? GetAdForPlacement(string placement)
    {
        // A banner needs both its host page and its content on disk, whereas the full-screen
        // controllers ask only for the host page.
        if (QueueOf(placement)?.GetNextReadyQueueElement(requireHostContent: true, requireAssetContent: true) is not { } ad)
        {
            return null;
        }

        var id = Guid.NewGuid().ToString();
        var banner = new Banner(id, ad.localHostAssetUrl, ad.localContentAssetUrl, DisplayedAdInfo.FromAdData(ad, placement));
        _banners[id] = banner;
        // Without this, a banner that was made but never shown would stay here, since no
        // "unloaded" event comes for it.
        banner.Discarded += () => _banners.TryRemove(id, out _);
        Log.InfoFormat("[CP] Add banner id to banners. Id: {0}.", id);
        Creatives.LogCreated("banner", ad);
        return banner;
    }

    /// <summary>
    /// Only logged: Banner.Hide raises Hidden itself, and the entry must stay because the banner
    /// can be shown again.
    /// </summary>
    private static void OnAdHidden(string bannerId) => Log.InfoFormat("[CP] Banner with id {0} hidden.", bannerId);

    private void OnAdClicked(string bannerId) => Match(bannerId, "click", Log.ErrorFormat)?.Click();

    private void OnAdExecuted(string bannerId, bool success) => Match(bannerId, "shown", Log.ErrorFormat)?.OnBannerExecuted(success);

    private void OnAdOverriden(string bannerId)
    {
        Log.Warning("[CP] You've shown another banner w/o properly destroying previous banner.");
        // Marks the old banner as destroyed but keeps its entry, which goes when its own
        // "unloaded" arrives.
        Match(bannerId, "overriden", Log.WarningFormat)?.DestroyInternal();
    }

    private void OnBannerUnloaded(string bannerId)
    {
        if (Match(bannerId, "unload", Log.WarningFormat) is not null)
        {
            Log.InfoFormat("[CP] Remove banner from banners. Id: {0}.", bannerId);
            _banners.TryRemove(bannerId, out _);
        }
    }

    /// <summary>
    /// Returns null for an unknown id after logging it, so callers need only a null check. The
    /// caller picks the level: an unmatched click or show is an error, an unmatched unload or
    /// override a warning.
    /// </summary>
    private Banner? Match(string bannerId, string occasion, Action<string, ReadOnlySpan<object?>> complain)
    {
        if (!_banners.TryGetValue(bannerId, out var banner))
        {
            complain("[CP] Couldn't match banner on {0} event! Id: {1}.", [occasion, bannerId]);
        }

        return banner;
    }
}
