/*
 * Defines the concrete emulated providers. Each creates the result of its unit, and its interfaces
 * tell DummyProviderBase whether it stands for bidding, cross promotion or mediation; timing and
 * state come from that base class. The banner classes can also be hidden, and they draw themselves
 * instead of loading a packaged view. DummyMediationProviderSource hands out the mediation classes
 * alone.
 */
namespace Kestrum.Advertisements.Dummy;

/// <summary>With "useDummyProvidersOnDevice", this source puts the emulated providers in the place of an SDK's.</summary>
public sealed class DummyMediationProviderSource : IMediationProviderSource
{
    /// <summary>
    /// Compares exact types: an interface derived from one of these gets null, as does a unit that
    /// isn't listed.
    /// </summary>
    public Type? GetProviderType(Type adResultType) =>
        adResultType == typeof(IBannerAdResult) ? typeof(DummyMediationBannerProvider)
        : adResultType == typeof(IInterstitialAdResult) ? typeof(DummyMediationInterstitialProvider)
        : adResultType == typeof(IRewardedAdResult) ? typeof(DummyMediationRewardedProvider)
        : adResultType == typeof(IAppOpenAdResult) ? typeof(DummyMediationAppOpenProvider)
        : null;
}

public sealed class DummyMediationInterstitialProvider : DummyProviderBase<IInterstitialAdResult>
{
    protected override IInterstitialAdResult CreateResult(string placement) => new InterstitialAdResult(placement);
}

public sealed class DummyMediationRewardedProvider : DummyProviderBase<IRewardedAdResult>
{
    /// <summary>
    /// The reward is settled here, when the show is requested; closing the view doesn't change it.
    /// </summary>
    protected override IRewardedAdResult CreateResult(string placement) =>
        new RewardedAdResult(placement) { WasRewarded = configNode.rewardsGranted };
}

public sealed class DummyMediationAppOpenProvider : DummyProviderBase<IAppOpenAdResult>
{
    /// <summary>
    /// For the placement "start" the result is given "dummyAppOpen start".
    /// </summary>
    protected override IAppOpenAdResult CreateResult(string placement) => new AppOpenAdResult("dummyAppOpen " + placement);
}

public sealed class DummyOpenRtbRewardedProvider : DummyProviderBase<IRewardedAdResult>, IBiddingProvider
{
    /// <summary>
    /// The floor is logged only; it affects neither the outcome of a prepare nor ExpectedRevenue.
    /// </summary>
    public void SetBidFloor(decimal bidFloor, string bidCurrency) =>
        Log.InfoFormat("[{0}] Setting bidding floor {1}", GetType().Name, bidFloor);

    protected override IRewardedAdResult CreateResult(string placement) =>
        new RewardedAdResult(placement) { WasRewarded = configNode.rewardsGranted };
}

public abstract class DummyCrossPromoBase<T> : DummyProviderBase<T>, ICrossPromoProvider where T : class, IAdResult
{
    public bool IsOfflineFill => false;

    /// <summary>
    /// An emulated ad reports to no tracker, so the parameter is dropped.
    /// </summary>
    public void AddTrackingParameter(string key, string value)
    {
    }
}

public sealed class DummyCrossPromoInterstitialProvider : DummyCrossPromoBase<IInterstitialAdResult>
{
    protected override IInterstitialAdResult CreateResult(string placement) => new InterstitialAdResult(placement);
}

public sealed class DummyCrossPromoRewardedProvider : DummyCrossPromoBase<IRewardedAdResult>
{
    protected override IRewardedAdResult CreateResult(string placement) =>
        new RewardedAdResult(placement) { WasRewarded = configNode.rewardsGranted };
}

/// <summary>Needs no prepare: it is ready whenever the configuration has ads.</summary>
public abstract class DummyBannerProviderBase : DummyProviderBase<IBannerAdResult>, IHideableAdProvider, IDestroyableAdProvider
{
    /// <summary>
    /// Ignores the flag that prepares and shows set. With ads, Prepare returns at once and no Ready
    /// is reported; without them it runs and ends in PrepareFailed. Before Initialize there are no
    /// settings, and the answer is false.
    /// </summary>
    public override bool IsReady => configuration is { hasAds: true };

    public void Hide()
    {
        if (adDisplayHandler is not null)
        {
            // The result is changed before HideAd, because HideAd raises Hidden, which moves the
            // provider to Finished, and listeners then read the result. Before the first show
            // there is no view, and nothing is reported.
            CurrentResult?.WasSuccess = false;
            CurrentResult?.ErrorDescription = "Banner was not shown";
            adDisplayHandler.HideAd();
        }
    }

    /// <summary>
    /// The view object is kept, so a later Show can bring the banner back.
    /// </summary>
    public void Destroy() => Hide();

    protected override IBannerAdResult CreateResult(string placement) => new BannerAdResult(placement);

    /// <summary>
    /// Replaces the packaged view, so the view names in the configuration don't matter for banners.
    /// </summary>
    protected override IAdDisplayHandler CreateDisplayHandler() => new BannerDisplayHandler();
}

public sealed class DummyMediationBannerProvider : DummyBannerProviderBase;

/// <summary>
/// A class has one base, and this one needs the banner's, so it implements the cross promotion
/// members itself instead of taking them from DummyCrossPromoBase.
/// </summary>
public sealed class DummyCrossPromoBannerProvider : DummyBannerProviderBase, ICrossPromoProvider
{
    public bool IsOfflineFill => false;

    public void AddTrackingParameter(string key, string value)
    {
    }
}
