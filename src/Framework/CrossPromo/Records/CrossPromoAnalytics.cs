namespace Kestrum.CrossPromo;

/// <summary>The tracking calls of one ad, as the server sends them. A block that lacks either list is malformed.</summary>
public sealed class CrossPromoAnalytics
{
    public List<CrossPromoAnalyticsItem>? onClick;
    public List<CrossPromoAnalyticsItem>? onImpression;

    internal List<CrossPromoAnalyticsItem> Clicks => onClick ?? throw Lacks(nameof(onClick));

    internal List<CrossPromoAnalyticsItem> Impressions => onImpression ?? throw Lacks(nameof(onImpression));

    private static InvalidDataException Lacks(string list) => new($"The analytics block has no \"{list}\".");

    public sealed class CrossPromoAnalyticsItem : CrossPromo.CrossPromoAnalyticsItem;
}

/// <summary>One tracking call. The server's answers fill only the form that belongs to <see cref="CrossPromoAnalytics"/>.</summary>
public class CrossPromoAnalyticsItem
{
    /// <summary>May hold the macros of <see cref="TrackingEvents"/>.</summary>
    public string uri = "";

    public string? method;

    /// <summary>The player is sent to this address; any other is called in the background.</summary>
    public bool openInForeground;
}
