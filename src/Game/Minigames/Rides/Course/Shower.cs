using Engine.Particles;

namespace Game.Minigames.Rides.Course;

/// <summary>Clouds and rain that come up along the route, and stay ahead of the rider.</summary>
public sealed class Shower : CoursePart
{
    private const float Ahead = 6f;

    /// <summary>It blends to its next preset.</summary>
    public required Atmosphere sky;

    public required ParticleEmitter drops;

    /// <summary>The metres between which it sets in.</summary>
    public Vector2 between;

    /// <summary>Drops a second at its height.</summary>
    public float rate = 900f;

    protected override void OnLateFrame()
    {
        var share = Maths.InverseLerp(between.X, between.Y, Course.rider.Distance);
        sky.Blend = share;
        drops.Rate = rate * share * share * share;
        Placement.LocalPosition = Course.route.At(Course.rider.Distance + Ahead).Position;
    }
}
