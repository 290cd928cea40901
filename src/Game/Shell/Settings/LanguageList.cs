/*
 * Fills a drop-down with the names of the languages on offer and turns a pick into a change of
 * language. FillAsync waits for the locales, builds the options, shows the current language and
 * only then starts to listen. The options hold names alone, so Choose looks the picked name up
 * again to get the code that LanguageManager takes.
 */
using Game.Base.Sound;
using Game.Localisation;

namespace Game.Shell.Settings;

/// <summary>Turns a drop-down into the choice of language.</summary>
internal static class LanguageList
{
    public static async Task FillAsync(DropDown list)
    {
        await Locales.Ready;
        var supported = SupportedLocalesSO.Active;
        if (supported is null)
        {
            EngineLog.Warning("[Settings] SupportedLocalesSO is not wired in Localization Settings — showing every language.");
        }

        // Without a supported list the call gives null, and the fallback to true keeps every
        // locale.
        list.Options = [.. Locales.Available.Where(locale => supported?.IsSupported(locale.Code) ?? true).Select(locale => locale.Name)];
        if (list.Options.Count == 0)
        {
            EngineLog.Warning("[Settings] No available language is in SupportedLocalesSO — the dropdown is empty.");
        }

        RtlTextFixer.ExemptTree(list.Owner);
        ShowCurrent(list);
        // Each call adds another handler, so a list should be filled once.
        list.ValueChanged.Add(index => Choose(list.Options[index]));
    }

    private static void ShowCurrent(DropDown list)
    {
        var name = Locales.Selected.Name;
        // IndexOf gives -1 for a language that was filtered out, which leads to the other branch.
        if (list.Options.IndexOf(name) is >= 0 and var index)
        {
            list.SetQuietly(index);
            list.ShowValue();
        }
        else if (list.Options.Count > 0)
        {
            list.ShowUnlisted(name);
            EngineLog.Info(
                $"[Settings] Current language '{name}' is not in the dropdown (hidden) — showing it as the caption and leaving it selected.");
        }
    }

    private static void Choose(string name)
    {
        if (Locales.Available.FirstOrDefault(locale => locale.Name == name) is not { } chosen)
        {
            EngineLog.Warning($"[Settings] No available locale named '{name}' — ignoring the change.");
            return;
        }

        App.Current.GetController<LanguageManager>()?.SetLanguage(chosen.Code);
        UiClickFeedback.Click();
    }
}
