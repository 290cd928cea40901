namespace Game.Cutscenes;

/// <summary>Bubbles read the name from a save key or from a dialogue variable, so both are always written together.</summary>
internal static class BabyName
{
    /// <summary>What an untouched field may hold.</summary>
    private const string Placeholder = "Enter";

    private const float FocusDelay = 0.5f;

    public static void Ask(TextInput field)
    {
        var panel = ScriptRegistry.Panel(PanelId.BabyNameInput);
        panel.Show();
        Tweens.After(FocusDelay, () => FocusUnlessAnswered(panel, field), ClockKind.Real).LiveWith(field);
    }

    public static void Store(string typed, string otherwise)
    {
        PlayerPrefsTracked.SetString(SaveKey.BabyName, typed is "" or Placeholder ? otherwise : typed);
        TellDialogue();
    }

    public static void TellDialogue()
    {
        if (PlayerPrefsTracked.HasKey(SaveKey.BabyName))
        {
            Dialogue.Variables.Set(DialogueContract.BabyNameVariable, PlayerPrefsTracked.GetString(SaveKey.BabyName, ""));
        }
    }

    private static void FocusUnlessAnswered(UIDialogueElement panel, TextInput field)
    {
        if (panel.canvasGroup.Interactable)
        {
            field.BeginEdit();
        }
    }
}
