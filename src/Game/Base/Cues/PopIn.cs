namespace Game.Base.Cues;

/// <summary>Fades its object in whenever it is switched on, while <see cref="card"/> grows into place. In real time.</summary>
[Needs(typeof(OpacityGroup))]
public sealed class PopIn : Component
{
    private const float FadeSeconds = 0.2f;
    private const float GrowSeconds = 0.35f;
    private const float StartScale = 0.92f;

    public required Placement card;

    protected override void OnEnabled()
    {
        var group = Owner.Require<OpacityGroup>();
        group.Opacity = 0f;
        card.LocalScale = new Vector3(StartScale);
        Tweens.Chain()
            .Then(group.TweenOpacity(1f, FadeSeconds))
            .Beside(card.TweenScale(1f, GrowSeconds).Ease(Ease.OutBack))
            .Clock(ClockKind.Real)
            .Id(this);
    }

    protected override void OnDisabled() => Tweens.Kill(this);
}
