/*
 * Provides ads that do nothing and controllers that only name their unit. The ads take their
 * members from StandInAd, whose methods are empty, and the controllers leave queue handling to
 * AdUnitControllerBase. Code that uses these types needs no special case, but no event will ever
 * reach it from these ads.
 */
namespace Kestrum.CrossPromo;

// Stand-in: the six forms of ad and their controllers, which take queues and give no ad.
public abstract class StandInAd : IAd
{
    /// <summary>
    /// The empty accessors drop the handler, so nothing is kept alive and nothing can be raised.
    /// </summary>
    public event Action? Shown { add { } remove { } }

    public event Action? Hidden { add { } remove { } }

    public event Action? ShowFailed { add { } remove { } }

    public event Action? Clicked { add { } remove { } }

    /// <summary>
    /// Boxes a fresh default struct on each read: the result isn't null, but flags written to it
    /// are lost.
    /// </summary>
    public IAdInfo DisplayedAdInfo => default(DisplayedAdInfo);

    public void Show() { }

    public void Click() { }

    public void Hide() { }

    public void Destroy() { }

    public void Impress() { }

    public void AddTrackingParam(string key, string value) { }
}

public sealed class Banner : StandInAd;

public sealed class Interstitial : StandInAd;

/// <summary>
/// Stays false unless a caller sets it.
/// </summary>
public sealed class Rewarded : StandInAd { public bool GrantReward { get; set; } }

public sealed class EmbeddedSquare : StandInAd;

public sealed class InteractiveIcon : StandInAd;

public sealed class MoreGames : StandInAd;

public sealed class BannerController : AdUnitControllerBase { public override AdUnit SupportedAdUnit => AdUnit.Banner; }

public sealed class InterstitialController : AdUnitControllerBase { public override AdUnit SupportedAdUnit => AdUnit.Interstitial; }

public sealed class RewardedController : AdUnitControllerBase { public override AdUnit SupportedAdUnit => AdUnit.Rewarded; }

public sealed class EmbeddedSquareController : AdUnitControllerBase { public override AdUnit SupportedAdUnit => AdUnit.EmbeddedSquare; }

public sealed class InteractiveIconsController : AdUnitControllerBase { public override AdUnit SupportedAdUnit => AdUnit.InteractiveIcon; }

public sealed class MoreGamesController : AdUnitControllerBase, IMoreGamesController
{
    public override AdUnit SupportedAdUnit => AdUnit.MoreGames;

    /// <summary>
    /// The target isn't kept, and SetMoreGamesData likewise ignores its arguments; null is fine for
    /// both.
    /// </summary>
    public void SetClickTarget(IClickTarget? clickTarget) { }

    public void SetMoreGamesData(string? contentUrl, Dictionary<string, IAdInfo>? adInfos) { }
}
