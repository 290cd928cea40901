/*
 * Opens a store page, a deep link or an installed app. The store overloads log and then go through
 * Open, which picks the plug-in on Android, the system opener in the editor, and only a warning
 * elsewhere. OpenAppDirectly calls the plug-in without that choice.
 */
using Engine.Hosting;
using Engine.Plugins;
using static Kestrum.CrossPromo.WaterfallSource.CrossPromoWaterfallSourceUtils;

namespace Kestrum.CrossPromo.Android;

/// <summary>Opens stores and installed apps through the publisher's plug-in, whose failures reach the caller.</summary>
public static class AndroidStore
{
    public const string PluginClass = "com.ostrel.crosspromotion.Store";
    public const string PlayStoreHost = "play.stores.invalid";
    public const string AppstoreHost = "apps.stores.invalid";

    public static void OpenStore(IAdInfo adInfo) => OpenStore(adInfo.BundleId, adInfo.VendorBundleId, adInfo.UtmSource);

    public static void OpenStore(string? bundleId, string? vendorBundleId, string? utmSource)
    {
        Log.InfoFormat("[CP] Opening using store details {0}", bundleId);
        // Built before anything is opened, so an unsupported vendor, null included, throws on each
        // platform, even where Open would only warn.
        var link = GetStoreLink(bundleId, vendorBundleId, utmSource);
        Open(link, "Open", vendorBundleId, link);
    }

    /// <summary>
    /// Takes a finished link and does not check the vendor. The bool in third place is what tells
    /// this overload from the one that builds the link from a bundle ID.
    /// </summary>
    public static void OpenStore(string? vendorBundleId, string deeplink, bool overlayMode)
    {
        Log.InfoFormat("[CP] Opening using deeplink {0}", deeplink);
        Open(deeplink, "OpenDeeplinkWithIntent", vendorBundleId, deeplink, overlayMode, AppInfo.PackageId);
    }

    public static void OpenAppDirectly(string? bundleId) => PluginHost.CallStatic(PluginClass, "OpenAppDirectly", bundleId);

    /// <exception cref="ArgumentException">The vendor is none of the three stores.</exception>
    public static string GetStoreLink(string? bundleId, string? vendorBundleId, string? utmSource)
    {
        // Joined with "&" because it follows the ID: bundle "a.b" with source "x" gives
        // "id=a.b&utm_source=x" for Google Play. A null or empty source adds nothing.
        var utm = string.IsNullOrEmpty(utmSource) ? "" : "&utm_source=" + utmSource;
        return vendorBundleId switch
        {
            AmazonAppStoreBundleId => $"https://{AppstoreHost}/gp/mas/dl/android?p={bundleId}{utm}",
            GooglePlayStoreBundleId => $"https://{PlayStoreHost}/store/apps/details?id={bundleId}{utm}",
            SamsungGalaxyStoreBundleId => $"samsungapps://ProductDetail/{bundleId}{utm}",
            _ => throw new ArgumentException($"Store no supported! Vendor bundle id: {vendorBundleId}."),
        };
    }

    private static void Open(string link, string method, params object?[] args)
    {
        if (Identity.RunsOnAndroid)
        {
            PluginHost.CallStatic(PluginClass, method, args);
        }
        else if (Identity.IsEditor)
        {
            Log.Info(
                "[CP] On Android platform native store would be opened. Since this is Vantry Editor a web page will be opened instead.");
            Opener.Open(link);
        }
        else
        {
            Log.WarningFormat(
                "[CP] On Android platform native store would be opened. Not supported here. Platform: {0}", Platform.CurrentPlatformName);
        }
    }
}
