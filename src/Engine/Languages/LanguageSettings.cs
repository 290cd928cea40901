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
