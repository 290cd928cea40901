using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Engine.Collisions;

/// <summary>All points within a radius of a box in the world. Boxes, spheres and capsules are each a case of it.</summary>
internal readonly record struct RoundedBox(Vector3 Centre, Quaternion Rotation, Vector3 HalfSize, float Radius) : ISupportMappable
{
    private float Reach => HalfSize.Length() + Radius;

    /// <summary>Moving <paramref name="other"/> by the depth along the normal parts the two.</summary>
    public bool Overlaps(in RoundedBox other, out Vector3 normal, out float depth)
    {
        normal = Vector3.Zero;
        depth = 0f;
        var reach = Reach + other.Reach;
        if (Vector3.DistanceSquared(Centre, other.Centre) > reach * reach)
        {
            return false;
        }

        var overlaps = NarrowPhase.MprEpa(this, other, JQuaternion.Identity, JVector.Zero, out _, out _, out var parting, out depth);
        normal = new Vector3(parting.X, parting.Y, parting.Z);
        return overlaps;
    }

    public void SupportMap(in JVector direction, out JVector result)
    {
        var outwards = new Vector3(direction.X, direction.Y, direction.Z);
        var corner = Vector3.CopySign(HalfSize, Quaternion.Conjugate(Rotation).Turn(outwards));
        var farthest = Centre + Rotation.Turn(corner) + (Radius > 0f ? Vector3.Normalize(outwards) * Radius : Vector3.Zero);
        result = new JVector(farthest.X, farthest.Y, farthest.Z);
    }

    public void GetCenter(out JVector point) => point = new JVector(Centre.X, Centre.Y, Centre.Z);
}
