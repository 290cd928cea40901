namespace Engine.Collisions;

/// <summary>
/// A component that hears of contacts, on the object of a collider or of its body. Contacts are found in the fixed step, between
/// colliders of which at least one belongs to a <see cref="Body"/>. A collider that is switched off leaves without a notice.
/// </summary>
public interface IContactHandler
{
    void OnEnter(Collider other) { }

    void OnStay(Collider other) { }

    void OnExit(Collider other) { }
}

/// <summary>A shape that other colliders can meet. It turns and scales with its object.</summary>
public abstract class Collider : Component
{
    public Vector3 Centre { get; set; }

    /// <summary>A trigger only tells of contacts; two colliders that are not also hold each other off.</summary>
    public bool IsTrigger { get; set; }

    public string Tag => Owner.Tag;

    /// <summary>The nearest body on its object or above it, as of when it was enabled or re-parented.</summary>
    public Body? Body { get; private set; }

    /// <summary>Where it stood at the last fixed step or query.</summary>
    internal RoundedBox Shape { get; private set; }

    internal void Locate()
    {
        var (halfSize, radius) = Measure(Vector3.Abs(Placement.WorldScale));
        Shape = new RoundedBox(Placement.PointToWorld(Centre), Placement.Rotation, halfSize, radius);
    }

    internal void FindBody() => Body = Owner.InParents<Body>();

    protected internal override void OnEnabled()
    {
        FindBody();
        Session.State<PhysicsWorld>().Colliders.Add(this);
    }

    protected internal override void OnDisabled() => Session.State<PhysicsWorld>().Colliders.Remove(this);

    protected internal override void OnParentChanged() => FindBody();

    /// <summary>The shape at a scale, as a box and a radius around it.</summary>
    private protected abstract (Vector3 HalfSize, float Radius) Measure(Vector3 scale);
}

public sealed class BoxCollider : Collider
{
    public Vector3 Size { get; set; } = Vector3.One;

    private protected override (Vector3 HalfSize, float Radius) Measure(Vector3 scale) => (Size * scale / 2f, 0f);
}

public sealed class SphereCollider : Collider
{
    public float Radius { get; set; } = 0.5f;

    private protected override (Vector3 HalfSize, float Radius) Measure(Vector3 scale) =>
        (Vector3.Zero, Radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z)));
}

/// <summary>Stands along its object's y axis.</summary>
public sealed class CapsuleCollider : Collider
{
    public float Radius { get; set; } = 0.5f;

    /// <summary>From tip to tip.</summary>
    public float Height { get; set; } = 2f;

    private protected override (Vector3 HalfSize, float Radius) Measure(Vector3 scale)
    {
        var radius = Radius * MathF.Max(scale.X, scale.Z);
        return (new Vector3(0f, MathF.Max(0f, (Height * scale.Y / 2f) - radius), 0f), radius);
    }
}
