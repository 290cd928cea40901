using Game.DayPlay.Stats;
using Game.Economy.Ads;

namespace Game.Economy.Gems;

// Stand-in
/// <summary>The video offer of the not-enough-gems screen.</summary>
public sealed class NotEnoughDiamondScreen : Component
{
    private const int OwnGemsPerVideo = 5;

    public required Label rvsAmountGemsText;
    public required Engine.Particles.ParticleEmitter gift;

    private static int GemsPerVideo => (int)RVCountManager.GemsAmount(OwnGemsPerVideo);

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
