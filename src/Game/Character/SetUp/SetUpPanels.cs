namespace Game.Character.SetUp;

/// <summary>The hero set-up brings these itself, and is over before the main scene begins.</summary>
public static class SetUpPanels
{
    public const string CharacterSelection = "characterSelection";
    public const string CustomizationConfirmation = "customizationConfirmation";
    public const string NameInput = "nameInput";
    public const string SwipeHint = "swipeFTUE";
}
