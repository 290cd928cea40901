namespace Kestrum.Advertisements;

/// <summary>
/// The ad units of the build. No identifying type: a service that declares to start after it is not ordered by that, and starts it
/// with its first look-up of a controller instead.
/// </summary>
public interface IAdvertisementsService : ICoreService, ICoreServiceBase
{
    /// <summary>Providers invoke it for each paid impression.</summary>
    Action<IAdImpressionInfo>? AdImpression { get; set; }

    /// <summary>True when an interstitial or a rewarded video begins, false when it is gone.</summary>
    Action<bool>? FullscreenAdShown { get; set; }

    IAdUnitController<T>? GetAdUnitController<T>() where T : class, IAdResult;

    IAdUnitController<T>? GetController<T>() where T : class, IAdResult;
}

/// <summary>How game code reaches the units. Each gives none when the build lacks the unit.</summary>
public static class AdvertisementsServiceExtensions
{
    public static IInterstitialController? GetInterstitialController(this IAdvertisementsService service) =>
        service.GetAdUnitController<IInterstitialAdResult>() as IInterstitialController;

    public static IRewardedController? GetRewardedController(this IAdvertisementsService service) =>
        service.GetAdUnitController<IRewardedAdResult>() as IRewardedController;

    public static IBannerController? GetBannerController(this IAdvertisementsService service) =>
        service.GetAdUnitController<IBannerAdResult>() as IBannerController;
}
