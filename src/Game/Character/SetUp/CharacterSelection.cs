using Game.Base.Panels;

namespace Game.Character.SetUp;

/// <summary>The parts of the hero set-up's screen.</summary>
public sealed class CharacterSelection
{
    /// <summary>The boot scene has no registry, so the set-up brings a list of panels of its own.</summary>
    public required UIDialoguesManager panels;

    public required TextInput nameTextInput;
    public required Label nameInputFieldText;

    /// <summary>It holds what the player typed, so it must not read tags.</summary>
    public required PlainLabel characterNameText;

    public required SwipeRotator swipeRotator;
    public required SceneObject selectionScreenEnv;

    /// <summary>The two models share their parent.</summary>
    public required SceneObject selectionScreenAfricanCharacter;

    public required SceneObject selectionScreenCaucasianCharacter;

    public SceneObject ModelOf(BodyType type) =>
        type == BodyType.CAUCASIAN ? selectionScreenCaucasianCharacter : selectionScreenAfricanCharacter;

    public void ShowSelectionCharacters() => SetStageActive(true);

    public void HideSelectionCharacters() => SetStageActive(false);

    internal void Show(string panel) => panels.GetUIDialogue(panel)?.Show();

    internal void Hide(string panel) => panels.GetUIDialogue(panel)?.Hide();

    private void SetStageActive(bool active)
    {
        selectionScreenEnv.SetActive(active);
        selectionScreenAfricanCharacter.Placement.Parent.Alive()?.Owner.SetActive(active);
    }
}
