/*
 * Turns the SDK's callbacks for a fullscreen ad into states and results. Loading and showing are
 * handed straight to the SDK, and the outcome comes back through the OnAd methods, which log it
 * and set the state by way of Report. No flag is kept for a loaded ad; IsReady asks the SDK each
 * time.
 */
namespace Kestrum.Advertisements.AlMax;

/// <summary>What the log calls a format's callbacks.</summary>
public sealed record AlMaxEventNames(
    string Loaded, string LoadFailed, string DisplayFailed, string Displayed, string Clicked, string Hidden);

/// <summary>A format that is loaded, shown once over everything, and closed.</summary>
public abstract class AlMaxFullscreenProvider<T>(AlMaxFormat format, AlMaxEventNames names) : AlMaxProviderBase<T>(format)
    where T : class, IAdResult
{
    /// <summary>
    /// The order matters: the SDK is asked about the unit only once it is initialized.
    /// </summary>
    public override bool IsReady => AlMaxSdk.IsInitialized() && AlMaxSdk.IsReady(Format, AdUnitId);

    public void OnAdLoaded(string adUnitId, AlMaxAdInfo ad)
    {
        ExpectedRevenue = ad.Revenue;
        Report(AdState.Ready, names.Loaded, adUnitId, ad);
    }

    public void OnAdLoadFailed(string adUnitId, AlMaxErrorInfo error) =>
        Report(AdState.PrepareFailed, names.LoadFailed, adUnitId, error.Expanded);

    public void OnAdDisplayFailed(string adUnitId, AlMaxErrorInfo error) =>
        Report(AdState.ShowFailed, names.DisplayFailed, adUnitId, error.Expanded);

    public void OnAdDisplayed(string adUnitId, AlMaxAdInfo ad)
    {
        // The result is marked before the state changes, so that whatever reacts to Showing finds
        // it filled in.
        CurrentResult.WasSuccess = true;
        Report(AdState.Showing, names.Displayed, adUnitId, ad);
    }

    public void OnAdClicked(string adUnitId, AlMaxAdInfo ad)
    {
        CurrentResult.WasClicked = true;
        Report(AdState.Clicked, names.Clicked, adUnitId, ad);
    }

    /// <summary>
    /// Finished is not Ready, so the next Show goes through Prepare, which loads another ad if the
    /// SDK has none.
    /// </summary>
    public void OnAdHidden(string adUnitId, AlMaxAdInfo ad) => Report(AdState.Finished, names.Hidden, adUnitId, ad);

    protected override void PrepareInternal() => AlMaxSdk.Load(Format, AdUnitId);

    protected override void ShowInternal() => AlMaxSdk.Show(Format, AdUnitId, currentPlacement, currentCustomData);

    /// <summary>Without an ad the show has failed; left at WillShow, the unit would count as showing for ever.</summary>
    protected bool ConfirmReady(string formatName)
    {
        // Asked once, so that the log, the state and the answer agree even if the SDK's answer
        // changes meanwhile.
        var isReady = IsReady;
        if (!isReady)
        {
            Log.Info($"[{GetType().Name}:ShowInternal] IronSource {formatName} is not ready while calling show!");
            SetState(AdState.ShowFailed);
        }

        return isReady;
    }

    private void Report(AdState state, string name, string adUnitId, object details)
    {
        LogCallback(name, adUnitId, details);
        SetState(state);
    }
}
