using Game.Shell;

namespace Game.Localisation;

// Stand-in
/// <summary>Switches the language and remembers it on the device. No font is fetched, and the story has only its English.</summary>
public sealed class LanguageManager : App.IAppController
{
    public LanguageManager() => Dialogue.Language = DialogueLanguageCode(Locales.Selected.Code);

    /// <summary>The story knows one Chinese.</summary>
    public static string DialogueLanguageCode(string code) =>
        code.StartsWith("zh", StringComparison.Ordinal) ? "zh" : code.ToLowerInvariant();

    public void SetLanguage(string language)
    {
        if (Locales.Find(language) is not { } locale)
        {
            EngineLog.Warning($"[Language] There is no language '{language}'.");
            return;
        }

        Preferences.SetString(SavedLocaleSelector.DefaultPreference, locale.Code);
        Dialogue.Language = DialogueLanguageCode(locale.Code);
        Locales.Selected = locale;
        if (ScriptRegistry.Instance?.textGameController is { } chat)
        {
            chat.RelocalizeSpawnedDialogues();
            if (Dialogue.IsMenuOpen && Dialogue.CurrentState is { } state)
            {
                chat.ResponsesAfterLanguageChanged(state.Responses);
            }
        }
    }
}
