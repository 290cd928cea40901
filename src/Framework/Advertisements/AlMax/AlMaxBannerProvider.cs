/*
 * Keeps one banner that is created hidden and brought up only when it is both loaded and wanted. A
 * show that comes before the load has finished is remembered in _showAfterLoad, and OnAdLoaded
 * then runs ShowInternal again. Hide and Destroy forget the loaded banner, so the next prepare
 * creates one anew. Readiness is kept here in _bannerLoaded, which the callbacks and these methods
 * must keep in step with the SDK's banner.
 */
namespace Kestrum.Advertisements.AlMax;

/// <summary>The SDK's banner. A hidden one counts as not loaded, so each return to the screen brings a new ad.</summary>
public sealed class AlMaxBannerProvider() : AlMaxProviderBase<IBannerAdResult>(AlMaxFormat.Banner),
    IHideableAdProvider, IDestroyableAdProvider
{
    private bool _bannerLoaded;
    private bool _isBannerCreatePending;

    /// <summary>Stays set while the banner is up, so that the SDK's own refreshes keep it there.</summary>
    private bool _showAfterLoad;

    /// <summary>The game hid the banner while it was loading.</summary>
    private bool _hideRequested;

    private string? _lastLoadedCustomData;

    public override bool IsReady => _bannerLoaded && AlMaxSdk.IsInitialized();

    public void Hide()
    {
        Log.Info($"{Preamble} Hiding banner");
        if (AlMaxSdk.IsInitialized())
        {
            AlMaxSdk.HideBanner(AdUnitId);
        }

        ForgetBanner();
        _showAfterLoad = false;
        // Set by each hide, so that a load still under way is hidden when it reports, unless a
        // prepare or show clears the flag first.
        _hideRequested = true;
        SetState(AdState.Hidden);
    }

    public void Destroy()
    {
        Log.Info($"{Preamble} Destroying banner not implemented");
        AlMaxSdk.DestroyBanner(AdUnitId);
        ForgetBanner();
        _showAfterLoad = false;
        _lastLoadedCustomData = null;
    }

    public void OnAdLoaded(string adUnitId, AlMaxAdInfo ad)
    {
        if (_hideRequested)
        {
            Hide();
            // Hide has just set the flag again; left so, it would throw away the next load too.
            _hideRequested = false;
            return;
        }

        LogCallback(nameof(OnAdLoaded), adUnitId, ad);
        ExpectedRevenue = ad.Revenue;
        _isBannerCreatePending = false;
        _bannerLoaded = true;
        // A refresh while the banner is up, or a load after Show has set WillShow, leaves the
        // state alone.
        if (State is AdState.PreInitialization or AdState.Preparing)
        {
            SetState(AdState.Ready);
        }

        if (!_showAfterLoad)
        {
            Log.Info($"{Preamble} OnAdLoaded Banner loaded, but hiding since show is not queued");
            AlMaxSdk.HideBanner(AdUnitId);
            return;
        }

        Log.Info($"{Preamble} OnAdLoaded Showing banner on load as show was queued");
        // Must come before ShowInternal, which would otherwise see changed data and destroy the
        // banner that has just loaded.
        _lastLoadedCustomData = currentCustomData;
        ShowInternal();
    }

    public void OnAdLoadFailed(string adUnitId, AlMaxErrorInfo error)
    {
        LogCallback("OnBannerLoadedFailed", adUnitId, error.Expanded);
        SetState(AdState.PrepareFailed);
    }

    public void OnAdClicked(string adUnitId, AlMaxAdInfo ad)
    {
        LogCallback("ClickOnBanner", adUnitId, ad);
        SetState(AdState.Clicked);
    }

    protected override IBannerAdResult CreateResult(string placement) => new BannerAdResult(placement);

    protected override void PrepareInternal()
    {
        if (!AlMaxSdk.IsInitialized())
        {
            return;
        }

        // A load that is asked for after a hide is wanted; thrown away, it would leave the strip empty for a whole refresh.
        _hideRequested = false;
        if (_isBannerCreatePending)
        {
            Log.Info($"{Preamble} Banner create already pending, skipping PrepareInternal");
            return;
        }

        AlMaxSdk.CreateBanner(AdUnitId);
        AlMaxSdk.HideBanner(AdUnitId);
        _isBannerCreatePending = true;
    }

    protected override void ShowInternal()
    {
        _showAfterLoad = true;
        _hideRequested = false;
        // A first banner loaded by Prepare alone has no data noted: a show with null brings it up
        // as it is, one with "a" creates it anew, and _showAfterLoad shows that one once it has
        // loaded.
        if (_bannerLoaded && _lastLoadedCustomData != currentCustomData)
        {
            Log.Info($"{Preamble} Reloading banner because customData changed");
            AlMaxSdk.DestroyBanner(AdUnitId);
            ForgetBanner();
            PrepareInternal();
        }
        else if (IsReady)
        {
            AlMaxSdk.SetBannerCustomData(AdUnitId, currentCustomData);
            AlMaxSdk.ShowBanner(AdUnitId);
            CurrentResult.WasSuccess = true;
            SetState(AdState.Showing);
        }
        else
        {
            Log.Info($"{Preamble} Banner showing queued (preparing first)");
            PrepareInternal();
        }
    }

    private void ForgetBanner()
    {
        // Either flag left set would keep the next Prepare from creating a banner.
        _bannerLoaded = false;
        _isBannerCreatePending = false;
    }
}
