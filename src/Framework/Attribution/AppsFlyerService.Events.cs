/*
 * Carries events and revenue from the game to the SDK, and the SDK's answers back to the game.
 * Subscriptions are passed on to the attribution data controller, which raises the events, and the
 * status and data properties read what it has kept. Both purchase methods build their parameters
 * with Purchase and leave through SendEvent, while ad revenue has an SDK call of its own.
 */
using Engine.Hosting;
using Kestrum.Sdks;

namespace Kestrum.Attribution;

// What goes through the service once the SDK is there. Nothing here waits for the start: the SDK decides what it keeps.
public sealed partial class AppsFlyerService
{
    public event Action<Dictionary<string, object?>>? ConversionDataReceived
    {
        add => _data.ConversionDataReceived += value;
        remove => _data.ConversionDataReceived -= value;
    }

    public event Action<string>? ConversionDataFailed
    {
        add => _data.ConversionDataFailed += value;
        remove => _data.ConversionDataFailed -= value;
    }

    public event Action<Dictionary<string, object?>>? DeepLinkDataReceived
    {
        add => _data.DeepLinkDataReceived += value;
        remove => _data.DeepLinkDataReceived -= value;
    }

    public event Action<string>? DeepLinkDataFailed
    {
        add => _data.DeepLinkDataFailed += value;
        remove => _data.DeepLinkDataFailed -= value;
    }

    /// <summary>
    /// Kept is reached through the type and not through _data, so the answer does not depend on
    /// which service instance is asked.
    /// </summary>
    public ConversionStatus ConversionDataStatus => AppsFlyerAttributionDataController.Kept.ConversionStatus;

    public Dictionary<string, object?>? ConversionData => AppsFlyerAttributionDataController.Kept.ConversionData;

    public DeepLinkStatus DeepLinkDataStatus => AppsFlyerAttributionDataController.Kept.DeepLinkStatus;

    public Dictionary<string, object?>? DeepLinkData => AppsFlyerAttributionDataController.Kept.DeepLinkData;

    /// <summary>
    /// False until Initialize has set the node. For the four stores named here it is false even
    /// with the connector switched on, so TrackPurchase sends their purchases itself.
    /// </summary>
    private bool ConnectorReportsPurchases =>
        Identity.RunsOnAndroid
        && _node is { usePurchaseConnector: true, storeVariant: not (Store.amazon or Store.samsung or Store.huawei or Store.xiaomi) };

    public void SendEvent(string name) => SendEvent(name, null);

    public void SendEvent(string name, Dictionary<string, string>? parameters) => _sdk.Call("sendEvent", name, parameters);

    public void TrackPurchase(double revenue, string currency, string contentId)
    {
        // Where the connector reports the purchase, an event from here would count it twice.
        if (!ConnectorReportsPurchases)
        {
            SendEvent("af_purchase", Purchase(revenue, currency, contentId));
        }
    }

    /// <summary>
    /// Sent whether or not the connector is in use, as it goes out under its own event name and
    /// carries its source.
    /// </summary>
    public void TrackCustomPurchase(double revenue, string currency, string contentId, string purchaseSource) =>
        SendEvent("af_custom_purchase", new(Purchase(revenue, currency, contentId)) { ["purchase_source"] = purchaseSource });

    public void LogAdRevenue(
        string network, AdRevenueMediation mediation, double revenue, string currency, Dictionary<string, string>? parameters)
    {
        // Other and CloudX have no name here and end in the default, so their revenue is dropped
        // with a warning. A new mediation is dropped too until it gets a line.
        var mediationNetwork = mediation switch
        {
            AdRevenueMediation.VantryLevelPlay => "ironSource",
            AdRevenueMediation.AppLovinMax => "AppLovinMax",
            AdRevenueMediation.Custom => "Custom",
            AdRevenueMediation.Direct => "DirectMonetization",
            AdRevenueMediation.AdMob => "GoogleAdMob",
            _ => null,
        };

        if (mediationNetwork is null)
        {
            ModuleLog.Warning(this, "AppsFlyer will not log ad revenue for mediation type other.");
            return;
        }

        _sdk.Call("logAdRevenue", network, mediationNetwork, currency, revenue, parameters);
    }

    /// <summary>
    /// Revenue is written with at most eight decimals and a point in every culture: 4.990 becomes
    /// "4.99", and 0.000000004 becomes "0".
    /// </summary>
    private static Dictionary<string, string> Purchase(double revenue, string currency, string contentId) => new()
    {
        ["af_currency"] = currency,
        ["af_revenue"] = revenue.ToString("0.########", CultureInfo.InvariantCulture),
        ["af_quantity"] = "1",
        ["af_content_id"] = contentId,
    };
}
