namespace Kestrum.Pools;

/// <summary>Keeps returned elements for the next taker.</summary>
public abstract class BaseObjectPool<T> where T : class
{
    private readonly Stack<T> _stack = new();
    private readonly List<T> _objectsInUse = [];

    /// <summary>The elements alive, in use or not.</summary>
    public int Count { get; private set; }

    /// <summary>Elements returned beyond this many are destroyed; 0 sets no limit.</summary>
    public uint MaximumInactiveElements { get; set; }

    public int Active => _objectsInUse.Count;

    public int Inactive => _stack.Count;

    /// <summary>None only when the pool can't make elements.</summary>
    public T? Get()
    {
        T? element;
        while (_stack.TryPop(out element) && element.Alive() is null)
        {
            Count--;
        }

        element ??= CreateCounted();
        if (element is not null)
        {
            _objectsInUse.Add(element);
            OnTaken(element);
        }

        return element;
    }

    /// <summary>An element that is not in use is ignored.</summary>
    public void Release(T element)
    {
        if (!_objectsInUse.Remove(element))
        {
            return;
        }

        if (MaximumInactiveElements != 0 && Inactive >= MaximumInactiveElements)
        {
            DestroyCounted(element);
            return;
        }

        OnReturned(element);
        _stack.Push(element);
    }

    /// <summary>Creates elements until so many are inactive.</summary>
    public void Populate(int size)
    {
        while (Inactive < size && CreateCounted() is { } element)
        {
            _stack.Push(element);
        }
    }

    /// <summary>Destroys the inactive elements.</summary>
    public void Clear()
    {
        while (_stack.TryPop(out var element))
        {
            DestroyCounted(element);
        }
    }

    protected abstract T? Create();

    protected abstract void Destroy(T element);

    protected virtual void OnTaken(T element)
    {
    }

    protected virtual void OnReturned(T element)
    {
    }

    private T? CreateCounted()
    {
        var element = Create();
        Count += element is null ? 0 : 1;
        return element;
    }

    private void DestroyCounted(T element)
    {
        Count--;
        Destroy(element);
    }
}

/// <summary>A pool of plain objects.</summary>
public sealed class ObjectPool<T> : BaseObjectPool<T> where T : class
{
    private readonly Func<T> _creator;
    private readonly Action<T>? _destructor;
    private readonly Action<T>? _resetter;

    public ObjectPool(Func<T> creator, Action<T>? destructor = null, Action<T>? resetter = null, int initialSize = 0)
    {
        _creator = creator;
        _destructor = destructor;
        _resetter = resetter;
        Populate(initialSize);
    }

    protected override T Create() => _creator();

    protected override void Destroy(T element) => _destructor?.Invoke(element);

    protected override void OnReturned(T element) => _resetter?.Invoke(element);
}

/// <summary>A pool of components that all sit on one object, which the pool makes and owns.</summary>
public sealed class ComponentObjectPool<T> : BaseObjectPool<T> where T : Component
{
    private SceneObject? _holder;

    protected override T Create() => (_holder = _holder.Alive() ?? new SceneObject($"{typeof(T).Name} pool")).Add<T>();

    protected override void Destroy(T element) => Things.Destroy(element);
}
