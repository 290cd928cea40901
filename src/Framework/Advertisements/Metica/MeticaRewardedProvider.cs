/*
 * Connects rewarded ads to the Metica SDK by filling in the steps that the shared base class
 * leaves open: which unit id to use, how to load and show, and which bridge events to hear.
 * Results come back only through those events, whose handlers are inherited except the one for the
 * reward.
 */
namespace Kestrum.Advertisements.Metica;

public sealed class MeticaRewardedProvider() : MeticaProviderBase<IRewardedAdResult>("rewarded", "[Metica:Rewarded]")
{
    /// <summary>
    /// The checks run from left to right, so the bridge is asked only once the SDK is initialised
    /// and a unit id is known. Until then the answer is false.
    /// </summary>
    public override bool IsReady => MeticaInitializer.IsInitialized && AdUnitId is { } id && Bridge.IsRewardedReady(id);

    protected override IRewardedAdResult CreateResult(string placement) => new RewardedAdResult(placement);

    protected override string? GetAdUnitId(MeticaConfigNode config) => config.rewardedAdUnitId;

    protected override void LoadAd(MeticaConfigNode config, string adUnitId) => Bridge.LoadRewarded(adUnitId);

    protected override void ShowAd(string adUnitId, string placement) => Bridge.ShowRewarded(adUnitId, placement);

    protected override void BindEvents(IMeticaSdkBridge bridge)
    {
        bridge.RewardedAdLoadSuccess += HandleLoadSuccess;
        bridge.RewardedAdLoadFailed += HandleLoadFailed;
        bridge.RewardedAdShowSuccess += HandleShowSuccess;
        bridge.RewardedAdShowFailed += HandleShowFailed;
        bridge.RewardedAdHidden += HandleHidden;
        bridge.RewardedAdClicked += HandleClicked;
        bridge.RewardedAdRewarded += HandleRewarded;
        bridge.RewardedAdRevenuePaid += HandleRevenuePaid;
    }

    /// <summary>
    /// Has to mirror BindEvents line by line. A handler left out here would stay attached to the
    /// bridge and run twice per event after the next binding.
    /// </summary>
    protected override void UnbindEvents(IMeticaSdkBridge bridge)
    {
        bridge.RewardedAdLoadSuccess -= HandleLoadSuccess;
        bridge.RewardedAdLoadFailed -= HandleLoadFailed;
        bridge.RewardedAdShowSuccess -= HandleShowSuccess;
        bridge.RewardedAdShowFailed -= HandleShowFailed;
        bridge.RewardedAdHidden -= HandleHidden;
        bridge.RewardedAdClicked -= HandleClicked;
        bridge.RewardedAdRewarded -= HandleRewarded;
        bridge.RewardedAdRevenuePaid -= HandleRevenuePaid;
    }

    /// <summary>
    /// The reward has its own event, so it is noted on the result of the running show, whatever the
    /// ad argument holds.
    /// </summary>
    private void HandleRewarded(MeticaAd? ad) => CurrentResult.WasRewarded = true;
}
