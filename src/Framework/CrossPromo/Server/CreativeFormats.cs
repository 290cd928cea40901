namespace Kestrum.CrossPromo.WaterfallSource;

/// <summary>The server's names for kinds of file, and which of an item's files make up a unit's creatives.</summary>
public static class CreativeFormats
{
    public const string EmbeddedVideoFormat = "hdEmbeddedFormat";
    public const string HdBannerFormat = "hdBannerFormat";
    public const string SdBannerFormat = "sdBannerFormat";
    public const string HtmlInterstitialFormat = "htmlInterstitialFormat";
    public const string VideoInterstitialFormat = "videoInterstitialFormat";
    public const string HtmlInterstitialFormatLandscape = "htmlInterstitialFormatLandscape";
    public const string VideoInterstitialFormatLandscape = "videoInterstitialFormatLandscape";
    public const string HtmlRewardedFormat = "htmlRewardedFormat";
    public const string VideoRewardedFormat = "videoRewardedFormat";
    public const string HtmlRewardedFormatLandscape = "htmlRewardedFormatLandscape";
    public const string VideoRewardedFormatLandscape = "videoRewardedFormatLandscape";
    public const string GifInteractiveIconsFormat = "gifInteractiveIconFormat";
    public const string BigInteractiveIconsFormat = "bigInteractiveIconsFormat";
    public const string SmallInteractiveIconsFormat = "smallInteractiveIconsFormat";

    /// <summary>Banners and icons all get <paramref name="hostPage"/> as their page.</summary>
    internal static List<Content> ContentsOf(List<QueueAsset?> assets, AdUnit adUnit, string? hostPage, bool isLandscape)
    {
        return adUnit switch
        {
            AdUnit.EmbeddedSquare => Best(EmbeddedVideoFormat).ConvertAll(video => new Content(null, FileOf(video))),
            AdUnit.Banner => Hosted(Best(HdBannerFormat, SdBannerFormat)),
            AdUnit.InteractiveIcon => Hosted(Best(GifInteractiveIconsFormat, BigInteractiveIconsFormat, SmallInteractiveIconsFormat)),
            AdUnit.Interstitial => Paired(
                Turned(HtmlInterstitialFormatLandscape, HtmlInterstitialFormat),
                Turned(VideoInterstitialFormatLandscape, VideoInterstitialFormat),
                withMoreGames: true),
            AdUnit.Rewarded => Paired(
                Turned(HtmlRewardedFormatLandscape, HtmlRewardedFormat),
                Turned(VideoRewardedFormatLandscape, VideoRewardedFormat),
                withMoreGames: false),
            _ => [],
        };

        // The files of the first format that the item has any of.
        List<QueueAsset> Best(params string[] formats) => formats
            .Select(format => assets.OfType<QueueAsset>().Where(asset => asset.adUnitFormat == format).ToList())
            .FirstOrDefault(found => found.Count > 0, []);

        List<QueueAsset> Turned(string landscape, string portrait) => isLandscape ? Best(landscape, portrait) : Best(portrait);

        List<Content> Hosted(List<QueueAsset> files) => files.ConvertAll(file => new Content(new() { RemoteUri = hostPage }, FileOf(file)));
    }

    private static List<Content> Paired(List<QueueAsset> pages, List<QueueAsset> videos, bool withMoreGames)
    {
        var alone = pages.Where(page => page.isSplitScreen).Concat(pages.Where(page => withMoreGames && page.isMoreGames));
        return
        [
            .. pages.Zip(videos, (page, video) => new Content(FileOf(page), FileOf(video))),
            .. alone.Select(page => new Content(FileOf(page), null)),
        ];
    }

    private static Asset FileOf(QueueAsset asset) => CrossPromoWaterfallSourceUtils.CreateFromQueueModel(asset);
}
