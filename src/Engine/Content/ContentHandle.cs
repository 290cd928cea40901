using System.Runtime.CompilerServices;
using Engine.Net;

namespace Engine.Content;

public enum ContentStatus
{
    None,
    Succeeded,
    Failed,
}

/// <summary>A piece of work of the <see cref="ContentSystem"/>, and the claim on what it loaded. Routines can yield it.</summary>
public abstract class ContentHandle : IWaitable
{
    // The rest of the way is decoding.
    private const float DownloadShare = 0.9f;

    private readonly CancellationTokenSource _release = new();
    private readonly TaskCompletionSource _done = new();
    private readonly Stack<Action> _holdings = new();
    private bool _isWorking = true;

    /// <summary>False once released.</summary>
    public bool IsValid => !_release.IsCancellationRequested;

    /// <summary>Also true when it was released on the way.</summary>
    public bool IsDone => Status != ContentStatus.None;

    public ContentStatus Status { get; private set; }

    public Exception? Error { get; private set; }

    /// <summary>Of the bundles that were missing when the work began.</summary>
    public ByteProgress Progress => MeasureProgress?.Invoke() ?? default;

    /// <summary>0 to 1.</summary>
    public float Percent =>
        IsDone ? 1f : MeasureProgress is null ? 0f : DownloadShare * (Progress is { Total: > 0 } bytes ? bytes.Fraction : 1f);

    /// <summary>Completes when the work is done and never throws: look at <see cref="Status"/>.</summary>
    public Task Done => _done.Task;

    internal Func<ByteProgress>? MeasureProgress { get; set; }

    internal CancellationToken Released => _release.Token;

    /// <summary>Gives up the claim. Work on its way is cancelled, a spawned object is destroyed. A second call does nothing.</summary>
    public void Release()
    {
        _release.Cancel();
        Finish(new OperationCanceledException("The content was released before it arrived.", Released));
        LetGoIfIdle();
    }

    /// <summary>Notes what to undo at the release, or after a failure.</summary>
    internal void Hold(Action letGo) => _holdings.Push(letGo);

    private protected void EndWork(Exception? failure)
    {
        _isWorking = false;
        Finish(failure);
        LetGoIfIdle();
    }

    private protected abstract void Announce();

    private void Finish(Exception? failure)
    {
        if (!IsDone)
        {
            Status = failure is null ? ContentStatus.Succeeded : ContentStatus.Failed;
            Error = failure;
            Announce();
            _done.SetResult();
        }
    }

    // Never while the work runs: a worker may still be reading from the bundles.
    private void LetGoIfIdle()
    {
        while (!_isWorking && (!IsValid || Status == ContentStatus.Failed) && _holdings.TryPop(out var letGo))
        {
            letGo();
        }
    }
}

/// <summary>A handle with a result. Awaiting it gives the result or throws the <see cref="ContentHandle.Error"/>.</summary>
public sealed class ContentHandle<T> : ContentHandle
{
    private Action<ContentHandle<T>>? _completed;
    private T? _result;

    internal ContentHandle(Func<ContentHandle, Task<T>> work) => RunAsync(work).Forget();

    /// <summary>Raised once, whatever the outcome; a listener that comes later is called at once.</summary>
    public event Action<ContentHandle<T>> Completed
    {
        add
        {
            _completed += value;
            if (IsDone)
            {
                Announce();
            }
        }

        remove => _completed -= value;
    }

    /// <summary>The default until the work has succeeded, and again after the release.</summary>
    public T? Result => IsValid ? _result : default;

    /// <summary>The same as awaiting the handle, for <c>Within</c> and <c>WhenAll</c>. A release on the way cancels it.</summary>
    public Task<T> Task => ResultAsync();

    public TaskAwaiter<T> GetAwaiter() => Task.GetAwaiter();

    private protected override void Announce()
    {
        var listeners = _completed;
        _completed = null;
        EngineLog.GuardEach(listeners, listener => listener(this));
    }

    private async Task RunAsync(Func<ContentHandle, Task<T>> work)
    {
        Exception? failure = null;
        try
        {
            _result = await work(this);
            Hold(() => _result = default);
        }
        catch (Exception thrown)
        {
            failure = thrown;
        }

        EndWork(failure);
    }

    private async Task<T> ResultAsync()
    {
        await Done;
        if (Error is not null)
        {
            System.Runtime.ExceptionServices.ExceptionDispatchInfo.Throw(Error);
        }

        Released.ThrowIfCancellationRequested();
        return _result!; // Set by the work that succeeded.
    }
}
