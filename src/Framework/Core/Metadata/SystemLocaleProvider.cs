/*
 * Finds the device's culture and region at start and keeps them in the session's state. Initialize
 * asks Java's Locale where that class can be reached, and otherwise takes the current .NET
 * culture. Until it has run, the properties answer with the invariant culture and the current
 * region.
 */
using Engine.Plugins;

namespace Kestrum.Metadata;

/// <summary>The device's culture and region, fixed once before the core starts.</summary>
public static class SystemLocaleProvider
{
    private const string LocaleClass = "java.util.Locale";

    public static CultureInfo CultureInfo => Session.State<Found>().Culture ?? CultureInfo.InvariantCulture;

    public static RegionInfo RegionInfo => Session.State<Found>().Region ?? RegionInfo.CurrentRegion;

    [RunAtStart(StartStage.Framework, order: 10)]
    public static void Initialize()
    {
        var found = Session.State<Found>();
        if (!PluginHost.Has(LocaleClass) || PluginHost.CallStatic<PluginObject>(LocaleClass, "getDefault") is not { } locale)
        {
            found.Culture = CultureInfo.CurrentCulture;
            found.Region = null;
            return;
        }

        var (language, country) = (locale.Call<string>("getLanguage") ?? "", locale.Call<string>("getCountry") ?? "");
        found.Region = IfKnown(country, static name => new RegionInfo(name));
        // Tries the pair first, then the language alone: "de" and "CH" give de-CH, or de if that
        // is unknown. With no language the culture stays null and reads as invariant.
        found.Culture = language is "" ? null : IfKnown($"{language}-{country}", Culture) ?? IfKnown(language, Culture);

        // An unknown name must throw here, so that IfKnown turns it into null and the next choice
        // gets its turn; without predefinedOnly a made-up name could pass.
        static CultureInfo Culture(string name) => CultureInfo.GetCultureInfo(name, predefinedOnly: true);
    }

    private static T? IfKnown<T>(string name, Func<string, T> create) where T : class
    {
        // A machine may well name none, and the first exception of a run costs its start five milliseconds.
        if (name is "")
        {
            return null;
        }

        try
        {
            return create(name);
        }
        catch (ArgumentException)
        {
            return null;
        }
    }

    private sealed class Found
    {
        public CultureInfo? Culture { get; set; }

        public RegionInfo? Region { get; set; }
    }
}
