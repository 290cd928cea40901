namespace Game.Character.Outfits;

/// <summary>The picker's page, which is built when it is first opened.</summary>
public sealed class OutfitPickerView : Component
{
    public required FittingRoom room;
    public required CharacterCustomizerController characterController;
    public required Carousel circularScrollingList;
    public required CarouselBox listBoxSource;

    /// <summary>One of these two takes the offer in the middle.</summary>
    public required Button buyButton;

    public required Button adsButton;
    public required Label buyCostText;

    /// <summary>Holds the price on the buy button.</summary>
    public required SceneObject price;
}
