using System.Reflection;
using Kestrum.Utility;

namespace Kestrum.Initialization;

/// <summary>Carries one service through creation, start and stop. A service that throws has failed, like one that says so.</summary>
public abstract class CoreServiceInitializer<T> where T : class
{
    private Action<bool>? _initializeCallback;
    private Action? _deinitializeCallback;

    public T? ServiceInstance { get; private set; }

    /// <summary>The facade's property that publishes the instance, if it has one.</summary>
    public PropertyInfo? CorePropertyInfo { get; set; }

    /// <summary>None when the service declares nothing, which is not the same as an empty list.</summary>
    public IReadOnlyList<Type>? RequiredServices { get; private set; }

    /// <summary>Required names that no type has.</summary>
    public IReadOnlyList<string> UnknownRequiredServices { get; private set; } = [];

    public IReadOnlyList<Type>? InitializeAfterServices { get; private set; }

    public bool IsServiceInitialized { get; private set; }

    public IAsyncCoreService? AsyncService { get; private set; }

    public abstract Type? ServiceType { get; }

    public abstract Type ServiceIdentifyingType { get; }

    public bool CanCreateInstance => ServiceType is not null;

    public bool FailCoreInitializationOnServiceInitializationFail =>
        (PolicyOf(ServiceIdentifyingType) ?? PolicyOf(ServiceType))?.FailCoreInitializationOnServiceInitializationFail == true;

    public virtual void CreateServiceInstance()
    {
        try
        {
            ServiceInstance ??= Create();
        }
        catch (Exception failure)
        {
            Report(failure);
        }
    }

    public virtual void ClearServiceInstance()
    {
        ServiceInstance = null;
        AsyncService = null;
        CorePropertyInfo?.SetValue(null, null);
    }

    /// <summary>Calls back once, with the outcome.</summary>
    public void InitializeService(Action<bool> callback)
    {
        if (IsServiceInitialized || ServiceInstance is not ICoreServiceBase service)
        {
            callback(IsServiceInitialized);
            return;
        }

        _initializeCallback = callback;
        Log.InfoFormat(
            AsyncService is null
                ? "Will initialize service synchronously: {0}"
                : "Will initialize service asynchronously: {0}", ServiceType?.Name);
        try
        {
            service.Initialize();
            if (AsyncService is null)
            {
                OnStarted(service.IsInitialized);
            }
        }
        catch (Exception failure)
        {
            Report(failure);
            OnStarted(IsServiceInitialized);
        }
    }

    public void DeinitializeService(Action callback)
    {
        _deinitializeCallback = callback;
        var reportsItself = AsyncService is not null && ServiceInstance is ICoreServiceBase;
        (ServiceInstance as ICoreServiceBase)?.Deinitialize();
        if (!reportsItself)
        {
            OnStopped();
        }
    }

    public override string ToString() => $"{ServiceType?.Name} - {GetType().Name}";

    /// <summary>Reads the declarations of <see cref="ServiceType"/>.</summary>
    protected void Initialize()
    {
        var required = Declared<RequiredServicesAttribute>() ?? Declared<RequiredModulesAttribute>();
        RequiredServices = Resolve(required);
        UnknownRequiredServices = [.. (required ?? []).Where(name => ReflectionUtility.GetType(name) is null)];
        InitializeAfterServices = Resolve(Declared<InitializeAfterServicesAttribute>() ?? Declared<InitializeAfterModulesAttribute>());
    }

    private static List<Type>? Resolve(IReadOnlyList<string>? names) => names?.Select(ReflectionUtility.GetType).OfType<Type>().ToList();

    private static ServiceInitializationConfigurationAttribute? PolicyOf(Type? type) =>
        type?.GetCustomAttribute<ServiceInitializationConfigurationAttribute>(inherit: false);

    private static void Report(Exception failure) => Log.ErrorFormat("Exception while initializing services:\n{0}", failure);

    private IReadOnlyList<string>? Declared<TList>() where TList : ServiceListAttribute =>
        ServiceType?.GetCustomAttribute<TList>(inherit: false)?.Names;

    private T? Create()
    {
        if (ServiceType?.IsAssignableTo(ServiceIdentifyingType) != true)
        {
            Exceptions.Throw(new InvalidOperationException(
                $"'{ServiceType}' is not an implementation of '{ServiceIdentifyingType}'. Invalid 'Services Facade Config'."));

            // Another service may run unpublished; any other type that the configuration names is never created.
            return ServiceType?.IsAssignableTo(typeof(T)) == true ? ReflectionUtility.CreateInstance(ServiceType) as T : null;
        }

        var instance = ReflectionUtility.CreateInstance(ServiceType) as T;
        if (instance is IAsyncCoreService reporting)
        {
            AsyncService = reporting;
            reporting.InitializationSucceeded += () => OnStarted(true);
            reporting.InitializationFailed += () => OnStarted(false);
            reporting.Deinitialized += OnStopped;
        }

        CorePropertyInfo?.SetValue(null, instance);
        return instance;
    }

    private void OnStarted(bool succeeded)
    {
        var callback = _initializeCallback;
        _initializeCallback = null;
        IsServiceInitialized = succeeded;
        callback?.Invoke(succeeded);
    }

    private void OnStopped()
    {
        var callback = _deinitializeCallback;
        _deinitializeCallback = null;
        IsServiceInitialized = false;
        callback?.Invoke();
    }
}

/// <summary>A service that runs because its class exists.</summary>
public sealed class TypeCoreServiceInitializer<T> : CoreServiceInitializer<T> where T : class
{
    public TypeCoreServiceInitializer(Type serviceType)
    {
        ServiceType = serviceType;
        ServiceIdentifyingType = Array.Find(serviceType.GetInterfaces(), type => type.IsDefined(typeof(ServiceIdentifyingTypeAttribute)))
            ?? serviceType;
        Initialize();
    }

    public override Type ServiceType { get; }

    public override Type ServiceIdentifyingType { get; }
}
