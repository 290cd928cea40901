using Game.Minigames.Rides.Traffic;

namespace Game.Minigames.Missions.Road;

/// <summary>Arrows on the road ahead of something that crosses it along its own +z.</summary>
public sealed class Forewarning : Component, ISoftQuadSource
{
    private const float Lift = 0.05f;
    private const float Sideways = 1.5f;

    /// <summary>Metres from its middle to its front, and to its back.</summary>
    public float halfLength = 2f;

    /// <summary>Metres that the arrows reach.</summary>
    public float reach = 18f;

    public float arrowSize = 1f;
    public Colour colour = Colour.FromHex("#FF4A3D");

    /// <summary>Knocked over, it warns no more.</summary>
    public TrafficObject? traffic;

    public int Layer => Owner.Layer;

    private bool IsUnderWay => traffic == null || !traffic.dead;

    /// <summary>Whether anything is about to pass over the place, or is still on it.</summary>
    public static bool Threatens(Vector3 place)
    {
        foreach (var mover in Session.State<Movers>().All)
        {
            var seen = mover.Placement.PointFromWorld(place);
            if (mover.IsUnderWay && MathF.Abs(seen.X) < Sideways && seen.Z > -mover.halfLength - 1f && seen.Z < mover.reach)
            {
                return true;
            }
        }

        return false;
    }

    public void AddQuads(SoftQuadBatch batch)
    {
        var (along, side) = (Placement.Forward * arrowSize, Placement.Right * arrowSize);
        for (var at = halfLength + arrowSize; IsUnderWay && at < reach; at += 1.5f * arrowSize)
        {
            var middle = Placement.Position + (Placement.Forward * at) + (Vector3.UnitY * Lift);
            LaneLights.AddArrow(batch, middle, along, side, colour.WithAlpha(Maths.Lerp(0.95f, 0.45f, at / reach)));
        }
    }

    protected override void OnEnabled()
    {
        SoftQuads.Add(this);
        Session.State<Movers>().All.Add(this);
    }

    protected override void OnDisabled()
    {
        SoftQuads.Remove(this);
        Session.State<Movers>().All.Remove(this);
    }

    private sealed class Movers
    {
        public List<Forewarning> All { get; } = [];
    }
}
