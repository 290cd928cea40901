/*
 * Adds each ad impression's revenue to the install's lifetime total and tells the marketing
 * channels about it. TrackAdImpression moves to the main thread, where AddRevenue raises the total
 * and checks the fixed thresholds of each channel and then the dynamic one, before Report sends
 * the impression itself. The four calculators and the dynamic check share one LifetimeRevenue, so
 * the total has to be raised before they look at it. SetConfiguration decides, from the node or
 * from remote values, which channels get the dynamic event.
 */
using Kestrum.Advertisements;
using Kestrum.Attribution;
using Kestrum.Firebase;
using Kestrum.Utility;
using static System.FormattableString;

namespace Kestrum.BusinessLogic;

/// <summary>Reports each paid impression, and each threshold that the install's ad revenue passes with it.</summary>
public sealed class AdImpressionTracking
{
    public readonly EventHistory eventHistory = new(nameof(AdImpressionTracking));

    private const string Currency = "USD";
    private const double DefaultDynamicThreshold = 0.05;

    /// <summary>
    /// Pairs each channel with the remote key that switches it on and the event it gets.
    /// ReadDynamicRevenue and AddRevenue both walk this table, so a new channel needs a row here,
    /// and a line in SetConfiguration if the node should control it.
    /// </summary>
    private static readonly (Channel Channel, string RemoteKey, string EventName)[] DynamicEvents =
    [
        (Channel.Facebook, "AD_REVENUE_DYNAMIC_FB", "ad_revenue_dynamic_fb"),
        (Channel.TikTok, "AD_REVENUE_DYNAMIC_TIKTOK", "ad_revenue_dynamic_tiktok"),
        (Channel.Mmp, "AD_REVENUE_DYNAMIC_MMP", "ad_revenue_dynamic_mmp"),
    ];

    private readonly LifetimeRevenue _lifetimeRevenue = new("VX_LIFETIME_REVENUE");
    private readonly AdSourceFilter _mmpSources = new("IsMmpWhitelisted", "AF");
    private readonly AdSourceFilter _facebookSources = new("IsFbWhitelisted", "FB");
    private readonly MarketingChannels _channels;
    private readonly ThresholdCalculator _firebase;
    private readonly ThresholdCalculator _mmp;
    private readonly ThresholdCalculator _facebook;
    private readonly ThresholdCalculator _tikTok;
    /// <summary>
    /// A set of flags, combined with | and tested with &amp;.
    /// </summary>
    private Channel _dynamicChannels;
    private double _dynamicAdRevenueThreshold = DefaultDynamicThreshold;
    private bool _dynamicAdRevenueReached;

    /// <param name="channels">By default the running services.</param>
    public AdImpressionTracking(BusinessLogicConfigNode node, MarketingChannels? channels = null)
    {
        _channels = channels ?? MarketingChannels.Find();
        _firebase = new ThresholdCalculator(_lifetimeRevenue, node.firebaseAdRevenueThresholds);
        _mmp = new ThresholdCalculator(_lifetimeRevenue, node.mmpAdRevenueThresholds);
        _facebook = new ThresholdCalculator(_lifetimeRevenue, node.facebookAdRevenueThresholds);
        _tikTok = new ThresholdCalculator(_lifetimeRevenue, node.tikTokAdRevenueThresholds);
        // An install that begins past the line has had its crossing. With the default of 0.05, a
        // total of 0.07 starts as reached and 0.03 does not.
        _dynamicAdRevenueReached = _lifetimeRevenue.Revenue >= _dynamicAdRevenueThreshold;
    }

    /// <summary>Any thread.</summary>
    public void TrackAdImpression(IAdImpressionInfo impression) => ThreadUtility.ExecuteOnMainThread(() =>
    {
        AddRevenue(impression.Revenue);
        Report(impression);
    });

    public void SetConfiguration(BusinessLogicConfigNode node, IReadOnlyDictionary<string, string>? remote)
    {
        // Without the import the node alone decides: its three switches replace the whole set, and
        // the remote values are not looked at, nor are the source lists.
        if (!node.importFirebaseConfig)
        {
            _dynamicChannels = (node.useDynamicRevenueFb ? Channel.Facebook : Channel.None)
                | (node.useDynamicRevenueMmp ? Channel.Mmp : Channel.None)
                | (node.useDynamicRevenueTikTok ? Channel.TikTok : Channel.None);
            return;
        }

        _facebookSources.Read(remote);
        _mmpSources.Read(remote);
        if (remote is not null)
        {
            ReadDynamicRevenue(remote);
            // The |= can only switch these events on; a remote value that is off or missing leaves
            // them as they were.
            _mmp.EventsEnabled |= remote.Switch("AF_TRACKING_IMPRESSION") == true;
        }
    }

    /// <summary>
    /// For a threshold of 0.5 this gives "ad_revenue_over_0.5", OverName gives
    /// "ad_revenue_over_0_5" and CentsName "ad_revenue_0_50_usd". The invariant culture matters:
    /// with a decimal comma, the replacement of the point would find nothing.
    /// </summary>
    private static string OverLine(float threshold) => Invariant($"ad_revenue_over_{threshold}");

    private static string OverName(float threshold) => OverLine(threshold).Replace('.', '_');

    private static string CentsName(float threshold) => Invariant($"ad_revenue_{threshold:0.00}_usd").Replace('.', '_');

    // A remote value switches a channel on, but never off again in the same run.
    private void ReadDynamicRevenue(IReadOnlyDictionary<string, string> remote)
    {
        foreach (var (channel, key, _) in DynamicEvents)
        {
            _dynamicChannels |= remote.Switch(key) == true ? channel : Channel.None;
        }

        // Text that cannot be parsed brings back the default, whereas a missing key keeps the
        // threshold in use.
        if (_dynamicChannels != Channel.None && remote.TryGetValue("AD_REVENUE_DYNAMIC_THRESHOLD", out var threshold))
        {
            _dynamicAdRevenueThreshold = LifetimeRevenue.Parse(threshold) ?? DefaultDynamicThreshold;
        }

        // Measured again because the line may have moved. A total of 0.07 is past 0.05 but not
        // past 0.10, so a raise to 0.10 opens the event again. A total already past the new line
        // counts as reached without an event.
        _dynamicAdRevenueReached = _lifetimeRevenue.Revenue >= _dynamicAdRevenueThreshold;
    }

    private void AddRevenue(double revenue)
    {
        _lifetimeRevenue.Increase(revenue);
        _firebase.CalculateThreshold(OnFirebaseThreshold);
        _mmp.CalculateThreshold(threshold => SendIf(_mmpSources, Channel.Mmp, OverName(threshold), OverLine(threshold)));
        _facebook.CalculateThreshold(threshold => SendIf(_facebookSources, Channel.Facebook, CentsName(threshold), null));
        _tikTok.CalculateThreshold(threshold => _channels.Send(Channel.TikTok, CentsName(threshold), eventHistory));
        // The event goes out on the impression that crosses the line: with a threshold of 0.05, a
        // total going from 0.04 to 0.06 sends it, and the next impression stops here.
        if (_dynamicAdRevenueReached || _dynamicChannels == Channel.None || _lifetimeRevenue.Revenue < _dynamicAdRevenueThreshold)
        {
            return;
        }

        _dynamicAdRevenueReached = true;
        foreach (var (channel, _, eventName) in DynamicEvents)
        {
            // The mask leaves the channel as it is when switched on and turns it into None when
            // not.
            _channels.Send(channel & _dynamicChannels, eventName, eventHistory);
        }
    }

    private void OnFirebaseThreshold(float threshold)
    {
        // No source filter applies here, unlike for the Mmp and Facebook channels. Without the
        // Firebase service the crossing is not written to the history either.
        if (_channels.Firebase is { } firebase)
        {
            firebase.LogEventOnce(OverName(threshold));
            eventHistory.AddToHistory("firebase: " + OverLine(threshold));
        }
    }

    private void SendIf(AdSourceFilter sources, Channel channel, string eventName, string? line)
    {
        if (sources.Passes())
        {
            _channels.Send(channel, eventName, eventHistory, line);
        }
    }

    private void Report(IAdImpressionInfo ad)
    {
        // An unknown mediation goes to analytics under the AppLovin platform name but to
        // attribution as Custom. No case yields Other, which LogAdRevenue would drop.
        var (platform, mediation) = ad.Mediation switch
        {
            "LevelPlay" => ("ironSource", AdRevenueMediation.VantryLevelPlay),
            "AlMAX" => ("appLovinMAX", AdRevenueMediation.AppLovinMax),
            "AdMob" => ("AdMob", AdRevenueMediation.AdMob),
            _ => ("appLovinMAX", AdRevenueMediation.Custom),
        };

        // AdMob reports its impressions to analytics by itself.
        if (mediation != AdRevenueMediation.AdMob)
        {
            _channels.Firebase?.LogEvent("ad_impression", new Dictionary<string, object?>
            {
                ["ad_platform"] = platform,
                ["ad_source"] = ad.AdNetwork,
                ["ad_format"] = ad.AdFormat,
                ["ad_unit_name"] = ad.Placement,
                ["currency"] = Currency,
                ["value"] = ad.Revenue,
            });
        }

        // Unlike the analytics event above, this call and the Facebook one also go out for AdMob.
        // A missing network or format is sent as empty text.
        _channels.Attribution?.LogAdRevenue(ad.AdNetwork ?? "", mediation, ad.Revenue, Currency, new() { ["ad_unit"] = ad.AdFormat ?? "" });
        _channels.Facebook?.LogEvent("AdImpression", (float)ad.Revenue, new() { ["fb_currency"] = Currency });
        // A Facebook service alone does not bring a line into the history.
        if (_channels.Firebase is not null || _channels.Attribution is not null)
        {
            eventHistory.AddToHistory(Invariant($"ad impression :{ad.AdFormat} revenue {ad.Revenue} ({mediation}/{ad.AdNetwork}) "));
        }
    }
}
