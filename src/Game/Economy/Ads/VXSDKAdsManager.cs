using Game.Shell;

namespace Game.Economy.Ads;

// Stand-in
/// <summary>There are no ads: no banner shows, no interstitial holds the player, and a video counts as watched.</summary>
public sealed class VXSDKAdsManager
{
    public static VXSDKAdsManager instance => Session.State<VXSDKAdsManager>();

    public void ShowBanner(string placement)
    {
        EngineLog.Info($"[Ads] No banner for '{placement}'.");
        HideBanner();
    }

    public void RefreshBanner() => HideBanner();

    public void HideBanner() => ScriptRegistry.Instance?.BannerAdsUi.SetActive(false);

    /// <summary>Answers in a later frame, as a real video would.</summary>
    public void ShowRewardAd(Action onComplete, string placement, Action? onFail = null)
    {
        EngineLog.Info($"[Ads] No video for '{placement}' -- the reward is given without one.");
        MainThread.Post(onComplete);
    }

    public void ShowInterstitialAd(string placement, Action? afterwards)
    {
        EngineLog.Info($"[Ads] No interstitial for '{placement}'.");
        afterwards?.Invoke();
    }
}
