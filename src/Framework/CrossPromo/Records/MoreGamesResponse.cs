namespace Kestrum.CrossPromo;

/// <summary>The server's description of the More Games page. Both maps go by bundle identifier.</summary>
public sealed class MoreGamesResponse
{
    public string? htmlUrl;
    public Dictionary<string, CrossPromoClickTarget?>? clickTargets;
    public Dictionary<string, CrossPromoAnalytics?>? analytics;
}

/// <summary>What the More Games page sends with its impression event.</summary>
public sealed class MoreGamesImpressionCallbackData
{
    public string? type;

    /// <summary>The bundle identifiers of the games that were seen.</summary>
    public List<string>? platformIds;
}
