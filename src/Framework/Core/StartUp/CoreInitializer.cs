/*
 * Drives the services from one start to the next stop. Initialize stops what a failed attempt left
 * running, then Begin loads the configuration, sets up the remote handler and calls
 * InitializeServices, which discovers, sorts, creates and starts the services. Success and failure
 * both end in OnInitializationFinished, which sets the flags and calls back. Deinitialize goes
 * through the same records in reverse and forgets the configuration. The record list, the handler
 * and the flags are shared by these steps without locks, so calls belong on one thread.
 */
using System.Reflection;
using Kestrum.Config;
using Kestrum.Utility;

namespace Kestrum.Initialization;

/// <summary>
/// Finds the services, creates them all, and starts them one at a time in dependency order. What it makes is published through the
/// static properties of a facade class. Whatever goes wrong, a start ends with an outcome and can be tried again.
/// </summary>
public sealed class CoreInitializer<TCoreServiceInterface, TTypeConfigurableCoreServiceInitializer, TTypeConfigurationAttribute>
    where TCoreServiceInterface : class
    where TTypeConfigurableCoreServiceInitializer : TypeConfigurableCoreServiceInitializer<TCoreServiceInterface>
    where TTypeConfigurationAttribute : Attribute
{
    /// <summary>
    /// Real seconds. A service that throws after its start or stop has returned never reports, and is noticed only by this.
    /// </summary>
    private const double ReportLimit = 30;

    private const string NoReport = "'{0}' has not reported within {1} seconds.";

    private readonly Type _coreClassType;
    private readonly PropertyInfo[] _coreProperties;
    private IRemoteConfigHandler? _remoteConfigHandler;
    private List<CoreServiceInitializer<TCoreServiceInterface>>? _coreServiceInitializers;
    private Action<bool>? _initializationCallback;
    private ServicesFacadeConfigNode? _servicesFacadeConfigNode;

    public CoreInitializer(Type coreClassType)
    {
        ArgumentNullException.ThrowIfNull(coreClassType);
        _coreClassType = coreClassType;
        // CanWrite is also true for a private setter. Get-only properties are left out, so for
        // ILocalizationService a lookup finds Core.Localization and not its alias Locale.
        _coreProperties = Array.FindAll(
            coreClassType.GetProperties(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic), property => property.CanWrite);
    }

    public bool IsInitialized { get; private set; }

    public bool IsInitializing { get; private set; }

    public bool IsDeinitializing { get; private set; }

    public bool HasFailed { get; private set; }

    public Config.Config? Config { get; private set; }

    /// <summary>
    /// Only an existing setting can say no: without a configuration, node or leaf the answer is
    /// true, "TRUE" gives true, and other text such as "1" gives false.
    /// </summary>
    public bool InitializeAutomatically =>
        Config?.GetPropertyTree(
            ServicesFacadeConfigNode.ConfigKey)?.GetProperty(nameof(Settings.initializeCoreAutomatically)) is not { } leaf
        || string.Equals(leaf.Value, "true", StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// Cached on first use, with defaults when the configuration has no such node. It must not be
    /// read before Config is loaded, or those defaults would be cached in place of the real
    /// settings.
    /// </summary>
    private ServicesFacadeConfigNode Settings =>
        _servicesFacadeConfigNode = _servicesFacadeConfigNode.Alive()
            ?? Config?.GetDeserializedPropertyTree<ServicesFacadeConfigNode>(ServicesFacadeConfigNode.ConfigKey) ?? new();

    public void InitializeLocalConfig()
    {
        if (Config is null)
        {
            var property = PropertyOfType(typeof(Config.Config)) ?? throw new ArgumentException(
                $"Type '{_coreClassType.FullName}' does not contain public static Config property and as such is not fit to be treated as 'Core' class.");
            Config = ConfigTools.LoadConfig();
            property.SetValue(null, Config);
        }
    }

    public void Initialize(Action<bool>? callback)
    {
        if (IsInitialized || IsInitializing)
        {
            Log.Warning(IsInitialized
                ? "Core is already initialized. Cannot initialize it again until it's deinitialized."
                : "Core is in process of initialization. Cannot Initialize it again until current initialization process fails or until it's deinitialized.");
            return;
        }

        // Set before the leftovers have stopped, since that may take many frames and a second call
        // must be refused meanwhile.
        IsInitializing = true;
        HasFailed = false;
        _initializationCallback = callback;

        // What a failed attempt has started is stopped first, or it would run on beside its successor.
        var leftovers = StopAsync(_coreServiceInitializers?.FindAll(record => record.IsServiceInitialized) ?? []);
        if (leftovers.IsCompleted)
        {
            Attempt(Begin);
        }
        else
        {
            BeginAfterAsync(leftovers).Forget();
        }
    }

    public void Deinitialize(Action? callback) => Deinitialize(clearServiceInstances: true, callback);

    public void Deinitialize(bool clearServiceInstances, Action? callback)
    {
        if (!IsInitialized || IsDeinitializing)
        {
            Log.Warning(IsInitialized
                ? "Core is being deinitialized. Cannot start another deinitialization process until current one is finished."
                : "Cannot start deinitialization process until Core is initialized.");
            callback?.Invoke();
            return;
        }

        DeinitializeAsync(clearServiceInstances, callback).Forget();
    }

    public T? GetService<T>() where T : class =>
        _coreServiceInitializers?.Find(static record => typeof(T).IsAssignableFrom(record.ServiceType))?.ServiceInstance as T;

    /// <summary>
    /// Runs a start or a stop until it reports. One that throws or stays silent has failed, and the others get their turn.
    /// </summary>
    private static async Task<bool> ReportOfAsync(Type? reporter, Action<Action<bool>> step)
    {
        var reported = new TaskCompletionSource<bool>();
        try
        {
            // TrySetResult ignores a second report, and one that comes after the time limit no
            // longer changes the outcome.
            step(outcome => reported.TrySetResult(outcome));
        }
        catch (Exception failure)
        {
            EngineLog.Exception(failure);
            return false;
        }

        try
        {
            return await reported.Task.Within(ReportLimit);
        }
        catch (TimeoutException)
        {
            Log.ErrorFormat(NoReport, reporter, ReportLimit);
            return false;
        }
    }

    private PropertyInfo? PropertyOfType(Type type) => Array.Find(_coreProperties, property => property.PropertyType == type);

    /// <summary>
    /// The filter keeps a start from being reported twice. If a handler reports within its own
    /// Initialize and InitializeServices then throws, the inner Attempt reports the failure and
    /// clears IsInitializing, so the outer one lets the exception pass.
    /// </summary>
    private void Attempt(Action step)
    {
        try
        {
            step();
        }
        catch when (IsInitializing)
        {
            OnInitializationFinished(succeeded: false);
            throw;
        }
    }

    private async Task BeginAfterAsync(Task leftovers)
    {
        await leftovers;
        Attempt(Begin);
    }

    private void Begin()
    {
        DropServices(clearInstances: true);
        InitializeLocalConfig();
        if (PropertyOfType(typeof(IRemoteConfigHandler)) is { } property && CreateHandler() is { } handler)
        {
            // Kept before it is initialised, so that a handler that throws there is still
            // deinitialised by the next attempt.
            _remoteConfigHandler = handler;
            property.SetValue(null, handler);
            if (handler.IsAwaitable && Settings.waitForRemoteConfig)
            {
                StartServicesAfter(handler);
                return;
            }

            handler.Initialize(null);
        }

        InitializeServices();
        // Reached as soon as StartInOrderAsync first has to wait, perhaps before the plug-ins have
        // started. The guard matters, since a throw here would make Attempt fail a start that is
        // still running.
        if (!ConfigTools.IsConfigFileUnchanged && PropertyOfType(typeof(IPluginsService))?.GetValue(null) is IPluginsService plugins)
        {
            EngineLog.Guard(() => plugins.Tracking.LogEvent("core_config_hash_mismatch"));
        }
    }

    private void StartServicesAfter(IRemoteConfigHandler handler)
    {
        var isWaiting = true;
        handler.Initialize(GoOn);
        GiveUpAsync().Forget();

        void GoOn()
        {
            // Both the handler's report and the time limit call GoOn; whichever comes first clears
            // isWaiting, and the other does nothing. The services thus start once, even if the
            // handler reports within Initialize or after thirty seconds.
            if (isWaiting)
            {
                isWaiting = false;
                Attempt(InitializeServices);
            }
        }

        async Task GiveUpAsync()
        {
            await Frames.Delay(ReportLimit, ClockKind.Real);
            if (isWaiting)
            {
                Log.ErrorFormat(NoReport, handler.GetType(), ReportLimit);
                GoOn();
            }
        }
    }

    private IRemoteConfigHandler? CreateHandler()
    {
        try
        {
            // The name can come from a patch, so the type is checked before any of its code runs.
            var type = ReflectionUtility.GetTypeIncludingFormerNames(Settings.remoteConfigHandlerTypeName);
            return type?.IsAssignableTo(typeof(IRemoteConfigHandler)) == true
                ? ReflectionUtility.CreateInstance(type) as IRemoteConfigHandler
                : null;
        }
        catch (Exception failure)
        {
            // A handler that can't be created doesn't fail the start, which goes on without remote
            // configuration.
            EngineLog.Exception(failure);
            return null;
        }
    }

    private void InitializeServices()
    {
        Exceptions.Initialize(Config?.GetPropertyTree(DiagnosticsConfig.ConfigKey));
        var order = Discover();
        var records = _coreServiceInitializers = order.Sort();
        if (!order.IsSatisfied)
        {
            OnInitializationFinished(succeeded: false);
            return;
        }

        // All instances are made before the first one starts, so a service can already find the
        // others through GetService, though they may not be initialised.
        foreach (var record in records)
        {
            record.CorePropertyInfo = PropertyOfType(record.ServiceIdentifyingType);
            record.CreateServiceInstance();
        }

        StartInOrderAsync(records).Forget();
    }

    private StartOrder<TCoreServiceInterface> Discover()
    {
        var types = ReflectionUtility.GetInheritingTypes(typeof(TCoreServiceInterface), includeAbstract: true, includeInterfaces: true);
        var configurable = types.FindAll(type => type.IsDefined(typeof(TTypeConfigurationAttribute), inherit: false));
        var chosen =
            configurable.Select(type => ReflectionUtility.CreateInstance(typeof(TTypeConfigurableCoreServiceInitializer), type, Config));
        // A class behind a configurable interface is never started on its own account. If two
        // classes implement IDataService, neither is plain, and only the one that the
        // configuration names gets a record.
        var plain = types.Where(type => !type.IsAbstract && !configurable.Exists(type.IsAssignableTo));
        return new(
            [
                .. plain.Select(type => new TypeCoreServiceInitializer<TCoreServiceInterface>(type)),
                .. chosen.OfType<CoreServiceInitializer<TCoreServiceInterface>>().Where(record => record.CanCreateInstance),
            ],
            configurable);
    }

    private async Task StartInOrderAsync(List<CoreServiceInitializer<TCoreServiceInterface>> records)
    {
        foreach (var record in records)
        {
            // Each service has reported, or run out of time, before the next begins. A failure
            // ends the start only if the record says so and the full name isn't in the ignored
            // list; otherwise the loop goes on, and the start can succeed with that service down.
            var succeeded = await ReportOfAsync(record.ServiceType, record.InitializeService);
            Log.InfoFormat("Initialize service of type '{0}'", record.ServiceType);
            if (!succeeded && record.FailCoreInitializationOnServiceInitializationFail
                && Settings.ignoredInitializationFailureTypes?.Contains(record.ServiceType?.FullName ?? "") != true)
            {
                Log.ErrorFormat("Core initialization failed. Service that failed to initialize is '{0}'", record.ServiceType?.FullName);
                OnInitializationFinished(succeeded: false);
                return;
            }
        }

        OnInitializationFinished(succeeded: true);
    }

    private void OnInitializationFinished(bool succeeded)
    {
        Log.InfoFormat("'{0}' initialization finished with {1}.", _coreClassType.Name, succeeded ? "success" : "failure");
        IsInitializing = false;
        IsInitialized = succeeded;
        HasFailed = !succeeded;

        if (succeeded)
        {
            StoredPatch.Acquit();
        }
        else if (StoredPatch.SetAside())
        {
            // The patch that would mend a harmful one can only arrive after a start, so the next attempt goes without.
            Log.Warning("The stored patch may have failed the start, and is dropped. The next start uses the packaged configuration.");
            // Happens only when a patch was dropped. After other failures the loaded configuration
            // is kept, and the next attempt reuses it.
            ForgetConfig();
        }

        // Taken out of the field first, because the callback may call Initialize again after a
        // failure, and clearing the field afterwards would wipe the callback of that new attempt.
        var callback = _initializationCallback;
        _initializationCallback = null;
        callback?.Invoke(succeeded);
    }

    private async Task DeinitializeAsync(bool clearServiceInstances, Action? callback)
    {
        IsDeinitializing = true;
        Log.InfoFormat("Deinitializing Core class of type '{0}'", _coreClassType);
        await StopAsync(_coreServiceInitializers ?? []);
        DropServices(clearServiceInstances);
        ForgetConfig();
        // Cleared only now, so that Initialize is refused while services are still stopping. Both
        // flags change before the callback, which may therefore start the core again.
        IsInitialized = false;
        IsDeinitializing = false;
        callback?.Invoke();
    }

    private async Task StopAsync(List<CoreServiceInitializer<TCoreServiceInterface>> records)
    {
        // Dependents stop before what they rely on. The static form yields a reversed sequence,
        // where List.Reverse would flip the stored start order in place.
        foreach (var record in Enumerable.Reverse(records))
        {
            Log.InfoFormat("Deinitialize service of type '{0}'", record.ServiceType);
            // The outcome is ignored: a stop that throws or stays silent is logged, and the next
            // service still gets its turn, after thirty seconds at most.
            await ReportOfAsync(record.ServiceType, report => record.DeinitializeService(() => report(true)));
        }

        if (_remoteConfigHandler is { } handler)
        {
            await ReportOfAsync(handler.GetType(), report => handler.Deinitialize(() => report(true)));
            _remoteConfigHandler = null;
            PropertyOfType(typeof(IRemoteConfigHandler))?.SetValue(null, null);
        }
    }

    /// <summary>The next start loads it afresh; until then the facade keeps the old tree.</summary>
    private void ForgetConfig()
    {
        Config?.ClearWeakReferences();
        ConfigTools.ResetConfigCache();
        Config = null;
        _servicesFacadeConfigNode = null;
    }

    private void DropServices(bool clearInstances)
    {
        if (clearInstances)
        {
            _coreServiceInitializers?.ForEach(record => record.ClearServiceInstance());
        }

        _coreServiceInitializers = null;
    }
}
