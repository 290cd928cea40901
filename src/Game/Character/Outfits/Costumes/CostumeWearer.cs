using Game.Cutscenes;

namespace Game.Character.Outfits.Costumes;

/// <summary>On a hero whom the story has dressed: he changes into what is taken from the trunk, until the day begins again.</summary>
public sealed class CostumeWearer : Component
{
    public required Model usual;

    private Model? _costume;

    protected override void OnWake()
    {
        CharacterCustomizationHandler.onOutfitEquipped += Wear;
        CutSceneEventHandler.OnDayStart += ChangeBack;
    }

    protected override void OnDestroyed()
    {
        CharacterCustomizationHandler.onOutfitEquipped -= Wear;
        CutSceneEventHandler.OnDayStart -= ChangeBack;
    }

    private void Wear(OutfitData outfit) => Change(outfit.garment);

    private void ChangeBack() => Change(null);

    private void Change(Model? costume)
    {
        if (costume != _costume)
        {
            _costume = costume;
            Owner.AllInChildren<Wardrobe>(inactive: true).ForEach(wardrobe => wardrobe.PutOn(costume ?? usual));
        }
    }
}
