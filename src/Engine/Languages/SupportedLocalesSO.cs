using System.Globalization;
using Engine.Hosting;
using Engine.Plugins;

namespace Engine.Languages;

/// <summary>The languages that players are offered, and which of them suits the device.</summary>
public sealed class SupportedLocalesSO : DataAsset
{
    /// <summary>Of two that suit equally, the first is taken.</summary>
    public List<Locale> locales = [];

    /// <summary>English, unless set.</summary>
    public Locale? fallbackLocale;

    public static SupportedLocalesSO? Active => Locales.Settings.StartupSelectors.OfType<DeviceLocaleListSelector>()
        .Select(selector => selector.SupportedLocales).FirstOrDefault(supported => supported != null);

    public static Locale? Find(IReadOnlyList<Locale>? available, string? code) => Locales.Find(available ?? [], code);

    public static string Normalize(string tag) => tag.Trim().Replace('_', '-').ToLowerInvariant();

    /// <summary>The language of a normalised tag under its present name. The two Chinese scripts count as two.</summary>
    public static string Language(string tag)
    {
        var parts = tag.Split('-');
        return parts[0] switch
        {
            "tl" => "fil",
            "in" => "id",
            "iw" => "he",
            "zh" when tag.Contains("hant", StringComparison.Ordinal) || parts.Any(part => part is "tw" or "hk" or "mo") => "zh-hant",
            "zh" => "zh-hans",
            var head => head,
        };
    }

    public static string GetDeviceLanguageTag()
    {
        try
        {
            var locale = PluginHost.CallStatic<PluginObject>("java.util.Locale", "getDefault");
            if (locale?.Call<string>("toLanguageTag") is { Length: > 0 } and not "und" and var tag)
            {
                return tag;
            }
        }
        catch (PluginException failure)
        {
            EngineLog.Warning("[SupportedLocales] Android locale read failed: " + failure.Message);
        }

        return AppInfo.SystemLanguage.Name is { Length: > 0 } name ? name : CultureInfo.CurrentUICulture.Name;
    }

    public bool IsSupported(string? code) => !string.IsNullOrEmpty(code) && Find(locales, code) is not null;

    public Locale? GetFallback(IReadOnlyList<Locale> available) => Find(available, fallbackLocale?.Code ?? Locales.English);

    public Locale? Resolve(IReadOnlyList<Locale> available)
    {
        var tag = GetDeviceLanguageTag();
        var match = FindMatch(tag, available);
        var chosen = match ?? GetFallback(available);
        EngineLog.Info($"[SupportedLocales] Device '{tag}' -> '{chosen?.Code ?? "none"}' ({(match is null ? "fallback" : "matched")})");
        return chosen;
    }

    /// <summary>The same tag before the same language. When that locale is not available, no other is tried.</summary>
    public Locale? FindMatch(string? deviceTag, IReadOnlyList<Locale> available)
    {
        if (string.IsNullOrEmpty(deviceTag))
        {
            return null;
        }

        var tag = Normalize(deviceTag);
        var best = locales.Find(locale => Normalize(locale.Code) == tag)
            ?? locales.Find(locale => Language(Normalize(locale.Code)) == Language(tag));
        return Find(available, best?.Code);
    }
}
