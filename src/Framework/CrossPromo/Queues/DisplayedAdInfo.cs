using Kestrum.Utility;

namespace Kestrum.CrossPromo;

/// <summary>The record of one shown ad. A copy has flags of its own, and shares the tracking events, the lists and the ad data.</summary>
public struct DisplayedAdInfo : IAdInfo
{
    public string? placementIdentifier;
    public string? creationId;
    public string? promotedAppId;
    public string? promotedAppName;
    public List<string>? clickTrackingUrls;
    public List<string>? impressionTrackingUrls;
    public TrackingEvents? trackingEvents;

    public string? DirectClickLink { get; init; }

    public string? Deeplink { get; init; }

    public string? promotedMediaType;
    public string? appStoreProductPageId;
    public string? alternativeClickUrl;
    public string? bundleId;
    public string? vendorBundleId;
    public string? appStoreId;
    public bool useDefaultPage;
    public string? storeUrl;
    public string? webUrl;
    public string? utmSource;
    public bool alreadyClicked;
    public bool alreadyImpressed;
    public HashSet<string>? alreadyClickedSplit;
    public string? additionalAssetParams;
    public string? schemaUri;
    public bool isInstalled;
    public bool isSplitAd;
    public bool isMoreGames;
    public AdData? adData;

    public bool IsInstalled { readonly get => isInstalled; set => isInstalled = value; }

    public bool AlreadyClicked { readonly get => alreadyClicked; set => alreadyClicked = value; }

    public bool AlreadyImpressed { readonly get => alreadyImpressed; set => alreadyImpressed = value; }

    public string? SchemaUri { readonly get => schemaUri; set => schemaUri = value; }

    public readonly List<string> Clicks => trackingEvents?.Clicks ?? clickTrackingUrls ?? [];

    public readonly List<string> Impressions => trackingEvents?.Impressions ?? impressionTrackingUrls ?? [];

    public readonly HashSet<string>? AlreadyClickedSplit => alreadyClickedSplit;

    public readonly ITrackingEvents? TrackingEvents => trackingEvents;

    public readonly string? WebUrl => webUrl;

    public readonly string? StoreUrl => storeUrl;

    public readonly string? PlacementIdentifier => placementIdentifier;

    public readonly string? AppStoreId => appStoreId;

    public readonly string? PromotedAppId => promotedAppId;

    public readonly string? BundleId => bundleId;

    public readonly string? VendorBundleId => vendorBundleId;

    public readonly string? UtmSource => utmSource;

    public readonly string? AppStoreProductPageId => appStoreProductPageId;

    public static DisplayedAdInfo FromAdData(AdData adData, string? placement) => new()
    {
        placementIdentifier = placement,
        creationId = adData.creationId,
        promotedAppId = adData.internalIdentifier,
        promotedAppName = adData.name,
        clickTrackingUrls = adData.ClickUrls,
        impressionTrackingUrls = adData.ImpressionUrls,
        trackingEvents = GetPlatformTrackingEventsInstance(adData),
        DirectClickLink = adData.directClickLink,
        Deeplink = adData.deeplink,
        promotedMediaType = adData.mediaType,
        appStoreProductPageId = adData.appStoreProductPageId,
        alternativeClickUrl = adData.alternativeClickUrl,
        bundleId = adData.bundleId,
        vendorBundleId = adData.vendorBundleId,
        appStoreId = adData.appStoreId,
        useDefaultPage = adData.useDefaultPage,
        storeUrl = adData.storeUrl,
        webUrl = adData.webUrl,
        utmSource = adData.utmSource,
        alreadyClickedSplit = new(4),
        isSplitAd = adData.IsSplit,
        isMoreGames = adData.IsMoreGames,
        adData = adData,
    };

    public static TrackingEvents? GetPlatformTrackingEventsInstance(AdData adData) =>
        ReflectionUtility.CreateInstance(ReflectionUtility.GetInheritingTypes(typeof(TrackingEvents)).FirstOrDefault(), adData)
            as TrackingEvents;

    /// <summary>Every field on one line, in the order above, for the log.</summary>
    public override readonly string ToString()
    {
        object record = this;
        return string.Concat(ReflectionUtility.GetAllFieldsForType(typeof(DisplayedAdInfo)).Select(field =>
        {
            // A property's hidden field has the property's name in angle brackets.
            var name = field.Name.TrimStart('<').Split('>')[0];
            var value = field.GetValue(record);
            return value is IEnumerable<string> texts ? $"{name} [ {string.Join(", ", texts)}], " : $"{name}: {value ?? "(null)"}, ";
        }));
    }
}
