namespace Kestrum.Firebase;

/// <summary>What the clients of all platforms share: the values, one fetch at a time, and a tester's overrides. Main thread.</summary>
public abstract partial class NativeFirebaseRemoteConfig<TFetchData, TProxy>
    : IFirebaseRemoteConfig, IFirebaseFetchCallbacksHandler<TFetchData>
    where TProxy : INativeProxy<TFetchData>, new()
{
    protected const string PreLog = "[FirebaseRemoteConfig]";

    public event Action? FirebaseRemoteConfigInitializedSuccessful;

    public event Action<Dictionary<string, string>>? RemoteConfigLoadingSucceeded;

    public event Action? RemoteConfigLoadingFailed;

    public event Action<IReadOnlyDictionary<string, string>, IReadOnlyList<string>>? RemoteConfigUpdated;

    public bool IsInitialized { get; private set; }

    public bool IsRemoteConfigInitialized => IsInitialized;

    public bool IsRemoteConfigLoaded => RemoteConfig.Count > 0;

    public Dictionary<string, string> RemoteConfig { get; } = [];

    private static FirebaseRemoteConfigConfigNode ConfigNode => FirebaseRemoteConfigConfigNode.Current;

    public void Initialize()
    {
        if (IsInitialized)
        {
            return;
        }

        CoreStart.Then(CancelOnQuit);
        _delayFetchUntilConsent = ConfigNode.delayFetchUntilConsent;
        var proxy = new TProxy();
        proxy.Build(this);
        OnInitialize(proxy);
    }

    public void Deinitialize()
    {
        CancelFetchOperation();
        Core.InitializationSucceeded -= CancelOnQuit;
        Core.FramewrightHost?.ApplicationQuit -= CancelFetchOperation;
        IsInitialized = false;
        OnDeinitialize();
    }

    public virtual void OnInitializeSucceeded()
    {
        Trace(nameof(OnInitializeSucceeded));
        IsInitialized = true;
        FirebaseRemoteConfigInitializedSuccessful?.Invoke();
    }

    public virtual void OnFetchSucceeded(TFetchData data)
    {
        Trace(nameof(OnFetchSucceeded));
        if (!ParseDataFromResult(data))
        {
            Log.Warning("Going on without remote values: the answer has none.");
            _asyncFetchOperation?.SignalFail();
            return;
        }

        RecordForcedFetch();
        EngineLog.Guard(ChekUseOverrideValues);
        _asyncFetchOperation?.SignalSuccess(RemoteConfig);
    }

    public virtual void OnFetchFailed(string? error)
    {
        Log.ErrorFormat("{0} {1}.", PreLog, nameof(OnFetchFailed));
        if (!string.IsNullOrEmpty(error))
        {
            Log.Error(error);
        }

        _asyncFetchOperation?.SignalFail();
    }

    public virtual void OnValuesUpdated(TFetchData data)
    {
    }

    protected virtual void OnInitialize(TProxy proxy) => OnInitializeSucceeded();

    protected virtual void OnDeinitialize()
    {
    }

    /// <summary>Brings <see cref="RemoteConfig"/> up to date. False makes the fetch a failure.</summary>
    protected abstract bool ParseDataFromResult(TFetchData data);

    protected abstract void NativeFetchCall(bool ignoreCache);

    protected void OnFirebaseRemoteConfigUpdate(IReadOnlyList<string> changedKeys)
    {
        Trace(nameof(OnFirebaseRemoteConfigUpdate));
        EngineLog.GuardEach(RemoteConfigUpdated, listener => listener(RemoteConfig, changedKeys));
    }

    private static void Trace(string step) => Log.InfoFormat("{0} {1}.", PreLog, step);

    private void CancelOnQuit()
    {
        Core.InitializationSucceeded -= CancelOnQuit;
        Core.FramewrightHost?.ApplicationQuit -= CancelFetchOperation;
        Core.FramewrightHost?.ApplicationQuit += CancelFetchOperation;
    }

    private void ChekUseOverrideValues()
    {
        var node = ConfigNode;
        if (!node.UseOverrideValues)
        {
            return;
        }

        foreach (var pair in node.overrideValues ?? [])
        {
            if (pair is { Enabled: true, key: { } key })
            {
                RemoteConfig[key] = pair.value ?? "";
            }
        }

        Log.InfoFormat("{0} Loaded {1} override values.", PreLog, RemoteConfig.Count);
        Trace("OnFirebaseRemoteConfigFetchSuccessful");
        RemoteConfigLoadingSucceeded?.Invoke(RemoteConfig);
    }
}
