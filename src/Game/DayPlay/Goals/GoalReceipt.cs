using Game.Base.Sound;

namespace Game.DayPlay.Goals;

/// <summary>Says on the goal panel where the money has gone, while the panel takes its bow.</summary>
public sealed class GoalReceipt : Component
{
    private const float StampSeconds = 0.35f;

    public required LocalisedLabel sum;
    public required MilestoneUIAnimator animator;

    public void Show(int paid)
    {
        sum.Arguments = [paid];
        Owner.SetActive(true);
        Placement.LocalScale = new Vector3(1.6f);
        Placement.TweenScale(1f, StampSeconds).Ease(Ease.OutBack);
        SoundManager.Instance?.PlaySFX("cash");
    }

    protected override void OnFrame() => Owner.SetActive(animator.IsTakingItsBow);
}
