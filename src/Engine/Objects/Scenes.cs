namespace Engine.Objects;

/// <summary>
/// The loaded scenes. A scene is named by its address, or by its name under "scenes/". No switch happens inside a call:
/// at the end of the frame the old is destroyed, the new wakes and is enabled, then <see cref="Loaded"/> is raised.
/// </summary>
public static class Scenes
{
    private const string Folder = "scenes/";

    private static readonly string[] Numbered = ["boot", "main"];

    public static event Action<Scene, SceneMode>? Loaded
    {
        add => Stage.Loaded += value;
        remove => Stage.Loaded -= value;
    }

    public static event Action<Scene>? Unloaded
    {
        add => Stage.Unloaded += value;
        remove => Stage.Unloaded -= value;
    }

    /// <summary>Where new objects without a parent go. Before the first scene loads, that is an empty one.</summary>
    public static Scene Active
    {
        get => Stage.Active;
        set => Stage.Active = value.IsLoaded ? value : throw new ArgumentException($"Scene \"{value.Name}\" is not loaded.");
    }

    /// <summary>In load order; the last one holds what is kept across scenes.</summary>
    public static IReadOnlyList<Scene> All => [.. Stage.Open, Stage.Kept];

    private static State Stage => Session.State<State>();

    public static Scene? Find(string name) => Stage.Open.Find(scene => scene.Name == name);

    public static Scene CreateEmpty(string name)
    {
        var scene = new Scene(name, -1);
        Stage.Open.Add(scene);
        return scene;
    }

    /// <summary>0 is the boot scene, 1 the main scene.</summary>
    public static string NameOf(int number) => Numbered[number];

    public static void Load(int number) => Load(NameOf(number));

    /// <summary>Switches at the end of this frame, reading what the scene needs then and there.</summary>
    public static void Load(string name, SceneMode mode = SceneMode.Replace) => Begin(name, mode, activate: true, _ => Task.CompletedTask);

    /// <summary>Decodes what the scene needs on workers first. An unknown name is logged and gives no operation.</summary>
    public static SceneOperation? LoadAsync(string name, SceneMode mode = SceneMode.Replace, bool activate = true) =>
        Begin(name, mode, activate, address => Assets.PreloadAsync([address]));

    public static SceneOperation? UnloadAsync(Scene scene) =>
        scene.IsLoaded ? Enqueue(new SceneOperation(Task.CompletedTask, activate: true, () => Close(scene))) : null;

    /// <summary>Keeps an object with everything under it through scene switches. It becomes a root.</summary>
    public static void KeepAcrossScenes(SceneObject item) => Move(item, Stage.Kept);

    /// <summary>Makes an object a root of another scene.</summary>
    public static void Move(SceneObject item, Scene scene)
    {
        item.Placement.SetParent(null, keepWorldPose: true);
        if (item.Scene != scene)
        {
            item.Placement.Attach(null, scene);
        }
    }

    internal static string? AddressOf(string name) => Array.Find([Folder + name, name], Assets.Exists);

    internal static void CarryOutSwitches()
    {
        var pending = Stage.Pending;

        // What a new scene asks for while it wakes waits for the next frame.
        for (int i = 0, count = pending.Count; i < count; i++)
        {
            if (pending[i].IsDue)
            {
                pending[i].Finish();
                Things.CarryOutDestroys();
            }
        }

        pending.RemoveAll(static operation => operation.IsDone);
    }

    internal static void DestroyEverything()
    {
        foreach (var scene in All)
        {
            DestroyRoots(scene);
        }
    }

    private static SceneOperation? Begin(string name, SceneMode mode, bool activate, Func<string, Task> prepare)
    {
        if (AddressOf(name) is not { } address)
        {
            EngineLog.Error($"There is no scene \"{name}\".");
            return null;
        }

        return Enqueue(new SceneOperation(prepare(address), activate, () => Open(address, mode)));
    }

    private static SceneOperation Enqueue(SceneOperation operation)
    {
        Stage.Pending.Add(operation);
        return operation;
    }

    private static Scene Open(string address, SceneMode mode)
    {
        // Built first: when the document can't be read, the running scene stays.
        var document = Assets.Require<Document>(address);
        var roots = document.BuildScene();
        var scene = new Scene(document.Name, Array.IndexOf(Numbered, document.Name));
        var leaving = Stage.Open.ToArray();
        Stage.Open.Add(scene);
        if (mode == SceneMode.Replace)
        {
            Array.ForEach(leaving, old => Close(old));
        }

        foreach (var root in roots)
        {
            root.Placement.JoinQuietly(scene);
        }

        Lifecycle.Refresh([.. roots]);
        EngineLog.GuardEach(Stage.Loaded, listener => listener(scene, mode));

        return scene;
    }

    private static Scene Close(Scene scene)
    {
        if (!Stage.Open.Contains(scene))
        {
            return scene;
        }

        // First, so that what a destroy hook makes is not left running in a scene that is gone.
        if (Stage.Active == scene)
        {
            Stage.Active = Stage.Open.Find(other => other != scene) ?? CreateEmpty("");
        }

        DestroyRoots(scene);
        scene.IsLoaded = false;
        Stage.Open.Remove(scene);
        EngineLog.GuardEach(Stage.Unloaded, listener => listener(scene));

        return scene;
    }

    private static void DestroyRoots(Scene scene)
    {
        foreach (var root in scene.Roots)
        {
            Things.DestroyNow(root);
        }
    }

    private sealed class State
    {
        public Action<Scene, SceneMode>? Loaded;
        public Action<Scene>? Unloaded;

        public State() => Open = [Active];

        public Scene Active { get; set; } = new("", -1);

        public Scene Kept { get; } = new("Kept", -1);

        public List<Scene> Open { get; }

        public List<SceneOperation> Pending { get; } = [];
    }
}
