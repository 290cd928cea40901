namespace Engine.Collisions;

/// <summary>Questions to the world of colliders.</summary>
public static class Physics
{
    public static Vector3 Gravity => new(0f, -9.81f, 0f);

    /// <summary>The colliders, triggers too, that a sphere touches now, on the layers of the mask.</summary>
    public static List<Collider> Overlap(Vector3 centre, float radius, int layers = Layers.Everything)
    {
        var sphere = new RoundedBox(centre, Quaternion.Identity, Vector3.Zero, radius);
        return Session.State<PhysicsWorld>().Colliders.FindAll(collider =>
        {
            collider.Locate();
            return (layers & (1 << collider.Owner.Layer)) != 0 && !collider.IsMarked && sphere.Overlaps(collider.Shape, out _, out _);
        });
    }
}
