namespace Kestrum.CrossPromo;

/// <summary>What click and impression targets know of the ad that was shown.</summary>
public interface IAdInfo
{
    /// <summary>The apps of a split ad that were clicked.</summary>
    HashSet<string>? AlreadyClickedSplit { get; }

    bool IsInstalled { get; set; }

    string? WebUrl { get; }

    string? StoreUrl { get; }

    /// <summary>In their final form, made anew at each read.</summary>
    List<string> Clicks { get; }

    /// <inheritdoc cref="Clicks"/>
    List<string> Impressions { get; }

    bool AlreadyClicked { get; set; }

    /// <summary>None for the games of the More Games page, whose links go out as the server sent them.</summary>
    ITrackingEvents? TrackingEvents { get; }

    string? PlacementIdentifier { get; }

    string? AppStoreId { get; }

    string? SchemaUri { get; set; }

    bool AlreadyImpressed { get; set; }

    string? PromotedAppId { get; }

    string? BundleId { get; }

    string? VendorBundleId { get; }

    string? UtmSource { get; }

    string? AppStoreProductPageId { get; }

    string? DirectClickLink { get; }

    string? Deeplink { get; }
}
