using Game.Base.Panels;
using Game.Base.Saves;
using Game.Character;
using Game.DayPlay.Import;
using Game.Shell;

namespace Game.Cutscenes;

/// <summary>Bubbles read the name from a save key or from a dialogue variable, so both are always written together.</summary>
internal static class BabyName
{
    /// <summary>What an untouched field may hold.</summary>
    private const string Placeholder = "Enter";

    private const float FocusDelay = 0.5f;

    /// <summary>A replay begins with the name that the baby has.</summary>
    public static void Ask(TextInput field)
    {
        if (field.Text is "")
        {
            field.SetQuietly(PlayerPrefsTracked.GetString(HeroKeys.BabyName));
        }

        var panel = ScriptRegistry.Panel(CutscenePanels.BabyNameInput);
        panel.Show();

        // By itself it blocks input only when it has faded in. Until then, a tap on the button below it would skip the question.
        panel.canvasGroup.BlocksInput = true;
        Tweens.After(FocusDelay, () => FocusUnlessAnswered(panel, field), ClockKind.Real).LiveWith(field);
    }

    /// <summary>Stores what was typed and closes the panel, which takes no second tap while it fades.</summary>
    public static void Accept(TextInput field, string otherwise)
    {
        var name = field.Text.Trim();
        PlayerPrefsTracked.SetString(HeroKeys.BabyName, name is "" or Placeholder ? otherwise : name);
        TellDialogue();
        field.EndEdit();
        var panel = ScriptRegistry.Panel(CutscenePanels.BabyNameInput);
        panel.canvasGroup.Interactable = false;
        panel.Hide();
    }

    public static void TellDialogue()
    {
        if (PlayerPrefsTracked.HasKey(HeroKeys.BabyName))
        {
            Dialogue.Variables.Set(DialogueContract.BabyNameVariable, PlayerPrefsTracked.GetString(HeroKeys.BabyName, ""));
        }
    }

    private static void FocusUnlessAnswered(UIDialogueElement panel, TextInput field)
    {
        // A quick player may be typing already.
        if (panel.canvasGroup.Interactable && !field.IsEditing)
        {
            field.BeginEdit();
            field.SelectAll();
        }
    }
}
