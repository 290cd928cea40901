/*
 * Offers the simulated ad behaviour under the mediation SDK's method and event names. Calls for a
 * format pass to the shared base class, whose results come back through Report and the two failure
 * methods. These look up the listener set for that format and invoke it by event name. A format
 * without a listener still loads and shows, but nobody hears of it.
 */
using Engine.Plugins;
using Kestrum.Advertisements.AlMax;
using Simulation.Ads.Screens;

namespace Simulation.Ads;

/// <summary>The mediation SDK. Settings have no effect but their line in the journal.</summary>
[PluginClass(AlMaxSdk.ClassName)]
public sealed class SimulatedAlMax : SimulatedAdSdk
{
    /// <summary>
    /// One listener per format. A missing entry and a null one are treated alike, and the lookup
    /// happens at each report, so a listener swapped after a load hears the show.
    /// </summary>
    private readonly Dictionary<AdFormat, PluginListener?> _listeners = [];
    private bool _isInitialized;
    /// <summary>
    /// Null until the game has made a choice, which the debugger page shows as "not set" rather
    /// than False.
    /// </summary>
    private bool? _hasUserConsent;

    public void SetSdkKey([Secret] string? key) { }

    public void SetVerboseLogging(bool isOn) { }

    public void SetExtraParameter(string key, string value) { }

    public void SetUserId([Secret] string? id) { }

    public void SetHasUserConsent(bool hasConsent) => _hasUserConsent = hasConsent;

    public void SetDoNotSell(bool doNotSell) { }

    /// <summary>
    /// The name must match an AdFormat member, case included; an unknown one throws.
    /// </summary>
    public void SetListener(string format, PluginListener? listener) => _listeners[Enum.Parse<AdFormat>(format)] = listener;

    public void InitializeSdk(PluginListener listener) => Answer(() =>
    {
        // Set inside the answer and before the callback, so a listener that asks IsInitialized at
        // once gets true.
        _isInitialized = true;
        listener.Invoke("onSdkInitialized");
    });

    [Quiet]
    public bool IsInitialized() => _isInitialized;

    [Quiet]
    public bool IsReady(string format, string adUnitId) => HasAd(Enum.Parse<AdFormat>(format), adUnitId);

    public void ShowMediationDebugger() => MediationDebugger.Open(
    [
        $"Initialised: {_isInitialized}",
        $"User consent: {_hasUserConsent?.ToString() ?? "not set"}",
        .. Enum.GetValues<AdFormat>().Select(format => $"{format}: {Describe(format)}"),
        .. AlMaxAdapterVersionInfo.AdapterList.Select(adapter => $"{adapter.name} {adapter.version}"),
    ]);

    public void LoadInterstitial(string adUnitId) => Load(AdFormat.Interstitial, adUnitId);

    public void LoadRewarded(string adUnitId) => Load(AdFormat.Rewarded, adUnitId);

    public void LoadAppOpen(string adUnitId) => Load(AdFormat.AppOpen, adUnitId);

    /// <summary>
    /// The custom data goes no further than this call; the events carry only the placement.
    /// </summary>
    public void ShowInterstitial(string adUnitId, string placement, string? customData) => Show(AdFormat.Interstitial, adUnitId, placement);

    public void ShowRewarded(string adUnitId, string placement, string? customData) => Show(AdFormat.Rewarded, adUnitId, placement);

    public void ShowAppOpen(string adUnitId, string placement, string? customData) => Show(AdFormat.AppOpen, adUnitId, placement);

    public void CreateBanner(string adUnitId, string position) => Create(adUnitId, position);

    /// <summary>
    /// The unit id isn't looked at, since there is one banner. Before an ad is there this only
    /// records the wish, and the banner comes up when a load ends well.
    /// </summary>
    public void ShowBanner(string adUnitId) => SetBannerVisible(true);

    public void HideBanner(string adUnitId) => SetBannerVisible(false);

    public void DestroyBanner(string adUnitId) => Discard();

    public void SetBannerCustomData(string adUnitId, string? customData) { }

    protected override void Report(AdHappening happening, LoadedAd ad)
    {
        // For banners the placement is null, because this class never sets BannerPlacement.
        var info = new AlMaxAdInfo(ad.AdUnitId, ad.Creative.network, ad.Creative.id, ad.Placement, ad.FormatName, ad.Revenue);
        var listener = _listeners.GetValueOrDefault(ad.Format);
        if (happening == AdHappening.Rewarded)
        {
            listener?.Invoke("onAdReceivedReward", ad.AdUnitId, "reward", 1, info);
        }
        else
        {
            // The event name is built from the enum member: RevenuePaid becomes "onAdRevenuePaid".
            // Renaming a member would change what listeners are called with.
            listener?.Invoke($"onAd{happening}", ad.AdUnitId, info);
        }
    }

    protected override void ReportLoadFailure(AdFormat format, string adUnitId, AdFailure failure) =>
        _listeners.GetValueOrDefault(format)?.Invoke("onAdLoadFailed", adUnitId, new AlMaxErrorInfo(failure.Code, failure.Message));

    protected override void ReportShowFailure(AdFormat format, string adUnitId, AdFailure failure) =>
        _listeners.GetValueOrDefault(format)?.Invoke("onAdDisplayFailed", adUnitId, new AlMaxErrorInfo(failure.Code, failure.Message));
}

/// <summary>The settings of an ad network that the mediation SDK carries.</summary>
[PluginClass("com.facebook.ads.AdSettings")]
public sealed class SimulatedAudienceNetwork : Plugin
{
    /// <summary>
    /// Keeps none of the values, so no simulated ad depends on them.
    /// </summary>
    public void SetDataProcessingOptions(string[] options, int country, int state) { }
}
