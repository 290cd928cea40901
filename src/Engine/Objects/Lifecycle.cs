namespace Engine.Objects;

/// <summary>Wakes, enables, disables and destroys parts of the tree: depth first, parents before children.</summary>
internal static class Lifecycle
{
    /// <summary>Follows a change of an object's switch or parent.</summary>
    public static void Refresh(SceneObject root)
    {
        if (!UpdateActivity(root))
        {
            return;
        }

        if (root.ActiveInTree)
        {
            Visit(root, Wake, onlyActive: true);
        }

        Visit(root, Settle, onlyActive: false);
    }

    /// <summary>Starts a scene's roots together, so that all its singletons exist before anything is enabled.</summary>
    public static void Start(IReadOnlyList<SceneObject> roots)
    {
        foreach (var root in roots)
        {
            UpdateActivity(root);
        }

        foreach (var root in roots)
        {
            Visit(root, Wake, onlyActive: true);
        }

        foreach (var root in roots)
        {
            Visit(root, RefreshLive, onlyActive: true);
        }
    }

    public static void Wake(Component component)
    {
        if (!component.IsAwake && !component.IsMarked && component.Owner.ActiveInTree)
        {
            component.Run(static waking =>
            {
                waking.IsAwake = true;
                waking.OnWake();
            });
        }
    }

    public static void RefreshLive(Component component)
    {
        var live = component is { IsAwake: true, On: true, HasEnded: false, Owner.ActiveInTree: true };
        if (live == component.IsLive || (live && component.IsMarked))
        {
            return;
        }

        component.IsLive = live;
        if (live)
        {
            Session.State<ComponentScheduler>().Admit(component);
            component.Run(static enabled => enabled.OnEnabled());
        }
        else
        {
            component.Run(static disabled => disabled.OnDisabled());
        }
    }

    public static void Destroy(SceneObject root)
    {
        // All hooks run while the whole part still reads as alive, so that they can reach each other.
        Deactivate(root);
        Visit(root, Settle, onlyActive: false);
        Visit(root, static component => component.End(), onlyActive: false);
        root.Placement.Leave();
        Visit(root, static component => component.IsDestroyed = component.Owner.IsDestroyed = true, onlyActive: false);
    }

    private static void Settle(Component component)
    {
        if (!component.Owner.ActiveInTree)
        {
            component.StopRoutines();
        }

        RefreshLive(component);
    }

    private static void Deactivate(SceneObject root)
    {
        root.ActiveInTree = false;
        root.Placement.ChildList.ForEach(static child => Deactivate(child.Owner));
    }

    private static bool UpdateActivity(SceneObject item)
    {
        var placement = item.Placement;
        var active = item.ActiveSelf && !item.IsDestroyed
            && (placement.Parent is { } parent ? parent.Owner.ActiveInTree : placement.RootScene is not null);
        if (active == item.ActiveInTree)
        {
            return false;
        }

        item.ActiveInTree = active;
        placement.ChildList.ForEach(static child => UpdateActivity(child.Owner));
        return true;
    }

    // Hooks may change the tree, so each level is copied first, and a child's flag is read only when it is reached.
    private static void Visit(SceneObject item, Action<Component> action, bool onlyActive)
    {
        if (onlyActive && !item.ActiveInTree)
        {
            return;
        }

        foreach (var component in item.Components.ToArray())
        {
            action(component);
        }

        foreach (var child in item.Placement.ChildList.ToArray())
        {
            Visit(child.Owner, action, onlyActive);
        }
    }
}
