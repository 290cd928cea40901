using Game.Economy.Ads;

namespace Game.Economy.Gems;

// Stand-in
/// <summary>It only holds the store's button, and has the gem offers show the limit of videos.</summary>
public sealed class IAP_StoreManager : Component
{
    public required SceneObject IAPStoreButton;

    protected override void OnFirstFrame() => RvCooldownLabel.AttachToButtons(nameof(NotEnoughDiamondScreen.GetGemsByRvs));
}
