namespace Kestrum.Advertisements;

public sealed class InterstitialController : AdUnitController<IInterstitialAdResult>, IInterstitialController
{
    /// <summary>First in line, so that banners are gone before anyone else hears of the ad.</summary>
    public InterstitialController()
    {
        WillShow += RaiseFullscreenAdShown;
        Finished += RaiseFullscreenAdHidden;
    }

    protected override IInterstitialAdResult GetDefaultResult() => new InterstitialAdResult(currentPlacement);
}
