namespace Game.StandIns;

public sealed class ClothingItem_SO : DataAsset;

/// <summary>The hero keeps what he wears.</summary>
public sealed class OutfitPicker : Component
{
    public void ShowOutfitPickupScreen() { }
}

public sealed class BusinessHandler : Component
{
    /// <summary>A kind of business, of which the chat shows the icon.</summary>
    public sealed class BusinessType
    {
        public Sprite? businessIcon;
    }
}
