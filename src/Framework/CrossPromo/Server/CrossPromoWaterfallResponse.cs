namespace Kestrum.CrossPromo.WaterfallSource;

/// <summary>The server's answer for one queue name. Anything in it may be missing.</summary>
public sealed class CrossPromoWaterfallResponse
{
    /// <summary>The app that asked.</summary>
    public string? productId;

    public string? productName;

    /// <summary>Becomes the campaign of every ad in it.</summary>
    public string? waterfallId;

    public string? queueName;
    public List<CrossPromoQueue?>? queues = [];
}

public sealed class CrossPromoQueue
{
    /// <summary>The unit by the server's name.</summary>
    public string? adUnit;

    public List<QueueItem?>? queue = [];
    public SelectorData? selectorData;
}

/// <summary>One promoted app with its files.</summary>
public sealed class QueueItem
{
    public string? productName;
    public string? productId;
    public List<QueueAsset?>? assets;
    public CrossPromoClickTarget? clickTargets = new();
    public CrossPromoAnalytics? analytics;
    public string? creativeId;
    public string? creativeName;
    public string? deeplink;

    /// <summary>Older servers send it; it is ignored.</summary>
    [Obsolete("Read clickTargets.")]
    public string? clickTarget;
}

public sealed class QueueAsset
{
    public string? url;
    public string? adUnitFormat;
    public string? assetId;
    public string? originalName;
    public string? size;
    public bool isSplitScreen;
    public bool isMoreGames;
}
