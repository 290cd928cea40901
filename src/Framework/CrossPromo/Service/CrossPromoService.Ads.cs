/*
 * Answers whether an ad is available and hands it out, by unit or by type. The generic methods
 * turn their type into a unit, and a call without a placement takes the unit's default one.
 * QueueFor then picks the queue, and the unit's controller does the actual look-up. CanShowAd is a
 * separate check against the filter for installed apps, which the look-ups here don't call.
 */
namespace Kestrum.CrossPromo;

// Handing out ads. While the device is offline they all come from the queue "offline", whatever the placement.
public sealed partial class CrossPromoService
{
    public bool IsAppOffline => NetworkHandler.Offline;

    public bool IsFullscreenAdCurrentlyDisplayed =>
        _controllers.Values.Any(static controller => controller is IFullscreenAdController { IsCurrentlyDisplayingFullscreenAd: true });

    /// <summary>
    /// Compares exact types, so an interface or a class derived from one of these throws.
    /// </summary>
    public static AdUnit ConvertTypeToAdUnit(Type type) =>
        type == typeof(Banner) ? AdUnit.Banner
        : type == typeof(EmbeddedSquare) ? AdUnit.EmbeddedSquare
        : type == typeof(Interstitial) ? AdUnit.Interstitial
        : type == typeof(Rewarded) ? AdUnit.Rewarded
        : type == typeof(MoreGames) ? AdUnit.MoreGames
        : type == typeof(InteractiveIcon) ? AdUnit.InteractiveIcon
        : throw new ArgumentException($"Unsupported ad type: {type}");

    public bool IsAdAvailable(AdUnit adUnit) => IsAdAvailable(adUnit, DefaultPlacementOf(adUnit));

    /// <summary>
    /// The empty check comes before QueueFor, so an empty placement gives false even offline, where
    /// the name would be replaced anyway.
    /// </summary>
    public bool IsAdAvailable(AdUnit adUnit, string? placement) =>
        !string.IsNullOrEmpty(placement) && GetAdUnitController(adUnit).IsAdAvailableForPlacement(QueueFor(placement));

    public bool IsAdAvailable<T>() where T : class, IAd => IsAdAvailable(ConvertTypeToAdUnit(typeof(T)));

    public bool IsAdAvailable<T>(string? placement) where T : class, IAd => IsAdAvailable(ConvertTypeToAdUnit(typeof(T)), placement);

    /// <summary>
    /// A unit without a default placement gives null here and its controller isn't asked. An empty
    /// default isn't null and goes on to the other overload.
    /// </summary>
    public IAd? GetAd(AdUnit adUnit) => DefaultPlacementOf(adUnit) is { } placement ? GetAd(adUnit, placement) : null;

    /// <summary>An empty placement is the unit's default: the ad's impression could not move a queue without a name.</summary>
    public IAd? GetAd(AdUnit adUnit, string? placement) =>
        GetAdUnitController(adUnit).GetAdForPlacement(QueueFor(string.IsNullOrEmpty(placement) ? DefaultPlacementOf(adUnit) : placement));

    /// <summary>
    /// An ad of another type than T comes back as null, just like a missing one.
    /// </summary>
    public T? GetAd<T>() where T : class, IAd => GetAd(ConvertTypeToAdUnit(typeof(T))) as T;

    public T? GetAd<T>(string? placement) where T : class, IAd => GetAd(ConvertTypeToAdUnit(typeof(T)), placement) as T;

    /// <summary>Always so many entries; none stands where there was no ad.</summary>
    public T?[] GetAdsInBulk<T>(int count) where T : class, IAd => [.. Enumerable.Range(0, count).Select(_ => GetAd<T>())];

    /// <summary>
    /// Without a filter every ad may be shown.
    /// </summary>
    public bool CanShowAd(AdFilterArgs args) => AdFilter?.IsTargetAppNotInstalled(args) ?? true;

    /// <summary>
    /// An ad that ignores the whitelist skips the filter altogether. For the others, the same
    /// identifier is passed as bundle and as numeric id.
    /// </summary>
    public bool CanShowAd(AdData ad) =>
        ad.ignoreWhitelist
        || CanShowAd(new AdFilterArgs { bundleId = ad.internalIdentifier, numericId = ad.internalIdentifier, name = ad.name });

    /// <summary>
    /// Being offline overrides any placement. Online, a null becomes an empty name: "shop" stays
    /// "shop", and null turns into "".
    /// </summary>
    private static string QueueFor(string? placement) => NetworkHandler.IsOffline ? CrossPromoConfigNode.OfflineQueueName : placement ?? "";

    private string? DefaultPlacementOf(AdUnit adUnit) => GetAdUnitConfiguration(adUnit)?.defaultPlacementIdentifier;
}
