using Engine.Particles;
using Game.Base.Sound;
using Game.Economy.Ads;
using Game.Shell;

namespace Game.Economy.Gems;

/// <summary>The video offer of the sheet that says "not enough gems". The sheet stays open after it.</summary>
public sealed class NotEnoughDiamondScreen : Component
{
    /// <summary>By then the remote amount is usually known.</summary>
    private const float FirstWriteSeconds = 3f;

    public required Label rvsAmountGemsText;
    public required ParticleEmitter gift;

    private static long Amount => ScriptRegistry.Current.iAP_StoreManager.RvGemsAmount;

    public void LoadIAPPrices() => rvsAmountGemsText.Text = Invariant($"+{Amount}");

    public void GetGemsByRvs()
    {
        SoundManager.Instance?.PlayButtonSfx();
        VXSDKAdsManager.instance.ShowRewardAd(() => AddDimoand(Amount), "notenoughdiamond");
    }

    public void AddDimoand(long amount) => GemGift.Give(amount, gift);

    protected override void OnFirstFrame() => Tweens.After(FirstWriteSeconds, LoadIAPPrices, ClockKind.Real).LiveWith(this);
}
