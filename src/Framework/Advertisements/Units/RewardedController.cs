/*
 * Runs the rewarded unit on its base class, adding a default result and the fullscreen notices at
 * show and finish.
 */
namespace Kestrum.Advertisements.Rewarded;

public sealed class RewardedController : AdUnitController<IRewardedAdResult>, IRewardedController
{
    /// <inheritdoc cref="InterstitialController()"/>
    public RewardedController()
    {
        WillShow += RaiseFullscreenAdShown;
        Finished += RaiseFullscreenAdHidden;
    }

    protected override IRewardedAdResult GetDefaultResult() => new RewardedAdResult(currentPlacement);
}
