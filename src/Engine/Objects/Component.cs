using System.Collections;

namespace Engine.Objects;

/// <summary>Sorts first runs and the frame, late and fixed hooks: low first, ties by creation. It does not sort waking.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class RunOrderAttribute(int order) : Attribute
{
    public int Order { get; } = order;
}

/// <summary>A component that is added first when the object lacks it.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class NeedsAttribute(Type type) : Attribute
{
    public Type Type { get; } = type;
}

/// <summary>
/// A behaviour on a scene object. Documents fill its authored members (see <see cref="AuthoredAttribute"/>) before it wakes,
/// so a setter must work on a sleeping component. A hook that throws is logged, and the component stays on.
/// </summary>
public abstract class Component : Thing
{
    private bool _on = true;
    private bool _hasRoutines;
    private CancellationTokenSource? _life;

    public SceneObject Owner { get; internal set; } = null!; // Set by the object right after construction.

    public Placement Placement => Owner.Placement;

    /// <summary>The name of the object.</summary>
    [NotAuthored]
    public sealed override string Name
    {
        get => Owner.Name;
        set => Owner.Name = value;
    }

    /// <summary>The component's own switch. Off, it still wakes and its routines go on, but it gets no frames.</summary>
    public bool On
    {
        get => _on;
        set
        {
            _on = value;
            Lifecycle.RefreshLive(this);
        }
    }

    public bool IsAwake { get; internal set; }

    /// <summary>True between <see cref="OnEnabled"/> and <see cref="OnDisabled"/>.</summary>
    public bool IsLive { get; internal set; }

    /// <summary>Fires when the component is destroyed.</summary>
    public CancellationToken LifeToken => HasEnded ? new CancellationToken(canceled: true) : (_life ??= new()).Token;

    /// <summary>It has woken, and waits to be enabled until all that came with it has too.</summary>
    internal bool IsWaking { get; set; }

    internal bool HadFirstFrame { get; set; }

    internal bool HasEnded { get; private set; }

    /// <summary>Runs the first step inside this call. On an inactive object the routine is refused with a warning.</summary>
    public Routine StartRoutine(IEnumerator steps)
    {
        _hasRoutines = true;
        return Session.State<RoutineScheduler>().Start(this, steps);
    }

    /// <summary>Also stops the routine that it waits in. None, or one that has ended, is fine.</summary>
    public void StopRoutine(Routine? routine) => routine?.Stop();

    public void StopRoutine(IEnumerator steps) => Session.State<RoutineScheduler>().Stop(routine => routine.Steps == steps);

    public void StopRoutines()
    {
        if (_hasRoutines)
        {
            _hasRoutines = false;
            Session.State<RoutineScheduler>().Stop(routine => ReferenceEquals(routine.Starter, this));
        }
    }

    /// <summary>Runs an action after so many seconds of game time, even on an inactive object, but not on a destroyed one.</summary>
    public void CallAfter(double seconds, Action action) =>
        Session.State<DelayedCalls>().Add(this, action.Method.Name, action, seconds, null);

    /// <summary>As <see cref="CallAfter(double, Action)"/>, for a method that data names; optionally again and again.</summary>
    public void CallAfter(double seconds, string method, double? every = null) =>
        Session.State<DelayedCalls>().Add(this, method, () => NamedCall.Invoke(this, method, nonPublic: true), seconds, every);

    public void CancelCalls() => Session.State<DelayedCalls>().Cancel(this, null);

    public void CancelCalls(string method) => Session.State<DelayedCalls>().Cancel(this, method);

    /// <summary>Once, when the object is first active in the tree, before any <see cref="OnEnabled"/> of what came with it.</summary>
    protected internal virtual void OnWake() { }

    protected internal virtual void OnEnabled() { }

    /// <summary>Once, at the next first-run step after being enabled, and before it is first drawn.</summary>
    protected internal virtual void OnFirstFrame() { }

    protected internal virtual void OnFixedStep() { }

    protected internal virtual void OnFrame() { }

    /// <summary>After animators, timelines and the first layout.</summary>
    protected internal virtual void OnLateFrame() { }

    protected internal virtual void OnDisabled() { }

    /// <summary>Runs even for a component that never woke.</summary>
    protected internal virtual void OnDestroyed() { }

    /// <summary>The object's UI rectangle has a new size.</summary>
    protected internal virtual void OnSizeChanged() { }

    /// <summary>A timeline track has written fields of this component.</summary>
    protected internal virtual void OnFieldsDriven() { }

    /// <summary>The object, or one above it, has a new parent. Only for components that have woken.</summary>
    protected internal virtual void OnParentChanged() { }

    /// <summary>A direct child came, went, moved, was marked or was switched. Only for components that have woken.</summary>
    protected internal virtual void OnChildrenChanged() { }

    protected internal virtual void OnPaused(bool paused) { }

    protected internal virtual void OnFocusChanged(bool focused) { }

    protected internal virtual void OnQuitting() { }

    /// <summary>Calls a hook and logs what it throws.</summary>
    internal void Run(Action<Component> hook)
    {
        try
        {
            hook(this);
        }
        catch (Exception failure)
        {
            EngineLog.Exception(failure);
        }
    }

    internal void End()
    {
        if (!HasEnded)
        {
            HasEnded = true;
            Lifecycle.RefreshLive(this);
            StopRoutines();
            Run(static component => component.OnDestroyed());
            Run(static component => component._life?.Cancel());
        }
    }

    internal override void CarryOutDestroy()
    {
        End();
        IsDestroyed = true;
        Owner.Remove(this);
    }
}
