/*
 * Chooses the start-up language from the code kept in Preferences, or else through
 * SupportedLocales, and stores a newly made choice so that the next start finds it.
 */
using Engine.Storage;

namespace Engine.Languages;

/// <summary>Starts in the language saved on this device; the first time in the device's own, which it then saves.</summary>
public sealed class DeviceLocaleListSelector : IStartupLocaleSelector
{
    public const string Preference = "selected-locale";

    public SupportedLocalesSO? SupportedLocales { get; set; }

    /// <summary>
    /// Hands its argument back, so that a caller can store and return in one step. Null leaves the
    /// stored code as it was.
    /// </summary>
    public static Locale? Save(Locale? locale)
    {
        if (locale is not null)
        {
            Preferences.SetString(Preference, locale.Code);
            Preferences.Flush();
        }

        return locale;
    }

    public Locale? GetStartupLocale(IReadOnlyList<Locale> available)
    {
        if (SupportedLocales is not { } supported)
        {
            EngineLog.Warning("[DeviceLocaleListSelector] SupportedLocalesSO not assigned -- skipping.");
            return null;
        }

        var saved = Preferences.GetString(Preference);
        if (saved is "")
        {
            return Save(supported.Resolve(available));
        }

        // Both tests count: a supported code may still be missing from the available locales, and
        // then the fallback replaces it in Preferences too.
        if (supported.IsSupported(saved) && SupportedLocalesSO.Find(available, saved) is { } locale)
        {
            return locale;
        }

        var fallback = supported.GetFallback(available);
        EngineLog.Info($"[DeviceLocaleListSelector] Saved language '{saved}' not supported -> '{fallback?.Code ?? "none"}'");
        return Save(fallback);
    }
}
