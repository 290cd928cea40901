/*
 * Carries the facts of one missed mediation impression from the selection to the analytics event,
 * with the reason and offline flag still open to change until ToDictionary flattens them into
 * text.
 */
namespace Kestrum.Advertisements.Selectors;

/// <summary>An impression that was meant for mediation and went to another provider.</summary>
public sealed class MissedImpressionReport(
    float realtimeSinceStartup, string placement, Type providerType, string adUnitName, SelectionReason crossPromoSelectionReason)
{
    public bool wasOfflineFillCp;

    public SelectionReason CrossPromoSelectionReason { get; set; } = crossPromoSelectionReason;

    public Dictionary<string, object?> ToDictionary()
    {
        // Turns a result type's name into a unit name: "IRewardedAdResult" becomes "IRewarded",
        // then "Rewarded" without the interface prefix.
        var unit = adUnitName.Replace("AdResult", "", StringComparison.Ordinal);
        return new()
        {
            ["providerType"] = providerType.Name,
            ["adPlacement"] = placement,
            ["adUnitName"] = unit.StartsWith('I') ? unit[1..] : unit,
            ["timeSinceStartup"] = realtimeSinceStartup.ToString(CultureInfo.InvariantCulture),
            ["reason"] = CrossPromoSelectionReason.ToString(),
            ["wasOfflineFillCp"] = wasOfflineFillCp.ToString(),
        };
    }
}
