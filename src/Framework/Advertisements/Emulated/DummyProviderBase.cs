/*
 * Emulates the life of a provider with timers. Initialize reads the settings and resets the state,
 * Prepare starts PrepareAsync, which ends in Ready or PrepareFailed, and Show then uses up the
 * loaded ad. Preparing and showing share the settings, the readiness flag and the cancellation
 * token. Derived classes supply the result object and may replace the view or the meaning of
 * IsReady.
 */
using Kestrum.Utility;

namespace Kestrum.Advertisements.Dummy;

/// <summary>A provider without an SDK: it takes the configured time, and then succeeds or fails as configured.</summary>
public abstract partial class DummyProviderBase<T> : StateEventBase, IDummyAdProvider<T> where T : class, IAdResult
{
    protected DummyAdConfiguration? configuration;
    protected AdvertisementsDummyConfigNode configNode = new();
    protected IAdDisplayHandler? adDisplayHandler;

    /// <summary>
    /// Waits of prepares and of shows use this one token, so Deinitialize cancels them together.
    /// </summary>
    private readonly CancellationTokenSource _life = new();
    private bool _isReady;
    private bool _prepareRunning;

    public event Action? Clicked;

    /// <summary>
    /// Derived from the interfaces of the concrete class, and it decides which settings and view
    /// the provider gets. DummyOpenRtbRewardedProvider gives OpenRtb,
    /// DummyCrossPromoRewardedProvider gives CrossPromotion, and a class with neither interface
    /// gives Mediation.
    /// </summary>
    public EmulatedProviderType ProviderType => this switch
    {
        IBiddingProvider => EmulatedProviderType.OpenRtb,
        ICrossPromoProvider => EmulatedProviderType.CrossPromotion,
        _ => EmulatedProviderType.Mediation,
    };

    public bool Enabled => configNode.useOnDevice;

    public virtual bool IsReady => _isReady;

    public double ExpectedRevenue => configuration?.expectedRevenue ?? 0;

    public T? CurrentResult { get; private set; }

    private string Tag => $"[{GetType().Name}]";

    public void Initialize()
    {
        // Without a configured node the one built with this instance stays, with its default
        // settings.
        configNode = Core.Config.GetConfigNode<AdvertisementsDummyConfigNode>(AdvertisementsDummyConfigNode.ConfigKey) ?? configNode;
        configuration = configNode.GetAdConfig<T>(ProviderType);
        Reset();
    }

    public void Deinitialize()
    {
        _life.Cancel();
        adDisplayHandler?.Deinitialize();
    }

    public void SetConfiguration(DummyAdConfiguration configuration)
    {
        this.configuration = configuration;
        adDisplayHandler?.SetConfig(configuration);
    }

    /// <summary>
    /// Writes into the settings object that the configuration node holds, not into a copy, so the
    /// change outlasts Reset. Without settings it does nothing.
    /// </summary>
    public void SetFailPrepare(bool fails) => configuration?.hasAds = !fails;

    public void SetShowWillSucceed(bool succeeds) => configuration?.showSuccessfully = succeeds;

    public void SetShowWillFail(bool fails) => SetShowWillSucceed(!fails);

    public void Reset()
    {
        SetReady(false);
        SetState(AdState.Default);
    }

    public void Prepare(string placement)
    {
        // A provider that is ready reports nothing: the state doesn't pass through Preparing and
        // Ready again.
        if (IsReady)
        {
            return;
        }

        Log.Info(_prepareRunning ? $"{Tag} Prepare was already running {placement}." : $"{Tag} Prepare called with placement {placement}.");
        if (configuration is null)
        {
            Log.Error($"{Tag} No configuration found.");
        }
        else if (!_prepareRunning)
        {
            PrepareAsync(configuration).Forget();
        }
    }

    protected abstract T CreateResult(string placement);

    private Task WaitAsync(float seconds) => Frames.Delay(seconds, ClockKind.Real, _life.Token);

    private void SetReady(bool isReady)
    {
        if (isReady != _isReady)
        {
            _isReady = isReady;
            Log.Info(isReady ? $"{Tag} Became READY" : $"{Tag} Stopped being Ready");
        }
    }

    private async Task PrepareAsync(DummyAdConfiguration settings)
    {
        _prepareRunning = true;
        var watch = new TimeTracker();
        // With the default settings a prepare takes 2 seconds and ends in Ready; without ads it
        // takes 0.5 and ends in PrepareFailed.
        var seconds = settings.hasAds ? settings.prepareTimeSeconds : DummyAdConfiguration.failIfNoAdsAfter;
        Log.InfoFormat("{0} PrepareCoroutine() started hasAds={1}, prepare should take {2:0.00} seconds.", Tag, settings.hasAds, seconds);
        if (State != AdState.Preparing)
        {
            SetState(AdState.Preparing);
        }

        await WaitAsync(seconds);
        Log.InfoFormat(
            settings.hasAds
                ? "{0} PrepareCoroutine() waited for {1}s ({2})"
                : "{0} PrepareCoroutine() waited for {1}, hasAds=false after {2}",
            Tag, seconds, watch);
        // Reads hasAds anew, so SetFailPrepare during the wait still changes the outcome, though
        // not the length of the wait.
        SetReady(settings.hasAds);
        // Cleared before the state is reported, because a listener may answer PrepareFailed with
        // another Prepare, which would start nothing while this is true.
        _prepareRunning = false;
        SetState(settings.hasAds ? AdState.Ready : AdState.PrepareFailed);
    }
}
