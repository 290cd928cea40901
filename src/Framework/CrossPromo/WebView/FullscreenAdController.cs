/*
 * Holds the logic that interstitial and rewarded controllers share, and the JSON shapes of their
 * click and impression events. GetAdForPlacement takes the next ready queue element, lets the
 * subclass build the ad and stores it by identifier. Plug-in events enter through Handle, which
 * finds the controller in session state and the ad by its id. Initialize must have run before
 * events arrive, and "hidden" ends an ad's stay in the dictionary.
 */
using System.Collections.Concurrent;
using Engine.Serialisation;

namespace Kestrum.CrossPromo;

/// <summary>One game of a split page, as the plug-in reports it.</summary>
public sealed class WebEventData
{
    public List<string>? links;
    public string? platformId;
}

/// <summary>
/// Both the list and its entries may be null; OnAdImpress passes over them.
/// </summary>
public sealed class WebAppImpressEvent
{
    public List<WebEventData?>? data;
}

/// <summary>Makes the ads of one full-screen unit, and keeps each until the plug-in says that it is hidden.</summary>
public abstract class FullscreenAdController<TAd> : AdUnitControllerBase, IFullscreenAdController where TAd : FullscreenWebViewAd
{
    /// <summary>
    /// Concurrent because plug-in events may arrive on another thread than the one that asks for
    /// ads.
    /// </summary>
    private readonly ConcurrentDictionary<string, TAd> _activeAds = [];

    /// <summary>From "shown", even a failed one, until "hidden".</summary>
    public bool IsCurrentlyDisplayingFullscreenAd { get; set; }

    /// <summary>
    /// The state type depends on TAd, so the interstitial and rewarded controllers don't overwrite
    /// each other's slot.
    /// </summary>
    private static Listening<FullscreenAdController<TAd>> Listening => Session.State<Listening<FullscreenAdController<TAd>>>();

    private static string Kind => typeof(TAd).Name.ToLowerInvariant();

    public override void Initialize() => Listening.Controller = this;

    public override void Deinitialize()
    {
        Listening.Controller = null;
        // Once the controller is unset, a late "hidden" can't clear the flag, and it would go on
        // blocking banners.
        IsCurrentlyDisplayingFullscreenAd = false;
    }

    public override void SetWaterfallsData(List<WaterfallEntry> entries)
    {
        Creatives.SkipFilmsWithoutDecoder(entries, SupportedAdUnit);
        base.SetWaterfallsData(entries);
    }

    public override IAd? GetAdForPlacement(string placement)
    {
        // An ad without a content file is accepted here; its content map then simply has no asset
        // path.
        if (QueueOf(placement)?.GetNextReadyQueueElement(requireHostContent: true, requireAssetContent: false) is not { } next)
        {
            return null;
        }

        var ad = Create(Guid.NewGuid().ToString(), next, DisplayedAdInfo.FromAdData(next, placement));
        _activeAds[ad.Identifier] = ad;
        ad.Discarded += () => _activeAds.TryRemove(ad.Identifier, out _);
        Creatives.LogCreated(Kind, next);
        return ad;
    }

    private protected static void Handle(string? adId, string? eventId, string? data)
    {
        if (Listening.Controller is not { } controller)
        {
            Log.ErrorFormat("[CP] {0} event received, but the controller is not set!", typeof(TAd).Name);
            return;
        }

        adId ??= "";
        switch (eventId)
        {
            case "click":
                controller.OnAdClicked(adId, data);
                break;
            case "hidden":
                controller.OnAdHidden(adId, data);
                break;
            case "impression":
                controller.OnAdImpress(adId, data);
                break;
            case "shown":
                controller.OnAdExecuted(adId, AndroidCallbackHandler.IsTrue(data));
                break;
            default:
                Log.ErrorFormat("[CP] Unrecognized ad event {0} for {1} with id {2} and data: {3}.", eventId, Kind, adId, data);
                break;
        }
    }

    private protected abstract TAd Create(string id, AdData ad, DisplayedAdInfo record);

    private protected abstract void Hide(TAd ad, string? data);

    /// <summary>
    /// Malformed JSON becomes null, which callers treat as an event without data. Other exceptions
    /// pass through.
    /// </summary>
    private static T? Read<T>(string? data) where T : class
    {
        try
        {
            return Json.Read<T>(data);
        }
        catch (System.Text.Json.JsonException)
        {
            return null;
        }
    }

    private void OnAdClicked(string adId, string? rawData)
    {
        var ad = Active(adId, "a 'clicked'");
        // Null, empty or the bare word "click" means a click on the ad as a whole. Anything else
        // is read as JSON naming one game of a split page, and if that can't be read, no click is
        // carried out.
        if (rawData is null or "" or "click")
        {
            ad?.Click();
        }
        else if (Read<WebEventData>(rawData) is { } game)
        {
            ad?.Click(game.platformId, game.links);
        }
    }

    private void OnAdHidden(string adId, string? data)
    {
        if (Active(adId, "a 'hidden'") is { } ad)
        {
            Hide(ad, data);
            // Hide only schedules its work for the next frame, so the entry and the flag are gone
            // before the ad raises Hidden.
            _activeAds.TryRemove(adId, out _);
            IsCurrentlyDisplayingFullscreenAd = false;
        }

        // Runs for an unknown id too, so downloads go on even if the ad was already dropped.
        QueueNextAdsForDownload();
    }

    private void OnAdImpress(string adId, string? rawData)
    {
        var ad = Active(adId, "a 'impress'");
        // Unreadable data or a missing list gives an empty loop, and OfType drops null entries:
        // three entries with one null make two Impress calls.
        foreach (var game in Read<WebAppImpressEvent>(rawData)?.data?.OfType<WebEventData>() ?? [])
        {
            ad?.Impress(game.platformId, game.links);
        }
    }

    private void OnAdExecuted(string adId, bool success)
    {
        if (Active(adId, "an 'executed'") is { } ad)
        {
            ad.OnAdExecuted(success);
            IsCurrentlyDisplayingFullscreenAd = true;
        }
    }

    private TAd? Active(string adId, string occasion)
    {
        if (!_activeAds.TryGetValue(adId, out var ad))
        {
            Log.WarningFormat("Received {0} event for {1} which is no longer available.", occasion, Kind);
        }

        return ad;
    }
}
