namespace Game.Base.SceneAids;

/// <summary>Finds listed children by name. Of two with one name, the first counts.</summary>
public sealed class ChildManager : Component
{
    public List<SceneObject?> debugChildList = [];

    private readonly Dictionary<string, SceneObject> childCache = [];

    public SceneObject? GetChildByID(string id)
    {
        if (childCache.Count == 0)
        {
            RebuildDictionary();
        }

        return childCache.GetValueOrDefault(id).Alive();
    }

    /// <summary>Lists the direct children instead of what was authored.</summary>
    public void MapAllChildren()
    {
        debugChildList = [.. Placement.Children.Select(child => child.Owner).DistinctBy(child => child.Name)];
        RebuildDictionary();
        EngineLog.Info(Invariant($"Indexed {childCache.Count} children."));
    }

    public void RebuildDictionary()
    {
        childCache.Clear();
        foreach (var child in debugChildList)
        {
            if (child != null)
            {
                childCache.TryAdd(child.Name, child);
            }
        }
    }
}
