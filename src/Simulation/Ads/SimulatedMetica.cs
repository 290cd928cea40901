/*
 * Offers the simulated ad behaviour under the second SDK's names. Initialize stores a single
 * listener for all formats, and the calls for loading, showing and banners pass to the shared base
 * class. Results return through Report and the failure methods, which put the format into the
 * event name. Until Initialize has run there is no listener, and events are dropped.
 */
using Engine.Plugins;
using Kestrum.Advertisements.Metica;

namespace Simulation.Ads;

/// <summary>The second ad SDK. Its start answers "holdout" or "no-group"; else the player is in the trial group.</summary>
[PluginClass(DefaultMeticaSdkBridge.ClassName)]
public sealed class SimulatedMetica : SimulatedAdSdk
{
    private PluginListener? _listener;

    public void SetLogEnabled(bool isEnabled) { }

    public void SetHasUserConsent(bool hasConsent) { }

    public void SetDoNotSell(bool doNotSell) { }

    public void Initialize([Secret] MeticaInitConfig config, [Secret] MeticaMediationInfo mediation, PluginListener listener)
    {
        _listener = listener;
        // Taken during the call and not in the answer, so the result belongs to this start.
        // "no-group" answers with null floors, which differs from being in the holdout group.
        MeticaSmartFloors? floors = Switches.TakeNextResult() switch
        {
            "no-group" => null,
            "holdout" => new(MeticaUserGroup.Holdout),
            _ => new(MeticaUserGroup.Trial),
        };
        Answer(() => listener.Invoke("onInitialized", new MeticaInitResponse(config.UserId, floors)));
    }

    [Quiet]
    public bool IsInterstitialReady(string adUnitId) => HasAd(AdFormat.Interstitial, adUnitId);

    [Quiet]
    public bool IsRewardedReady(string adUnitId) => HasAd(AdFormat.Rewarded, adUnitId);

    public void LoadInterstitial(string adUnitId) => Load(AdFormat.Interstitial, adUnitId);

    public void LoadRewarded(string adUnitId) => Load(AdFormat.Rewarded, adUnitId);

    public void ShowInterstitial(string adUnitId, string placement) => Show(AdFormat.Interstitial, adUnitId, placement);

    public void ShowRewarded(string adUnitId, string placement) => Show(AdFormat.Rewarded, adUnitId, placement);

    /// <summary>
    /// The base class tests whether the text starts with "Top", so the names of the enum's members
    /// decide the edge.
    /// </summary>
    public void CreateBanner(string adUnitId, MeticaBannerPosition position) => Create(adUnitId, position.ToString());

    /// <summary>
    /// Works on the banner that CreateBanner made, with its unit id and switches; before that it
    /// does nothing.
    /// </summary>
    public void LoadBanner(string adUnitId) => ReloadBanner();

    public void ShowBanner(string adUnitId) => SetBannerVisible(true);

    public void HideBanner(string adUnitId) => SetBannerVisible(false);

    public void DestroyBanner(string adUnitId) => Discard();

    /// <summary>
    /// Copied into an ad when it first comes up, so the events of a banner already showing keep the
    /// old placement.
    /// </summary>
    public void SetBannerPlacement(string adUnitId, string placement) => BannerPlacement = placement;

    protected override void Report(AdHappening happening, LoadedAd ad)
    {
        // Just two happenings have names of their own here. A loaded interstitial gives
        // "onInterstitialAdLoadSuccess", and a clicked banner "onBannerAdClicked".
        var name = happening switch
        {
            AdHappening.Loaded => "LoadSuccess",
            AdHappening.Displayed => "ShowSuccess",
            _ => happening.ToString(),
        };
        _listener?.Invoke(
            $"on{ad.Format}Ad{name}", new MeticaAd(ad.AdUnitId, ad.Creative.network, ad.FormatName, ad.Placement, ad.Revenue));
    }

    /// <summary>
    /// The error holds only the message; the unit id and the code are left out, so a listener can
    /// tell just the format, from the event name.
    /// </summary>
    protected override void ReportLoadFailure(AdFormat format, string adUnitId, AdFailure failure) =>
        _listener?.Invoke($"on{format}AdLoadFailed", new MeticaAdError(failure.Message));

    protected override void ReportShowFailure(AdFormat format, string adUnitId, AdFailure failure) =>
        _listener?.Invoke($"on{format}AdShowFailed", new MeticaAdError(failure.Message));
}
