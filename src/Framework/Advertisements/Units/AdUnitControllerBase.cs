using static Kestrum.Advertisements.AdvertisementsExtensions;

namespace Kestrum.Advertisements;

/// <summary>What every ad unit has: its providers, its selector, the provider chosen last, and the callbacks that wait.</summary>
public abstract partial class AdUnitControllerBase<T> where T : class, IAdResult
{
    protected List<IAdUnitProvider<T>> providers = [];
    protected ISelector<T>? currentSelector;
    protected string currentPlacement = AdvertisementsService.DefaultPlacement;
    protected bool prepareOnFinished;
    protected bool retryPrepareOnFailed;

    /// <summary>An ad is on the screen, or is being put there.</summary>
    protected bool isCurrentlyShowing;

    /// <summary>A show was asked for and waits for a provider.</summary>
    protected bool isShowPending;

    protected Action<T>? finishedCallback;
    protected Action<bool>? prepareResultCallback;

    private bool _prepareOnInitialize;

    public IReadOnlyList<IAdUnitProvider<T>> Providers => providers;

    public Action<bool>? AvailabilityChanged { get; set; }

    public Action<AdState>? StateChanged { get; set; }

    public AdState State => CurrentProvider?.State ?? AdState.Default;

    public IAdUnitProvider<T>? CurrentProvider
    {
        get;
        protected set
        {
            if (value != field && DebugProviderStateChanges)
            {
                Log.Info($"[{Name}] Changing current provider to {(value is null ? "null" : $"{NameOf(value)} isReady={value.IsReady}")}");
            }

            field = value;
        }
    }

    protected static AdvertisementsConfigNode ConfigNode => AdvertisementsExtensions.ConfigNode;

    protected static bool DebugProviderStateChanges => ConfigNode.debugProviderStateChanges;

    protected string Name => GetType().Name;

    protected bool IsShowingOrPending => IsOnScreen || isShowPending;

    private protected static AdvertisementsService? Service => Core.GetService<AdvertisementsService>();

    // The state counts too: a tester can show a provider without its controller.
    private bool IsOnScreen => isCurrentlyShowing || State is AdState.WillShow or AdState.Showing;

    /// <summary>Finds the unit's providers and selector by the configuration.</summary>
    public void Initialize() => Initialize(GetProviders(), Service?.GetSelector<T>());

    public void Initialize(List<IAdUnitProvider<T>> suppliedProviders, ISelector<T>? selector)
    {
        providers = suppliedProviders;
        currentSelector = selector;
        if (selector is null)
        {
            Log.Error($"{Tag(nameof(Initialize))} Selector returned from service was null.");
        }
        else if (_prepareOnInitialize)
        {
            DelayedPrepare("initialPlacement", delay: false).Forget();
        }
    }

    public virtual void Deinitialize()
    {
        providers.ForEach(static provider => provider.Deinitialize());
        providers = [];
        cancelTokenSource?.Cancel();
        prepareOnFinished = false;
    }

    protected static void ShowProvider(IAdUnitProvider<T>? provider, string placement, string? customData) =>
        provider?.Show(placement, customData);

    /// <summary>A fresh result for the current placement.</summary>
    protected abstract T GetDefaultResult();

    protected abstract void StateChangedHandler(AdState newState);

    protected abstract void HandleFinish(T? result);

    protected abstract void HandleShowFailed(string reason);

    protected string Tag() => $"[Advertisements:{Name}]";

    protected string Tag(string operation) => $"[Advertisements:{Name}:{operation}]";

    protected void ClearShowGuardState()
    {
        isCurrentlyShowing = false;
        isShowPending = false;
    }

    protected T GetFailedResult(string reason)
    {
        var result = GetDefaultResult();
        result.WasSuccess = false;
        result.ErrorDescription = reason;
        return result;
    }

    /// <summary>A callback that is added from within one of these calls waits for the next answer.</summary>
    protected void SendPrepareCallback(bool result)
    {
        var waiting = prepareResultCallback;
        prepareResultCallback = null;
        waiting?.Invoke(result);
        AvailabilityChanged?.Invoke(result);
    }

    /// <summary>When a callback throws, those behind it stay queued.</summary>
    protected void SendResultCallback(T result)
    {
        foreach (var callback in Delegate.EnumerateInvocationList(finishedCallback))
        {
            finishedCallback -= callback;
            callback(result);
        }
    }

    private List<IAdUnitProvider<T>> GetProviders()
    {
        var unit = ConfigNode.GetConfigForAdUnit<T>();
        _prepareOnInitialize = unit.autoPrepare;
        prepareOnFinished = unit.AutoPrepareOnFinished;
        retryPrepareOnFailed = unit.AutoPrepareOnPrepareFailed;
        return ProviderDiscovery<T>.CreateProviders(ConfigNode, Name);
    }
}
