using Kestrum.Initialization;
using Kestrum.Logging;
using Kestrum.Vantry;

namespace Kestrum;

/// <summary>
/// The door to the framework. It starts by itself before the first scene unless the configuration says otherwise; a typed property
/// stays empty when the build has no such service. Main thread.
/// </summary>
public static class Core
{
    private const string SceneName = "Core";

    public static event Action? WillInitialize { add => Held.WillInitialize += value; remove => Held.WillInitialize -= value; }

    public static event Action? InitializationSucceeded { add => Held.Succeeded += value; remove => Held.Succeeded -= value; }

    public static event Action? InitializationFailed { add => Held.Failed += value; remove => Held.Failed -= value; }

    public static event Action? WillDeinitialize { add => Held.WillDeinitialize += value; remove => Held.WillDeinitialize -= value; }

    public static event Action? Deinitialized { add => Held.Deinitialized += value; remove => Held.Deinitialized -= value; }

    public static bool IsInitialized => Held.CoreInitializer.IsInitialized;

    public static bool IsInitializing => Held.CoreInitializer.IsInitializing;

    /// <summary>The last start failed and no other has begun. For whoever came too late for <see cref="InitializationFailed"/>.</summary>
    public static bool HasFailed => Held.CoreInitializer.HasFailed;

    public static bool IsDeinitializing => Held.IsDeinitializing;

    public static bool IsShuttingDown => Held.IsShuttingDown;

    /// <summary>The live configuration; empty before the first start.</summary>
    public static Config.Config Config { get => Held.Config; private set => Held.Config = value; }

    /// <summary>The framework's own scene, made when it is asked for.</summary>
    public static Scene Scene => Held.Scene is { IsLoaded: true } scene ? scene : Held.Scene = Scenes.CreateEmpty(SceneName);

    public static IDataService? Data { get => Get<IDataService>(); private set => Set(value); }

    public static IFramewrightHostService? FramewrightHost { get => Get<IFramewrightHostService>(); private set => Set(value); }

    public static IActivityService? Activity { get => Get<IActivityService>(); private set => Set(value); }

    public static IStateService? States { get => Get<IStateService>(); private set => Set(value); }

    public static IInputService? Input { get => Get<IInputService>(); private set => Set(value); }

    public static IAssetsService? Assets { get => Get<IAssetsService>(); private set => Set(value); }

    public static IAdvertsService? Adverts { get => Get<IAdvertsService>(); private set => Set(value); }

    public static IAudioService? Audio { get => Get<IAudioService>(); private set => Set(value); }

    public static ILocalizationService? Localization { get => Get<ILocalizationService>(); private set => Set(value); }

    public static ILocalizationService? Locale => Localization;

    public static IPluginsService? Plugins { get => Get<IPluginsService>(); private set => Set(value); }

    public static IStoreService? Store { get => Get<IStoreService>(); private set => Set(value); }

    public static IUIService? UI { get => Get<IUIService>(); private set => Set(value); }

    public static ILoggerConfiguratorService? LoggerConfigurator { get => Get<ILoggerConfiguratorService>(); private set => Set(value); }

    public static IRemoteConfigHandler? RemoteConfigHandler { get => Get<IRemoteConfigHandler>(); private set => Set(value); }

    private static State Held => Session.State<State>();

    /// <summary>
    /// Starts the services, also again after a failure. Does nothing, and doesn't call back, while they run or are starting.
    /// </summary>
    /// <exception cref="InvalidOperationException">Services wait for each other. The start has been reported as failed by then.</exception>
    public static void Initialize(Action<bool>? callback = null)
    {
        if (IsInitialized || IsInitializing)
        {
            return;
        }

        EngineLog.GuardEach(Held.WillInitialize);
        Held.CoreInitializer.Initialize(succeeded =>
        {
            EngineLog.GuardEach(succeeded && States is { } states ? states.StartUp : null);
            EngineLog.GuardEach(succeeded ? Held.Succeeded : Held.Failed);
            callback?.Invoke(succeeded);
        });
    }

    /// <summary>
    /// Joins a running start or begins one, and gives its outcome. It never throws: the reason for a failure is in the log.
    /// </summary>
    public static async Task<bool> InitializeAsync()
    {
        EngineLog.Guard(() => Initialize());
        await Frames.Until(() => !IsInitializing);
        return IsInitialized;
    }

    /// <summary>
    /// Stops the state service, empties the framework's scene, then stops the services in reverse order and the handler last.
    /// </summary>
    public static void Deinitialize(Action? callback = null)
    {
        BeginStop();
        if (States is { } states)
        {
            states.ShutDown(Stop);
        }
        else
        {
            Stop();
        }

        void Stop()
        {
            foreach (var root in Held.Scene?.Roots ?? [])
            {
                Things.Destroy(root);
            }

            Held.CoreInitializer.Deinitialize(() => EndStop(callback));
        }
    }

    /// <summary>Stops the services and the handler, and leaves the state service and the scene alone.</summary>
    public static void ShutDown(bool clearServiceInstances, Action? callback = null)
    {
        Held.IsShuttingDown = true;
        BeginStop();
        Held.CoreInitializer.Deinitialize(clearServiceInstances, () =>
        {
            Held.IsShuttingDown = false;
            EndStop(callback);
        });
    }

    /// <summary>
    /// The first service in start order that is a <typeparamref name="T"/>. During a start it may not be initialised yet.
    /// </summary>
    public static T? GetService<T>() where T : class => Held.CoreInitializer.GetService<T>();

    /// <summary>The older name of <see cref="GetService{T}"/>.</summary>
    public static T? GetModule<T>() where T : class => GetService<T>();

    /// <summary>Passes the device's "back" to the focused window, else to the state service, else hides that window.</summary>
    public static void RequestBack()
    {
        if ((UI?.FocusedWindow as IBackRequestHandler ?? States) is { } handler)
        {
            handler.ProcessBackRequest();
        }
        else
        {
            UI?.HideFocusedWindow();
        }
    }

    // Last in its stage: the main thread's id, the folders and the locale come first.
    [RunAtStart(StartStage.Framework, order: 100)]
    private static void InitializeAtStart()
    {
        try
        {
            Held.CoreInitializer.InitializeLocalConfig();
        }
        catch (Exception failure) when (failure is Serialization.Json.InvalidJsonFormatException or IOException or InvalidDataException)
        {
            // The start below meets it again, and fails where the game can see it.
        }

        if (Held.CoreInitializer.InitializeAutomatically)
        {
            Initialize();
        }
    }

    private static T? Get<T>() where T : class => Held.Published.GetValueOrDefault(typeof(T)) as T;

    private static void Set<T>(T? service) where T : class => Held.Published[typeof(T)] = service;

    private static void BeginStop()
    {
        EngineLog.GuardEach(Held.WillDeinitialize);
        Held.IsDeinitializing = true;
    }

    private static void EndStop(Action? callback)
    {
        Held.IsDeinitializing = false;
        EngineLog.GuardEach(Held.Deinitialized);
        callback?.Invoke();
    }

    private sealed class State
    {
        public readonly CoreInitializer<ICoreService, TypeConfigurableCoreServiceInitializer<ICoreService>, ServiceTypeKeyAttribute> CoreInitializer =
            new(typeof(Core));

        public readonly Dictionary<Type, object?> Published = [];
        public Config.Config Config = new();
        public Scene? Scene;
        public bool IsDeinitializing;
        public bool IsShuttingDown;
        public Action? WillInitialize;
        public Action? Succeeded;
        public Action? Failed;
        public Action? WillDeinitialize;
        public Action? Deinitialized;
    }
}
