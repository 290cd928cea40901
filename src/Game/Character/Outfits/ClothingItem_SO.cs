namespace Game.Character.Outfits;

public enum ClothType
{
    Outfit = 0,
    Hat = 1,
}

public enum PaidType
{
    /// <summary>Sold in the closet, and offered by the picker.</summary>
    Normal = 0,

    /// <summary>Only ever given.</summary>
    DailyReward = 2,
}

public sealed class ClothingItem
{
    /// <summary>Its position in the catalogue. Saves hold it.</summary>
    public int id;

    /// <summary>The first day on which the closet sells it.</summary>
    public int UnlockAt;

    /// <summary>On the lock; {0} is the day.</summary>
    public LocalisedText unlockAt_Localize = new("Closet", "unlock_day");

    /// <summary>These two mirror the record, in the closet's copy of the catalogue.</summary>
    [NotAuthored]
    public bool isPurchased;

    [NotAuthored]
    public bool isSelected;

    public ClothType clothType;
    public PaidType paidType;
    public Sprite? icon;

    /// <summary>Gems.</summary>
    public int purchaseCost;

    /// <summary>A template with <see cref="OutfitSkinMeshs"/>. Only what is worn is loaded.</summary>
    public ContentRef<SceneObject> prefabToAttach = new();

    public LocalisedText displayInfo_Localize = LocalisedText.Empty;

    public ClothingItem Copy() => (ClothingItem)MemberwiseClone();
}

/// <summary>Everything that the hero can wear. The first item is what he owns from the start; outfits stand before hats.</summary>
public sealed class ClothingItem_SO : DataAsset
{
    public List<ClothingItem> clothingItems = [];

    public ClothingItem? Find(int id) => clothingItems.Find(item => item.id == id);

    /// <summary>Wearers count an item by its position in this list, not by its id.</summary>
    public List<ClothingItem> Group(ClothType type) => clothingItems.FindAll(item => item.clothType == type);

    public int IndexInGroup(ClothingItem item) => Group(item.clothType).FindIndex(other => other.id == item.id);

    public ClothingItem_SO Copy() => new() { clothingItems = clothingItems.ConvertAll(static item => item.Copy()) };
}
