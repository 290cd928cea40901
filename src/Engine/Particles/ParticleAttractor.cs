using Engine.Tweening;
using Engine.Ui;

namespace Engine.Particles;

/// <summary>A place in the UI to which particles fly, such as a counter's icon. Each arrives at the end of its life.</summary>
[Needs(typeof(UiRect))]
public sealed class ParticleAttractor : Component
{
    /// <summary>The share of its life that a particle flies freely first.</summary>
    public float Delay { get; set; } = 0.25f;

    /// <summary>Once for each particle.</summary>
    public BoundEvent Arrived { get; set; } = new();

    internal Vector2 ScreenPoint => Owner.Get<UiRect>()?.ScreenRect.Centre ?? Vector2.Zero;

    /// <summary>Takes an emitter's particles, from whichever attractor had them. Given a clock, the emitter runs on it.</summary>
    public void Attract(ParticleEmitter emitter, ClockKind? clock = null)
    {
        emitter.Attractor = this;
        emitter.Clock = clock ?? emitter.Clock;
    }

    /// <summary>The share of the remaining way that a particle covers between two shares of its life.</summary>
    internal float Pull(float before, float after)
    {
        var covered = Ease.InCubic.At(Maths.InverseLerp(Delay, 1f, before));
        var wanted = Ease.InCubic.At(Maths.InverseLerp(Delay, 1f, after));
        return covered < 1f ? (wanted - covered) / (1f - covered) : 1f;
    }
}
