namespace Game.Character;

/// <summary>For the hero of the shared set, who is there on every day: he has the coat and the wild hair until Razor's haircut.</summary>
public sealed class HeroLook : Component
{
    /// <summary>The haircut happens in the course of this day of the main story.</summary>
    private const int HaircutDay = 4;

    public required CharacterEnabler enabler;

    public required SceneObject earlyAfrican;
    public required SceneObject earlyCaucasian;
    public required SceneObject african;
    public required SceneObject caucasian;

    /// <summary>As he is before the current day is played.</summary>
    public void DressForMorning() => Dress(daysPlayed: 0);

    /// <summary>As the current day leaves him.</summary>
    public void DressForNight() => Dress(daysPlayed: 1);

    protected override void OnEnabled() => DressForMorning();

    private void Dress(int daysPlayed)
    {
        var story = ScriptRegistry.Instance?.ruravSelection.selectedRurav ?? Rurav.Marvane;
        var isEarly = story is Rurav.Marvane or Rurav.None && RuravPlayerPrefs.GetInt(SaveKey.CurrentDay, 1) + daysPlayed <= HaircutDay;
        (enabler.african, enabler.caucasian) = isEarly ? (earlyAfrican, earlyCaucasian) : (african, caucasian);
        (isEarly ? african : earlyAfrican).SetActive(false);
        (isEarly ? caucasian : earlyCaucasian).SetActive(false);
        enabler.EnableCharacter();
    }
}
