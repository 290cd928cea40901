/*
 * Sets the boundary between the ad providers and the SDK, and holds the implementation in use.
 * Callers send commands through the interface and learn the outcome from its events, since the
 * load and show methods return nothing. The static holder keeps its state in Session and falls
 * back to the default bridge when no other has been set.
 */
namespace Kestrum.Advertisements.Metica;

/// <summary>All that the adapter asks of the SDK. The events come on the main thread.</summary>
public interface IMeticaSdkBridge
{
    event Action<MeticaAd?>? BannerAdLoadSuccess;

    event Action<MeticaAdError?>? BannerAdLoadFailed;

    event Action<MeticaAd?>? BannerAdClicked;

    event Action<MeticaAd?>? BannerAdRevenuePaid;

    event Action<MeticaAd?>? InterstitialAdLoadSuccess;

    event Action<MeticaAdError?>? InterstitialAdLoadFailed;

    /// <summary>
    /// Interstitials and rewarded ads report how a show went; banners have no such event, so their
    /// provider has to mark the show itself.
    /// </summary>
    event Action<MeticaAd?>? InterstitialAdShowSuccess;

    event Action<MeticaAdError?>? InterstitialAdShowFailed;

    event Action<MeticaAd?>? InterstitialAdHidden;

    event Action<MeticaAd?>? InterstitialAdClicked;

    event Action<MeticaAd?>? InterstitialAdRevenuePaid;

    event Action<MeticaAd?>? RewardedAdLoadSuccess;

    event Action<MeticaAdError?>? RewardedAdLoadFailed;

    event Action<MeticaAd?>? RewardedAdShowSuccess;

    event Action<MeticaAdError?>? RewardedAdShowFailed;

    event Action<MeticaAd?>? RewardedAdHidden;

    event Action<MeticaAd?>? RewardedAdClicked;

    event Action<MeticaAd?>? RewardedAdRewarded;

    event Action<MeticaAd?>? RewardedAdRevenuePaid;

    void SetLogEnabled(bool isEnabled);

    void SetHasUserConsent(bool hasConsent);

    void SetDoNotSell(bool doNotSell);

    void Initialize(MeticaInitConfig config, MeticaMediationInfo mediation, Action<MeticaInitResponse?> completed);

    bool IsInterstitialReady(string adUnitId);

    void LoadInterstitial(string adUnitId);

    void ShowInterstitial(string adUnitId, string placement);

    bool IsRewardedReady(string adUnitId);

    void LoadRewarded(string adUnitId);

    void ShowRewarded(string adUnitId, string placement);

    void CreateBanner(string adUnitId, MeticaBannerPosition position);

    void LoadBanner(string adUnitId);

    void ShowBanner(string adUnitId);

    void HideBanner(string adUnitId);

    void DestroyBanner(string adUnitId);

    /// <summary>
    /// ShowBanner takes no placement, so a banner's placement is set through this separate call.
    /// </summary>
    void SetBannerPlacement(string adUnitId, string placement);
}

public static class MeticaSdkBridge
{
    /// <summary>
    /// Setting null has the same effect as Reset: the next read gives the default bridge.
    /// </summary>
    public static IMeticaSdkBridge Current { get => Held.Current ?? Held.Default; set => Held.Current = value; }

    private static Bridges Held => Session.State<Bridges>();

    public static void Reset() => Held.Current = null;

    private sealed class Bridges
    {
        /// <summary>
        /// Kept apart from Current, so that going back to the default gives the same instance, with
        /// its event subscribers still attached.
        /// </summary>
        public readonly DefaultMeticaSdkBridge Default = new();
        public IMeticaSdkBridge? Current;
    }
}
