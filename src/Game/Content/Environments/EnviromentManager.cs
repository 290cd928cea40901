namespace Game.Content.Environments;

/// <summary>Fills a day of the main story with its places. Each goes into the child of the root that is named after its value.</summary>
public sealed class EnviromentManager : Component, IEnvironmentHost<EnvTYPE>
{
    public required EnviromentSO enviromentDatabase;
    public required SceneObject environmentsParent;

    /// <summary>In the order in which they are loaded.</summary>
    public List<EnvTYPE> environmentsToSpawn = [];

    private readonly Dictionary<EnvTYPE, Placement> envParents = [];
    private readonly Dictionary<EnvTYPE, SceneObject> spawnedEnvironments = [];

    /// <summary>Hides what is there and spawns the day's list. What can't be loaded is logged and left out.</summary>
    public Task Initialize()
    {
        ClearAllEnvironmentChildren();
        return SpawnEnvironment([.. environmentsToSpawn]);
    }

    /// <summary>Hides and forgets; nothing is destroyed.</summary>
    public void ClearAllEnvironmentChildren()
    {
        EnvironmentFolders.Show(environmentsParent, false);
        spawnedEnvironments.Clear();
    }

    /// <summary>Complete on return.</summary>
    public Task EnableAgain()
    {
        EnvironmentFolders.Show(environmentsParent, true);
        return Task.CompletedTask;
    }

    ContentRef<SceneObject>? IEnvironmentHost<EnvTYPE>.TemplateOf(EnvTYPE type) => enviromentDatabase.GetPrefab(type);

    Placement IEnvironmentHost<EnvTYPE>.FolderOf(EnvTYPE type) => envParents.GetValueOrDefault(type) ?? environmentsParent.Placement;

    protected override void OnEnabled()
    {
        MapParents();
        EnableAgain().Forget();
    }

    protected override void OnDisabled() => ClearAllEnvironmentChildren();

    private Task SpawnEnvironment(EnvTYPE[] types)
    {
        MapParents();
        return new EnvironmentSpawn<EnvTYPE>(this, spawnedEnvironments, SpawnWording.Main).RunAsync(types);
    }

    private void MapParents()
    {
        foreach (var child in environmentsParent.Placement.Children)
        {
            if (Enum.TryParse(child.Name, ignoreCase: true, out EnvTYPE type))
            {
                envParents[type] = child;
            }
            else
            {
                EngineLog.Warning($"Child '{child.Name}' does not match any EnvTYPE enum.");
            }
        }
    }
}
