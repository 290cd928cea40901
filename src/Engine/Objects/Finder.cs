namespace Engine.Objects;

/// <summary>
/// Searches the scenes in load order, depth first. Templates and marked objects never count, inactive ones only when asked.
/// These walk the tree: keep what they find instead of asking every frame.
/// </summary>
public static class Finder
{
    /// <summary>An active object by name, or by a path such as "Card/Title" that may begin at any depth.</summary>
    public static SceneObject? FindActive(string path) => Named(path, inactive: false).FirstOrDefault();

    /// <summary>Every object with this name, or at the end of this path.</summary>
    public static IEnumerable<SceneObject> Named(string path, bool inactive)
    {
        var names = path.Split('/');
        return Objects(inactive).Where(item => EndsWith(item.Placement, names));
    }

    public static SceneObject? WithTag(string tag) => Objects(inactive: false).FirstOrDefault(item => item.Tag == tag);

    public static T? First<T>(bool inactive = false) where T : class => ComponentsOf<T>(Objects(inactive)).FirstOrDefault();

    public static List<T> All<T>(bool inactive = false) where T : class => [.. ComponentsOf<T>(Objects(inactive))];

    /// <summary>The first on this object or under it. The object's own switch is not looked at.</summary>
    public static T? InChildren<T>(this SceneObject root, bool inactive = false) where T : class =>
        ComponentsOf<T>(Walk(root, inactive)).FirstOrDefault();

    public static List<T> AllInChildren<T>(this SceneObject root, bool inactive = false) where T : class =>
        [.. ComponentsOf<T>(Walk(root, inactive))];

    /// <summary>The nearest on this object or above it.</summary>
    public static T? InParents<T>(this SceneObject start, bool inactive = false) where T : class
    {
        for (var placement = start.Placement; placement != null; placement = placement.Parent)
        {
            if ((inactive || placement.Owner.ActiveInTree) && placement.Owner.Get<T>() is { } found)
            {
                return found;
            }
        }

        return null;
    }

    /// <summary>Every object of every scene.</summary>
    public static IEnumerable<SceneObject> Objects(bool inactive) =>
        Scenes.All.SelectMany(scene => scene.Roots).Where(root => Counts(root, inactive)).SelectMany(root => Walk(root, inactive));

    /// <summary>The object itself, then everything under it.</summary>
    public static IEnumerable<SceneObject> Walk(this SceneObject root, bool inactive)
    {
        var waiting = new Stack<SceneObject>([root]);
        while (waiting.TryPop(out var item))
        {
            yield return item;
            var children = item.Placement.ChildList;
            for (var i = children.Count - 1; i >= 0; i--)
            {
                if (Counts(children[i].Owner, inactive))
                {
                    waiting.Push(children[i].Owner);
                }
            }
        }
    }

    private static bool Counts(SceneObject item, bool inactive) => !item.IsMarked && (inactive || item.ActiveSelf);

    private static IEnumerable<T> ComponentsOf<T>(IEnumerable<SceneObject> objects) =>
        objects.SelectMany(item => item.Components).Where(component => !component.IsMarked).OfType<T>();

    private static bool EndsWith(Placement? placement, ReadOnlySpan<string> names) =>
        names.IsEmpty || (placement != null && placement.Name == names[^1] && EndsWith(placement.Parent, names[..^1]));
}
