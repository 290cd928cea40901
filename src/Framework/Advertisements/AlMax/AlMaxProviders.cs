/*
 * Ties interstitial, rewarded, app-open and banner ads to the mediation SDK. The source answers a
 * result interface with the provider type that serves it. Each fullscreen provider here hands its
 * format and callback names to a shared base class and supplies the result object through
 * CreateResult. What the overrides add is a check ahead of the base class's prepare or show step,
 * or the note of a reward.
 */
namespace Kestrum.Advertisements.AlMax;

public sealed class AlMaxMediationProviderSource : IMediationProviderSource
{
    /// <summary>
    /// Compares with the exact interface, so a concrete class such as InterstitialAdResult gets
    /// null, like a type without a provider.
    /// </summary>
    public Type? GetProviderType(Type adResultType) =>
        adResultType == typeof(IBannerAdResult) ? typeof(AlMaxBannerProvider)
        : adResultType == typeof(IInterstitialAdResult) ? typeof(AlMaxInterstitialProvider)
        : adResultType == typeof(IRewardedAdResult) ? typeof(AlMaxRewardedProvider)
        : adResultType == typeof(IAppOpenAdResult) ? typeof(AlmaxAppOpenProvider)
        : null;
}

public sealed class AlMaxInterstitialProvider() : AlMaxFullscreenProvider<IInterstitialAdResult>(AlMaxFormat.Interstitial, Names)
{
    /// <summary>
    /// The names go by position: loaded, load failed, display failed, displayed, clicked,
    /// dismissed. Their form differs between formats, so one set can't be derived from another.
    /// </summary>
    private static readonly AlMaxEventNames Names = new(
        "OnInterstitialLoadedEvent", "OnInterstitialFailedEvent", "InterstitialFailedToDisplayEvent",
        "OnInterstitialDisplayEvent", "OnInterstitialClickedEvent", "OnInterstitialDismissedEvent");

    protected override IInterstitialAdResult CreateResult(string placement) => new InterstitialAdResult(placement);

    protected override void ShowInternal()
    {
        // When ConfirmReady says no, the base step is skipped.
        if (ConfirmReady("interstitial"))
        {
            base.ShowInternal();
        }
    }
}

public sealed class AlMaxRewardedProvider() : AlMaxFullscreenProvider<IRewardedAdResult>(AlMaxFormat.Rewarded, Names)
{
    private static readonly AlMaxEventNames Names = new(
        "OnRewardedAdLoadedEvent", "OnRewardedAdFailedEvent", "OnRewardedAdFailedToDisplayEvent",
        "OnRewardedAdDisplayedEvent", "OnRewardedAdClickedEvent", "OnRewardedAdDismissedEvent");

    public void OnAdReceivedReward(string adUnitId, string label, int amount, AlMaxAdInfo ad)
    {
        // Marks the result of the current show; without this callback WasRewarded stays as
        // CreateResult left it.
        CurrentResult.WasRewarded = true;
        LogCallback("OnRewardedAdReceivedRewardEvent", adUnitId, $" Label={label} {ad}");
    }

    protected override IRewardedAdResult CreateResult(string placement) => new RewardedAdResult(placement);
}

public sealed class AlmaxAppOpenProvider() : AlMaxFullscreenProvider<IAppOpenAdResult>(AlMaxFormat.AppOpen, Names)
{
    private static readonly AlMaxEventNames Names = new(
        "OnAppOpenLoadedEvent", "OnAppOpenLoadFailedEvent", "OnAppOpenFailedToDisplayEvent",
        "OnAppOpenDisplayEvent", "OnAppOpenClickedEvent", "OnAppOpenDismissedEvent");

    protected override IAppOpenAdResult CreateResult(string placement) => new AppOpenAdResult(placement);

    protected override void PrepareInternal()
    {
        // Without an ad unit id the base step is skipped, so an error in the log is the only
        // trace.
        if (AdUnitId.Length == 0)
        {
            Log.Error($"{Preamble} AppOpenId is not set! Please check your Almax Provider config.");
            return;
        }

        base.PrepareInternal();
    }

    protected override void ShowInternal()
    {
        if (ConfirmReady("app open"))
        {
            base.ShowInternal();
        }
    }
}
