using Engine.Particles;
using Game.Base.Panels;
using Game.Base.Sound;
using Game.Economy.Ads;

namespace Game.Economy.Gems;

/// <summary>The gem store. It sells nothing for money: its one offer is gems for a video.</summary>
public sealed class IAP_StoreManager : Component
{
    /// <summary>On the home screen.</summary>
    public required SceneObject IAPStoreButton;

    public required UIDialogueElement storePanel;
    public required Label rvsAmountGemsText;
    public required ParticleEmitter gift;

    /// <summary>Holds for every offer while no remote value names an amount.</summary>
    public long rvsAmountGems;

    public long RvGemsAmount => RVCountManager.GemsAmount(rvsAmountGems);

    public void GetGemsByRvs()
    {
        SoundManager.Instance?.PlayButtonSfx();
        VXSDKAdsManager.instance.ShowRewardAd(() => AddDimoand(RvGemsAmount), "gemsfromstore");
    }

    public void AddDimoand(long amount) => GemGift.Give(amount, gift);

    protected override void OnWake() => storePanel.FadeBegun += _ => rvsAmountGemsText.Text = Invariant($"+{RvGemsAmount}");

    protected override void OnFirstFrame() => RvCooldownLabel.AttachToButtons(nameof(GetGemsByRvs));
}
