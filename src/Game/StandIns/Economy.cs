namespace Game.StandIns;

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

/// <summary>No day has to be waited for, so the wait screen never opens.</summary>
public sealed class PremiumScreenManager : Component
{
    public required SceneObject premiumscreen;

    public void ResetPremiumRvValues(int day) { }

    public void CheckPremiumScreenInit(int day) { }
}

public sealed class IAP_StoreManager : Component
{
    public required SceneObject IAPStoreButton;
}

/// <summary>The video offer of the not-enough-gems screen, with a fixed gift and no limit.</summary>
public sealed class NotEnoughDiamondScreen : Component
{
    private const int GemsPerVideo = 5;

    public required Label rvsAmountGemsText;
    public required Engine.Particles.ParticleEmitter gift;

    public void LoadIAPPrices() => rvsAmountGemsText.Text = Invariant($"+{GemsPerVideo}");

    public void GetGemsByRvs() => VXSDKAdsManager.instance.ShowRewardAd(() => AddDimoand(GemsPerVideo), "notenoughdiamond");

    public void AddDimoand(int amount)
    {
        var gems = Counters.Of(StatId.Gems);
        gems.UpdateUIElement(amount);
        gems.UIParticleAttractor.Attract(gift);
        gift.Play();
    }
}

public sealed class SideRvs : Component
{
    public void DisplaySideRv() { }
}

/// <summary>The keys are not kept.</summary>
public sealed class TreasureManager : Component
{
    public void ShowSideUI() { }

    public void Add(int keys) => EngineLog.Info(Invariant($"[Treasure] {keys} keys earned."));
}
