/*
 * Translates between the client's ad units, platforms and stores and the strings the promotion
 * server uses for them. Requests take their unit names from GetAdUnitTypeString, and
 * GetQueueForAdUnit finds a unit's queue in the answer by the same names. GetPlatformID settles
 * which store the device counts as, and the click targets, the vendor package and
 * ChooseStoreTarget build on its result. Nothing is stored here: the platform, the installer and
 * the configuration are read at each call.
 */
using Engine.Hosting;

namespace Kestrum.CrossPromo.WaterfallSource;

/// <summary>The server's names for units, platforms and stores.</summary>
public static class CrossPromoWaterfallSourceUtils
{
    public const string AmazonAppStoreBundleId = "com.amazon.venezia";
    public const string GooglePlayStoreBundleId = "com.android.vending";
    public const string SamsungGalaxyStoreBundleId = "com.sec.android.app.samsungapps";
    public const string HuaweiStoreBundleId = "com.huawei.appmarket";
    public const string XiaomiStoreBundleId = "com.xiaomi.market";
    public const string AppleAppStoreBundleId = "com.apple.appstore";

    private const string Android = "android";
    private const string Amazon = "amazon";
    private const string Samsung = "samsung";
    private const string Ios = "ios";

    /// <summary>
    /// The names go out in the query and are compared with the answer, so a changed one affects
    /// both directions. A unit without an arm, such as More Games, becomes "unknown".
    /// </summary>
    public static string GetAdUnitTypeString(AdUnit adUnit) => adUnit switch
    {
        AdUnit.EmbeddedSquare => "embedded",
        AdUnit.Banner => "banner",
        AdUnit.Interstitial => "interstitial",
        AdUnit.Rewarded => "rewarded",
        AdUnit.InteractiveIcon => "interactiveIcons",
        _ => "unknown",
    };

    /// <summary>
    /// Takes the first queue whose name matches exactly, case included. A missing list gives null,
    /// and null entries are passed over.
    /// </summary>
    public static CrossPromoQueue? GetQueueForAdUnit(CrossPromoWaterfallResponse response, AdUnit adUnit) =>
        response.queues?.Find(queue => queue?.adUnit == GetAdUnitTypeString(adUnit));

    /// <summary>
    /// Case is ignored here, unlike in the search for a queue: "MP4" finds "mp4". Null entries
    /// don't match.
    /// </summary>
    public static QueueAsset? GetFromAssets(List<QueueAsset?> assets, string format) =>
        assets.Find(asset => string.Equals(asset?.adUnitFormat, format, StringComparison.OrdinalIgnoreCase));

    public static Asset CreateFromQueueModel(QueueAsset asset) => new()
    {
        RemoteUri = asset.url,
        AssetInfo = new()
        {
            adUnitFormat = asset.adUnitFormat,
            assetId = asset.assetId,
            size = asset.size,
            originalName = asset.originalName,
            isSplitScreen = asset.isSplitScreen,
            isMoreGames = asset.isMoreGames,
        },
    };

    /// <exception cref="ArgumentException">The configuration emulates a store that doesn't exist.</exception>
    public static string GetPlatformID()
    {
        // In a debug build, emulation overrides both the real platform and the installer.
        if (AppInfo.IsDebugBuild && CrossPromoWaterfallSourceConfigNode.Live is { emulateTargetStore: true } node)
        {
            // The value comes from the configuration and may be a number outside the enum, which
            // ends in the exception.
            return node.emulatedTargetStore switch
            {
                EmulatedStore.GooglePlay => Android,
                EmulatedStore.AmazonApps => Amazon,
                EmulatedStore.SamsungGalaxy => Samsung,
                var other => throw new ArgumentException($"Could not match store {other}."),
            };
        }

        // Outside iOS and tvOS only the Amazon installer is told apart; any other installer, or
        // none, counts as "android". "samsung" is returned under emulation only.
        return Platform.Current is Platform.iOS or Platform.tvOS ? Ios : AppInfo.Installer == AmazonAppStoreBundleId ? Amazon : Android;
    }

    /// <summary>
    /// Distinct removes the platform's name where it repeats the first entry. An Android device
    /// gives "android", "web"; one with the Amazon installer gives "android", "amazon", "web".
    /// </summary>
    public static List<string> GetSupportedClickTargets() =>
        [.. new[] { Platform.Current == Platform.iOS ? Ios : Android, GetPlatformID(), "web" }.Distinct()];

    /// <summary>
    /// A known installer is returned as it is, even under emulation. The platform decides only when
    /// the installer is null or empty.
    /// </summary>
    public static string GetVendorBundleId() => AppInfo.Installer is { Length: > 0 } installer ? installer : GetPlatformID() switch
    {
        Amazon => AmazonAppStoreBundleId,
        Samsung => SamsungGalaxyStoreBundleId,
        Ios => AppleAppStoreBundleId,
        _ => GooglePlayStoreBundleId,
    };

    /// <summary>The target in the device's own store, else that in the default store, with that store's package.</summary>
    internal static (CrossPromoAndroidTarget Target, string Vendor)? ChooseStoreTarget(CrossPromoClickTarget? targets, string logPreamble)
    {
        var platform = GetPlatformID();
        // The order matters: the device's own store is tried first, and the Google Play case would
        // otherwise catch every platform. With "amazon" and only a googlePlay target, the first
        // three cases fail and the fourth returns that target with Google Play's package. Null
        // targets match no pattern and end in null.
        switch (platform, targets)
        {
            case (Amazon, { amazonStore: { } own }):
                return (own, AmazonAppStoreBundleId);
            case (Samsung, { samsungStore: { } own }):
                return (own, SamsungGalaxyStoreBundleId);
            case (Android, { googlePlay: { } own }):
                return (own, GooglePlayStoreBundleId);
            case (_, { googlePlay: { } fallback }):
                Log.InfoFormat(
                    "{0} Source platform is {1}, but click targets for this platform were not included. Defaulting to Google Play Store.",
                    logPreamble, platform);
                return (fallback, GooglePlayStoreBundleId);
            default:
                return null;
        }
    }
}
