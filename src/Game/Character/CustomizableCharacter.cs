namespace Game.Character;

public sealed class CharacterOutfit
{
    public string outfitName = "";
    public SceneObject? outfit;
}

public sealed class HatsAccessories
{
    public string hatsAccessoriesName = "";
    public SceneObject? accessories;
}

/// <summary>The outfits that lie on one body as objects of their own, of which one is shown.</summary>
public sealed class CustomizableCharacter : Component
{
    public CharacterOutfit? currentOutfit;
    public HatsAccessories? currentHatsAccessories;
    public List<CharacterOutfit> outfits = [];

    /// <summary>Changes nothing: saved outfits are put on by the closet's wearer, not from this list.</summary>
    public void EquipOutfitFromSave() { }

    public CharacterOutfit? GetOutfit(string name) => outfits.Find(candidate => candidate.outfitName == name);

    public void EquipOutfit(CharacterOutfit outfit)
    {
        currentOutfit?.outfit.Alive()?.SetActive(false);
        currentOutfit = outfit;
        outfit.outfit.Alive()?.SetActive(true);
    }

    public void EquipHat(HatsAccessories hat)
    {
        currentHatsAccessories?.accessories.Alive()?.SetActive(false);
        currentHatsAccessories = hat;
        hat.accessories.Alive()?.SetActive(true);
    }
}
