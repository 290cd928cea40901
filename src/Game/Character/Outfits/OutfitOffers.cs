using Game.Base.Extensions;

namespace Game.Character.Outfits;

/// <summary>Which items the picker shows.</summary>
internal static class OutfitOffers
{
    /// <summary>What unlocks on that day, in the catalogue's order, filled up at random.</summary>
    public static List<ClothingItem> For(int day, ClothingItem_SO catalogue, int count)
    {
        var todays = ForSale(catalogue).Where(item => item.UnlockAt == day);
        return [.. todays.Union(GetThreeOutfits(catalogue, count)).Take(count)];
    }

    /// <summary>At random: first what is not owned, then what is not worn, then anything.</summary>
    public static List<ClothingItem> GetThreeOutfits(ClothingItem_SO catalogue, int count)
    {
        var pool = ForSale(catalogue);
        pool.Shuffle();
        List<ClothingItem> drawn = [.. pool.OrderBy(static item => item.isSelected ? 2 : item.isPurchased ? 1 : 0).Take(count)];
        EngineLog.Info(Invariant($"[GetThreeOutfits] Returning {drawn.Count} outfits"));
        return drawn;
    }

    private static List<ClothingItem> ForSale(ClothingItem_SO catalogue) =>
        catalogue.clothingItems.FindAll(static item => item.paidType == PaidType.Normal);
}
