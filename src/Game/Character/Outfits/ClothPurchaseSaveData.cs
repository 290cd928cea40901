using System.Text.Json.Serialization;

namespace Game.Character.Outfits;

public sealed class UploadClothDetails
{
    public int id;

    /// <summary>Always false, but part of the saved form.</summary>
    public bool isUnlocked;

    public bool isPurchased;
    public bool isSelected;
}

/// <summary>What the player owns and has chosen, in all stories.</summary>
public sealed class ClothPurchaseSaveData
{
    [JsonIgnore]
    public readonly OrderedDictionary<int, UploadClothDetails> map = [];

    /// <summary>The saved form of <see cref="map"/>.</summary>
    public List<UploadClothDetails?>? uploadClothDetails = [];

    /// <summary>After reading. Of two entries with one id, the later counts.</summary>
    public void Init()
    {
        map.Clear();
        uploadClothDetails ??= [];
        foreach (var entry in uploadClothDetails.OfType<UploadClothDetails>())
        {
            map[entry.id] = entry;
        }
    }

    public void PrepareForSave() => uploadClothDetails = [.. map.Values];

    public bool IsPurchased(int id) => map.GetValueOrDefault(id) is { isPurchased: true };

    public bool IsSelected(int id) => map.GetValueOrDefault(id) is { isSelected: true };

    public UploadClothDetails UpsertCloth(int id, bool purchased, bool selected)
    {
        map.TryAdd(id, new UploadClothDetails { id = id });
        var entry = map[id];
        entry.isPurchased = purchased;
        entry.isSelected = selected;
        return entry;
    }

    /// <param name="id">Gets no entry if it has none.</param>
    /// <param name="isWornBeside">Names the entries that stay as they are: a hat does not replace a coat.</param>
    public void SelectOnly(int id, Predicate<int>? isWornBeside = null)
    {
        foreach (var entry in map.Values.Where(entry => isWornBeside?.Invoke(entry.id) != true))
        {
            entry.isSelected = entry.id == id;
        }
    }
}
