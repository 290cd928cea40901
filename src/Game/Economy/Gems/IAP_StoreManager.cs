namespace Game.Economy.Gems;

// Stand-in
/// <summary>It only holds the store's button.</summary>
public sealed class IAP_StoreManager : Component
{
    public required SceneObject IAPStoreButton;
}
