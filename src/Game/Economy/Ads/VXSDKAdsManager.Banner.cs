/*
 * Decides whether a banner may show, and keeps the game's wish in step with a controller that
 * reports later through events. ShowBanner checks the rules, then the screen, and only then sets
 * _bannerShouldBeVisible, switches on the strip and asks the controller to show. Hiding and
 * destroying withdraw that wish first, so a show that lands late is recognised and undone.
 * RefreshBanner repeats the last request, so the present screens are judged anew.
 */
using Game.Base.Saves;
using Game.Content.Downloads;
using Game.Shell;
using Game.Shell.Boot;
using Kestrum.Advertisements;

namespace Game.Economy.Ads;

// The banner belongs to the home screen and the day's card, once the first days are over.
public sealed partial class VXSDKAdsManager
{
    public const int LastDayWithoutBanner = 5;

    private string? _bannerPlacement;
    private bool _bannerShouldBeVisible;

    /// <summary>The main story counts, whichever is being played.</summary>
    private static int MainStoryDay => Rurav.Marvane.SavedDay();

    private static bool HasScreenRoomForBanner =>
        ScriptRegistry.Instance is { } registry
        && (registry.homeScreenManager.homeScreenOpen || registry.dayCompleteHandler.isShowDayCompleteUI)
        && !registry.premiumScreenManager.premiumscreen.ActiveSelf
        && !registry.ruravSelection.uiObj.ActiveSelf
        && !BannerFreeScreen.IsAnyOpen;

    /// <summary>
    /// Day 5 is still without a banner and day 6 is the first with one; a finished story passes
    /// whatever day is saved.
    /// </summary>
    public bool HasPassedMarvaneAdGate() => Rurav.Marvane.IsFinished() || MainStoryDay > LastDayWithoutBanner;

    /// <summary>Where the rules allow no banner, this hides it.</summary>
    public void ShowBanner(string placement)
    {
        if (GameInit.instance is not { isBannerShow: true })
        {
            return;
        }

        if (Suppression() is { } reason)
        {
            EngineLog.Info($"[Banner] Suppressed: {reason}");
            HideBanner();
            return;
        }

        if (_bannerController is null)
        {
            return;
        }

        // Stored before the room check, so a request refused for lack of room is still the one
        // that RefreshBanner repeats.
        _bannerPlacement = placement;
        if (!HasScreenRoomForBanner)
        {
            HideBanner();
            return;
        }

        EngineLog.Info("banner show" + placement);
        // Must precede OnAdReady, which only logs while the wish is not set.
        _bannerShouldBeVisible = true;
        SetBannerUiActive(true);
        OnAdReady(true);
    }

    public void RefreshBanner() => ShowBanner(_bannerPlacement ?? AdPlacement.Home);

    public void HideBanner()
    {
        GiveUpStrip();
        _bannerController?.Hide();
    }

    public void DestroyBanner()
    {
        GiveUpStrip();
        _bannerController?.Destroy();
    }

    public void SetBannerUiActive(bool active) => ScriptRegistry.Instance?.BannerAdsUi.Alive()?.SetActive(active);

    public void OnAdReady(bool isReady)
    {
        if (isReady && _bannerShouldBeVisible)
        {
            _bannerController?.Show(_bannerPlacement ?? AdPlacement.Home);
        }
        else
        {
            EngineLog.Info(isReady ? "banner was hidden before it could start." : "banner Ad was not ready");
        }
    }

    private static void VXSDK_BannerFinishEvent(IBannerAdResult result) => EngineLog.Info("Banner Finish Event");

    private static void VXSDK_BannerShowFailedEvent() => EngineLog.Info("Banner Fail Event");

    /// <summary>
    /// Gives the reason for the log, or null when no rule forbids a banner. The day gate comes
    /// first, so its reason wins when both apply.
    /// </summary>
    private string? Suppression()
    {
        if (!HasPassedMarvaneAdGate())
        {
            return Invariant($"Marvane is on day {MainStoryDay}, banners start after day {LastDayWithoutBanner}.");
        }

        return GeneralDownloadingProgressView.IsBlockingScreenVisible ? "the download screen is open." : null;
    }

    private void GiveUpStrip()
    {
        _bannerShouldBeVisible = false;
        SetBannerUiActive(false);
    }

    private void VXSDK_BannerShowEvent()
    {
        if (!_bannerShouldBeVisible)
        {
            EngineLog.Warning("[Banner] Show landed while the game wants it hidden -- hiding it again.");
            HideBanner();
        }
    }
}
