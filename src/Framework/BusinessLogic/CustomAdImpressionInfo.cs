/*
 * Carries an impression built by hand, such as the testers' dummy one, into ad impression
 * tracking; Mediation is derived from MediationKind, and kinds without a name of their own become
 * "Custom".
 */
using Kestrum.Advertisements;
using Kestrum.Attribution;

namespace Kestrum.BusinessLogic;

/// <summary>An impression that no ad SDK has reported.</summary>
public sealed record CustomAdImpressionInfo(
    AdRevenueMediation MediationKind, string? Placement, double Revenue, string? AdNetwork, string? AdFormat, string? AdUnitId)
    : IAdImpressionInfo
{
    public string Mediation => MediationKind switch
    {
        AdRevenueMediation.VantryLevelPlay => "LevelPlay",
        AdRevenueMediation.AppLovinMax => "AlMAX",
        AdRevenueMediation.AdMob => "AdMob",
        _ => "Custom",
    };
}
