using Game.Base.Panels;

namespace Game.Minigames.Combat.Crew;

/// <summary>The screen on which the player picks a partner from cards, and then names the crew.</summary>
public sealed class CrewCharacterSlectionController : Component
{
    private const float CloseSeconds = 1.5f;

    public required Label headerText;
    public LocalisedText chosenText = LocalisedText.Empty;
    public required UIDialogueElement crewCanvas;
    public required UIDialogueElement nameCharacterScreen;

    /// <summary>Its show event gives the input the focus, which it can't take before the fade is over.</summary>
    public required UIDialogueElement inputFieldUIE;

    public required CharacterSelectionUIE selectedCharacterUIE;
    public required TextInput inputField;

    /// <summary>The name is given.</summary>
    public BoundEvent Confirmed = new();

    public void SelectCharacter(CharacterSelectionUIE card)
    {
        headerText.Text = chosenText.Get();
        selectedCharacterUIE.CopyFrom(card);
        OnCharacterSelected();
    }

    public void Confirm() => Confirmed.Invoke();

    private void OnCharacterSelected()
    {
        nameCharacterScreen.Show();
        inputFieldUIE.Show();
        CallAfter(CloseSeconds, Close);
    }

    private void Close() => crewCanvas.Hide();
}
