using Game.Base.Saves;
using Game.Character.Outfits;
using Game.Shell;

namespace Game.Character;

/// <summary>
/// For the heroes of the shared set and the street, who are there on every day: he has the coat and the wild hair until Razor's haircut.
/// </summary>
public sealed class HeroLook : Component
{
    /// <summary>The haircut happens in the course of this day of the main story.</summary>
    private const int HaircutDay = 4;

    public required CharacterEnabler enabler;

    /// <summary>In the street, which he walks only after the morning's haircut.</summary>
    public PlayerCharacterController? walker;

    public required SceneObject earlyAfrican;
    public required SceneObject earlyCaucasian;
    public required SceneObject african;
    public required SceneObject caucasian;

    /// <summary>As he is before the current day is played.</summary>
    public void DressForMorning()
    {
        Dress(daysPlayed: 0);
        SetInBed(false);
    }

    /// <summary>In bed, as the current day leaves him.</summary>
    public void DressForNight()
    {
        Dress(daysPlayed: 1);
        SetInBed(true);
    }

    /// <summary>In bed, on the morning of the current day.</summary>
    public void DressForWaking()
    {
        Dress(daysPlayed: 0);
        SetInBed(true);
    }

    protected override void OnEnabled() => Dress(daysPlayed: walker == null ? 0 : 1);

    private void SetInBed(bool inBed) =>
        Owner.AllInChildren<CharacterCustomizerController>(inactive: true).ForEach(wearer => wearer.SetInBed(inBed));

    private void Dress(int daysPlayed)
    {
        var story = ScriptRegistry.Instance?.ruravSelection.selectedRurav ?? Rurav.Marvane;
        var isEarly = story is Rurav.Marvane or Rurav.None && RuravPlayerPrefs.SelectedRurav.SavedDay() + daysPlayed <= HaircutDay;
        (enabler.african, enabler.caucasian) = isEarly ? (earlyAfrican, earlyCaucasian) : (african, caucasian);
        (isEarly ? african : earlyAfrican).SetActive(false);
        (isEarly ? caucasian : earlyCaucasian).SetActive(false);
        enabler.EnableCharacter();
        if (walker != null)
        {
            walker.africanCharacter = enabler.african;
            walker.caucasianCharacter = enabler.caucasian;
            walker.EnableCharacter();
        }
    }
}
