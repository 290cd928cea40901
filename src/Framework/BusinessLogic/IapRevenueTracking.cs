/*
 * Records that the player has paid, adds store purchases to a lifetime total, and sends an event
 * for each threshold the calculators report. The three ladders, one for each channel, share that
 * single total, so TrackPurchase raises it once before asking them. Payer status and time live in
 * Preferences and are read back by the constructor. SetConfiguration may later replace a ladder's
 * thresholds with a remote list.
 */
using Engine.Storage;
using Kestrum.Firebase;

namespace Kestrum.BusinessLogic;

/// <summary>Whether this install has ever paid.</summary>
public interface IPurchaseDataSource
{
    event Action? PurchaseMade;

    bool WasPurchaseMade { get; }

    /// <summary>Local time; the earliest possible one without a purchase.</summary>
    DateTime LastPurchaseTime { get; }
}

/// <summary>Reports purchases and the thresholds that their sum passes, and remembers that the player is a payer.</summary>
public sealed class IapRevenueTracking : IPurchaseDataSource
{
    public readonly EventHistory eventHistory = new(nameof(IapRevenueTracking));

    /// <summary>
    /// These names are stored on the device; changing one would make existing payers look like new
    /// players.
    /// </summary>
    private const string WasPurchaseMadeKey = "KSMWasPurchaseMade";
    private const string LastPurchaseTimeKey = "KSMLastPurchaseTime";

    private readonly LifetimeRevenue _lifetimeRevenue = new("VX_LIFETIME_IAP_REVENUE");
    private readonly MarketingChannels _channels;
    private readonly Ladder[] _ladders;

    /// <param name="channels">By default the running services.</param>
    public IapRevenueTracking(BusinessLogicConfigNode node, MarketingChannels? channels = null)
    {
        _channels = channels ?? MarketingChannels.Find();
        _ladders =
        [
            new(Channel.Mmp, "mmp", new ThresholdCalculator(_lifetimeRevenue, node.mmpIapRevenueThresholds)),
            new(Channel.Facebook, "fb", new ThresholdCalculator(_lifetimeRevenue, node.facebookIapRevenueThresholds)),
            new(Channel.TikTok, "tiktok", new ThresholdCalculator(_lifetimeRevenue, node.tikTokIapRevenueThresholds)),
        ];
        WasPurchaseMade = Preferences.GetInt(WasPurchaseMadeKey) != 0;
        var stored = Preferences.GetString(LastPurchaseTimeKey);
        // On a failed parse, as with text that was never stored, time is DateTime.MinValue, the
        // value that means no purchase.
        if (!DateTime.TryParse(stored, CultureInfo.InvariantCulture, out var time))
        {
            Log.RoutineWarning($"Failed to parse last purchase time: {stored}.");
        }

        LastPurchaseTime = time;
    }

    public event Action? PurchaseMade;

    public bool WasPurchaseMade { get; private set; }

    public DateTime LastPurchaseTime { get; private set; }

    /// <summary>5 gives "5", and 9.99 gives "9_990".</summary>
    public static string ThresholdToStringAcceptableAsEventName(float threshold) =>
        threshold.ToString("0.000", CultureInfo.InvariantCulture).Replace(".000", "", StringComparison.Ordinal).Replace('.', '_');

    public void TrackPurchase(IPurchase purchase)
    {
        // A cost that cannot be parsed counts as 0 and leaves the total alone, but the purchase is
        // still sent and still makes a payer.
        _lifetimeRevenue.Increase(LifetimeRevenue.Parse(purchase.BaseCost) ?? 0);
        _channels.Send(Channel.Facebook, "custom_iap_fb_sdk");
        _channels.Send(Channel.TikTok, "custom_iap_tiktok_sdk");
        foreach (var (channel, suffix, calculator) in _ladders)
        {
            // A threshold of 9.99 on the "fb" ladder gives "iap_revenue_over_9_990_fb".
            calculator.CalculateThreshold(threshold =>
                _channels.Send(channel, $"iap_revenue_over_{ThresholdToStringAcceptableAsEventName(threshold)}_{suffix}", eventHistory));
        }

        RecordPayer();
    }

    /// <summary>A purchase outside the store. It makes a payer, but its amount counts towards no threshold.</summary>
    public void TrackCustomPurchase(double revenue, string currency, string contentId)
    {
        RecordPayer();
        _channels.Send(Channel.Facebook, "custom_iap_fb_sdk", eventHistory);
        _channels.Send(Channel.TikTok, "custom_iap_tiktok_sdk", eventHistory);
        Log.InfoFormat("{0} :: {1}", nameof(BusinessLogicService), nameof(TrackCustomPurchase));
    }

    /// <summary>
    /// Resets only the payer status. The lifetime revenue stays, and PurchaseMade is not raised.
    /// </summary>
    public void ClearPurchaseStatus()
    {
        WasPurchaseMade = false;
        Preferences.DeleteKey(WasPurchaseMadeKey);
        LastPurchaseTime = DateTime.MinValue;
        Preferences.DeleteKey(LastPurchaseTimeKey);
        Log.InfoFormat("{0} :: {1}", nameof(BusinessLogicService), nameof(ClearPurchaseStatus));
    }

    /// <summary>
    /// Only remote lists matter here, as the node's thresholds were taken by the constructor.
    /// Without the import the loop has nothing to visit, and a ladder whose list is missing keeps
    /// its present steps.
    /// </summary>
    public void SetConfiguration(BusinessLogicConfigNode node, IReadOnlyDictionary<string, string>? remote)
    {
        foreach (var (_, suffix, calculator) in node.importFirebaseConfig ? _ladders : [])
        {
            if (remote.List($"IAP_REVENUE_{suffix.ToUpperInvariant()}_THRESHOLD_LIST") is { } parts)
            {
                // Parts that are no number or not above zero are dropped, and the leading 0 is put
                // back below: "5", "x", "0", "10" becomes 0, 5, 10.
                var amounts = parts.Select(part => (float)(LifetimeRevenue.Parse(part) ?? 0)).Where(amount => amount > 0);
                calculator.UpdateConfiguration(new ThresholdCalculatorConfiguration { thresholds = [0, .. amounts] });
            }
        }
    }

    private void RecordPayer()
    {
        WasPurchaseMade = true;
        Preferences.SetInt(WasPurchaseMadeKey, 1);
        LastPurchaseTime = GameClock.DeviceLocal;
        Preferences.SetString(LastPurchaseTimeKey, LastPurchaseTime.ToString(CultureInfo.InvariantCulture));
        // Raised last, after both properties and both stored values are set, so that handlers read
        // the new state. It fires for each purchase, not just the first.
        PurchaseMade?.Invoke();
    }

    /// <param name="Suffix">Ends the events' names, and names the remote list.</param>
    private sealed record Ladder(Channel Channel, string Suffix, ThresholdCalculator Calculator);
}
