/*
 * Supplies the emulated providers with their settings and, for the ads that aren't banners, with a
 * view. A provider fetches the node in Initialize, asks GetAdConfig for the settings of its unit
 * and kind, and calls CreateAdShowerInstance when it has to show and holds no view yet. The field
 * initialisers describe a usable set of ads, so a node that was merely constructed works as well.
 */
using Kestrum.Config;

namespace Kestrum.Advertisements.Dummy;

public sealed class AdvertisementsDummyConfigNode : ConfigNode
{
    public const string ConfigKey = "AdvertisementsDummyConfigNode";
    public const string DefaultAssetName = "Advertisements Dummy Config Node";

    private const string ViewFolder = "ads/emulated/";

    public string? mediationPrefabName = "CanvasDummyAd";
    public string? crossPromoPrefabName = "AdPlayerCanvasPrefab";
    public string? openRtbPrefabName = "AdvertisementsDummyOpenRTB";

    /// <summary>Also for a video that is closed early.</summary>
    public bool rewardsGranted = true;

    public bool useOnDevice;

    public AdUnitConfigCollectionWithOpenRtb? rewardedConfiguration = new()
    {
        crossPromo = Ad("CrossPromotion Rewarded", new(0.9f, 0f, 0f)),
        mediation = Ad("Mediation Rewarded", new(0.5f, 0.2f, 0.7f)),
        openRtb = Ad("OpenRTB Rewarded", new(0.3f, 0.5f, 0.9f)),
    };

    public AdUnitConfigCollection? interstitialConfiguration = new()
    {
        crossPromo = Ad("CrossPromotion Interstitial", new(0.9f, 0.3f, 0f)),
        mediation = Ad("Mediation Interstitial", new(0.3f, 0.4f, 0.5f)),
    };

    public AdUnitConfigCollection? bannerConfiguration = new()
    {
        crossPromo = Ad("CrossPromotion Banner", new(0.5f, 0.1f, 0f)),
        mediation = Ad("Mediation Banner", new(0f, 0.3f, 0.5f)),
    };

    public AdUnitConfigCollection? appOpenConfiguration = new()
    {
        crossPromo = Ad("CrossPromotion App Open", new(0.2f, 0.6f, 0.9f, 0.8f)),
        mediation = Ad("Mediation App Open Ad", new(0.9f, 0.9f, 0f, 0.8f)),
    };

    /// <summary>So that a tester sees what the game does behind an ad.</summary>
    public bool runFullscreenAdsHalfScale;

    public override string Key => ConfigKey;

    /// <summary>
    /// Matches by the simple name of the result interface. A unit without a case and a field
    /// configured as null both end in an empty collection, so callers need no null check here: with
    /// bannerConfiguration null, GetAdConfig finds an empty mediation field and returns null.
    /// </summary>
    public AdUnitConfigCollection GetAdUnitCollection<T>() where T : IAdResult => typeof(T).Name switch
    {
        nameof(IInterstitialAdResult) => interstitialConfiguration,
        nameof(IRewardedAdResult) => rewardedConfiguration,
        nameof(IBannerAdResult) => bannerConfiguration,
        nameof(IAppOpenAdResult) => appOpenConfiguration,
        _ => null,
    } ?? new();

    /// <summary>
    /// Null leaves the provider without settings: its Prepare then logs an error and starts
    /// nothing, and its Show finishes at once.
    /// </summary>
    public DummyAdConfiguration? GetAdConfig<T>(EmulatedProviderType providerType) where T : IAdResult
    {
        var collection = GetAdUnitCollection<T>();
        if (providerType != EmulatedProviderType.OpenRtb)
        {
            return providerType == EmulatedProviderType.Mediation ? collection.mediation : collection.crossPromo;
        }

        // Of the four fields, rewardedConfiguration alone is declared with the OpenRTB type. A
        // plain collection is logged and gives null.
        if (collection is not AdUnitConfigCollectionWithOpenRtb)
        {
            Log.Error("[Advertisements Dummy Provider] OpenRTB configuration not found");
        }

        return (collection as AdUnitConfigCollectionWithOpenRtb)?.openRtb;
    }

    /// <summary>A new view, not yet active; none when the package lacks it.</summary>
    public AdvertisementsDummyUI? CreateAdShowerInstance<T>(EmulatedProviderType providerType) where T : IAdResult
    {
        var name = providerType switch
        {
            EmulatedProviderType.Mediation => mediationPrefabName,
            EmulatedProviderType.CrossPromotion => crossPromoPrefabName,
            _ => openRtbPrefabName,
        };
        // Fails alike when the package has no such view and when the view lacks the component.
        if (Packaged.Load<SceneObject>(ViewFolder + name)?.Get<AdvertisementsDummyUI>() is not { } template)
        {
            Log.Info($"[AdvertisementsConfigNode] Could not load prefab {name} for {providerType}");
            return null;
        }

        var view = Things.Clone(template);
        view.Owner.Name = "Canvas Dummy Ad " + typeof(T).Name;
        // Stays inactive until ShowAd activates it, so creating a view puts nothing on the screen.
        view.Owner.SetActive(false);
        // The provider keeps one view for its later shows, so the view has to outlive the scene in
        // which it was created.
        Scenes.KeepAcrossScenes(view.Owner);
        if (runFullscreenAdsHalfScale)
        {
            view.Shrink();
        }

        return view;
    }

    private static DummyAdConfiguration Ad(string header, DummyAdColour colour) =>
        new() { adUnitHeader = header, backgroundColor = colour };
}
