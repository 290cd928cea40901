namespace Engine.Tweening;

/// <summary>How a movement gathers and loses speed. "In" starts slowly, "Out" ends slowly.</summary>
public enum Ease
{
    Linear,
    InSine,
    OutSine,
    InOutSine,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InBack,
    OutBack,
    InOutBack,
    InBounce,
    OutBounce,
    InOutBounce,

    /// <summary>Stays at the start and jumps at the very end.</summary>
    Step,
}

public static class Eases
{
    /// <summary>With this overshoot the back eases pass their end by a tenth.</summary>
    public const float UsualOvershoot = 1.70158f;

    /// <summary>The share of the way covered after the share <paramref name="t"/> of the time; exactly 0 and 1 at the ends.</summary>
    public static float At(this Ease ease, float t, float overshoot = UsualOvershoot) => t <= 0f ? 0f : t >= 1f ? 1f : ease switch
    {
        Ease.Linear => t,
        Ease.Step => 0f,
        Ease.InSine or Ease.InQuad or Ease.InCubic or Ease.InBack or Ease.InBounce => In(ease, t, overshoot),
        Ease.OutSine or Ease.OutQuad or Ease.OutCubic or Ease.OutBack or Ease.OutBounce => 1f - In(ease, 1f - t, overshoot),

        // Each half is half as tall, so it needs a stronger overshoot to pass its end as far.
        _ => t < 0.5f ? In(ease, 2f * t, overshoot * 1.525f) / 2f : 1f - (In(ease, 2f - (2f * t), overshoot * 1.525f) / 2f),
    };

    private static float In(Ease family, float t, float overshoot) => family switch
    {
        <= Ease.InOutSine => 1f - MathF.Cos(t * MathF.PI / 2f),
        <= Ease.InOutQuad => t * t,
        <= Ease.InOutCubic => t * t * t,
        <= Ease.InOutBack => t * t * (((overshoot + 1f) * t) - overshoot),
        _ => BallHeight((1f - t) * 2.75f),
    };

    // A ball dropped from height 1 lands at time 1, then hops three times, each half as long as the flight before.
    private static float BallHeight(float time)
    {
        var (top, halfFlight) = time switch { < 1f => (0f, 1f), < 2f => (1.5f, 0.5f), < 2.5f => (2.25f, 0.25f), _ => (2.625f, 0.125f) };
        return (halfFlight * halfFlight) - ((time - top) * (time - top));
    }
}
