/*
 * Connects interstitial ads to the shared load, show and retry flow of the base class. It supplies
 * the ad unit, the bridge calls and the result type, and routes the SDK's interstitial events to
 * the base's handlers. It keeps no state of its own, since readiness is asked of the SDK each
 * time.
 */
namespace Kestrum.Advertisements.Metica;

public sealed class MeticaInterstitialProvider() : MeticaProviderBase<IInterstitialAdResult>("interstitial", "[Metica:Interstitial]")
{
    /// <summary>
    /// The order matters: the SDK isn't queried until it is up and a complete configuration has
    /// given an ad unit.
    /// </summary>
    public override bool IsReady => MeticaInitializer.IsInitialized && AdUnitId is { } id && Bridge.IsInterstitialReady(id);

    protected override IInterstitialAdResult CreateResult(string placement) => new InterstitialAdResult(placement);

    protected override string? GetAdUnitId(MeticaConfigNode config) => config.interstitialAdUnitId;

    protected override void LoadAd(MeticaConfigNode config, string adUnitId) => Bridge.LoadInterstitial(adUnitId);

    protected override void ShowAd(string adUnitId, string placement) => Bridge.ShowInterstitial(adUnitId, placement);

    protected override void BindEvents(IMeticaSdkBridge bridge)
    {
        bridge.InterstitialAdLoadSuccess += HandleLoadSuccess;
        bridge.InterstitialAdLoadFailed += HandleLoadFailed;
        bridge.InterstitialAdShowSuccess += HandleShowSuccess;
        bridge.InterstitialAdShowFailed += HandleShowFailed;
        bridge.InterstitialAdHidden += HandleHidden;
        bridge.InterstitialAdClicked += HandleClicked;
        bridge.InterstitialAdRevenuePaid += HandleRevenuePaid;
    }

    /// <summary>
    /// Must mirror BindEvents line by line. A handler left bound would go on changing this
    /// provider's state after Deinitialize.
    /// </summary>
    protected override void UnbindEvents(IMeticaSdkBridge bridge)
    {
        bridge.InterstitialAdLoadSuccess -= HandleLoadSuccess;
        bridge.InterstitialAdLoadFailed -= HandleLoadFailed;
        bridge.InterstitialAdShowSuccess -= HandleShowSuccess;
        bridge.InterstitialAdShowFailed -= HandleShowFailed;
        bridge.InterstitialAdHidden -= HandleHidden;
        bridge.InterstitialAdClicked -= HandleClicked;
        bridge.InterstitialAdRevenuePaid -= HandleRevenuePaid;
    }
}
