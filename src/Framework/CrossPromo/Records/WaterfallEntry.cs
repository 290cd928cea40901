namespace Kestrum.CrossPromo;

/// <summary>One ad of a server's queue, converted for one unit and for the device's store.</summary>
public struct WaterfallEntry
{
    /// <summary>The same as <see cref="bundleId"/>.</summary>
    public string? internalId;

    /// <summary>The name of the queue that it came in.</summary>
    public string? targetPlacement;

    /// <summary>With <see cref="contentAssetsUrl"/>, the older form of a single creative. Read only when there are no contents.</summary>
    public string? hostAssetUrl;

    public Dictionary<string, string>? contentAssetsUrl;
    public List<Content>? contents;
    public string? displayName;

    /// <summary>A banner's host page; empty for other units.</summary>
    public string? creationId;

    public string? mediaType;
    public string? appStoreProductPageId;
    public string? appStoreId;
    public string? alternativeClickUrl;
    public string? bundleId;

    /// <summary>The package of the store that opens the product.</summary>
    public string? vendorBundleId;

    public bool useDefaultPage;
    public string? storeUrl;
    public string? webUrl;
    public string? utmSource;
    public List<string>? impressionUrls;
    public List<string>? clickUrls;
    public AdUnit adUnit;
    public string? campaignId;
    public string? creativeId;
    public string? creativeName;
    public bool ignoreWhitelist;
    public string? directClickLink;
    public string? deeplink;
}
