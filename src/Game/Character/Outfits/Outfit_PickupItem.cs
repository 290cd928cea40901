/*
 * Fills a carousel card from one clothing item; Show sets each part anew, so a card can pass from
 * item to item.
 */
using Game.Character.Screens;

namespace Game.Character.Outfits;

/// <summary>One card of the picker's carousel.</summary>
public sealed class Outfit_PickupItem : Component
{
    public required Picture OutfitIcon;
    public required Label OutfitText;
    public required Button BuyButton;
    public required Button rvButton;
    public required Label outfitCost;

    /// <summary>Beside the price, and gone when there is none.</summary>
    public required SceneObject gemIcon;

    public required LocalisedText ownedText;

    public void Show(ClothingItem item, bool byVideo)
    {
        OutfitIcon.Sprite = item.icon;
        OutfitText.Text = item.displayInfo_Localize.Get();
        outfitCost.Text = item.isPurchased ? ownedText.Get() : Figures.Whole(item.purchaseCost);
        gemIcon.SetActive(!item.isPurchased);
        // One button shows and the other hides, whichever way byVideo falls; being owned changes
        // only the price text and the gem, not the buttons.
        rvButton.Owner.SetActive(byVideo);
        BuyButton.Owner.SetActive(!byVideo);
    }
}
