/*
 * Drives a banner controller straight from calls and logs its events. InitAds fetches the
 * controller, subscribes to it and prepares it, and runs on wake; the show, hide and destroy
 * methods then act on that one controller. Without an advertisements service the field stays null
 * and the calls to it do nothing.
 */
using Game.Shell;
using Kestrum;
using Kestrum.Advertisements;

namespace Game.Economy.Ads;

/// <summary>For testers' buttons: drives the banner without any of the game's rules.</summary>
public sealed class DummyAds : Component
{
    private const string DummyPlacement = "dummy";

    private IBannerController? _bannerController;

    public void InitAds()
    {
        // Takes the handlers off the earlier controller first, so that a second call doesn't log
        // each event twice.
        Unsubscribe();
        _bannerController = Core.GetService<IAdvertisementsService>()?.GetBannerController();
        _bannerController?.Showing += ShowingHandler;
        _bannerController?.Finished += FinishedHandler;
        _bannerController?.ShowFailed += FailedHandler;
        _bannerController?.Prepare();
    }

    /// <summary>The banner unit loads only when it is asked to show, so this asks whether it is ready or not.</summary>
    public void ShowBanner(string placement)
    {
        if (_bannerController is not null)
        {
            // The given placement is only logged; the banner itself is shown under DummyPlacement.
            EngineLog.Info((_bannerController.IsReady ? "banner show" : "banner Prepare show") + placement);
            OnAdReady(true);
        }
    }

    public void OnAdReady(bool isReady)
    {
        if (isReady)
        {
            _bannerController?.Show(DummyPlacement);
        }
        else
        {
            EngineLog.Info("banner Ad wa not ready after");
        }
    }

    public void HideBanner()
    {
        // BannerAdsUi is switched off even when there is no controller to hide.
        ScriptRegistry.Instance?.BannerAdsUi.SetActive(false);
        _bannerController?.Hide();
    }

    public void DestroyBanner()
    {
        ScriptRegistry.Instance?.BannerAdsUi.SetActive(false);
        _bannerController?.Destroy();
    }

    protected override void OnWake() => InitAds();

    protected override void OnDestroyed() => Unsubscribe();

    private void ShowingHandler() => EngineLog.Info("Banner Show Event");

    private void FinishedHandler(IBannerAdResult result) => EngineLog.Info("Banner Finish Event");

    private void FailedHandler() => EngineLog.Info("Banner Fail Event");

    private void Unsubscribe()
    {
        _bannerController?.Showing -= ShowingHandler;
        _bannerController?.Finished -= FinishedHandler;
        _bannerController?.ShowFailed -= FailedHandler;
    }
}
