/*
 * Defines the interstitial ad and its controller, mostly by filling in what the shared full-screen
 * base classes leave open. The listener passes events to InterstitialController.HandleAdEvent,
 * which hands them to the base class's Handle.
 */
namespace Kestrum.CrossPromo;

public sealed class Interstitial(string identifier, string? localHostAssetUrl, string? localContentAssetUrl, DisplayedAdInfo adInfo)
    : FullscreenWebViewAd(identifier, localHostAssetUrl, localContentAssetUrl, adInfo)
{
    private protected override AdUnit Unit => AdUnit.Interstitial;

    public override void Hide() => NextFrame(() =>
    {
        // Raised before the ad is marked as destroyed, the reverse of Rewarded.
        RaiseHidden();
        IsDestroyed = true;
    });

    private protected override AndroidCallbackHandler NewListener() => new(InterstitialController.HandleAdEvent);

    private protected override void OnClickEnded(bool wasExecuted)
    {
        // Handlers run before the flag is written, so they still see its value from before this
        // click.
        RaiseClicked();
        Record.alreadyClicked = wasExecuted;
    }

    private protected override void OnClickFailed(Exception failure, bool isSplit)
    {
        // A failed click on one game is only a warning, one on the whole ad an error.
        if (isSplit)
        {
            Log.WarningFormat("[CP] Exception during click: {0}", failure);
        }
        else
        {
            Log.ErrorFormat("[CP] Exception during click: {0}.", failure);
        }
    }
}

public sealed class InterstitialController : FullscreenAdController<Interstitial>
{
    public override AdUnit SupportedAdUnit => AdUnit.Interstitial;

    public static void HandleAdEvent(string? adId, string? eventId, string? data) => Handle(adId, eventId, data);

    private protected override Interstitial Create(string id, AdData ad, DisplayedAdInfo record) =>
        new(id, ad.localHostAssetUrl, ad.localContentAssetUrl, record);

    private protected override void Hide(Interstitial ad, string? data) => ad.Hide();
}
