/*
 * Makes, attaches and destroys the clones for BaseObjectPool, which does the counting and reuse.
 * The constructor settles on the template; Create clones it, and Destroy removes the clone's whole
 * object, also when T is a component on it. Parent and the callbacks are set by object
 * initializer, after the constructor, which makes no clones itself.
 */
namespace Kestrum.Pools;

/// <summary>A pool of clones of a template. Without a usable template it reports to <see cref="Exceptions"/> and stays empty.</summary>
public abstract class BasePrefabObjectPool<T> : BaseObjectPool<T> where T : Thing
{
    private readonly T? _prefab;

    protected BasePrefabObjectPool(SceneObject? prefab, string? resourcePath)
    {
        prefab = prefab.Alive();
        // The prefab itself when T is SceneObject, otherwise its component of type T.
        _prefab = prefab as T ?? prefab?.Get<T>();
        if (_prefab == null)
        {
            Exceptions.Throw(new ArgumentException(
                prefab != null ? $"The prefab \"{prefab.Name}\" has no {typeof(T).Name}."
                : resourcePath is null ? "PrefabObjectPool requires prefab that is not a null reference."
                : $"Resource Load Exception. The resource under {resourcePath} can't be found!"));
        }
    }

    public Placement? Parent { get; init; }

    /// <summary>Off: a clone keeps the template's size in the world, whatever the parent's scale.</summary>
    public bool UsePrefabScale { get; init; } = true;

    public Action<T>? ObjectCreated { get; init; }

    public Action<T>? WillDestroyObject { get; init; }

    public Action<T>? ObjectTaken { get; init; }

    /// <summary>
    /// Not called for an element beyond MaximumInactiveElements: Release destroys that one straight
    /// away.
    /// </summary>
    public Action<T>? ObjectReturned { get; init; }

    protected override T? Create()
    {
        if (_prefab == null)
        {
            // Null goes out through Get and ends the loop in Populate.
            return null;
        }

        // With UsePrefabScale off, the clone is made without a parent and attached afterwards, so
        // that keepWorldPose can hold on to the template's size.
        var clone = Things.Clone(_prefab, UsePrefabScale ? Parent : null);
        if (!UsePrefabScale)
        {
            ObjectOf(clone).Placement.SetParent(Parent, keepWorldPose: true);
        }

        ObjectCreated?.Invoke(clone);
        return clone;
    }

    protected override void Destroy(T element)
    {
        WillDestroyObject?.Invoke(element);
        Things.Destroy(ObjectOf(element));
    }

    protected override void OnTaken(T element) => ObjectTaken?.Invoke(element);

    protected override void OnReturned(T element) => ObjectReturned?.Invoke(element);

    /// <summary>
    /// The cast holds because PrefabObjectPool and its generic form use only SceneObject or a
    /// Component as T.
    /// </summary>
    private static SceneObject ObjectOf(Thing element) => element is Component component ? component.Owner : (SceneObject)element;
}

public sealed class PrefabObjectPool : BasePrefabObjectPool<SceneObject>
{
    public PrefabObjectPool(SceneObject? prefab) : base(prefab, null)
    {
    }

    /// <summary>
    /// The path is passed on only for the error message.
    /// </summary>
    public PrefabObjectPool(string resourcePath) : base(Packaged.Load<SceneObject>(resourcePath), resourcePath)
    {
    }
}

/// <summary>Hands out one component of each clone.</summary>
public sealed class PrefabObjectPool<T> : BasePrefabObjectPool<T> where T : Component
{
    public PrefabObjectPool(SceneObject? prefab) : base(prefab, null)
    {
    }

    public PrefabObjectPool(string resourcePath) : base(Packaged.Load<SceneObject>(resourcePath), resourcePath)
    {
    }
}
