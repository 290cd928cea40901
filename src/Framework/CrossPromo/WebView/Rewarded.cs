/*
 * Defines the rewarded ad and its controller on top of the shared full-screen base classes. When
 * the plug-in reports "hidden", the controller reads the event's data as the reward decision and
 * passes it to HideWithResult, which publishes it a frame later.
 */
namespace Kestrum.CrossPromo;

public sealed class Rewarded(string identifier, string? localHostAssetUrl, string? localContentAssetUrl, DisplayedAdInfo adInfo)
    : FullscreenWebViewAd(identifier, localHostAssetUrl, localContentAssetUrl, adInfo)
{
    /// <summary>With whether the reward is earned, just before <see cref="AdBase.Hidden"/>.</summary>
    public event Action<bool>? HiddenWithResult;

    /// <summary>False until it has closed.</summary>
    public bool GrantReward { get; set; }

    private protected override AdUnit Unit => AdUnit.Rewarded;

    /// <summary>
    /// Closing without a result grants nothing.
    /// </summary>
    public override void Hide() => HideWithResult(false);

    public void HideWithResult(bool grantReward) => NextFrame(() =>
    {
        // Mark and reward are set before either event, so handlers of both can already read
        // GrantReward.
        IsDestroyed = true;
        GrantReward = grantReward;
        HiddenWithResult?.Invoke(grantReward);
        RaiseHidden();
    });

    private protected override AndroidCallbackHandler NewListener() => new(RewardedController.HandleAdEvent);

    private protected override void OnClickEnded(bool wasExecuted)
    {
        // Written first, so that Clicked handlers see the result of this click.
        Record.alreadyClicked = wasExecuted;
        RaiseClicked();
    }

    private protected override void OnClickFailed(Exception failure, bool isSplit) =>
        Log.ErrorFormat(isSplit ? "[CP] Exception during click: {0}." : "[CP] Exception during click: {0}", failure);
}

public sealed class RewardedController : FullscreenAdController<Rewarded>
{
    public override AdUnit SupportedAdUnit => AdUnit.Rewarded;

    public static void HandleAdEvent(string? adId, string? eventId, string? data) =>
        Handle(adId, eventId == "OnAdHidden" ? "hidden" : eventId, data);

    public override IAd? GetAdForPlacement(string placement)
    {
        // This lookup serves the logging; the base method looks the queue up again. A missing
        // queue is logged only while the unit is available.
        if (QueueOf(placement) is not { } queue)
        {
            if (IsAvailable)
            {
                Log.InfoFormat("[CP] No waterfall queue for {0}.", placement);
            }

            return null;
        }

        Log.InfoFormat("[CP] Queue size for {0} is {1}.", placement, queue.Size);
        var ad = base.GetAdForPlacement(placement);
        if (ad is null)
        {
            Log.InfoFormat("[CP] GetNextReadyQueueElement returned null, placement = {0}.", placement);
        }

        return ad;
    }

    private protected override Rewarded Create(string id, AdData ad, DisplayedAdInfo record) =>
        new(id, ad.localHostAssetUrl, ad.localContentAssetUrl, record);

    /// <summary>
    /// "true" in any casing grants the reward; null, "1" or other text doesn't.
    /// </summary>
    private protected override void Hide(Rewarded ad, string? data) => ad.HideWithResult(AndroidCallbackHandler.IsTrue(data));
}
