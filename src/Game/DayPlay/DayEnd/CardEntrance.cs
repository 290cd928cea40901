namespace Game.DayPlay.DayEnd;

/// <summary>How the day-complete card arrives: the heading, the ticket, the tick for today, then tomorrow's sun. All in real time.</summary>
public sealed class CardEntrance : Component
{
    private const float TicketDrop = 140f;

    public required Placement heading;
    public required UiRect ticket;
    public required Placement tick;
    public required Placement sun;

    private float? _ticketRestY;

    public void Play()
    {
        Tweens.Kill(this);
        var restY = _ticketRestY ??= ticket.AnchoredPosition.Y;
        ticket.AnchoredPosition = ticket.AnchoredPosition with { Y = restY - TicketDrop };
        heading.LocalScale = new Vector3(0.8f);
        tick.LocalScale = sun.LocalScale = Vector3.Zero;

        Tweens.Chain()
            .At(0f, ticket.TweenAnchoredY(restY, 0.5f).Ease(Ease.OutCubic))
            .At(0.05f, heading.TweenScale(1f, 0.45f).Ease(Ease.OutBack))
            .At(0.45f, tick.TweenScale(1f, 0.35f).Ease(Ease.OutBack, overshoot: 3.5f))
            .At(0.55f, () => SoundManager.Instance?.PlaySFX("levelComplete"))
            .At(0.8f, sun.TweenScale(1f, 0.45f).Ease(Ease.OutBack))
            .Clock(ClockKind.Real).Id(this).LiveWith(this);
    }
}
