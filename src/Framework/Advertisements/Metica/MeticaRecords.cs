/*
 * Holds the values that pass between the Metica SDK's bridge, the ad providers and the service
 * that keeps the player's group. All but the enums are immutable records, so two with equal
 * members count as equal.
 */
namespace Kestrum.Advertisements.Metica;

public enum MeticaBannerPosition
{
    BottomCenter = 0,
    TopCenter = 1,
}

/// <summary>Whether the SDK's price floors are tried on this player.</summary>
public enum MeticaUserGroup
{
    Trial = 0,
    Holdout = 1,
}

public sealed record MeticaAd(string? AdUnitId, string? NetworkName, string? AdFormat, string? PlacementTag, double? Revenue);

public sealed record MeticaAdError(string? Message);

public sealed record MeticaInitConfig(string? ApiKey, string? AppId, string? UserId);

public sealed record MeticaMediationInfo(string Kind, string? SdkKey);

public sealed record MeticaSmartFloors(MeticaUserGroup UserGroup);

/// <summary>
/// UserId still takes part in equality, and only the text form leaves it out: a response in the
/// trial prints as "Trial", one without SmartFloors as "no group".
/// </summary>
public sealed record MeticaInitResponse(string? UserId, MeticaSmartFloors? SmartFloors)
{
    /// <summary>Without the identifier, which doesn't belong in the journal.</summary>
    public override string ToString() => SmartFloors?.UserGroup.ToString() ?? "no group";
}

public sealed record MeticaAdImpressionInfo(
    string Mediation, string AdNetwork, string AdFormat, string AdUnitId, string Placement, double Revenue) : IAdImpressionInfo;
