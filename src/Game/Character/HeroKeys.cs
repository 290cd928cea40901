namespace Game.Character;

/// <summary>The save keys of who the hero and the baby are.</summary>
public static class HeroKeys
{
    /// <summary>Global: despite its name, 1 once the hero has been set up.</summary>
    public const string HeroIsSetUp = "IsFirstTimePlayer";

    /// <summary>Global: the hero's body type, "AFRICAN" or "CAUCASIAN".</summary>
    public const string SelectedCharacter = "SELECTED_CHARACTER";

    /// <summary>Global: what the player has called the hero.</summary>
    public const string HeroName = "NAME_CHARACTER";

    /// <summary>Global.</summary>
    public const string BabyName = "BABY_NAME";
}
