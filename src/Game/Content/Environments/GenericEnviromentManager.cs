/*
 * Spawns the places of a side story's day under one root object and switches them on or off
 * together. Enabling the component maps the root's children by name and shows them; Initialize
 * clears what stands, then spawns the listed places, while SpawnByType adds to them. Both hand
 * this object to EnvironmentSpawn as its host, which supplies templates and folders, and share one
 * dictionary of spawned places. The sealed classes at the end only fix the enumeration.
 */
namespace Game.Content.Environments;

/// <summary>A side story's spawner, whatever its enumeration.</summary>
public abstract class BaseEnviromentManager : Component
{
    /// <inheritdoc cref="EnviromentManager.Initialize"/>
    public abstract Task Initialize();

    /// <inheritdoc cref="EnviromentManager.ClearAllEnvironmentChildren"/>
    public abstract void ClearAllEnvironmentChildren();

    /// <inheritdoc cref="EnviromentManager.EnableAgain"/>
    public abstract Task EnableAgain();
}

/// <summary>Fills a side story's day with its places. Each goes into the child of the root that is named after its value.</summary>
public abstract class GenericEnviromentManager<T> : BaseEnviromentManager, IEnvironmentHost<T> where T : struct, Enum
{
    public required GenericEnviromentSO<T> enviromentDatabase;
    public SceneObject? environmentsParent;

    /// <summary>In the order in which they are loaded.</summary>
    public List<T> environmentsToSpawn = [];

    /// <summary>
    /// Case is ignored, so a child named "Highway_Patch_Straight" also serves the value
    /// highway_Patch_Straight.
    /// </summary>
    private readonly Dictionary<string, Placement> envParents = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<T, SceneObject> spawnedEnvironments = [];

    public override Task Initialize()
    {
        ClearAllEnvironmentChildren();
        // The spread copies the list into a new array, so changing the list later does not alter a
        // run that is under way.
        return SpawnEnvironments([.. environmentsToSpawn]);
    }

    public override void ClearAllEnvironmentChildren()
    {
        EnvironmentFolders.Show(environmentsParent, false);
        spawnedEnvironments.Clear();
    }

    public override Task EnableAgain()
    {
        EnvironmentFolders.Show(environmentsParent, true);
        return Task.CompletedTask;
    }

    /// <summary>Adds one place to those that stand.</summary>
    public Task SpawnByType(T type) => SpawnEnvironments([type]);

    ContentRef<SceneObject>? IEnvironmentHost<T>.TemplateOf(T type) => enviromentDatabase.GetPrefab(type);

    Placement? IEnvironmentHost<T>.FolderOf(T type)
    {
        if (envParents.TryGetValue(type.ToString(), out var folder))
        {
            return folder;
        }

        // Without a living root this ends in null, so the caller gets no folder at all.
        var root = environmentsParent.Alive();
        EngineLog.Warning($"[{GetType().Name}] No child named '{type}' under '{root?.Name ?? "<null>"}' "
            + "-- spawning it there instead of in its own folder. Rename the child to match the enum value exactly.");
        return root?.Placement;
    }

    protected override void OnEnabled()
    {
        MapParents();
        EnableAgain().Forget();
    }

    protected override void OnDisabled() => ClearAllEnvironmentChildren();

    private Task SpawnEnvironments(T[] types)
    {
        // Mapped again before each run, so children that were added or renamed since the component
        // was enabled are found.
        MapParents();
        return new EnvironmentSpawn<T>(this, spawnedEnvironments, SpawnWording.Generic).RunAsync(types);
    }

    private void MapParents()
    {
        // Emptied before the root is checked, so a missing root leaves no stale folders behind.
        envParents.Clear();
        if (environmentsParent.Alive() is not { } root)
        {
            EngineLog.Error($"[{GetType().Name}] environmentsParent is not assigned on '{Name}' "
                + "-- every environment will be instantiated at the scene root.");
            return;
        }

        foreach (var child in root.Placement.Children)
        {
            // The indexer lets the last of several children with the same name win, where Add
            // would throw.
            envParents[child.Name] = child;
        }
    }
}

public sealed class ArmyEnviromentManager : GenericEnviromentManager<ArmyEnvType>;

public sealed class LoveEnviromentManager : GenericEnviromentManager<LoveEnvType>;

public sealed class MainEnviromentManager : GenericEnviromentManager<MainEnvType>;

public sealed class PrisonEnviromentManager : GenericEnviromentManager<PrisonEnvType>;

public sealed class SavingRivirEnviromentManager : GenericEnviromentManager<SavingRivirEnvType>;
