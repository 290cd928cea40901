namespace Engine.Languages;

/// <summary>The languages that players are offered. At the first start it picks the system's, if that is among them.</summary>
public sealed class SupportedLocalesSO : IStartupLocaleSelector
{
    public string[] codes = [];

    public static SupportedLocalesSO? Active => Locales.Settings.StartupSelectors.OfType<SupportedLocalesSO>().FirstOrDefault();

    public bool IsSupported(string code) => codes.Contains(code, StringComparer.OrdinalIgnoreCase);

    public Locale? GetStartupLocale(IReadOnlyList<Locale> available) =>
        new SystemLocaleSelector().GetStartupLocale([.. available.Where(locale => IsSupported(locale.Code))]);
}
