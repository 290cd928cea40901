/*
 * Connects the game to the framework's banner, rewarded and interstitial units. InitAds takes the
 * controllers from the core, attaches the handlers and starts the loads; the fields stay null
 * while the core offers no service, so calls on them are conditional. An interstitial passes
 * IsInterstitialDue, leaves its callback in _interstitialFinished and silences the music. Whether
 * it then finishes or fails to show, OnInterstitialGone brings the music back and lets the game go
 * on.
 */
using Game.Base.Sound;
using Game.DayPlay.Runner;
using Kestrum;
using Kestrum.Advertisements;

namespace Game.Economy.Ads;

/// <summary>
/// The game's one door to ads. The framework loads and shows them; the rules of when they may come, and what they pay, are here.
/// Nothing of it is saved.
/// </summary>
public sealed partial class VXSDKAdsManager : Component
{
    private IBannerController? _bannerController;
    private IRewardedController? _rvController;
    private IInterstitialController? _interstitialController;
    /// <summary>
    /// What waits for the current interstitial to go; null when nobody waits.
    /// </summary>
    private Action? _interstitialFinished;

    /// <summary>For code that runs inside the main scene.</summary>
    public static VXSDKAdsManager instance =>
        Singleton.Of<VXSDKAdsManager>() ?? throw new InvalidOperationException("The main scene is not loaded.");

    public void InitializeVXSDK() => Core.Initialize();

    /// <summary>Takes the units of the running core, and has them load. Doing so again doubles nothing.</summary>
    public void InitAds()
    {
        // Comes before the fields are overwritten, while the old controllers can still be reached.
        // If the core hands out the same units again, their handlers would otherwise be attached
        // twice.
        Unsubscribe();
        var service = Core.GetService<IAdvertisementsService>();
        _interstitialController = service?.GetInterstitialController();
        _rvController = service?.GetRewardedController();
        _bannerController = service?.GetBannerController();
        // Handlers go on before the loads start, so a result that comes at once is heard.
        Subscribe();
        _bannerController?.Prepare();
        _rvController?.Prepare();
        _interstitialController?.Prepare();
    }

    /// <summary>After a day. <paramref name="onFinished"/> runs once: when the ad is gone, or at once if none is shown.</summary>
    public void ShowInterstitialAd(string placement, Action? onFinished)
    {
        if (!IsInterstitialDue() || _interstitialController is null)
        {
            onFinished?.Invoke();
            return;
        }

        // All before the show, which may fail inside the call.
        EngineLog.Info("Interstitial Show");
        AdReports.LogISEvent(placement);
        // Added, not assigned: a callback still waiting from an earlier request is kept, and both
        // run when the ad is gone.
        _interstitialFinished += onFinished;
        SoundManager.Instance?.BG_music_OFF();
        _interstitialController.Show(placement);
    }

    protected override void OnWake() => Singleton.ClaimForGood(this);

    protected override void OnFirstFrame()
    {
        // Both orders are covered: a core that already runs is used now, and one that succeeds
        // later, or again, calls InitAds through the event.
        InitAds();
        Core.InitializationSucceeded += InitAds;
    }

    /// <summary>The units outlive a start over, which brings a new facade.</summary>
    protected override void OnDestroyed()
    {
        // Without this the core would keep the destroyed manager reachable and call InitAds on it.
        Core.InitializationSucceeded -= InitAds;
        Unsubscribe();
        if (_bannerShouldBeVisible)
        {
            // Hidden, not destroyed, because the next facade takes over the same unit.
            _bannerController?.Hide();
        }
    }

    private static void OnReady() => EngineLog.Info("Ad is ready.");

    private void Subscribe()
    {
        _bannerController?.Showing += VXSDK_BannerShowEvent;
        _bannerController?.Finished += VXSDK_BannerFinishEvent;
        _bannerController?.ShowFailed += VXSDK_BannerShowFailedEvent;
        _rvController?.PrepareFailed += OnPrepareRVFailed;
        _rvController?.Ready += OnReady;
        _rvController?.Showing += HandleRVShowing;
        _rvController?.Finished += HandleRewardSuccess;
        _rvController?.ShowFailed += HandleRVShowFailed;
        _interstitialController?.PrepareFailed += OnPrepareISFailed;
        _interstitialController?.Ready += OnReady;
        _interstitialController?.Finished += HandleInterstitialClose;
        _interstitialController?.ShowFailed += HandleInterstitialShowFailed;
    }

    /// <summary>
    /// Must mirror Subscribe line by line: a handler left out here is doubled by the next InitAds.
    /// Removing one that was not attached does nothing, so the first InitAds can call this too.
    /// </summary>
    private void Unsubscribe()
    {
        _bannerController?.Showing -= VXSDK_BannerShowEvent;
        _bannerController?.Finished -= VXSDK_BannerFinishEvent;
        _bannerController?.ShowFailed -= VXSDK_BannerShowFailedEvent;
        _rvController?.PrepareFailed -= OnPrepareRVFailed;
        _rvController?.Ready -= OnReady;
        _rvController?.Showing -= HandleRVShowing;
        _rvController?.Finished -= HandleRewardSuccess;
        _rvController?.ShowFailed -= HandleRVShowFailed;
        _interstitialController?.PrepareFailed -= OnPrepareISFailed;
        _interstitialController?.Ready -= OnReady;
        _interstitialController?.Finished -= HandleInterstitialClose;
        _interstitialController?.ShowFailed -= HandleInterstitialShowFailed;
    }

    private bool IsInterstitialDue()
    {
        // With the default 60 seconds, a reward at game second 100 blocks until 160, when the
        // difference is no longer below the duration.
        if (IsRvCooldownActive())
        {
            EngineLog.Info("Interstitial blocked due to RV cooldown");
            return false;
        }

        if (LevelManager.Instance?.GetPreviousDay() is not { } day)
        {
            EngineLog.Error("Level info is null");
            return false;
        }

        if (!day.ShowInterstitialOnEnd)
        {
            EngineLog.Info(Invariant($"Interstitial ad skipped for level end : {day.levelId}"));
            return false;
        }

        EngineLog.Info(Invariant($"call : Interstitial ads : {day.levelId}"));
        if (_interstitialController is not { IsReady: true })
        {
            EngineLog.Info("Interstitial is not available");
            return false;
        }

        return true;
    }

    private void OnPrepareISFailed()
    {
        EngineLog.Info("No ads available IS.");
        // Only asks for another load. No callback is run, since one waits for a show and not for a
        // load.
        _interstitialController?.Prepare();
    }

    private void HandleInterstitialClose(IInterstitialAdResult result)
    {
        if (!result.WasSuccess)
        {
            EngineLog.Info("Impression failed");
        }

        OnInterstitialGone();
    }

    private void HandleInterstitialShowFailed()
    {
        EngineLog.Info("Interstitial show failed");
        OnInterstitialGone();
    }

    private void OnInterstitialGone()
    {
        SoundManager.Instance?.BG_music_ON();
        var goOn = _interstitialFinished;
        // Emptied before the call, so a callback that requests another interstitial can store its
        // own follow-up without losing it, and a second closing event finds nothing to repeat.
        _interstitialFinished = null;
        goOn?.Invoke();
    }
}
