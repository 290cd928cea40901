using Game.Base.Sound;

namespace Game.DayPlay.DayEnd;

/// <summary>
/// How the day-complete card arrives: the heading, the ticket, the tick for today, then tomorrow's sun. All in real time.
/// </summary>
public sealed class CardEntrance : Component
{
    private const float StartDrop = 140f;

    public required Placement heading;
    public required Placement tick;
    public required Placement sun;

    /// <summary>How far the ticket still is below its place.</summary>
    public float Drop { get; private set; }

    public void Play()
    {
        Tweens.Kill(this);
        Drop = StartDrop;
        heading.LocalScale = new Vector3(0.8f);
        tick.LocalScale = sun.LocalScale = Vector3.Zero;

        Tweens.Chain()
            .At(0f, Tweens.Between(StartDrop, 0f, 0.5f, drop => Drop = drop).Ease(Ease.OutCubic))
            .At(0.05f, heading.TweenScale(1f, 0.45f).Ease(Ease.OutBack))
            .At(0.45f, tick.TweenScale(1f, 0.35f).Ease(Ease.OutBack, overshoot: 3.5f))
            .At(0.55f, () => SoundManager.Instance?.PlaySFX("levelComplete"))
            .At(0.8f, sun.TweenScale(1f, 0.45f).Ease(Ease.OutBack))
            .Clock(ClockKind.Real).Id(this).LiveWith(this);
    }
}
