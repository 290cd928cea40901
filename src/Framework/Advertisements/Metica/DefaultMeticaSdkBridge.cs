/*
 * Carries ad calls out to the native plug-in class and brings its callbacks back as C# events.
 * Outgoing calls go through PluginHost with the method's name as a string; the readiness queries
 * also return a bool. Incoming callbacks arrive at a nested Listener, which is created in
 * Initialize and raises the matching event on this bridge. So no event is raised before Initialize
 * has been called, and handlers should be attached by then. Nothing is cached or checked on the
 * way: arguments, nulls and exceptions pass straight through.
 */
using Engine.Plugins;

namespace Kestrum.Advertisements.Metica;

/// <summary>Forwards one to one to the SDK's plug-in.</summary>
public sealed class DefaultMeticaSdkBridge : IMeticaSdkBridge
{
    /// <summary>
    /// The target of the static calls and also the stem of the listener's name: adding "Listener"
    /// gives "com.kestrum.ads.MeticaListener". Changing it moves both at once.
    /// </summary>
    public const string ClassName = "com.kestrum.ads.Metica";

    /// <summary>
    /// The payload is nullable here and in the other events because the Listener hands on whatever
    /// it receives, so handlers must cope with null.
    /// </summary>
    public event Action<MeticaAd?>? BannerAdLoadSuccess;

    public event Action<MeticaAdError?>? BannerAdLoadFailed;

    public event Action<MeticaAd?>? BannerAdClicked;

    public event Action<MeticaAd?>? BannerAdRevenuePaid;

    public event Action<MeticaAd?>? InterstitialAdLoadSuccess;

    public event Action<MeticaAdError?>? InterstitialAdLoadFailed;

    public event Action<MeticaAd?>? InterstitialAdShowSuccess;

    public event Action<MeticaAdError?>? InterstitialAdShowFailed;

    public event Action<MeticaAd?>? InterstitialAdHidden;

    public event Action<MeticaAd?>? InterstitialAdClicked;

    public event Action<MeticaAd?>? InterstitialAdRevenuePaid;

    public event Action<MeticaAd?>? RewardedAdLoadSuccess;

    public event Action<MeticaAdError?>? RewardedAdLoadFailed;

    public event Action<MeticaAd?>? RewardedAdShowSuccess;

    public event Action<MeticaAdError?>? RewardedAdShowFailed;

    public event Action<MeticaAd?>? RewardedAdHidden;

    public event Action<MeticaAd?>? RewardedAdClicked;

    public event Action<MeticaAd?>? RewardedAdRewarded;

    public event Action<MeticaAd?>? RewardedAdRevenuePaid;

    public void SetLogEnabled(bool isEnabled) => Call("setLogEnabled", isEnabled);

    public void SetHasUserConsent(bool hasConsent) => Call("setHasUserConsent", hasConsent);

    public void SetDoNotSell(bool doNotSell) => Call("setDoNotSell", doNotSell);

    /// <summary>
    /// The Listener holds both this bridge and the completion callback, so one object serves the
    /// start and the later ad events. It is passed as the last argument of the same call that
    /// starts the SDK, which leaves no gap in which a callback could come without a receiver.
    /// </summary>
    public void Initialize(MeticaInitConfig config, MeticaMediationInfo mediation, Action<MeticaInitResponse?> completed) =>
        Call("initialize", config, mediation, PluginHost.Listener(ClassName + "Listener", new Listener(this, completed)));

    /// <summary>
    /// Goes to PluginHost directly because Call returns nothing, while this needs the plug-in's
    /// bool answer.
    /// </summary>
    public bool IsInterstitialReady(string adUnitId) => PluginHost.CallStatic<bool>(ClassName, "isInterstitialReady", adUnitId);

    public void LoadInterstitial(string adUnitId) => Call("loadInterstitial", adUnitId);

    public void ShowInterstitial(string adUnitId, string placement) => Call("showInterstitial", adUnitId, placement);

    public bool IsRewardedReady(string adUnitId) => PluginHost.CallStatic<bool>(ClassName, "isRewardedReady", adUnitId);

    public void LoadRewarded(string adUnitId) => Call("loadRewarded", adUnitId);

    public void ShowRewarded(string adUnitId, string placement) => Call("showRewarded", adUnitId, placement);

    public void CreateBanner(string adUnitId, MeticaBannerPosition position) => Call("createBanner", adUnitId, position);

    public void LoadBanner(string adUnitId) => Call("loadBanner", adUnitId);

    public void ShowBanner(string adUnitId) => Call("showBanner", adUnitId);

    public void HideBanner(string adUnitId) => Call("hideBanner", adUnitId);

    public void DestroyBanner(string adUnitId) => Call("destroyBanner", adUnitId);

    public void SetBannerPlacement(string adUnitId, string placement) => Call("setBannerPlacement", adUnitId, placement);

    /// <summary>
    /// Gathers the arguments into one array for PluginHost, in the order given. The method names
    /// are plain strings that the compiler can't check, so a misspelt one shows up at run time.
    /// </summary>
    private static void Call(string method, params object?[] args) => PluginHost.CallStatic(ClassName, method, args);

    /// <summary>
    /// Nested so that it may raise the bridge's events, which C# allows from inside the declaring
    /// type alone. No C# code here calls its methods; they are reached through the object given to
    /// PluginHost.Listener.
    /// </summary>
    private sealed class Listener(DefaultMeticaSdkBridge bridge, Action<MeticaInitResponse?> completed)
    {
        /// <summary>
        /// The answer goes to the callback given to Initialize and not to an event, so other
        /// subscribers of the bridge don't hear of it.
        /// </summary>
        public void OnInitialized(MeticaInitResponse? response) => completed(response);

        /// <summary>
        /// With no subscriber the event is null, and the callback is dropped without an error or a
        /// later replay. The methods below work the same way.
        /// </summary>
        public void OnBannerAdLoadSuccess(MeticaAd? ad) => bridge.BannerAdLoadSuccess?.Invoke(ad);

        public void OnBannerAdLoadFailed(MeticaAdError? error) => bridge.BannerAdLoadFailed?.Invoke(error);

        public void OnBannerAdClicked(MeticaAd? ad) => bridge.BannerAdClicked?.Invoke(ad);

        public void OnBannerAdRevenuePaid(MeticaAd? ad) => bridge.BannerAdRevenuePaid?.Invoke(ad);

        public void OnInterstitialAdLoadSuccess(MeticaAd? ad) => bridge.InterstitialAdLoadSuccess?.Invoke(ad);

        public void OnInterstitialAdLoadFailed(MeticaAdError? error) => bridge.InterstitialAdLoadFailed?.Invoke(error);

        public void OnInterstitialAdShowSuccess(MeticaAd? ad) => bridge.InterstitialAdShowSuccess?.Invoke(ad);

        public void OnInterstitialAdShowFailed(MeticaAdError? error) => bridge.InterstitialAdShowFailed?.Invoke(error);

        public void OnInterstitialAdHidden(MeticaAd? ad) => bridge.InterstitialAdHidden?.Invoke(ad);

        public void OnInterstitialAdClicked(MeticaAd? ad) => bridge.InterstitialAdClicked?.Invoke(ad);

        public void OnInterstitialAdRevenuePaid(MeticaAd? ad) => bridge.InterstitialAdRevenuePaid?.Invoke(ad);

        public void OnRewardedAdLoadSuccess(MeticaAd? ad) => bridge.RewardedAdLoadSuccess?.Invoke(ad);

        public void OnRewardedAdLoadFailed(MeticaAdError? error) => bridge.RewardedAdLoadFailed?.Invoke(error);

        public void OnRewardedAdShowSuccess(MeticaAd? ad) => bridge.RewardedAdShowSuccess?.Invoke(ad);

        public void OnRewardedAdShowFailed(MeticaAdError? error) => bridge.RewardedAdShowFailed?.Invoke(error);

        public void OnRewardedAdHidden(MeticaAd? ad) => bridge.RewardedAdHidden?.Invoke(ad);

        public void OnRewardedAdClicked(MeticaAd? ad) => bridge.RewardedAdClicked?.Invoke(ad);

        public void OnRewardedAdRewarded(MeticaAd? ad) => bridge.RewardedAdRewarded?.Invoke(ad);

        public void OnRewardedAdRevenuePaid(MeticaAd? ad) => bridge.RewardedAdRevenuePaid?.Invoke(ad);
    }
}
