using Engine.Hosting;

namespace Kestrum.CrossPromo.Android;

/// <summary>Adds the advertising identifier and the system's version to the macros.</summary>
public sealed class TrackingEventsAndroid(AdData adData) : TrackingEvents(adData)
{
    public const string GaidKey = "{GAID}";

    /// <summary>Without the build details behind the first slash.</summary>
    internal static string Sanitize(string system) =>
        (system.IndexOf('/') is > 0 and var slash ? system[..slash] : system).Replace("AndroidOS", "", StringComparison.Ordinal);

    protected override OrderedDictionary<string, string?> BuildReplaceMap()
    {
        var macros = base.BuildReplaceMap();
        macros[GaidKey] = Core.GetService<CrossPromoService>()?.CachedAdvertisingId ?? CrossPromoService.NoAdvertisingId;
        macros[OsVersionKey] = Sanitize(AppInfo.OperatingSystem);
        return macros;
    }
}
