/*
 * Runs the life of one ad format, from binding the SDK's events through prepare and show to the
 * final result. Initialize must come first, since outcomes arrive through the bound events. Show
 * displays a ready ad, or sets a flag and goes through Prepare so that the load handler can finish
 * the job. The handlers turn SDK events into state changes and fill in the current result. After a
 * fullscreen ad closes or fails to show, the next one is requested straight away.
 */
namespace Kestrum.Advertisements.Metica;

/// <summary>One format of the second SDK. A show that comes before the ad is remembered, and happens when the ad has loaded.</summary>
/// <param name="providerLabel">The format's name in error texts.</param>
/// <param name="logPrefix">What its log lines begin with.</param>
public abstract partial class MeticaProviderBase<T>(string providerLabel, string logPrefix)
    : StateEventBase, IAdUnitProvider<T>, IMediationProvider where T : class, IAdResult
{
    public const string DefaultPlacement = AdvertisementsService.DefaultPlacement;

    protected string currentPlacement = DefaultPlacement;
    protected bool showAfterLoad;

    /// <summary>The bridge whose events are bound.</summary>
    private IMeticaSdkBridge? _bound;

    private T? _currentResult;

    public abstract bool IsReady { get; }

    public double ExpectedRevenue { get; protected set; }

    /// <summary>
    /// Created on demand for events that come before the first Show; after that, each Show puts a
    /// new one in its place.
    /// </summary>
    public T CurrentResult => _currentResult ??= CreateResult(currentPlacement);

    protected static IMeticaSdkBridge Bridge => MeticaSdkBridge.Current;

    /// <summary>None while the configuration is incomplete.</summary>
    protected string? AdUnitId => TryResolveConfiguration(out _)?.AdUnitId;

    /// <summary>For a format whose SDK doesn't report a show.</summary>
    protected virtual bool MarksShowSuccessImmediately => false;

    public void Initialize()
    {
        if (_bound is null)
        {
            // Remembered so that Deinitialize unbinds from this same bridge, even if the current
            // one has been replaced since. The null check keeps a second Initialize from binding
            // the handlers twice.
            _bound = Bridge;
            BindEvents(_bound);
        }

        SetStateWithoutNotify(AdState.PreInitialization);
    }

    public virtual void Deinitialize()
    {
        if (_bound is not null)
        {
            UnbindEvents(_bound);
            _bound = null;
            showAfterLoad = false;
            // A retry left pending would fire after the events are unbound. The backoff starts
            // from 2 seconds again next time.
            ResetRetries();
        }
    }

    public void Prepare(string placement)
    {
        TakePlacement(placement);
        if (TryResolveConfiguration(out var error) is not { } setup)
        {
            FailCurrentRequest(error);
        }
        else if (IsReady)
        {
            // Goes through BecomeReady so that a show waiting on this Prepare is carried out as
            // well.
            BecomeReady();
        }
        else
        {
            StartLoading(setup);
        }
    }

    public void Show(string placement) => Show(placement, null);

    /// <summary>The SDK takes no custom data.</summary>
    public void Show(string placement, string? customData)
    {
        TakePlacement(placement);
        // A new result for every show, so success, click and error values from the last one don't
        // carry over.
        _currentResult = CreateResult(currentPlacement);
        if (TryResolveConfiguration(out var error) is not { } setup)
        {
            FailShow(error);
        }
        else if (IsReady)
        {
            ShowConfiguredAd(setup.AdUnitId);
        }
        else
        {
            // Set before Prepare, which may finish or fail within the call and reads the flag to
            // decide between a show and a plain prepare.
            showAfterLoad = true;
            Prepare(currentPlacement);
        }
    }

    protected abstract T CreateResult(string placement);

    protected abstract string? GetAdUnitId(MeticaConfigNode config);

    protected abstract void BindEvents(IMeticaSdkBridge bridge);

    protected abstract void UnbindEvents(IMeticaSdkBridge bridge);

    protected abstract void LoadAd(MeticaConfigNode config, string adUnitId);

    protected abstract void ShowAd(string adUnitId, string placement);

    protected void HandleShowSuccess(MeticaAd? ad)
    {
        CurrentResult.WasSuccess = true;
        SetState(AdState.Showing);
    }

    protected void HandleShowFailed(MeticaAdError? error)
    {
        ExpectedRevenue = 0;
        // The failure is recorded and announced before the next ad is requested.
        FailShow(TextOf(error));
        Reload();
    }

    protected void HandleHidden(MeticaAd? ad)
    {
        // A hide that follows a failed show must not turn the result into a success, though the
        // state still moves to Finished.
        if (State != AdState.ShowFailed)
        {
            CurrentResult.WasSuccess = true;
        }

        ExpectedRevenue = 0;
        SetState(AdState.Finished);
        Reload();
    }

    protected void HandleClicked(MeticaAd? ad)
    {
        CurrentResult.WasClicked = true;
        SetState(AdState.Clicked);
    }

    protected void HandleRevenuePaid(MeticaAd? ad)
    {
        // Without an ad there is nothing to report. Gaps are filled in: an interstitial with no
        // format, placement or revenue is reported as "interstitial", with the current placement
        // and 0.
        if (ad is not null)
        {
            MeticaEnvironment.GetAdvertisementsService()?.AdImpression?.Invoke(new MeticaAdImpressionInfo(
                MeticaInitializer.MediationName,
                ad.NetworkName ?? "",
                ad.AdFormat ?? providerLabel,
                ad.AdUnitId ?? "",
                ad.PlacementTag ?? currentPlacement,
                ad.Revenue ?? 0));
        }
    }

    /// <summary>
    /// A blank placement keeps the one used last, which is the default until another has been
    /// given.
    /// </summary>
    private void TakePlacement(string placement) => currentPlacement = string.IsNullOrWhiteSpace(placement) ? currentPlacement : placement;

    private void ShowConfiguredAd(string adUnitId)
    {
        // Cleared first, so that a later load success doesn't show an ad again for the same
        // request.
        showAfterLoad = false;
        try
        {
            ShowAd(adUnitId, currentPlacement);
        }
        catch (Exception failure)
        {
            // A throwing call is handled like a failure reported by the SDK, including the reload.
            // The return keeps it from then being marked as shown.
            HandleShowFailed(new(failure.Message));
            return;
        }

        if (MarksShowSuccessImmediately)
        {
            HandleShowSuccess(null);
        }
    }

    private void FailShow(string? error)
    {
        showAfterLoad = false;
        // The result is filled in before the state changes, because listeners told of ShowFailed
        // may read it straight away.
        CurrentResult.WasSuccess = false;
        CurrentResult.ErrorDescription = error;
        SetState(AdState.ShowFailed);
    }
}
