namespace Game.StandIns;

public sealed class ClothingItem_SO : DataAsset;

/// <summary>The hero keeps what he wears.</summary>
public sealed class OutfitPicker : Component
{
    public void ShowOutfitPickupScreen() { }
}
