/*
 * Checks what the marketing trackers tell the analytics, mmp, social and tiktok channels about ad
 * impressions, purchases, installs and clicks. Each test runs in a started session, hands a
 * tracker proxies in place of the real channel services, and compares the lines that these proxies
 * add to one shared list. Totals and statuses go through Preferences, so several tests seed a key
 * first or build a second tracker to see what was kept. Two tests go through the running services
 * instead, and read the stored revenue or the game's journal.
 */
using Engine.Hosting;
using Engine.Plugins;
using Engine.Runtime;
using Engine.Storage;
using Game.Tests.RemoteConfig;
using Kestrum;
using Kestrum.Advertisements;
using Kestrum.Attribution;
using Kestrum.BusinessLogic;
using Kestrum.Firebase;
using Kestrum.Utility;

namespace Game.Tests.Analytics;

public sealed class MarketingTests : IDisposable
{
    /// <summary>
    /// The test framework makes a new instance for each test case, so each case gets its own
    /// session, config node and list.
    /// </summary>
    private readonly ServicesRun _run = new ServicesRun().Settle();
    private readonly BusinessLogicConfigNode _node = new();
    private readonly List<string> _heard = [];

    /// <summary>
    /// Builds four new proxies at each use, but they share one list, so the order of calls across
    /// channels shows in it.
    /// </summary>
    private MarketingChannels Channels => new(
        Listener<IFirebaseService>.Of("analytics", _heard),
        Listener<IAttributionService>.Of("mmp", _heard),
        Listener<Kestrum.Facebook.IFacebookService>.Of("social", _heard),
        Listener<ITikTokAppEventsService>.Of("tiktok", _heard));

    public void Dispose() => _run.Dispose();

    /// <summary>
    /// Steps here are 0.1 to 0.5, then 1. In the first row the total goes 0.06, 0.11, 0.21, so the
    /// first impression reports nothing and the next two report one step each. One impression of
    /// 1.2 passes six steps at once. A stored 0.45 is continued to 0.46 and 0.51, which reports 0_5
    /// without repeating the steps below it. An unreadable total counts as zero, and NaN or a
    /// negative revenue adds nothing.
    /// </summary>
    [Theory]
    [InlineData("", new[] { 0.06, 0.05, 0.1 }, "|0_1|0_2")]
    [InlineData("", new[] { 0.1 }, "0_1")]
    [InlineData("", new[] { 1.2 }, "0_1 0_2 0_3 0_4 0_5 1")]
    [InlineData("0.45", new[] { 0.01, 0.05 }, "|0_5")]
    [InlineData("much", new[] { double.NaN, -5, 0.15 }, "||0_1")]
    public void Each_threshold_is_reported_by_the_impression_that_passes_it(string stored, double[] revenues, string expected)
    {
        Preferences.SetString("VX_LIFETIME_REVENUE", stored);
        var tracking = new AdImpressionTracking(_node, Channels);

        // The query is lazy: the impressions are shown while the assertion joins the results.
        // Enumerating it twice would show them twice and raise the total again.
        var passed = revenues.Select(revenue => string.Join(' ', After(() => Show(tracking, revenue), "analytics ad_revenue_over_")));

        Assert.Equal(expected, string.Join('|', passed));
    }

    /// <summary>
    /// The install source is unset and counts as "unknown". A blacklist that names it, spaces
    /// around it or not, or a whitelist that lacks it, takes away the social threshold event but
    /// leaves the social AdImpression. The analytics ad_impression comes for AppLovinMax and not
    /// for AdMob. A dynamic threshold that is no number does not hold back the dynamic event.
    /// </summary>
    [Theory]
    [InlineData(AdRevenueMediation.AppLovinMax, "", "analytics ad_revenue_over_0_1,social ad_revenue_0_10_usd,tiktok ad_revenue_0_10_usd,"
        + "analytics ad_impression,mmp house,social AdImpression")]
    [InlineData(AdRevenueMediation.AdMob, "FB_REVENUE_BLACKLIST=a, unknown ,", "analytics ad_revenue_over_0_1,tiktok ad_revenue_0_10_usd,"
        + "mmp house,social AdImpression")]
    [InlineData(AdRevenueMediation.AdMob, "FB_REVENUE_WHITELIST=a;AD_REVENUE_DYNAMIC_MMP=true;AD_REVENUE_DYNAMIC_THRESHOLD=soon",
        "analytics ad_revenue_over_0_1,tiktok ad_revenue_0_10_usd,mmp ad_revenue_dynamic_mmp,mmp house,social AdImpression")]
    public void An_impression_goes_to_the_channels_that_the_remote_values_allow(AdRevenueMediation mediation, string remote, string heard)
    {
        // A source left in Preferences would decide the outcome of the two list rows.
        Preferences.DeleteKey("VXSDK_ad_source");
        var tracking = new AdImpressionTracking(_node, Channels);
        tracking.SetConfiguration(_node, Remote(remote));

        Show(tracking, 0.12, mediation);

        Assert.Equal(heard, string.Join(',', _heard));
    }

    /// <summary>
    /// The first impression passes 0.1 while the mmp events are off. Once a remote value turns them
    /// on, the total goes from 0.2 to 0.6 and 0_5 alone is told: 0.1 is not made up for. The
    /// calculator built last starts from the stored total and stands at 0.5.
    /// </summary>
    [Fact]
    public void Thresholds_that_were_passed_while_a_channel_was_off_stay_untold()
    {
        _node.mmpAdRevenueThresholds = new() { thresholds = [0.5f, 0.1f], eventsEnabled = false };
        Assert.True(_node.Validate());
        var tracking = new AdImpressionTracking(_node, Channels);
        Show(tracking, 0.2);

        tracking.SetConfiguration(_node, Remote("AF_TRACKING_IMPRESSION=True"));

        Assert.Equal(["0_5"], After(() => Show(tracking, 0.4), "mmp ad_revenue_over_"));
        var later = new ThresholdCalculator(new LifetimeRevenue("VX_LIFETIME_REVENUE"), _node.mmpAdRevenueThresholds);
        Assert.Equal(0.5f, later.ActualThreshold);
    }

    /// <summary>
    /// The custom purchase makes no mmp call and leaves the total alone: had its 9.99 counted, the
    /// 4.99 after it would have passed 5 as well. The entries x and -1 in the remote list bring no
    /// event. A new tracker answers for the payer status, which shows that it is stored and not
    /// just held in memory.
    /// </summary>
    [Fact]
    public void Only_store_purchases_count_towards_thresholds_and_both_kinds_make_a_payer_until_it_is_cleared()
    {
        var tracking = new IapRevenueTracking(_node, Channels);
        tracking.SetConfiguration(_node, Remote("IAP_REVENUE_MMP_THRESHOLD_LIST=0.5, x, -1, 1, 5"));

        Assert.Empty(After(() => tracking.TrackCustomPurchase(9.99, "USD", "gift"), "mmp "));
        Assert.True(new IapRevenueTracking(_node).WasPurchaseMade);
        Assert.Equal(["0_500_mmp", "1_mmp"], After(() => tracking.TrackPurchase(new Purchase("4.99")), "mmp iap_revenue_over_"));

        tracking.ClearPurchaseStatus();
        Assert.False(new IapRevenueTracking(_node).WasPurchaseMade);
    }

    /// <summary>
    /// The prices are powers of two, so the sum tells which calls counted: 40 is 8 for the new
    /// consumable plus 32 for the renewed subscription. Restored and pending purchases, a
    /// subscription that comes as an update and a renewed consumable add nothing.
    /// </summary>
    [Fact]
    public void A_store_that_a_build_brings_is_heard_for_new_purchases_and_renewals_alone()
    {
        // The type has to be among the discovered ones when the session starts again, since that
        // is how it becomes the purchases service.
        _run.Restart(() => Session.State<DiscoveredTypes>().Add(typeof(Shop)));
        _run.Settle();
        var shop = Assert.IsType<Shop>(ServicesRun.Service<IInAppPurchasesService>());

        shop.Update(new Purchase("1", IsRestored: true));
        shop.Update(new Purchase("2", State: PurchaseState.Pending));
        shop.Update(new Purchase("4", ProductType.Subscription));
        shop.Update(new Purchase("8"));
        shop.Renew(new Purchase("16"));
        shop.Renew(new Purchase("32", ProductType.Subscription));

        Assert.Equal("40", Preferences.GetString("VX_LIFETIME_IAP_REVENUE"));
        Assert.True(ServicesRun.Service<IBusinessLogicService>().PurchaseStatus.WasPurchaseMade);
    }

    /// <summary>
    /// A media source is kept for a non-organic install that names one; otherwise "organic" is
    /// stored. The impression tests clear this same key.
    /// </summary>
    [Theory]
    [InlineData("Non-organic", "test", "test")]
    [InlineData("Non-organic", null, "organic")]
    [InlineData("Organic", "test", "organic")]
    public void The_installs_source_is_kept_for_the_revenue_lists(string status, string? source, string kept)
    {
        new BasicAnalyticsTracking(_node, Channels).ConversionDataReceived(new() { ["af_status"] = status, ["media_source"] = source });

        Assert.Equal(kept, Preferences.GetString("VXSDK_ad_source"));
    }

    [Fact]
    public void Remote_values_overrule_the_click_switches_and_name_the_fast_devices()
    {
        _node.facebookMediationClickedEvents = true;
        _node.tikTokCrossPromotionClickedEvents = true;
        var tracking = new BasicAnalyticsTracking(_node, Channels);
        // Drops what was heard while the tracker was built, so the assertion sees the
        // configuration and the clicks alone.
        _heard.Clear();

        // "no" switches off the social click that the node allows, and the mmp click is switched
        // on. The tiktok cross-promotion click has no remote value, so the node's switch stands.
        // This device is in the list, hence the event for fast devices, which tiktok is told to go
        // without.
        tracking.SetConfiguration(_node, Remote(
            $"MEDIATION_CLICK_FB=no;MEDIATION_CLICK_MMP=true;HIGH_PERFORMANCE_DEVICES=X1,{AppInfo.DeviceModel};"
            + "HIGH_PERFORMANCE_TIKTOK_TRACKING=false"));
        tracking.TrackAdClick(isCrossPromotion: false);
        tracking.TrackAdClick(isCrossPromotion: true);

        Assert.Equal(
            ["analytics high_performance_device", "social high_performance_device", "mmp mediation_click", "tiktok cp_click"], _heard);
    }

    [Theory]
    [InlineData("click", "mediation_click mediation_click ad ad_video")]
    [InlineData("fail", "ad_fail")]
    public void The_running_service_reports_how_a_video_went(string outcome, string events)
    {
        var videos = Assert.IsAssignableFrom<IRewardedController>(ServicesRun.Service<IAdvertisementsService>().GetRewardedController());
        _run.Game.StepUntil(() => videos.IsReady);
        // The outcome must be set before the video is shown, as it applies to the next call of the
        // plugin.
        PluginHost.FindSwitches("AlMax.showRewarded").NextResult = outcome;

        videos.Show("shop");
        _run.Settle();

        // Journal lines that record no event give null here, and the name filter below drops them.
        var recorded = _run.Game.Journal.Select(line => line.Split(" records event ").ElementAtOrDefault(1));
        Assert.Equal(events, string.Join(' ', recorded.Where(name => name is "mediation_click" or "ad" or "ad_video" or "ad_fail")));
    }

    /// <summary>
    /// The tracker logs one entry of its own when built and the loop adds 24, which makes 25. The
    /// five oldest are gone, the tracker's own and fills 2 to 5, so the first one left is 6.
    /// </summary>
    [Fact]
    public void The_history_keeps_the_last_twenty_and_counts_all()
    {
        var tracking = new BasicAnalyticsTracking(_node, Channels);
        var history = tracking.eventHistory;

        for (var number = 2; number <= 25; number++)
        {
            tracking.TrackAdFill($"{number}");
        }

        Assert.Equal(
            ("Basic Analytics Tracking Event Log (25)", 5, "ad_fill: 6"),
            (history.Title, history.EntriesRemoved, history.Entries[0].Text));
    }

    /// <summary>
    /// Reads "KEY=value;KEY=value". A pair without an equals sign or a key given twice throws, and
    /// a value is cut at a second equals sign.
    /// </summary>
    private static Dictionary<string, string> Remote(string pairs) =>
        pairs.Split(';', StringSplitOptions.RemoveEmptyEntries)
            .Select(pair => pair.Split('='))
            .ToDictionary(pair => pair[0], pair => pair[1]);

    private static void Show(AdImpressionTracking tracking, double revenue, AdRevenueMediation mediation = AdRevenueMediation.Custom) =>
        tracking.TrackAdImpression(new CustomAdImpressionInfo(mediation, "shop", revenue, "house", "REWARDED", "rv"));

    /// <summary>What the channels heard meanwhile that begins so, without that beginning.</summary>
    private List<string> After(Action act, string beginning)
    {
        _heard.Clear();
        act();
        // Copied into a new list at once, because the next use clears the shared one.
        return [.. _heard.Where(line => line.StartsWith(beginning, StringComparison.Ordinal)).Select(line => line[beginning.Length..])];
    }

    private sealed record Purchase(
        string? BaseCost,
        ProductType ProductType = ProductType.Consumable,
        PurchaseState State = PurchaseState.Succeeded,
        bool IsRestored = false) : IPurchase
    {
        public string ProductId => "gems";
    }

    private sealed class Shop : CoreService, IInAppPurchasesService
    {
        public event Action<IPurchase>? PurchaseUpdated;

        public event Action<IPurchase>? SubscriptionRenewed;

        /// <summary>
        /// Does nothing while no one has subscribed, so the service must have started before a test
        /// calls it.
        /// </summary>
        public void Update(Purchase purchase) => PurchaseUpdated?.Invoke(purchase);

        public void Renew(Purchase purchase) => SubscriptionRenewed?.Invoke(purchase);

        protected override void Initialize()
        {
        }

        protected override void Deinitialize()
        {
        }
    }

    /// <summary>Any service, as one that notes the first argument of each call.</summary>
    public class Listener<T> : System.Reflection.DispatchProxy where T : class
    {
        private Action<object?>? _note;

        internal static T Of(string name, List<string> heard)
        {
            // The created proxy is both the service interface and a Listener, so the cast reaches
            // the field that the interface does not show.
            var service = Create<T, Listener<T>>();
            (service as Listener<T>)?._note = first => heard.Add($"{name} {first}");
            return service;
        }

        protected override object? Invoke(System.Reflection.MethodInfo? targetMethod, object?[]? args)
        {
            _note?.Invoke(args?[0]);
            return null;
        }
    }
}
