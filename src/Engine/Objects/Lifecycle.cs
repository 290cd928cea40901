namespace Engine.Objects;

/// <summary>Wakes, enables, disables and destroys parts of the tree: depth first, parents before children.</summary>
internal static class Lifecycle
{
    /// <summary>Follows a change of switch or parent. Objects that are given together all wake before any is enabled.</summary>
    public static void Refresh(params ReadOnlySpan<SceneObject> roots)
    {
        // Listed before any hook runs, since a hook may move an object to where a walk has already been.
        List<SceneObject>? changed = null;
        foreach (var root in roots)
        {
            UpdateActivity(root, ref changed);
        }

        changed?.ForEach(static item => ForComponents(item, Wake));
        changed?.ForEach(static item => ForComponents(item, Settle));
    }

    /// <summary>Starts a component that was added to an object.</summary>
    public static void Start(Component component)
    {
        Wake(component);
        Settle(component);
    }

    public static void RefreshLive(Component component)
    {
        var live = component is { IsAwake: true, IsWaking: false, On: true, HasEnded: false, Owner.ActiveInTree: true };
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
        Visit(root, Settle);
        Visit(root, static component => component.End());
        root.Placement.Leave();
        Visit(root, static component => component.IsDestroyed = component.Owner.IsDestroyed = true);
    }

    private static void Wake(Component component)
    {
        if (!component.IsAwake && !component.IsMarked && component.Owner.ActiveInTree)
        {
            component.IsAwake = component.IsWaking = true;
            component.Run(static waking => waking.OnWake());
        }
    }

    private static void Settle(Component component)
    {
        component.IsWaking = false;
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

    private static void UpdateActivity(SceneObject item, ref List<SceneObject>? changed)
    {
        var placement = item.Placement;
        var active = item.ActiveSelf && !item.IsDestroyed
            && (placement.Parent is { } parent ? parent.Owner.ActiveInTree : placement.RootScene is not null);
        if (active == item.ActiveInTree)
        {
            return;
        }

        item.ActiveInTree = active;
        (changed ??= []).Add(item);
        foreach (var child in placement.ChildList)
        {
            UpdateActivity(child.Owner, ref changed);
        }
    }

    // Hooks may add and remove components and children, so these two walk copies.
    private static void ForComponents(SceneObject item, Action<Component> action) => Array.ForEach([.. item.Components], action);

    private static void Visit(SceneObject item, Action<Component> action)
    {
        ForComponents(item, action);
        foreach (var child in item.Placement.ChildList.ToArray())
        {
            Visit(child.Owner, action);
        }
    }
}
