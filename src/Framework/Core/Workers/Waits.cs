namespace Kestrum.Waits;

/// <summary>A routine's wait for a scene operation, which reports its progress while it is asked.</summary>
public class AsyncOperationYieldInstruction : WaitRule
{
    private readonly SceneOperation? _asyncOperation;
    private float _lastCheckedProgress;

    public AsyncOperationYieldInstruction(SceneOperation? asyncOperation)
    {
        _asyncOperation = asyncOperation;
        if (asyncOperation is null)
        {
            Log.Error("AsyncOperation has to be set in the constructor of the AsyncOperationYieldInstruction.");
        }
    }

    public event Action<float>? ProgressChangedTo;

    public override bool KeepWaiting
    {
        get
        {
            if (_asyncOperation?.Progress is { } progress && progress != _lastCheckedProgress)
            {
                _lastCheckedProgress = progress;
                ProgressChangedTo?.Invoke(progress);
            }

            return _asyncOperation is { IsDone: false };
        }
    }
}

/// <summary>Begins loading when it is made.</summary>
public sealed class WaitForSceneLoad(string sceneName, SceneMode mode = SceneMode.Replace)
    : AsyncOperationYieldInstruction(Scenes.LoadAsync(sceneName, mode))
{
    public WaitForSceneLoad(int buildIndex, SceneMode mode = SceneMode.Replace) : this(Scenes.NameOf(buildIndex), mode)
    {
    }
}

/// <summary>Begins unloading when it is made.</summary>
public sealed class WaitForSceneUnload(Scene? scene) : AsyncOperationYieldInstruction(scene is null ? null : Scenes.UnloadAsync(scene))
{
    public WaitForSceneUnload(string sceneName) : this(Scenes.Find(sceneName))
    {
    }

    public WaitForSceneUnload(int buildIndex) : this(Scenes.NameOf(buildIndex))
    {
    }
}

/// <summary>A window that doesn't exist is not waited for.</summary>
public sealed class WaitForWindowShow(IWindow? window) : WaitRule
{
    public WaitForWindowShow(string windowKey) : this(Core.UI?.GetWindow(windowKey))
    {
    }

    public override bool KeepWaiting => window is { IsShown: false };
}

/// <summary>A window that doesn't exist is not waited for.</summary>
public sealed class WaitForWindowHide(IWindow? window) : WaitRule
{
    public WaitForWindowHide(string windowKey) : this(Core.UI?.GetWindow(windowKey))
    {
    }

    public override bool KeepWaiting => window is { IsHidden: false };
}
