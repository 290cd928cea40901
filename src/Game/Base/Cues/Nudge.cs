namespace Game.Base.Cues;

/// <summary>Moves its rectangle to and fro while it is shown, as a hand does that points at something.</summary>
[Needs(typeof(UiRect))]
public sealed class Nudge : Component
{
    public Vector2 by;
    public float seconds = 0.45f;
    public ClockKind clock = ClockKind.Game;

    private Vector2 _rest;

    protected override void OnWake() => _rest = Owner.Require<UiRect>().AnchoredPosition;

    protected override void OnEnabled()
    {
        var rect = Owner.Require<UiRect>();
        rect.AnchoredPosition = _rest;
        rect.TweenAnchoredPosition(_rest + by, seconds)
            .Ease(Ease.InOutSine)
            .Loops(Tween.Forever, Loop.BackAndForth)
            .Clock(clock)
            .Id(this);
    }

    protected override void OnDisabled() => Tweens.Kill(this);
}
