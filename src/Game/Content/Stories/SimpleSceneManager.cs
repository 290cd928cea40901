using System.Collections;
using Game.Base.Panels;
using Game.Shell;

namespace Game.Content.Stories;

/// <summary>Loads scenes on top of the main scene and takes them off again. It outlives scenes, and so do its routines.</summary>
public sealed class SimpleSceneManager : Component
{
    /// <summary>Resets find it by this.</summary>
    private const string ObjectName = "SCENEMANAGER";

    /// <summary>A manager that was made on first use has no bar.</summary>
    public Picture? loadingProgress;

    private readonly List<string> loadedScenes = [];

    private int _loadsUnderWay;

    /// <summary>With the scene's name, once it is loaded and, if asked for, active.</summary>
    public static event Action<string>? OnSceneLoaded
    {
        add => Session.State<Listeners>().Loaded += value;
        remove => Session.State<Listeners>().Loaded -= value;
    }

    public static event Action<string>? OnSceneUnloaded
    {
        add => Session.State<Listeners>().Unloaded += value;
        remove => Session.State<Listeners>().Unloaded -= value;
    }

    /// <summary>Made on first use when no scene has brought one.</summary>
    public static SimpleSceneManager Instance =>
        Singleton.Of<SimpleSceneManager>() ?? new SceneObject(ObjectName).Add<SimpleSceneManager>();

    /// <summary>None between a reset and the next main scene.</summary>
    private static UIDialogueElement? LoadingPanel => ScriptRegistry.Instance?.uiDialoguesManager.GetUIDialogue(PanelId.LoadingBar);

    public void LoadSceneAdditive(string sceneName, bool setAsActive) => StartRoutine(Load(sceneName, setAsActive, afterwards: null));

    public void UnloadScene(string sceneName)
    {
        if (Scenes.Find(sceneName) is null)
        {
            EngineLog.Warning($"Scene {sceneName} is not loaded, cannot unload.");
            return;
        }

        StartRoutine(Unload(sceneName));
    }

    public void UnloadLastScene()
    {
        if (loadedScenes is [.., var last])
        {
            UnloadScene(last);
        }
        else
        {
            EngineLog.Warning("No additively loaded scenes to unload.");
        }
    }

    /// <summary>The scene that is active now stays when the new one can't be loaded.</summary>
    public void SwapScenes(string sceneToLoad, bool unloadCurrentScene) =>
        StartRoutine(Load(sceneToLoad, setAsActive: true, afterwards: unloadCurrentScene ? Unload(Scenes.Active.Name) : null));

    public void UnloadAllAdditiveScenes() => StartRoutine(UnloadAll());

    protected override void OnWake() => Singleton.ClaimForGood(this);

    private IEnumerator Load(string sceneName, bool setAsActive, IEnumerator? afterwards)
    {
        if (Scenes.LoadAsync(sceneName, SceneMode.Add) is not { } loading)
        {
            yield break;
        }

        _loadsUnderWay++;
        LoadingPanel?.Show();
        yield return FillBar(loading);
        _loadsUnderWay--;
        if (_loadsUnderWay == 0)
        {
            LoadingPanel?.Hide();
        }

        if (loading.Scene is not { } scene)
        {
            yield break;
        }

        if (!loadedScenes.Contains(sceneName))
        {
            loadedScenes.Add(sceneName);
        }

        if (setAsActive)
        {
            Scenes.Active = scene;
        }

        Session.State<Listeners>().Loaded?.Invoke(sceneName);
        if (afterwards is not null)
        {
            yield return afterwards;
        }
    }

    private IEnumerator Unload(string sceneName)
    {
        if (Scenes.Find(sceneName) is { } scene && Scenes.UnloadAsync(scene) is { } unloading)
        {
            yield return FillBar(unloading);
        }

        loadedScenes.Remove(sceneName);
        Session.State<Listeners>().Unloaded?.Invoke(sceneName);
    }

    private IEnumerator UnloadAll()
    {
        foreach (var sceneName in loadedScenes.ToArray())
        {
            yield return Unload(sceneName);
        }

        EngineLog.Info("All additive scenes unloaded.");
    }

    private IEnumerator FillBar(SceneOperation operation)
    {
        while (!operation.IsDone)
        {
            loadingProgress.Alive()?.FillAmount = Math.Clamp(operation.Progress / SceneOperation.Prepared, 0f, 1f);
            yield return null;
        }
    }

    private sealed class Listeners
    {
        public Action<string>? Loaded;
        public Action<string>? Unloaded;
    }
}
