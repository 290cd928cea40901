namespace Kestrum;

/// <summary>Marks a service. Every class that implements it is found, created and started by <see cref="Core"/>.</summary>
public interface ICoreService;

/// <summary>What <see cref="Core"/> starts and stops a service through.</summary>
public interface ICoreServiceBase
{
    bool IsInitialized { get; }

    void Initialize();

    void Deinitialize();
}

/// <summary>A service that is ready when its start returns.</summary>
public abstract class CoreService : ICoreService, ICoreServiceBase
{
    public virtual bool IsInitialized { get; private set; }

    void ICoreServiceBase.Initialize()
    {
        if (this.MayStart())
        {
            Initialize();
            IsInitialized = true;
        }
    }

    void ICoreServiceBase.Deinitialize()
    {
        if (this.MayStop())
        {
            Deinitialize();
            IsInitialized = false;
        }
    }

    protected abstract void Initialize();

    protected abstract void Deinitialize();
}

/// <summary>The older name of <see cref="CoreService"/>.</summary>
public abstract class CoreModule : CoreService;

internal static class ServiceGuards
{
    public static bool MayStart(this ICoreServiceBase service)
    {
        if (service.IsInitialized)
        {
            Log.WarningFormat("Cannot initialize service of type '{0}'. It's already initialized.", service.GetType().FullName);
        }

        return !service.IsInitialized;
    }

    public static bool MayStop(this ICoreServiceBase service)
    {
        if (!service.IsInitialized)
        {
            Log.WarningFormat("Cannot deinitialize service of type '{0}'. It is not initialized.", service.GetType().FullName);
        }

        return service.IsInitialized;
    }
}
