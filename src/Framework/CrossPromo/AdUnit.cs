namespace Kestrum.CrossPromo;

/// <summary>The forms of the publisher's own ads. The names are part of preference keys.</summary>
public enum AdUnit
{
    EmbeddedSquare = 0,
    Banner = 1,
    Interstitial = 2,
    Rewarded = 3,
    MoreGames = 4,
    InteractiveIcon = 5,
}
