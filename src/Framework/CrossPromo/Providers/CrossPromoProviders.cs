/*
 * Fits the shared provider to interstitial, rewarded, More Games and banner ads. Each class names
 * the unit whose ads the base requests and creates the matching result. The rewarded provider also
 * settles the reward when its ad is hidden, and the banner provider changes the course of states
 * and can be hidden or destroyed on request.
 */
using Kestrum.CrossPromo;
using Kestrum.CrossPromo.AdvertisementsProvider;

namespace Kestrum.Advertisements.CrossPromoProvider;

public sealed class CrossPromoInterstitialProvider : CrossPromoProviderBase<IInterstitialAdResult>
{
    protected override AdUnit AdUnit => AdUnit.Interstitial;

    protected override IInterstitialAdResult CreateResult(string? placement) => new InterstitialAdResult(placement);
}

public sealed class CrossPromoRewardedProvider : CrossPromoProviderBase<IRewardedAdResult>
{
    protected override AdUnit AdUnit => AdUnit.Rewarded;

    protected override IRewardedAdResult CreateResult(string? placement) => new RewardedAdResult(placement);

    protected override void OnHiddenHandler()
    {
        // Must precede the base call, which sets CurrentAd to null; afterwards the pattern could
        // not match and no reward would be recorded.
        CurrentResult.WasRewarded = CurrentAd is CrossPromo.Rewarded { GrantReward: true };
        base.OnHiddenHandler();
    }
}

public sealed class CrossPromoMoreGamesProvider : CrossPromoProviderBase<IMoreGamesAdResult>
{
    protected override AdUnit AdUnit => AdUnit.MoreGames;

    protected override IMoreGamesAdResult CreateResult(string? placement) => new MoreGamesResult(placement);
}

/// <summary>Counts as showing as soon as the banner is asked for; a hide that comes before it has loaded is repeated then.</summary>
public sealed class CrossPromoBannerProvider : CrossPromoProviderBase<IBannerAdResult>, IHideableAdProvider, IDestroyableAdProvider
{
    private bool _hideRequested;

    protected override AdUnit AdUnit => AdUnit.Banner;

    public override void Show(string placement, string? customData)
    {
        // Reset before the base call: if Shown is raised within it, a request left from the last
        // banner would hide the new one.
        _hideRequested = false;
        base.Show(placement, customData);
        // Leaves the state alone when the base found no ad, so that ShowFailed stands.
        if (State is AdState.WillShow or AdState.Showing)
        {
            CurrentResult.WasSuccess = true;
            SetState(AdState.Showing);
        }
    }

    public void Hide()
    {
        Log.InfoFormat("[{0}] Hiding banner (current ad exists? {1})", LogPrefix, CurrentAd is not null);
        CurrentAd?.Hide();
        _hideRequested = true;
    }

    public void Destroy()
    {
        Log.InfoFormat("[{0}] Destroying banner (current ad exists? {1})", LogPrefix, CurrentAd is not null);
        CurrentAd?.Destroy();
    }

    protected override IBannerAdResult CreateResult(string? placement) => new BannerAdResult(placement);

    protected override void OnAdShownHandler()
    {
        // The base sets Showing first, so a state that Hide brings about comes after it and is not
        // overwritten.
        base.OnAdShownHandler();
        if (_hideRequested)
        {
            Hide();
        }
    }
}
