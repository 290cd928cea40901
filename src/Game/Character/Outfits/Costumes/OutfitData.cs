using Game.Base.Saves;

namespace Game.Character.Outfits.Costumes;

/// <summary>One costume of the trunk. Its state lies in two global keys that carry its name.</summary>
public sealed class OutfitData
{
    /// <summary>Global: the name of the costume that was put on last.</summary>
    public const string SelectedKey = "SELECTED_OUTFIT";

    public string outfitName = "";
    public LocalisedText title = LocalisedText.Empty;

    /// <summary>Gems.</summary>
    public int unlockCost;

    public Sprite? outfitIcon_african;
    public Sprite? outfitIcon_caucasian;
    public Model? garment;
    public bool isLocked = true;
    public bool isEquipped;

    /// <summary>Despite its name, 1 means owned.</summary>
    private string LockedKey => outfitName.ToUpperInvariant() + "_LOCKED";

    private string EquippedKey => outfitName.ToUpperInvariant() + "_EQUIPPED";

    public bool IsSavedAsOwned => PlayerPrefsTracked.GetInt(LockedKey) == 1;

    public void SetLockState() => isLocked = !ReadFlag(LockedKey);

    public void SetEquippedState() => isEquipped = ReadFlag(EquippedKey);

    public void Unlock()
    {
        isLocked = false;
        PlayerPrefsTracked.SetInt(LockedKey, 1);
    }

    public void Equip()
    {
        if (!isEquipped)
        {
            isEquipped = true;
            PlayerPrefsTracked.SetInt(EquippedKey, 1);
            PlayerPrefsTracked.SetString(SelectedKey, outfitName);
        }
    }

    public void Unequip()
    {
        isEquipped = false;
        PlayerPrefsTracked.SetInt(EquippedKey, 0);
        PlayerPrefsTracked.Save();
    }

    private static bool ReadFlag(string key)
    {
        if (!PlayerPrefsTracked.HasKey(key))
        {
            PlayerPrefsTracked.SetInt(key, 0);
        }

        return PlayerPrefsTracked.GetInt(key) == 1;
    }
}

/// <summary>Documents may list hats beside the costumes; the trunk does not sell them.</summary>
public sealed class HatsAccessoriesData
{
    public string HatsAccessoriesName = "";
    public int unlockCost;
    public Sprite? Icon_african;
    public Sprite? Icon_caucasian;
    public bool isLocked;
    public bool isEquipped;
}
