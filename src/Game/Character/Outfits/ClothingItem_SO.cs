namespace Game.Character.Outfits;

// Stand-in
/// <summary>There is no catalogue of clothes.</summary>
public sealed class ClothingItem_SO : DataAsset;
