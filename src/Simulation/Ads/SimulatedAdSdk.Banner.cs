/*
 * Keeps the one banner loaded, shown and refreshed. Create starts a load; when it ends,
 * OnBannerLoadEnded presents the ad if the banner is visible, and a timer leads back to
 * ReloadBanner. A fresh ad waits in _loaded until PresentBanner moves it to _bannerAd, which frees
 * the slot for the next load. Hiding destroys only the view, so the same ad can come back.
 */
using Engine.Objects;
using Engine.Plugins;
using Engine.Runtime;
using Simulation.Ads.Screens;

namespace Simulation.Ads;

// A created banner looks after itself: it tries again after a failure, and gets a new ad when one has been seen long enough.
// Its loads go by the switches of "createBanner", whoever began them.
public abstract partial class SimulatedAdSdk
{
    private const double RefreshSeconds = 25;
    private const double RetrySeconds = 8;

    /// <summary>None while no banner is created.</summary>
    private string? _bannerUnitId;

    private PluginSwitches? _bannerSwitches;
    private bool _isBannerVisible;
    private bool _isAtTop;
    private LoadedAd? _bannerAd;
    private BannerAd? _bannerView;
    private ITimer? _bannerTimer;

    protected string? BannerPlacement { get; set; }

    protected void Create(string adUnitId, string position)
    {
        _bannerUnitId = adUnitId;
        _bannerSwitches = Switches;
        // The case counts: "TopCenter" gives true, "BottomCenter" and "top" give false. The value
        // is read when a view is opened, so one already up stays where it is.
        _isAtTop = position.StartsWith("Top", StringComparison.Ordinal);
        ReloadBanner();
    }

    protected void ReloadBanner()
    {
        if (_bannerUnitId is not null && _bannerSwitches is not null)
        {
            Load(AdFormat.Banner, _bannerUnitId, _bannerSwitches);
        }
    }

    protected void SetBannerVisible(bool isVisible)
    {
        _isBannerVisible = isVisible;
        if (isVisible)
        {
            PresentBanner();
            return;
        }

        Things.Destroy(_bannerView.Alive()?.Owner);
        _bannerView = null;
    }

    protected void Discard()
    {
        SetBannerVisible(false);
        // Without a unit id ReloadBanner does nothing, so a timer that still ticks starts no load.
        _bannerUnitId = null;
        _bannerAd = null;
        _loaded.Remove(AdFormat.Banner);
    }

    private void OnBannerLoadEnded()
    {
        if (_isBannerVisible)
        {
            PresentBanner();
        }

        // A failed refresh while an older ad is held sets no short retry; the 25 s timer goes on
        // repeating and asks again.
        if (_bannerAd is null && !_loaded.ContainsKey(AdFormat.Banner))
        {
            After(RetrySeconds);
        }
    }

    /// <summary>A new ad pays when it comes up; one that merely comes back doesn't.</summary>
    private void PresentBanner()
    {
        if (_loaded.Remove(AdFormat.Banner, out var fresh))
        {
            // The placement is fixed here, so one set later counts from the next fresh ad.
            _bannerAd = fresh with { Placement = BannerPlacement };
            Things.Destroy(_bannerView.Alive()?.Owner);
            _bannerView = null;
        }

        if (_bannerAd is not { } ad || _bannerView != null)
        {
            return;
        }

        _bannerView = BannerAd.Open(ad, _isAtTop, () => Tell(AdHappening.Clicked, ad));
        After(RefreshSeconds);
        if (fresh is not null)
        {
            MainThread.Post(() => Tell(AdHappening.RevenuePaid, ad));
        }
    }

    private void After(double seconds)
    {
        // Only one timer runs at a time, and it repeats until the next call replaces it.
        _bannerTimer?.Dispose();
        _bannerTimer = GameClock.Provider.CreateTimer(
            _ => OnBannerDue(), null, TimeSpan.FromSeconds(seconds), TimeSpan.FromSeconds(seconds));
    }

    private void OnBannerDue()
    {
        // A hidden banner that already has an ad isn't refreshed; a hidden one without an ad keeps
        // trying.
        if (_isBannerVisible || (_bannerAd is null && !_loaded.ContainsKey(AdFormat.Banner)))
        {
            ReloadBanner();
        }
    }
}
