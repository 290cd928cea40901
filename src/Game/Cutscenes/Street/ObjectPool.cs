namespace Buildings;

/// <summary>Copies of one template that are used again instead of destroyed. A copy is free while it is inactive.</summary>
public sealed class ObjectPool<T> where T : Component
{
    private readonly T _prefab;
    private readonly Placement _parent;
    private readonly List<T> _pool = [];

    public ObjectPool(T prefab, int initialSize, Placement parent)
    {
        _prefab = prefab;
        _parent = parent;
        for (var i = 0; i < initialSize; i++)
        {
            CreateNewInstance();
        }
    }

    public T CreateNewInstance()
    {
        var instance = Things.Clone(_prefab, _parent);
        instance.Owner.SetActive(false);
        _pool.Add(instance);
        return instance;
    }

    /// <summary>The first free copy, or a new one, placed in the world and activated.</summary>
    public T Get(Vector3 position, Quaternion rotation)
    {
        var instance = _pool.Find(item => item != null && !item.Owner.ActiveInTree) ?? CreateNewInstance();
        instance.Placement.SetPose(position, rotation);
        instance.Owner.SetActive(true);
        return instance;
    }

    public void ReturnToPool(T? item) => item.Alive()?.Owner.SetActive(false);

    public void Clear()
    {
        _pool.ForEach(item => Things.Destroy(item.Owner));
        _pool.Clear();
    }
}
