/*
 * Drives one banner through the shared load and show flow of the base class. Unlike a fullscreen
 * ad, a banner is an SDK object that must be created once, can then be loaded, shown and hidden
 * repeatedly, and is destroyed at the end. Two flags track this, because the bridge has no
 * readiness query for banners. The load events keep the loaded flag up to date, and dropping the
 * banner clears both.
 */
namespace Kestrum.Advertisements.Metica;

/// <summary>A hidden banner stays loaded, and is ready for the next show.</summary>
public sealed class MeticaBannerProvider()
    : MeticaProviderBase<IBannerAdResult>("banner", "[Metica:Banner]"), IHideableAdProvider, IDestroyableAdProvider
{
    private bool _bannerCreated;
    private bool _bannerLoaded;

    public override bool IsReady => _bannerLoaded;

    protected override bool MarksShowSuccessImmediately => true;

    public void Hide()
    {
        // Calls off a show that still waits for its load; otherwise the banner would appear after
        // it was hidden.
        showAfterLoad = false;
        if (AdUnitId is { } id)
        {
            Bridge.HideBanner(id);
        }

        SetState(AdState.Hidden);
    }

    public void Destroy()
    {
        DropBanner();
        SetState(AdState.Hidden);
    }

    public override void Deinitialize()
    {
        // The base unbinds the events first, so nothing the SDK reports while the banner is
        // destroyed reaches this provider.
        base.Deinitialize();
        DropBanner();
        SetStateWithoutNotify(AdState.Hidden);
    }

    protected override IBannerAdResult CreateResult(string placement) => new BannerAdResult(placement);

    protected override string? GetAdUnitId(MeticaConfigNode config) => config.bannerAdUnitId;

    protected override void LoadAd(MeticaConfigNode config, string adUnitId)
    {
        // Must come before the show, since ShowBanner passes no placement on.
        Bridge.SetBannerPlacement(adUnitId, currentPlacement);
        if (_bannerCreated)
        {
            Bridge.LoadBanner(adUnitId);
            return;
        }

        Bridge.CreateBanner(adUnitId, config.bannerPosition);
        // Set after the call, so that if CreateBanner throws, the next attempt creates the banner
        // instead of loading one that doesn't exist.
        _bannerCreated = true;
    }

    protected override void ShowAd(string adUnitId, string placement) => Bridge.ShowBanner(adUnitId);

    protected override void HandleLoadSuccess(MeticaAd? ad)
    {
        // Set before the base announces Ready: a listener that calls Show at that moment must find
        // IsReady true, or it would start another load.
        _bannerLoaded = true;
        base.HandleLoadSuccess(ad);
    }

    protected override void HandleLoadFailed(MeticaAdError? error)
    {
        // Cleared before the base schedules a retry, because the retry does nothing while IsReady
        // is true.
        _bannerLoaded = false;
        base.HandleLoadFailed(error);
    }

    protected override void BindEvents(IMeticaSdkBridge bridge)
    {
        bridge.BannerAdLoadSuccess += HandleLoadSuccess;
        bridge.BannerAdLoadFailed += HandleLoadFailed;
        bridge.BannerAdClicked += HandleClicked;
        bridge.BannerAdRevenuePaid += HandleRevenuePaid;
    }

    protected override void UnbindEvents(IMeticaSdkBridge bridge)
    {
        bridge.BannerAdLoadSuccess -= HandleLoadSuccess;
        bridge.BannerAdLoadFailed -= HandleLoadFailed;
        bridge.BannerAdClicked -= HandleClicked;
        bridge.BannerAdRevenuePaid -= HandleRevenuePaid;
    }

    private void DropBanner()
    {
        if (_bannerCreated && AdUnitId is { } id)
        {
            Bridge.DestroyBanner(id);
        }

        showAfterLoad = false;
        _bannerCreated = false;
        _bannerLoaded = false;
        ExpectedRevenue = 0;
    }
}
