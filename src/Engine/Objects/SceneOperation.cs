namespace Engine.Objects;

public enum SceneMode
{
    /// <summary>All other scenes go; only what is kept across scenes stays.</summary>
    Replace,

    Add,
}

/// <summary>A scene on its way in or out. The switch itself happens at the end of a frame.</summary>
public sealed class SceneOperation : IWaitable
{
    /// <summary>The progress of a scene that is prepared and waits to be activated.</summary>
    public const float Prepared = 0.9f;

    private readonly TaskCompletionSource _done = new();
    private readonly Task _preparation;
    private readonly Func<Scene> _carryOut;

    internal SceneOperation(Task preparation, bool activate, Func<Scene> carryOut)
    {
        _preparation = preparation;
        AllowActivation = activate;
        _carryOut = carryOut;
    }

    /// <summary>Raised once, after a failure too.</summary>
    public event Action<SceneOperation>? Completed;

    /// <summary>While false, the prepared scene waits.</summary>
    public bool AllowActivation { get; set; }

    public float Progress => IsDone ? 1f : _preparation.IsCompletedSuccessfully ? Prepared : 0f;

    public bool IsDone { get; private set; }

    /// <summary>The scene that came or went, once done.</summary>
    public Scene? Scene { get; private set; }

    /// <summary>Why nothing was switched, when its document can't be read.</summary>
    public Exception? Error { get; private set; }

    /// <summary>Completes when the operation is done, whether or not it failed.</summary>
    public Task Task => _done.Task;

    internal bool IsDue => _preparation.IsFaulted || (_preparation.IsCompleted && AllowActivation);

    internal void Finish()
    {
        try
        {
            _preparation.GetAwaiter().GetResult();
            Scene = _carryOut();
        }
        catch (AssetException failure)
        {
            Error = failure;
            EngineLog.Error(failure.Message);
        }
        catch (Exception failure)
        {
            Error = failure;
            EngineLog.Exception(failure);
        }

        IsDone = true;
        EngineLog.GuardEach(Completed, listener => listener(this));
        _done.SetResult();
    }
}
