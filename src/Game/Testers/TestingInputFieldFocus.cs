namespace Game.Testers;

/// <summary>Shows whether a text field gets and gives up the focus, and brings up the phone's keyboard for it.</summary>
public sealed class TestingInputFieldFocus : Component
{
    public required TextInput inputField;
    public required Label debugText;

    /// <summary>The one that was opened last.</summary>
    public SoftKeyboard? keyboard { get; private set; }

    public void Focus()
    {
        // Opened first, so that the field takes it over and closes it with the edit.
        inputField.EndEdit();
        keyboard = SoftKeyboard.Open(placeholder: "Enter text...");
        inputField.BeginEdit();
    }

    protected override void OnFirstFrame()
    {
        inputField.EditBegan.Add(_ => debugText.Text = "FOCUSED");
        inputField.EditEnded.Add(_ => debugText.Text = "DONE");
    }
}
