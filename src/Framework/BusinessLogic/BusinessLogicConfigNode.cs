/*
 * Holds the authored settings that the three trackers start from: click switches, dynamic revenue
 * switches and a threshold list for each channel and kind of revenue. BusinessLogicService reads
 * one node, calls Validate on it and passes it to the trackers, which may then prefer remote
 * values if importFirebaseConfig is set.
 */
using Kestrum.Config;

namespace Kestrum.BusinessLogic;

/// <summary>Which marketing events go to which channel. "Mmp" is the attribution service.</summary>
public sealed class BusinessLogicConfigNode : ConfigNode
{
    public const string ConfigKey = "businessLogic";
    public const string DefaultNodeFileName = "Business Logic Config Node";

    /// <summary>Switches, lists and thresholds come from the remote values too.</summary>
    public bool importFirebaseConfig = true;

    /// <summary>
    /// The click switches are fallbacks: BasicAnalyticsTracking uses one only where its remote key
    /// has no value. They start as false, so no clicks are sent until the node or a remote value
    /// turns them on.
    /// </summary>
    public bool facebookMediationClickedEvents;
    public bool mmpMediationClickedEvents;
    public bool tiktokMediationClickedEvents;

    // These three count only without the import.
    public bool useDynamicRevenueFb;
    public bool useDynamicRevenueMmp;
    public bool useDynamicRevenueTikTok;

    public bool facebookCrossPromotionClickedEvents;
    public bool mmpCrossPromotionClickedEvents;
    public bool tikTokCrossPromotionClickedEvents;

    public ThresholdCalculatorConfiguration? firebaseAdRevenueThresholds = new() { thresholds = [0, 0.1f, 0.2f, 0.3f, 0.4f, 0.5f, 1, 2] };
    /// <summary>
    /// Off keeps the steps but disables their events. The helpers build a new list on each call, so
    /// no two fields share one that Validate could change.
    /// </summary>
    public ThresholdCalculatorConfiguration? mmpAdRevenueThresholds = Off(0, 0.3f, 0.4f, 0.5f, 0.7f, 1, 2);
    public ThresholdCalculatorConfiguration? facebookAdRevenueThresholds = FineSteps();
    public ThresholdCalculatorConfiguration? tikTokAdRevenueThresholds = FineSteps();
    public ThresholdCalculatorConfiguration? mmpIapRevenueThresholds = Off(0);
    public ThresholdCalculatorConfiguration? facebookIapRevenueThresholds = Off(0);
    public ThresholdCalculatorConfiguration? tikTokIapRevenueThresholds = Off(0);
    public bool debugMode;

    public override string Key => ConfigKey;

    public override bool Validate()
    {
        ThresholdCalculatorConfiguration?[] all =
        [
            firebaseAdRevenueThresholds, mmpAdRevenueThresholds, facebookAdRevenueThresholds, tikTokAdRevenueThresholds,
            mmpIapRevenueThresholds, facebookIapRevenueThresholds, tikTokIapRevenueThresholds,
        ];
        // Validate stands before "|| corrected" on purpose: the other way round, the first true
        // would short-circuit and leave the later lists unchecked. Null lists are skipped, and the
        // result is true if at least one list returned true.
        return all.Aggregate(false, (corrected, configuration) => configuration?.Validate() == true || corrected);
    }

    private static ThresholdCalculatorConfiguration Off(params List<float> thresholds) =>
        new() { thresholds = thresholds, eventsEnabled = false };

    private static ThresholdCalculatorConfiguration FineSteps() => new()
    {
        thresholds = [0, 0.1f, 0.2f, 0.3f, 0.4f, 0.5f, 0.6f, 0.7f, 0.8f, 0.9f, 1, 1.5f, 2, 2.5f, 3, 3.5f, 4, 4.5f, 5, 10, 20, 50],
    };
}
