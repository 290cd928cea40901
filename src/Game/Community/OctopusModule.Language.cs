/*
 * Keeps the community's screens in a language that matches the game's. ApplyGameLanguage sets the
 * first one when the locales are ready, and later changes reach ApplyOctopusLanguage directly.
 * Both go through ToOctopusLanguage, and a language already in force isn't sent again.
 */
using Engine.Plugins;

namespace Game.Community;

// The language of the community's screens.
public sealed partial class OctopusModule
{
    /// <summary>
    /// Keys are compared without regard to case. Some game languages, such as Korean and Filipino,
    /// are mapped to English on purpose of the table, not by the fallback.
    /// </summary>
    private static readonly IReadOnlyDictionary<string, string> OctopusLanguageByGameLocale =
        new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase)
        {
            ["en"] = "en", ["ar"] = "ar", ["de"] = "de", ["es"] = "es", ["fr"] = "fr", ["hi"] = "hi", ["id"] = "id", ["it"] = "it",
            ["ja"] = "ja", ["pl"] = "pl", ["pt"] = "pt", ["ru"] = "ru", ["th"] = "th", ["tr"] = "tr", ["vi"] = "vi",
            ["zh-Hans"] = "zh-CN", ["zh"] = "zh-CN", ["fil-PH"] = "en", ["fil"] = "en", ["ko"] = "en",
        };

    /// <summary>
    /// Null until the SDK has accepted a language.
    /// </summary>
    private string? appliedOctopusLanguage;

    /// <summary>By the whole code, else by its language, else English.</summary>
    public static string ToOctopusLanguage(string? code) => OctopusLanguageByGameLocale.GetValueOrDefault(code ?? "")
        ?? OctopusLanguageByGameLocale.GetValueOrDefault(code?.Split('-', '_')[0] ?? "")
        ?? Locales.English;

    public void ApplyOctopusLanguage(Locale locale)
    {
        // "pt-BR" isn't in the table, so its first part, "pt", decides; "nl" is found neither way
        // and gives Locales.English.
        var language = ToOctopusLanguage(locale.Code);
        if (language == appliedOctopusLanguage)
        {
            return;
        }

        try
        {
            Sdk.OverrideDefaultLocale(language);
            // Set only after the call went through, so a failed language is tried again at the
            // next change.
            appliedOctopusLanguage = language;
            EngineLog.Info($"[Octopus] Community language set to '{language}' (game language '{locale.Code}').");
        }
        catch (PluginException failure)
        {
            EngineLog.Warning($"[Octopus] Could not set the community language to '{language}': {failure.Message}");
        }
    }

    private async Task ApplyGameLanguage()
    {
        // The selected locale is read only after this wait, so a choice made while the locales
        // load is the one applied.
        await Locales.Ready;
        ApplyOctopusLanguage(Locales.Selected);
    }
}
