namespace Engine.Objects;

/// <summary>Where an object stands: in the tree, and in space relative to its parent.</summary>
public sealed class Placement : Component
{
    private Vector3 _localPosition;
    private Quaternion _localRotation = Quaternion.Identity;
    private Vector3 _localScale = Vector3.One;
    private Matrix4x4 _toWorld;
    private bool _isStale = true;

    internal Placement()
    {
    }

    public Placement? Parent { get; private set; }

    public Placement Root => Parent is { } parent ? parent.Root : this;

    /// <summary>Marked children keep their numbers until the end of the frame. Loop by index where allocation matters.</summary>
    public IReadOnlyList<Placement> Children => ChildList;

    /// <summary>The number among the parent's children; setting it moves the object there.</summary>
    [NotAuthored]
    public int ChildIndex
    {
        get => Siblings?.IndexOf(this) ?? 0;
        set
        {
            if (Siblings is { } siblings && siblings.Remove(this))
            {
                siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
                Parent.Alive()?.TellChildrenChanged();
            }
        }
    }

    public Vector3 LocalPosition
    {
        get => _localPosition;
        set => SetLocal(value, _localRotation, _localScale);
    }

    public Quaternion LocalRotation
    {
        get => _localRotation;
        set => SetLocal(_localPosition, value, _localScale);
    }

    public Vector3 LocalScale
    {
        get => _localScale;
        set => SetLocal(_localPosition, _localRotation, value);
    }

    [NotAuthored]
    public Vector3 LocalEuler
    {
        get => LocalRotation.ToEuler();
        set => LocalRotation = Rotations.Euler(value);
    }

    [NotAuthored]
    public Vector3 Position
    {
        get => ToWorld.Translation;
        set => LocalPosition = Parent is { } parent ? parent.PointFromWorld(value) : value;
    }

    [NotAuthored]
    public Quaternion Rotation
    {
        get => Parent is { } parent ? parent.Rotation * _localRotation : _localRotation;
        set => LocalRotation = Parent is { } parent ? Quaternion.Inverse(parent.Rotation) * value : value;
    }

    [NotAuthored]
    public Vector3 Euler
    {
        get => Rotation.ToEuler();
        set => Rotation = Rotations.Euler(value);
    }

    /// <summary>The product of all scales from the root down; exact unless a turned object stands under an unevenly scaled one.</summary>
    public Vector3 WorldScale => Parent is { } parent ? parent.WorldScale * _localScale : _localScale;

    public Vector3 Forward => Rotation.Turn(Vector3.UnitZ);

    public Vector3 Right => Rotation.Turn(Vector3.UnitX);

    public Vector3 Up => Rotation.Turn(Vector3.UnitY);

    /// <summary>From this object's space into the world, for row vectors. Computed when read after a change.</summary>
    public ref readonly Matrix4x4 ToWorld
    {
        get
        {
            if (_isStale)
            {
                var local = Matrix4x4.CreateScale(_localScale) * Matrix4x4.CreateFromQuaternion(_localRotation);
                local.Translation = _localPosition;
                _toWorld = Parent is { } parent ? local * parent.ToWorld : local;
                _isStale = false;
            }

            return ref _toWorld;
        }
    }

    /// <summary>Rises with each change of the local values, for those who keep something derived from them.</summary>
    public int Version { get; private set; }

    /// <summary>Rises whenever an object comes, goes or moves anywhere below this one.</summary>
    internal int TreeVersion { get; private set; }

    internal List<Placement> ChildList { get; } = [];

    /// <summary>Set only on the roots of a scene.</summary>
    internal Scene? RootScene { get; private set; }

    private List<Placement>? Siblings => Parent is { } parent ? parent.ChildList : RootScene?.RootList;

    public void SetLocal(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        if (position != _localPosition || rotation != _localRotation || scale != _localScale)
        {
            _localPosition = position;
            _localRotation = rotation;
            _localScale = scale;
            Version++;
            MakeStale();
        }
    }

    public void SetPose(Vector3 position, Quaternion rotation)
    {
        Position = position;
        Rotation = rotation;
    }

    /// <summary>Makes this the last child of the parent; with none, a root of its scene. Keeps the local values unless asked.</summary>
    public void SetParent(Placement? parent, bool keepWorldPose = false)
    {
        if (parent == Parent)
        {
            return;
        }

        if (parent != null && parent.IsWithin(this))
        {
            throw new InvalidOperationException($"\"{Owner.Path}\" can't be put under itself.");
        }

        var (position, rotation, scale) = (Position, Rotation, WorldScale);
        Attach(parent.Alive(), parent == null ? Owner.Scene : null);
        if (keepWorldPose)
        {
            SetPose(position, rotation);
            var outer = Parent is { } above ? above.WorldScale : Vector3.One;
            LocalScale = outer.X * outer.Y * outer.Z == 0f ? scale : scale / outer;
        }
    }

    public void MoveToFront() => ChildIndex = int.MaxValue;

    /// <summary>Whether this is <paramref name="ancestor"/> or lies under it.</summary>
    public bool IsWithin(Placement ancestor) => ReferenceEquals(this, ancestor) || (Parent is { } parent && parent.IsWithin(ancestor));

    /// <summary>A child by name, or a deeper object by a path such as "Card/Title". Inactive ones count.</summary>
    public Placement? Find(string path)
    {
        var slash = path.IndexOf('/');
        var name = slash < 0 ? path : path[..slash];
        return ChildList
            .Where(child => child.Name == name && !child.IsMarked)
            .Select(child => slash < 0 ? child : child.Find(path[(slash + 1)..]))
            .FirstOrDefault(found => found != null);
    }

    /// <summary>As <see cref="Find"/>, but the path may begin at any depth; the nearest level is tried first.</summary>
    public Placement? FindBelow(string path) =>
        Find(path).Alive() ?? ChildList.Select(child => child.FindBelow(path)).FirstOrDefault(found => found != null);

    public Vector3 PointToWorld(Vector3 point) => Vector3.Transform(point, ToWorld);

    public Vector3 PointFromWorld(Vector3 point) =>
        Matrix4x4.Invert(ToWorld, out var inverse) ? Vector3.Transform(point, inverse) : Vector3.Zero;

    public void LookAt(Vector3 point) => Rotation = Rotations.Look(point - Position);

    /// <summary>Hangs the object under a parent, or among a scene's roots, or nowhere.</summary>
    internal void Attach(Placement? parent, Scene? scene)
    {
        if (IsDestroyed)
        {
            return;
        }

        var former = Parent;
        Siblings?.Remove(this);
        Parent = parent;
        RootScene = scene;
        Siblings?.Add(this);
        MakeStale();
        if (parent is { IsMarked: true })
        {
            Owner.Mark();
        }
        else if (IsMarked)
        {
            // It may have been marked with a parent, whose end no longer reaches it.
            Things.DestroyAtFrameEnd(Owner);
        }

        former.Alive()?.TellChildrenChanged();
        TellParentChanged();
        Lifecycle.Refresh(Owner);
        parent.Alive()?.TellChildrenChanged();
    }

    /// <summary>Enters a scene without waking: a scene wakes all its roots together.</summary>
    internal void JoinQuietly(Scene scene)
    {
        RootScene = scene;
        scene.RootList.Add(this);
    }

    /// <summary>Leaves the tree for good. <see cref="Parent"/> stays readable.</summary>
    internal void Leave()
    {
        Siblings?.Remove(this);
        RootScene = null;
        Parent.Alive()?.TellChildrenChanged();
    }

    internal void TellChildrenChanged()
    {
        for (var above = this; above is not null; above = above.Parent)
        {
            above.TreeVersion++;
        }

        TellAwake(static component => component.OnChildrenChanged());
    }

    internal override void Mark() =>
        throw new InvalidOperationException($"The placement of \"{Name}\" can't be destroyed alone; destroy its object.");

    private void TellParentChanged()
    {
        TellAwake(static component => component.OnParentChanged());
        for (var i = 0; i < ChildList.Count; i++)
        {
            ChildList[i].TellParentChanged();
        }
    }

    private void TellAwake(Action<Component> hook)
    {
        var components = Owner.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is { IsAwake: true, HasEnded: false } component)
            {
                component.Run(hook);
            }
        }
    }

    // Reading a matrix refreshes all above it, so below a stale placement everything is stale already.
    private void MakeStale()
    {
        if (!_isStale)
        {
            _isStale = true;
            foreach (var child in ChildList)
            {
                child.MakeStale();
            }
        }
    }
}
