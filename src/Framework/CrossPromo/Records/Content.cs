namespace Kestrum.CrossPromo;

/// <summary>What the server says about one file of a creative.</summary>
public sealed class AssetInfo
{
    public string? adUnitFormat;
    public string? assetId;
    public string? originalName;
    public string? size;
    public bool isSplitScreen;
    public bool isMoreGames;
}

/// <summary>One file of a creative.</summary>
public sealed class Asset
{
    /// <summary>The path of the copy on the device; empty until it has arrived.</summary>
    public string? LocalUri { get; set; }

    public string? RemoteUri { get; set; }

    /// <summary>None for a host page that the client supplies itself.</summary>
    public AssetInfo? AssetInfo { get; set; }
}

/// <summary>One creative: a host page, and what it shows. That is called its video, also when it is a picture or an icon.</summary>
public sealed class Content(Asset? htmlAsset, Asset? videoAsset)
{
    public const string HtmlAssetKey = "Html";
    public const string VideoAssetKey = "video";

    public IReadOnlyDictionary<string, Asset?> Assets { get; } =
        new Dictionary<string, Asset?> { [HtmlAssetKey] = htmlAsset, [VideoAssetKey] = videoAsset };

    public Asset? HtmlAsset => Assets[HtmlAssetKey];

    public Asset? VideoAsset => Assets[VideoAssetKey];

    public bool IsSplitAd => HtmlAsset?.AssetInfo is { isSplitScreen: true };

    public bool IsMoreGames => HtmlAsset?.AssetInfo is { isMoreGames: true };

    /// <summary>Only a split-screen or More Games page can do without a video.</summary>
    public bool IsValid => HasPage ? IsSplitAd || IsMoreGames || HasVideo : HasVideo && HtmlAsset is null;

    public Dictionary<string, string?> RemoteAssets => Assets.ToDictionary(pair => pair.Key, pair => pair.Value?.RemoteUri);

    internal bool HasPage => !string.IsNullOrEmpty(HtmlAsset?.RemoteUri);

    internal bool HasVideo => !string.IsNullOrEmpty(VideoAsset?.RemoteUri);
}
