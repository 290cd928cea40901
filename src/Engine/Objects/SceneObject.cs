namespace Engine.Objects;

/// <summary>A named node of a scene's tree that carries components.</summary>
public sealed class SceneObject : Thing
{
    private readonly List<Component> _components = [];
    private bool _activeSelf = true;
    private bool _isBeingDestroyed;

    /// <summary>Makes an active object under the parent, or at the root of the active scene.</summary>
    public SceneObject(string name, Placement? parent = null)
        : this(name, components: 2)
    {
        Placement.Attach(parent.Alive(), parent == null ? Scenes.Active : null);
    }

    private SceneObject(string name, int components)
    {
        Name = name;
        Placement = new Placement { Owner = this };
        _components.Capacity = components;
        _components.Add(Placement);
    }

    public Placement Placement { get; }

    public string Tag { get; set; } = "";

    /// <summary>0 to 31; see <see cref="Layers"/>.</summary>
    public int Layer { get; set; }

    /// <summary>The object's own switch. Switching it on wakes and enables what has become active, inside the call.</summary>
    public bool ActiveSelf
    {
        get => _activeSelf;
        set
        {
            if (_activeSelf != value)
            {
                _activeSelf = value;
                Lifecycle.Refresh(this);
                Placement.Parent.Alive()?.TellChildrenChanged();
            }
        }
    }

    /// <summary>Whether the object is in a scene, and it and all above it are switched on.</summary>
    public bool ActiveInTree { get; internal set; }

    /// <summary>None for a template, which stands outside all scenes and never wakes.</summary>
    public Scene? Scene => Placement.Root.RootScene;

    /// <summary>In the order added; the first is the placement.</summary>
    public IReadOnlyList<Component> Components => _components;

    /// <summary>The names from the root down to here, joined by "/".</summary>
    public string Path => Placement.Parent is { } parent ? $"{parent.Owner.Path}/{Name}" : Name;

    /// <summary>Makes an object outside all scenes. Nothing on or under it wakes until it is given a parent in one.</summary>
    public static SceneObject Detached(string name) => new(name, components: 4);

    /// <summary>The method form of <see cref="ActiveSelf"/>, for bound calls and <c>?.</c>.</summary>
    public void SetActive(bool active) => ActiveSelf = active;

    /// <summary>Adds a component, and before it those that it needs. On an active object it wakes inside this call.</summary>
    public T Add<T>() where T : Component => (T)Add(typeof(T));

    public Component Add(Type type)
    {
        foreach (var need in AuthoredShape.Of(type).Needs)
        {
            if (Get(need) == null)
            {
                Add(need);
            }
        }

        var component = AddBare(type);
        Lifecycle.Start(component);
        return component;
    }

    /// <summary>The first component that is a <typeparamref name="T"/>, which may be an interface.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in _components)
        {
            if (component is T found)
            {
                return found;
            }
        }

        return null;
    }

    public Component? Get(Type type) => _components.Find(type.IsInstanceOfType);

    public T GetOrAdd<T>() where T : Component => Get<T>().Alive() ?? Add<T>();

    /// <summary>A component that the object is authored to have; its absence is an error that names both.</summary>
    public T Require<T>() where T : class => Get<T>() ?? throw new InvalidOperationException($"\"{Path}\" has no {typeof(T).Name}.");

    internal Component AddBare(Type type)
    {
        var component = (Component)Activator.CreateInstance(type, nonPublic: true)!; // Null only for nullable value types.
        component.Owner = this;
        component.IsMarked = IsMarked;
        _components.Add(component);
        return component;
    }

    internal void Remove(Component component) => _components.Remove(component);

    internal override void Mark()
    {
        if (IsMarked)
        {
            return;
        }

        IsMarked = true;
        _components.ForEach(static component => component.IsMarked = true);
        Placement.ChildList.ForEach(static child => child.Owner.Mark());
        if (Placement.Parent is { IsMarked: false } parent)
        {
            parent.TellChildrenChanged();
        }
    }

    internal override void CarryOutDestroy()
    {
        if (!_isBeingDestroyed)
        {
            _isBeingDestroyed = true;
            Lifecycle.Destroy(this);
        }
    }
}
