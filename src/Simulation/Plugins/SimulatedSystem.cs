using System.Globalization;
using Engine.Hosting;
using Engine.Plugins;

namespace Simulation.Plugins;

/// <summary>The phone's locale is the desktop's.</summary>
[PluginClass("java.util.Locale")]
public sealed class SimulatedLocale : Plugin
{
    private static CultureInfo Culture => AppInfo.SystemLanguage;

    public SimulatedLocale GetDefault() => this;

    public string GetLanguage() => Culture.Name.Split('-')[0];

    /// <summary>Empty for a language without a country.</summary>
    public string GetCountry() => Culture.IsNeutralCulture || Culture.Name.Length == 0 ? "" : Culture.Name.Split('-')[^1];

    public string ToLanguageTag() => Culture.Name;
}

[PluginClass("android.os.Build$VERSION")]
public sealed class SimulatedBuildVersion : Plugin
{
    /// <summary>From 33 on, notifications need the player's permission.</summary>
    public int SdkInt { get; set; } = 34;
}
