namespace Engine.Collisions;

/// <summary>Questions to the world of colliders.</summary>
public static class Physics
{
    public static Vector3 Gravity => new(0f, -9.81f, 0f);

    /// <summary>The colliders, triggers too, that a sphere touches now, on the layers of the mask.</summary>
    public static List<Collider> Overlap(Vector3 centre, float radius, int layers = Layers.Everything) =>
        Session.State<PhysicsWorld>().Colliders.FindAll(collider => Touches(collider, centre, radius, layers));

    /// <summary>Whether <see cref="Overlap"/> would find any. It allocates nothing, so it can be asked in every frame.</summary>
    public static bool OverlapsAny(Vector3 centre, float radius, int layers = Layers.Everything)
    {
        foreach (var collider in Session.State<PhysicsWorld>().Colliders)
        {
            if (Touches(collider, centre, radius, layers))
            {
                return true;
            }
        }

        return false;
    }

    private static bool Touches(Collider collider, Vector3 centre, float radius, int layers)
    {
        collider.Locate();
        var sphere = new RoundedBox(centre, Quaternion.Identity, Vector3.Zero, radius);
        return (layers & (1 << collider.Owner.Layer)) != 0 && !collider.IsMarked && sphere.Overlaps(collider.Shape, out _, out _);
    }
}
