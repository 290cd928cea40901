using Game.Base.Panels;

namespace Game.DayPlay.Chat;

/// <summary>Shows a panel for a moment whenever the conversation has been saved.</summary>
public sealed class SaveIndicatorUIElement : Component
{
    private const float ShownSeconds = 1f;

    public required UIDialogueElement dialogueElement;

    protected override void OnEnabled() => SaveGameManager.OnDataSaved += Flash;

    protected override void OnDisabled() => SaveGameManager.OnDataSaved -= Flash;

    private void Flash()
    {
        dialogueElement.Show();
        CallAfter(ShownSeconds, dialogueElement.Hide);
    }
}
