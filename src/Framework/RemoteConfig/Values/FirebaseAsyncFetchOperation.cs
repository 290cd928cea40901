namespace Kestrum.Firebase;

public enum FetchStatus
{
    Ready = 0,
    Running = 1,
    Success = 2,
    Fail = 3,
    Canceled = 4,
}

/// <summary>One fetch, shared by all who ask meanwhile. It starts once, and only the first way it ends is told.</summary>
public sealed class FirebaseAsyncFetchOperation
{
    private readonly TaskCompletionSource<IReadOnlyDictionary<string, string>?> _fetchToken = new();
    private readonly Action _fetchDelegate;
    private readonly Lock _fetchLock = new();

    public FirebaseAsyncFetchOperation(Action fetchDelegate)
    {
        _fetchDelegate = fetchDelegate;
        Log.InfoFormat("Created new {0}", nameof(FirebaseAsyncFetchOperation));
    }

    public event Action<IReadOnlyDictionary<string, string>>? Succeeded;

    public event Action? Failed;

    public event Action? Canceled;

    public FetchStatus Status { get; private set; }

    public bool IsRunning => Status == FetchStatus.Running;

    public bool IsCompleted => Status is FetchStatus.Success or FetchStatus.Fail or FetchStatus.Canceled;

    /// <summary>Gives none unless the fetch succeeds.</summary>
    public Task<IReadOnlyDictionary<string, string>?> Task => _fetchToken.Task;

    public void Start()
    {
        lock (_fetchLock)
        {
            if (Status == FetchStatus.Ready)
            {
                Become(FetchStatus.Running);
                _fetchDelegate();
            }
        }
    }

    public void SignalSuccess(IReadOnlyDictionary<string, string> values)
    {
        if (End(FetchStatus.Success, nameof(SignalSuccess), values))
        {
            // The callers are strangers to each other: one that throws must not cost the others their values.
            EngineLog.GuardEach(Succeeded, listener => listener(values));
        }
    }

    public void SignalFail()
    {
        if (End(FetchStatus.Fail, nameof(SignalFail), null))
        {
            EngineLog.GuardEach(Failed);
        }
    }

    public void Cancel()
    {
        if (IsRunning && End(FetchStatus.Canceled, "SignalCanceled", null))
        {
            EngineLog.GuardEach(Canceled);
        }
    }

    private bool End(FetchStatus status, string signal, IReadOnlyDictionary<string, string>? values)
    {
        Log.InfoFormat("{0} {1}.", nameof(FirebaseAsyncFetchOperation), signal);
        Become(status);
        return _fetchToken.TrySetResult(values);
    }

    private void Become(FetchStatus status)
    {
        Status = status;
        Log.InfoFormat("Fetching status change: '{0}'.", status);
    }
}
