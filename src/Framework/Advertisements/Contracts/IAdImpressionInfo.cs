/*
 * Carries the figures of one paid impression from a provider to the listeners of AdImpression.
 */
namespace Kestrum.Advertisements;

/// <summary>One paid impression.</summary>
public interface IAdImpressionInfo
{
    string? Mediation { get; }

    string? AdNetwork { get; }

    string? AdFormat { get; }

    string? AdUnitId { get; }

    string? Placement { get; }

    /// <summary>In US dollars.</summary>
    double Revenue { get; }
}

/// <summary>
/// Placement comes second here, and five parameters are strings, so named arguments guard against
/// swaps.
/// </summary>
public sealed record AdImpressionInfo(
    string? Mediation, string? Placement, double Revenue, string? AdNetwork, string? AdFormat, string? AdUnitId) : IAdImpressionInfo;
