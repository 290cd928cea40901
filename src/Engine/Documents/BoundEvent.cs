namespace Engine.Documents;

/// <summary>
/// An event whose listeners documents can name. Bound calls run first, in document order, then run-time listeners in the
/// order added. A listener that throws ends the run and reaches the invoker.
/// </summary>
public abstract class BoundEventBase
{
    private BoundCall[] _bound = [];

    private protected BoundEventBase()
    {
    }

    public IReadOnlyList<BoundCall> Bound => _bound;

    /// <summary>The type of the value that the event passes, if any.</summary>
    public abstract Type? ArgumentType { get; }

    public void Bind(BoundCall call) => _bound = [.. _bound, call];

    internal void TakeBoundCalls(BoundEventBase? other) => _bound = other?._bound ?? [];

    internal BoundEventBase CopyBoundCalls(Func<Thing, Thing> remap)
    {
        var copy = (BoundEventBase)AuthoredShape.Of(GetType()).Create();
        copy._bound = Array.ConvertAll(_bound, call => call.Remap(remap));
        return copy;
    }

    private protected void InvokeBound(object? eventValue)
    {
        foreach (var call in _bound)
        {
            call.Invoke(eventValue, ArgumentType);
        }
    }
}

/// <inheritdoc cref="BoundEventBase"/>
public sealed class BoundEvent : BoundEventBase
{
    private Action[] _listeners = [];

    public override Type? ArgumentType => null;

    public void Add(Action listener) => _listeners = [.. _listeners, listener];

    /// <summary>Removes every equal listener, so that "remove, then add" attaches once.</summary>
    public void Remove(Action listener) => _listeners = Array.FindAll(_listeners, other => other != listener);

    /// <summary>Removes the run-time listeners; bound calls stay.</summary>
    public void RemoveAll() => _listeners = [];

    public void Invoke()
    {
        var listeners = _listeners;
        InvokeBound(null);
        foreach (var listener in listeners)
        {
            listener();
        }
    }

    /// <summary>The same bound calls, without the run-time listeners.</summary>
    internal BoundEvent Copy() => (BoundEvent)CopyBoundCalls(static thing => thing);
}

/// <inheritdoc cref="BoundEventBase"/>
public sealed class BoundEvent<T> : BoundEventBase
{
    private Action<T>[] _listeners = [];

    public override Type? ArgumentType => typeof(T);

    public void Add(Action<T> listener) => _listeners = [.. _listeners, listener];

    /// <inheritdoc cref="BoundEvent.Remove"/>
    public void Remove(Action<T> listener) => _listeners = Array.FindAll(_listeners, other => other != listener);

    /// <inheritdoc cref="BoundEvent.RemoveAll"/>
    public void RemoveAll() => _listeners = [];

    public void Invoke(T value)
    {
        var listeners = _listeners;
        if (Bound.Count > 0)
        {
            InvokeBound(value);
        }

        foreach (var listener in listeners)
        {
            listener(value);
        }
    }
}
