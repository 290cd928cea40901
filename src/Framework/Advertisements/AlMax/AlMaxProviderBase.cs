/*
 * Carries the steps that the ad formats share, from initialization through prepare to show, and
 * leaves loading and showing to PrepareInternal and ShowInternal. Prepare waits for the SDK's
 * initialization, binds the listener and then loads. Show prepares first unless the state is
 * Ready, and then calls ShowInternal without waiting for a load. Later news arrives through the
 * callbacks.
 */
namespace Kestrum.Advertisements.AlMax;

/// <summary>One format of the mediation SDK. The public <c>OnAd…</c> methods, here and below, are the SDK's callbacks.</summary>
public abstract class AlMaxProviderBase<T>(AlMaxFormat format) : StateEventBase, IAdUnitProvider<T>, IMediationProvider
    where T : class, IAdResult
{
    public const string MediationName = "AlMAX";

    protected string currentPlacement = AdvertisementsService.DefaultPlacement;
    protected string? currentCustomData;

    private bool _alMaxInitializationComplete;
    private T? _currentResult;

    public abstract bool IsReady { get; }

    public double ExpectedRevenue { get; protected set; }

    /// <summary>
    /// Made on demand, so that a callback before the first Show has a result to write to.
    /// </summary>
    public T CurrentResult => _currentResult ??= CreateResult(currentPlacement);

    protected AlMaxFormat Format => format;

    protected string AdUnitId { get; private set; } = "";

    protected string Preamble { get; } = $"[{MediationName} {format}]";

    public void Initialize()
    {
        var config = AlmaxConfigNode.Current;
        // A provisional id, chosen without a media source; BindEvents replaces it.
        AdUnitId = config.AdUnitIdOf(format, mediaSource: null);
        if (config.startMediationOnInitialization)
        {
            AlmaxInitializer.EnsureInitialization(BindEvents);
        }
    }

    public void Deinitialize()
    {
        if (_alMaxInitializationComplete)
        {
            AlMaxSdk.SetListener(format, null);
        }
    }

    public void Prepare(string placement)
    {
        Log.Info($"[{GetType().Name}]: prepare starting (state {State})");
        TakePlacement(placement);
        if (IsReady)
        {
            Log.Info($"{Preamble}: Prepare not starting (already in state {State})");
            return;
        }

        SetState(AdState.Preparing);
        Log.Info($"{Preamble}: prepare starting");
        AlmaxInitializer.EnsureInitialization(() =>
        {
            // Binding comes first, so that the load uses the final unit id and its outcome reaches
            // the listener.
            BindEvents();
            PrepareInternal();
        });
    }

    public void Show(string placement) => Show(placement, null);

    public void Show(string placement, string? customData)
    {
        Log.Info($"{Preamble}: Show show starting (state {State})");
        TakePlacement(placement);
        currentCustomData = customData;
        if (State != AdState.Ready)
        {
            Prepare(currentPlacement);
        }

        // A new result keeps the flags of the last show out of this one. Both it and WillShow must
        // come before ShowInternal, which may mark the result and set Showing or ShowFailed at
        // once; WillShow set afterwards would overwrite that.
        _currentResult = CreateResult(currentPlacement);
        SetState(AdState.WillShow);
        ShowInternal();
    }

    public void OnAdRevenuePaid(string adUnitId, AlMaxAdInfo ad) => Core.GetService<IAdvertisementsService>()?.AdImpression?.Invoke(
        new AdImpressionInfo(MediationName, ad.Placement, ad.Revenue, ad.NetworkName, ad.AdFormat, ad.AdUnitIdentifier));

    protected abstract T CreateResult(string placement);

    protected abstract void PrepareInternal();

    protected abstract void ShowInternal();

    protected void LogCallback(string name, string adUnitId, object details) =>
        Log.Info($"{Preamble} {name} AdUnit = {adUnitId} {details}");

    /// <summary>
    /// Null or empty keeps the placement used last: after "shop", an empty one still means "shop".
    /// </summary>
    private void TakePlacement(string placement) => currentPlacement = string.IsNullOrEmpty(placement) ? currentPlacement : placement;

    /// <summary>Only now is the install's segment known.</summary>
    private void BindEvents()
    {
        // Initialize and every Prepare may lead here, but the id and listener are set only the
        // first time.
        if (!_alMaxInitializationComplete)
        {
            AdUnitId = AlmaxConfigNode.Current.AdUnitIdOf(format, AlmaxInitializer.MediaSource);
            AlMaxSdk.SetListener(format, this);
            _alMaxInitializationComplete = true;
        }
    }
}
