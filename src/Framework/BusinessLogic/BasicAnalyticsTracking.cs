/*
 * Turns ad, device and attribution news into Firebase events and user properties, and sends clicks
 * to Facebook, TikTok and the attribution service. The constructor applies the node alone;
 * BusinessLogicService calls SetConfiguration again whenever remote values arrive, which rebuilds
 * the click masks that TrackAdClick reads. Firebase may be missing, so its calls are guarded
 * throughout. Part of what is reported also goes into eventHistory, which BusinessLogicFoldout
 * shows to testers.
 */
using Engine.Hosting;
using Engine.Storage;
using Kestrum.Firebase;

namespace Kestrum.BusinessLogic;

/// <summary>Reports what ads do, what kind of device this is, and where the install came from.</summary>
public sealed class BasicAnalyticsTracking
{
    public const string HighPerformanceDeviceEventName = "high_performance_device";
    public const string HighPerformanceDevicesRemoteConfigKey = "HIGH_PERFORMANCE_DEVICES";
    public const string HighPerformanceFacebookTrackingKey = "HIGH_PERFORMANCE_FACEBOOK_TRACKING";
    public const string HighPerformanceTikTokTrackingKey = "HIGH_PERFORMANCE_TIKTOK_TRACKING";
    public const string HighPerformanceAppsFlyerTrackingKey = "HIGH_PERFORMANCE_APPSFLYER_TRACKING";

    public readonly EventHistory eventHistory = new(nameof(BasicAnalyticsTracking));

    private const string AdNetworkProperty = "ad_network";
    private const float SmallestTabletInches = 7;

    private readonly MarketingChannels _channels;
    /// <summary>
    /// Channels wanted for mediation clicks, as combined flags. SetConfiguration replaces the whole
    /// value, so a channel that is switched off remotely drops out at the next update.
    /// </summary>
    private Channel _mediationClicks;
    private Channel _crossPromotionClicks;
    /// <summary>
    /// Keeps the last answer, so later remote values that lack the device list do not undo an
    /// earlier match.
    /// </summary>
    private bool _isHighPerformanceDevice;

    /// <param name="channels">By default the running services.</param>
    public BasicAnalyticsTracking(BusinessLogicConfigNode node, MarketingChannels? channels = null)
    {
        _channels = channels ?? MarketingChannels.Find();
        // A screen of unknown density counts as no tablet too, because IsTablet is false when Dpi
        // is 0.
        if (_channels.Firebase is { } firebase && !IsTablet)
        {
            firebase.LogEventOnce("no_tablet");
            eventHistory.AddToHistory("firebase: no_tablet");
        }

        SetConfiguration(node, null);
    }

    /// <summary>
    /// The diagonal in pixels over the density gives inches: 1536 by 2048 pixels is 2560 across,
    /// which at 264 dpi makes about 9.7, a tablet. Dpi is checked first to keep a zero out of the
    /// division.
    /// </summary>
    private static bool IsTablet => Screen.Dpi > 0 && Screen.Size.Length() / Screen.Dpi >= SmallestTabletInches;

    public void SetConfiguration(BusinessLogicConfigNode node, IReadOnlyDictionary<string, string>? remote)
    {
        // Without the import the remote values are dropped here, which leaves the node's flags to
        // decide and skips the high-performance report.
        remote = node.importFirebaseConfig ? remote : null;
        _mediationClicks = Switched(Channel.Facebook, "MEDIATION_CLICK_FB", node.facebookMediationClickedEvents)
            | Switched(Channel.Mmp, "MEDIATION_CLICK_MMP", node.mmpMediationClickedEvents)
            | Switched(Channel.TikTok, "MEDIATION_CLICK_TIKTOK", node.tiktokMediationClickedEvents);
        _crossPromotionClicks = Switched(Channel.Facebook, "CP_CLICK_FB", node.facebookCrossPromotionClickedEvents)
            | Switched(Channel.Mmp, "CP_CLICK_MMP", node.mmpCrossPromotionClickedEvents)
            | Switched(Channel.TikTok, "CP_CLICK_TIKTOK", node.tikTokCrossPromotionClickedEvents);
        if (remote is not null)
        {
            ReportHighPerformance(remote);
        }

        // The ?? binds tighter than the ?:, so the remote switch, or else the node's flag, picks
        // between the channel and None. A remote false therefore beats an authored true.
        Channel Switched(Channel channel, string key, bool authored) => remote.Switch(key) ?? authored ? channel : Channel.None;
    }

    /// <summary>
    /// Null data, or data without a given key, leaves the matching property as it was.
    /// </summary>
    public void ConversionDataReceived(Dictionary<string, object?>? data)
    {
        try
        {
            if (Text("af_status") is { } status)
            {
                // Only the exact status "Non-organic" looks at media_source, and if that is
                // missing the result is still "organic".
                var source = (status == "Non-organic" ? Text("media_source") : null) ?? "organic";
                _channels.Firebase?.SetUserPropertyString(AdNetworkProperty, source);
                // Stored even without Firebase, under the key that AdSourceFilter defines.
                Preferences.SetString(AdSourceFilter.AdSourceKey, source);
            }

            Copy("campaign", "campaign");
            Copy("af_ad", "creative");
        }
        catch (Exception failure)
        {
            // A failure ends here, so it does not travel back into the attribution service that
            // raised the event.
            Log.WarningFormat("AppsFlyerProvider :: onConversionDataSuccess :: {0}", failure.Message);
        }

        string? Text(string key) => data?.GetValueOrDefault(key)?.ToString();

        void Copy(string key, string property)
        {
            if (Text(key) is { } value)
            {
                _channels.Firebase?.SetUserPropertyString(property, value);
            }
        }
    }

    public void ConversionDataFail(string error)
    {
        // Every start comes here first, before attribution has answered.
        Log.RoutineWarning(
            $"{nameof(BasicAnalyticsTracking)} :: {nameof(ConversionDataFail)} :: Fail to received conversion data with error => {error}");
        // Only the Firebase property changes. The source in Preferences stays, and later
        // conversion data with a status overwrites "unknown".
        _channels.Firebase?.SetUserPropertyString(AdNetworkProperty, "unknown");
    }

    public void TrackAdDisplay(string adType, string? placement)
    {
        TrackOutcome("ad", adType, placement);
        // Rewarded ads send ad_video on top of the general "ad" event; only the latter enters the
        // history.
        if (adType == BusinessLogicService.RewardedAdType)
        {
            _channels.Firebase?.LogEvent("ad_video", new Dictionary<string, object?> { ["ad_location"] = placement });
        }
    }

    public void TrackAdFail(string adType, string? placement) => TrackOutcome("ad_fail", adType, placement);

    public void TrackAdFill(string adType)
    {
        _channels.Firebase?.LogEvent("ad_fill", new Dictionary<string, object?> { ["ad_type"] = adType });
        // Unlike TrackOutcome, this leaves an entry without Firebase too, so testers can see why
        // no event went out.
        eventHistory.AddToHistory(_channels.Firebase is null ? "No firebase service." : "ad_fill: " + adType);
    }

    public void TrackAdClick(bool isCrossPromotion)
    {
        var eventName = isCrossPromotion ? "cp_click" : "mediation_click";
        var wanted = isCrossPromotion ? _crossPromotionClicks : _mediationClicks;
        // Masking one flag at a time yields that channel or None, which gives each channel its own
        // history text.
        _channels.Send(wanted & Channel.Facebook, eventName, eventHistory, "facebook: " + eventName);
        _channels.Send(wanted & Channel.Mmp, eventName, eventHistory, "mmp: " + eventName);
        _channels.Send(wanted & Channel.TikTok, eventName, eventHistory, "tiktok: " + eventName);
    }

    private void TrackOutcome(string eventName, string adType, string? placement)
    {
        if (_channels.Firebase is { } firebase)
        {
            firebase.LogEvent(eventName, new Dictionary<string, object?> { ["ad_type"] = adType, ["ad_location"] = placement });
            eventHistory.AddToHistory($"{eventName}: {adType} - {placement}");
        }
    }

    // Analytics hears it once for each install, the others with every fetch and update.
    private void ReportHighPerformance(IReadOnlyDictionary<string, string> remote)
    {
        if (remote.TryGetValue(HighPerformanceDevicesRemoteConfigKey, out var models))
        {
            // The model is looked for as a case-sensitive part of the raw text; the list is not
            // split first.
            _isHighPerformanceDevice = models.Contains(AppInfo.DeviceModel, StringComparison.Ordinal);
        }

        if (_isHighPerformanceDevice)
        {
            _channels.Firebase?.LogEventOnce(HighPerformanceDeviceEventName);
            // Facebook and TikTok are on unless the remote value is "FALSE" in any casing, so a
            // missing key means on. The attribution service is the reverse and needs an explicit
            // true.
            SendIf(!IsOff(HighPerformanceFacebookTrackingKey), Channel.Facebook);
            SendIf(!IsOff(HighPerformanceTikTokTrackingKey), Channel.TikTok);
            SendIf(remote.Switch(HighPerformanceAppsFlyerTrackingKey) == true, Channel.Mmp);
        }

        bool IsOff(string key) => "FALSE".Equals(remote.GetValueOrDefault(key), StringComparison.OrdinalIgnoreCase);

        void SendIf(bool wanted, Channel channel) => _channels.Send(wanted ? channel : Channel.None, HighPerformanceDeviceEventName);
    }
}
