/*
 * Holds one ad as copied from a waterfall entry, together with its creatives. Asset addresses and
 * readiness are worked out from CurrentContent at each read, so a single RotateContent switches
 * them all. AdQueue uses the two readiness properties to decide whether an ad can have its turn,
 * and AssetsDownloadManager makes them true by writing LocalUri into the current creative's
 * assets. There is no lock here; AdQueue rotates under its own.
 */
using Kestrum.CrossPromo.WaterfallSource;

namespace Kestrum.CrossPromo;

/// <summary>One entry of a placement's queue. Its creatives take turns, and every property speaks of the current one.</summary>
public sealed class AdData
{
    public const string AssetIdParam = TrackingEvents.AssetIdParam;
    public const string AssetUnitFormatParam = TrackingEvents.AssetUnitFormatParam;

    /// <summary>The promoted app's package name.</summary>
    public string? internalIdentifier;

    public string? name;
    /// <summary>
    /// ContentIndex is not checked against this list when read, so the list must not shrink below
    /// it.
    /// </summary>
    public List<Content> contents = [];
    public string? creationId;
    public string? mediaType;
    public string? appStoreProductPageId;
    public string? alternativeClickUrl;
    public string? bundleId;
    public string? vendorBundleId;
    public string? appStoreId;
    public bool useDefaultPage;
    public string? storeUrl;
    public string? webUrl;
    public string? utmSource;

    /// <summary>No entry fills it: the queue's owner knows its unit.</summary>
    public AdUnit adUnit;

    public string? campaignId;
    public string? creativeId;
    public string? creativeName;
    public bool ignoreWhitelist;
    public string? deeplink;
    public string? directClickLink;
    public List<string> impressionUrlsRaw = [];
    public List<string> clickUrlsRaw = [];

    public int ContentIndex { get; private set; }

    /// <summary>
    /// Null without creatives. The addresses are then null as well and both readiness properties
    /// are true, so readiness alone does not prove that there is something to show; AdQueue tests
    /// this property first.
    /// </summary>
    public Content? CurrentContent => contents.Count > 0 ? contents[ContentIndex] : null;

    public string? remoteHostAssetUrl => CurrentContent?.HtmlAsset?.RemoteUri;

    /// <summary>
    /// Empty until the page has been fetched, which keeps HostAssetReady false as long as there is
    /// a remote address.
    /// </summary>
    public string? localHostAssetUrl => CurrentContent?.HtmlAsset?.LocalUri;

    public string? remoteContentAssetUrl => CurrentContent?.VideoAsset?.RemoteUri;

    public string? localContentAssetUrl => CurrentContent?.VideoAsset?.LocalUri;

    /// <summary>Also when there is no page to fetch.</summary>
    public bool HostAssetReady => string.IsNullOrEmpty(remoteHostAssetUrl) || !string.IsNullOrEmpty(localHostAssetUrl);

    /// <summary>Also when there is no video to fetch.</summary>
    public bool ContentAssetReady => string.IsNullOrEmpty(remoteContentAssetUrl) || !string.IsNullOrEmpty(localContentAssetUrl);

    public bool IsSplit => CurrentContent is { IsSplitAd: true };

    public bool IsMoreGames => CurrentContent is { IsMoreGames: true };

    /// <summary>Its values are not escaped; those of <see cref="TrackingEvents"/> are.</summary>
    public string AdditionalAssetParams => CurrentContent?.VideoAsset?.AssetInfo is { } info
        ? $"&{AssetIdParam}={info.assetId}&{AssetUnitFormatParam}={info.originalName}"
        : "";

    public List<string> ClickUrls => WithAssetParams(clickUrlsRaw);

    public List<string> ImpressionUrls => WithAssetParams(impressionUrlsRaw);

    public List<string> clickUrls => ClickUrls;

    public List<string> impressionUrls => ImpressionUrls;

    /// <summary>
    /// Missing link lists become empty ones, so later code need not test for null. An entry without
    /// a vendor bundle is taken to belong to Google Play.
    /// </summary>
    public static AdData FromWaterfallEntry(WaterfallEntry entry) => new()
    {
        internalIdentifier = entry.internalId,
        name = entry.displayName,
        contents = ContentsOf(entry),
        creationId = entry.creationId,
        mediaType = entry.mediaType,
        appStoreProductPageId = entry.appStoreProductPageId,
        alternativeClickUrl = entry.alternativeClickUrl,
        bundleId = entry.bundleId,
        vendorBundleId = string.IsNullOrEmpty(entry.vendorBundleId)
            ? CrossPromoWaterfallSourceUtils.GooglePlayStoreBundleId
            : entry.vendorBundleId,
        appStoreId = entry.appStoreId,
        useDefaultPage = entry.useDefaultPage,
        storeUrl = entry.storeUrl,
        webUrl = entry.webUrl,
        utmSource = entry.utmSource,
        campaignId = entry.campaignId,
        creativeId = entry.creativeId,
        creativeName = entry.creativeName,
        ignoreWhitelist = entry.ignoreWhitelist,
        deeplink = entry.deeplink,
        directClickLink = entry.directClickLink,
        impressionUrlsRaw = entry.impressionUrls ?? [],
        clickUrlsRaw = entry.clickUrls ?? [],
    };

    /// <summary>
    /// With three creatives the index runs 0, 1, 2, 0; with one or none it stays 0.
    /// </summary>
    public void RotateContent() => ContentIndex = ContentIndex + 1 < contents.Count ? ContentIndex + 1 : 0;

    private static List<Content> ContentsOf(WaterfallEntry entry)
    {
        // Creatives listed in the entry win over the separate addresses. With neither, the list is
        // empty, and the queue treats the ad as unfit.
        if (entry.contents is { Count: > 0 } || entry.contentAssetsUrl is not { } urls)
        {
            return entry.contents ?? [];
        }

        var page = new Asset { RemoteUri = entry.hostAssetUrl };
        // A missing key gives a null address, which counts as no video to fetch.
        var video = new Asset { RemoteUri = urls.GetValueOrDefault(Content.VideoAssetKey) };
        return [new Content(page, video)];
    }

    /// <summary>
    /// With a suffix the result is a new list and the raw links stay unchanged, so repeated reads
    /// do not add it twice. Without one the raw list itself is returned, and a caller that edits it
    /// would edit the ad.
    /// </summary>
    private List<string> WithAssetParams(List<string> links) =>
        AdditionalAssetParams is { Length: > 0 } suffix ? links.ConvertAll(link => link + suffix) : links;
}
