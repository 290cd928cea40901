/*
 * Tells which body the hero has, CAUCASIAN until one is stored, and ends the selection by hiding
 * it and saving HeroIsSetUp.
 */
namespace Game.Character;

public sealed class CharacterSelectionHandler : Component
{
    public static event Action<BodyType>? OnBodyTypeSelected { add { } remove { } }

    public static BodyType SelectedBodyType => HeroBodies.Stored ?? BodyType.CAUCASIAN;

    public void CompleteCharacterSelection()
    {
        GameInit.instance?.ShowCharacterselection(false);
        PlayerPrefsTracked.SetInt(SaveKey.HeroIsSetUp, 1);
    }

    public void LoadSelection() { }
}
