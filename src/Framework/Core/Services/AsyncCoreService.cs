namespace Kestrum;

/// <summary>A service that tells later how its start or stop went.</summary>
public interface IAsyncCoreService
{
    event Action? WillInitialize;

    event Action? InitializationSucceeded;

    event Action? InitializationFailed;

    event Action? WillDeinitialize;

    event Action? Deinitialized;
}

/// <summary>
/// Each callback must be called exactly once, on the main thread. The services behind this one wait for it, for half a minute at most.
/// </summary>
public abstract class AsyncCoreService : ICoreService, ICoreServiceBase, IAsyncCoreService
{
    public event Action? WillInitialize;

    public event Action? InitializationSucceeded;

    public event Action? InitializationFailed;

    public event Action? WillDeinitialize;

    public event Action? Deinitialized;

    public virtual bool IsInitialized { get; private set; }

    void ICoreServiceBase.Initialize()
    {
        if (this.MayStart())
        {
            WillInitialize?.Invoke();
            Initialize(OnStarted);
        }
    }

    void ICoreServiceBase.Deinitialize()
    {
        if (this.MayStop())
        {
            WillDeinitialize?.Invoke();
            Deinitialize(OnStopped);
        }
        else
        {
            OnStopped();
        }
    }

    protected abstract void Initialize(Action<bool> callback);

    protected abstract void Deinitialize(Action callback);

    private void OnStarted(bool succeeded)
    {
        IsInitialized = succeeded;
        (succeeded ? InitializationSucceeded : InitializationFailed)?.Invoke();
    }

    private void OnStopped()
    {
        IsInitialized = false;
        Deinitialized?.Invoke();
    }
}

/// <summary>The older name of <see cref="AsyncCoreService"/>.</summary>
public abstract class AsyncCoreModule : AsyncCoreService;
