/*
 * Joins the three trackers to the services that feed them. Initialize applies the node's settings,
 * asks for remote values, then subscribes to purchases, attribution and ads; from then on the
 * handlers pass the news to the tracker concerned. The trackers share one ConfigNode, and each
 * arrival of remote values replaces _remoteConfig and runs ApplyConfiguration over all three. Each
 * subscription adds its own undo to _unbind, which Deinitialize runs.
 */
using Kestrum.Advertisements;
using Kestrum.Attribution;
using Kestrum.Facebook;
using Kestrum.Firebase;

namespace Kestrum.BusinessLogic;

[ServiceIdentifyingType]
public interface IBusinessLogicService : ICoreService
{
    IPurchaseDataSource PurchaseStatus { get; }

    void TrackCustomAdImpression(IAdImpressionInfo impression);

    void TrackCustomPurchase(double revenue, string currency, string contentId);
}

/// <summary>Marketing analytics: ties three trackers to ads, purchases, attribution and the remote values.</summary>
[InitializeAfterServices(
    typeof(IAttributionService),
    typeof(IFacebookService),
    typeof(IFirebaseRemoteConfigService),
    typeof(IInAppPurchasesService),
    typeof(IAdvertisementsService),
    typeof(ITikTokAppEventsService))]
[ServiceInitializationConfiguration(true)]
public sealed class BusinessLogicService : CoreService, IBusinessLogicService
{
    /// <summary>
    /// TrackAdDisplay compares ad types with this text exactly, so another spelling would lose the
    /// ad_video event.
    /// </summary>
    public const string RewardedAdType = "rewarded";
    public const string InterstitialAdType = "interstitial";
    public const string BannerAdType = "banner";

    /// <summary>
    /// Null until remote values arrive; the trackers then work from the node alone.
    /// </summary>
    private IReadOnlyDictionary<string, string>? _remoteConfig;
    private Action? _unbind;

    // Each is made when it is first needed: the ad units start earlier, and ask for the payer status.
    public IapRevenueTracking iapRevenueTracking => field ??= new(ConfigNode);

    public AdImpressionTracking adImpressionTracking => field ??= new(ConfigNode);

    public BasicAnalyticsTracking analyticsTracking => field ??= new(ConfigNode);

    public IPurchaseDataSource PurchaseStatus => iapRevenueTracking;

    /// <summary>
    /// Read on first use and then kept, so trackers made at different moments still get the same
    /// validated node.
    /// </summary>
    private BusinessLogicConfigNode ConfigNode => field ??= ReadConfigNode();

    public void TrackCustomAdImpression(IAdImpressionInfo impression) => adImpressionTracking.TrackAdImpression(impression);

    public void TrackCustomPurchase(double revenue, string currency, string contentId) =>
        iapRevenueTracking.TrackCustomPurchase(revenue, currency, contentId);

    protected override void Initialize()
    {
        // Comes before the fetch so that the trackers have working settings while the remote
        // values are awaited, or for good if the import is off.
        ApplyConfiguration();
        if (ConfigNode.importFirebaseConfig && Core.GetService<IFirebaseRemoteConfigService>() is { } remote)
        {
            // OnFetched stores the values and applies them. The second callback just reapplies
            // whatever _remoteConfig already holds.
            remote.FetchRemoteConfig(OnFetched, ApplyConfiguration);
            remote.RemoteConfigUpdated += OnUpdated;
            _unbind += () => remote.RemoteConfigUpdated -= OnUpdated;
        }

        if (Core.GetService<IInAppPurchasesService>() is { } store)
        {
            Bind(store);
        }

        if (Core.GetService<IAttributionService>() is { } attribution)
        {
            Bind(attribution);
        }

        if (Core.GetService<IAdvertisementsService>() is { } ads)
        {
            // Impressions from the ad SDKs take the same path as those that callers report by
            // hand.
            ads.AdImpression += TrackCustomAdImpression;
            _unbind += () => ads.AdImpression -= TrackCustomAdImpression;
            _unbind += new AdUnitWatcher(ads, analyticsTracking).Dispose;
        }
    }

    protected override void Deinitialize()
    {
        _unbind?.Invoke();
        // Cleared so that a second call does not run the same undo steps again.
        _unbind = null;
    }

    private static BusinessLogicConfigNode ReadConfigNode()
    {
        // A missing node gives the class's defaults. Validate has to run before the trackers build
        // their calculators from the thresholds.
        var node = Core.Config.GetConfigNode<BusinessLogicConfigNode>(BusinessLogicConfigNode.ConfigKey) ?? new();
        node.Validate();
        return node;
    }

    private void OnFetched(IReadOnlyDictionary<string, string> values)
    {
        _remoteConfig = values;
        ApplyConfiguration();
    }

    /// <summary>
    /// The changed keys play no part: the new values replace the whole earlier set, and everything
    /// is applied again.
    /// </summary>
    private void OnUpdated(IReadOnlyDictionary<string, string> values, IReadOnlyList<string> changedKeys) => OnFetched(values);

    private void ApplyConfiguration()
    {
        iapRevenueTracking.SetConfiguration(ConfigNode, _remoteConfig);
        adImpressionTracking.SetConfiguration(ConfigNode, _remoteConfig);
        analyticsTracking.SetConfiguration(ConfigNode, _remoteConfig);
    }

    private void Bind(IInAppPurchasesService store)
    {
        store.PurchaseUpdated += OnPurchaseUpdated;
        store.SubscriptionRenewed += OnSubscriptionRenewed;
        _unbind += () => store.PurchaseUpdated -= OnPurchaseUpdated;
        _unbind += () => store.SubscriptionRenewed -= OnSubscriptionRenewed;
    }

    private void Bind(IAttributionService attribution)
    {
        // Attribution may have answered before this service started, and the events below would
        // not repeat that, so the present status is reported first. A status that is neither
        // Received nor Failed also goes to ConversionDataFail, which sets the network to "unknown"
        // until data comes.
        if (attribution.ConversionDataStatus == ConversionStatus.Received)
        {
            analyticsTracking.ConversionDataReceived(attribution.ConversionData);
        }
        else
        {
            analyticsTracking.ConversionDataFail(attribution.ConversionDataStatus == ConversionStatus.Failed
                ? "Error conversion status have status failed."
                : "Unexpected conversion status encountered.");
        }

        attribution.ConversionDataReceived += analyticsTracking.ConversionDataReceived;
        attribution.ConversionDataFailed += analyticsTracking.ConversionDataFail;
        // The removal finds its handler because analyticsTracking returns the same instance each
        // time, and delegates with equal target and method are equal.
        _unbind += () => attribution.ConversionDataReceived -= analyticsTracking.ConversionDataReceived;
        _unbind += () => attribution.ConversionDataFailed -= analyticsTracking.ConversionDataFail;
    }

    private void OnPurchaseUpdated(IPurchase purchase)
    {
        // Restored purchases are left out, since counting them again would inflate the lifetime
        // total. Subscriptions wait for OnSubscriptionRenewed, so one that is reported through
        // both events counts once.
        if (purchase is { IsRestored: false, State: PurchaseState.Succeeded, ProductType: not ProductType.Subscription })
        {
            Track(purchase, nameof(OnPurchaseUpdated), "PurchaseUpdated");
        }
    }

    private void OnSubscriptionRenewed(IPurchase purchase)
    {
        if (purchase is { State: PurchaseState.Succeeded, ProductType: ProductType.Subscription })
        {
            Track(purchase, nameof(OnSubscriptionRenewed), "SubscriptionUpdated");
        }
    }

    private void Track(IPurchase purchase, string step, string news)
    {
        Log.InfoFormat(
            "{0} :: {1} :: {2} {3}, BaseCost => {4}", nameof(BusinessLogicService), step, news, purchase.ProductId, purchase.BaseCost);
        iapRevenueTracking.TrackPurchase(purchase);
    }
}
