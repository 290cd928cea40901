/*
 * Holds the ad that a provider offers or shows, and turns the ad's events into states and a result
 * for mediation. Show takes an ad from the service, subscribes to it, passes on the tracking
 * parameters and starts it; the handlers then move the state to Showing, Clicked, Finished or
 * ShowFailed. Subclasses name the unit, create the result and may extend some of the steps.
 * CurrentAd, the placement and the result are shared by all these steps, so the order in which
 * they are set and cleared matters.
 */
using Kestrum.CrossPromo;

namespace Kestrum.Advertisements.CrossPromoProvider;

/// <summary>Offers one form of the publisher's own ads to ad mediation. It loads nothing: it is ready when the service has an ad.</summary>
public abstract partial class CrossPromoProviderBase<T> : StateEventBase, IAdUnitProvider<T>, ICrossPromoProvider where T : class, IAdResult
{
    public const string OfflineFillIdentifier = CrossPromoConfigNode.OfflineQueueName;

    /// <summary>For the next ad that is shown, and only that.</summary>
    private readonly OrderedDictionary<string, string> _trackingParams = [];

    private T? _currentResult;
    private string? _currentPlacement;

    /// <summary>
    /// Created at the first read, for the placement of that moment, then kept until Show or a
    /// failed showing clears it. The handlers of one showing thus write to the same object.
    /// </summary>
    public T CurrentResult
    {
        get
        {
            if (_currentResult is null)
            {
                Log.InfoFormat("[{0}] Creating result", LogPrefix);
                _currentResult = CreateResult(_currentPlacement);
            }

            return _currentResult;
        }
    }

    /// <summary>
    /// Asks the service at every read, so two reads can differ. Before the first Prepare or Show
    /// there is no placement, and the question names the unit alone.
    /// </summary>
    public bool IsReady
    {
        get
        {
            if (Service is not { } service)
            {
                Log.Error("[Advertisements:CrossPromoProvider] No Cross-Promotion service found.");
                return false;
            }

            return string.IsNullOrEmpty(_currentPlacement)
                ? service.IsAdAvailable(AdUnit)
                : service.IsAdAvailable(AdUnit, _currentPlacement);
        }
    }

    public double ExpectedRevenue => 0;

    public bool Enabled => true;

    /// <summary>
    /// Without an ad the comparison has null on its left and gives false. An ad of another type
    /// than the three listed gives false whatever its placement.
    /// </summary>
    public bool IsOfflineFill
    {
        get
        {
            if (CurrentAd is null or Banner or Interstitial or CrossPromo.Rewarded)
            {
                return CurrentAd?.DisplayedAdInfo.PlacementIdentifier == OfflineFillIdentifier;
            }

            Log.InfoFormat(
                "[{0}:{1}] CrossPromo trying to check offlineFill for invalid ad type {2} currentPlacement= {3}",
                LogPrefix, nameof(IsOfflineFill), CurrentAd.GetType().Name, _currentPlacement);
            return false;
        }
    }

    protected static CrossPromoService? Service => Core.GetService<CrossPromoService>();

    protected abstract AdUnit AdUnit { get; }

    protected IAd? CurrentAd { get; private set; }

    protected string LogPrefix => GetType().Name;

    public void Initialize()
    {
    }

    public void Deinitialize()
    {
    }

    /// <summary>
    /// A key that is added twice keeps the later value.
    /// </summary>
    public void AddTrackingParameter(string key, string value) => _trackingParams[key] = value;

    public void Show(string placement) => Show(placement, null);

    /// <summary>Always takes a fresh ad: the one of the prepare may be for a game that was installed since.</summary>
    public virtual void Show(string placement, string? customData)
    {
        if (!string.IsNullOrEmpty(_currentPlacement) && _currentPlacement != placement)
        {
            Log.InfoFormat(
                "[{0}:{1}] CrossPromo Placement changed : was {2} new {3}", LogPrefix, nameof(Show), _currentPlacement, placement);
        }

        _currentPlacement = placement;
        Log.InfoFormat("[{0}:{1}] CrossPromo showing ad", LogPrefix, nameof(Show));
        // Cleared before the ad can raise events, or this showing would write into the result of
        // the one before.
        _currentResult = null;
        if (GetAndSubscribeAd() is not { } ad)
        {
            Log.Error($"{Tag(nameof(Show))} No ad to show");
            SetState(AdState.ShowFailed);
            return;
        }

        // Set before ad.Show, so that Showing still follows WillShow if the ad raises Shown within
        // that call.
        SetState(AdState.WillShow);
        foreach (var (key, value) in _trackingParams)
        {
            ad.AddTrackingParam(key, value);
        }

        // Reached only with an ad in hand: after a Show that found none, the parameters remain for
        // the next one.
        _trackingParams.Clear();
        ad.Show();
    }

    protected abstract T CreateResult(string? placement);

    protected virtual void OnAdShownHandler()
    {
        CurrentResult.WasSuccess = true;
        Log.Info($"{Tag(nameof(OnAdShownHandler))} ");
        SetState(AdState.Showing);
    }

    /// <summary>
    /// StopListening works through CurrentAd and so must run before it is set to null. The result
    /// stays, and can still be read once the state is Finished.
    /// </summary>
    protected virtual void OnHiddenHandler()
    {
        CurrentResult.WasSuccess = true;
        StopListening();
        CurrentAd = null;
        SetState(AdState.Finished);
    }

    private string Tag(string operation) => $"[{LogPrefix}:{LogPrefix}:{operation}]";

    /// <summary>
    /// The old ad is unsubscribed and discarded while CurrentAd still points to it. If the service
    /// or an ad is missing, CurrentAd becomes null and the subscriptions below do nothing.
    /// </summary>
    private IAd? GetAndSubscribeAd()
    {
        StopListening();
        (CurrentAd as WebViewAd)?.Discard();
        CurrentAd = Service?.GetAd(AdUnit, _currentPlacement);
        Log.InfoFormat("[{0}] Getting and subscribing ad. New ad exists ? {1}", LogPrefix, CurrentAd is not null);
        CurrentAd?.Shown += OnAdShownHandler;
        CurrentAd?.ShowFailed += OnFailedToShowHandler;
        CurrentAd?.Clicked += OnClickedHandler;
        CurrentAd?.Hidden += OnHiddenHandler;
        return CurrentAd;
    }

    /// <summary>
    /// Removing a handler that is not attached has no effect, so this may run twice for one ad, as
    /// it does when a Show follows a failed one.
    /// </summary>
    private void StopListening()
    {
        CurrentAd?.Shown -= OnAdShownHandler;
        CurrentAd?.ShowFailed -= OnFailedToShowHandler;
        CurrentAd?.Clicked -= OnClickedHandler;
        CurrentAd?.Hidden -= OnHiddenHandler;
    }

    /// <summary>
    /// The result is dropped only after SetState, so code that reacts within that call can still
    /// read the error.
    /// </summary>
    private void OnFailedToShowHandler()
    {
        Log.Info($"{Tag(nameof(OnFailedToShowHandler))} ");
        CurrentResult.WasSuccess = false;
        CurrentResult.ErrorDescription = $"[{LogPrefix}] Failed to show Ad";
        StopListening();
        SetState(AdState.ShowFailed);
        _currentResult = null;
    }

    private void OnClickedHandler()
    {
        CurrentResult.WasClicked = true;
        SetState(AdState.Clicked);
    }
}
