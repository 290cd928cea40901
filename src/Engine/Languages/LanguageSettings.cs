using Engine.Hosting;
using Engine.Storage;

namespace Engine.Languages;

/// <summary>The available languages and how the first one is chosen: the data asset "strings/languages".</summary>
public sealed class LanguageSettings : DataAsset
{
    public const string Location = "strings/languages";

    public List<Locale> Locales { get; set; } = [];

    /// <summary>Asked in turn until one answers. When none does, the game starts in English.</summary>
    public List<IStartupLocaleSelector> StartupSelectors { get; set; } = [];
}

public interface IStartupLocaleSelector
{
    /// <summary>None leaves the choice to the next selector.</summary>
    Locale? GetStartupLocale(IReadOnlyList<Locale> available);
}

/// <summary>The language whose code a preference holds.</summary>
public sealed class SavedLocaleSelector : IStartupLocaleSelector
{
    public string Preference { get; set; } = DeviceLocaleListSelector.Preference;

    public Locale? GetStartupLocale(IReadOnlyList<Locale> available) => Locales.Find(available, Preferences.GetString(Preference));
}

/// <summary>The system's language, or the nearest more general one: "de" for "de-AT".</summary>
public sealed class SystemLocaleSelector : IStartupLocaleSelector
{
    public Locale? GetStartupLocale(IReadOnlyList<Locale> available)
    {
        for (var culture = AppInfo.SystemLanguage; culture.Name is not ""; culture = culture.Parent)
        {
            if (Locales.Find(available, culture.Name) is { } locale)
            {
                return locale;
            }
        }

        return null;
    }
}
