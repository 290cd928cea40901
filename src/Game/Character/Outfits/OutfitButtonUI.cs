using Game.Character.Screens;

namespace Game.Character.Outfits;

/// <summary>The card of one garment, in the closet and in the costume trunk.</summary>
public sealed partial class OutfitButtonUI : Component
{
    public required Picture outfitIconImage;
    public required Label outfitNameText;
    public required Label outfitCostText;
    public required Label outfitEquipedText;
    public required Label outfitUnlockAtText;
    public required Button buyButton;
    public required Button equipButton;

    /// <summary>Covers the card until its day.</summary>
    public required SceneObject lockButton;

    public required SceneObject tickMark;

    /// <summary>The card itself, which tries the garment on.</summary>
    public Button? tryButton;

    /// <summary>Of the name, on the plain card and on the light one that is worn.</summary>
    public Colour plainInk;

    public Colour wornInk;

    public int id { get; private set; }

    public void Describe(ClothingItem item, bool isLocked)
    {
        id = item.id;
        outfitIconImage.Sprite = item.icon;
        outfitNameText.Text = item.displayInfo_Localize.Get();
        outfitCostText.Text = Figures.Whole(item.purchaseCost);
        outfitUnlockAtText.Text = item.unlockAt_Localize.Get(item.UnlockAt);
        lockButton.SetActive(isLocked);
    }

    public void ShowState(bool isOwned, bool isWorn, LocalisedText equipLabel)
    {
        buyButton.Owner.SetActive(!isOwned);
        equipButton.Owner.SetActive(isOwned);
        equipButton.Interactable = isOwned;
        outfitEquipedText.Text = equipLabel.Get();
        tickMark.SetActive(isWorn);
        outfitNameText.Colour = isWorn ? wornInk : plainInk;
    }
}
