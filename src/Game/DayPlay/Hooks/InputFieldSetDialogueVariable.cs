/*
 * Links a text field, its button and one dialogue variable. On the first frame it subscribes to
 * the field's changes, the end of editing and the button's click. Each change decides whether the
 * button can be pressed, and the press stores the value through SetVariable. The end of an edit
 * updates isFocused and may raise onFocusLost.
 */
using Game.Base.Saves;
using Game.Character;
using Game.DayPlay.Import;

namespace Game.DayPlay.Hooks;

/// <summary>A name field whose button writes what was typed into a dialogue variable.</summary>
public sealed class InputFieldSetDialogueVariable : Component
{
    public TextInput? inputField;
    public Button? button;
    public string variableName = "";

    /// <summary>What an empty field stands for.</summary>
    public string defaultValue = "Jimmy";

    public int requiredCharacterCount = 1;
    public BoundEvent onFocusLost = new();

    public bool isFocused { get; private set; }

    public void SetVariable()
    {
        // Only a missing field or a length of zero gives the default; spaces count as typed.
        var value = inputField.Alive()?.Text is { Length: > 0 } typed ? typed : defaultValue;
        Dialogue.Variables.Set(variableName, value);
        if (variableName == DialogueContract.BabyNameVariable)
        {
            // Some bubbles read the baby's name from the key, and it must outlive this run.
            PlayerPrefsTracked.SetString(HeroKeys.BabyName, value);
        }
    }

    public void OnInputFieldValueChanged(string value)
    {
        if (button == null || inputField == null)
        {
            return;
        }

        if (value is "")
        {
            inputField.SetQuietly("");
            (inputField.Placeholder.Alive() as Label)?.Text = StringTables.Get("Stories", "enter_name");
        }

        // An empty field passes whatever the required count, because the default stands in for it.
        // With a count of 3, "" and "Ana" enable the button and "Al" disables it.
        button.Interactable = value is "" || inputField.Text.Length >= requiredCharacterCount;
    }

    public void CheckFocus(string value)
    {
        isFocused = inputField != null && inputField.IsEditing;
        if (!isFocused)
        {
            onFocusLost.Invoke();
        }
    }

    protected override void OnFirstFrame()
    {
        inputField.Alive()?.ValueChanged.Add(OnInputFieldValueChanged);
        inputField.Alive()?.EditEnded.Add(CheckFocus);
        button.Alive()?.Click.Add(SetVariable);
    }
}
