namespace Game.Base.Cues;

/// <summary>A pointing hand that bobs up and down, in game time.</summary>
[Needs(typeof(UiRect))]
public sealed class HandPointerGraphic : Component
{
    private const float StartHeight = 30f;
    private const float BobSeconds = 0.5f;

    /// <summary>The anchored height at the other end of the bob.</summary>
    public float targetPosition;

    private Tween? animationTween;

    public void StartAnimation()
    {
        animationTween?.Kill();
        animationTween = Owner.Require<UiRect>()
            .TweenAnchoredY(targetPosition, BobSeconds)
            .Ease(Ease.Linear)
            .Loops(Tween.Forever, Loop.BackAndForth);
    }

    public void RestartAnimation() => StartAnimation();

    protected override void OnEnabled()
    {
        Owner.Require<UiRect>().AnchoredPosition = new Vector2(0f, StartHeight);
        StartAnimation();
    }

    protected override void OnDisabled() => animationTween?.Kill();
}
