using Engine.Collisions;
using Game.Base.Sound;

namespace Game.Minigames.Missions.Yard;

/// <summary>A zone that takes the carrier's stack from the top, item by item, for as long as he stands in it.</summary>
public sealed class UnStack : Component, IContactHandler
{
    private const float JumpHeight = 5f;
    private const float JumpSeconds = 0.5f;

    private double nextDeductionTime;

    public StackObjects? stacked;
    public float deductionInterval = 1f;
    public float scaleDuration = 1f;

    /// <summary>The items that it has taken.</summary>
    public int Received { get; private set; }

    public void OnStay(Collider other)
    {
        if (other.Tag != MissionTags.Player || GameClock.Now < nextDeductionTime
            || stacked.Alive() is not { stackedObjectsParentTransform.Children: [.., var top] } stack)
        {
            return;
        }

        Remove(top);
        stack.CountOff();
        Received++;
        nextDeductionTime = GameClock.Now + deductionInterval;
    }

    public void ScaleAndDisable(SceneObject item) => item.Placement.TweenScale(0f, scaleDuration).OnComplete(() => item.SetActive(false));

    private void Remove(Placement item)
    {
        // It may still be on its way up.
        Tweens.Kill(item);
        item.Owner.Get<MoveTowardsMovingTransform>()?.targetTransform = null;
        item.SetParent(Placement.Parent, keepWorldPose: true);
        PickupMovement.Jump(item, Placement.Position + (Vector3.UnitX * Chance.Range(-1, 1)), JumpHeight, JumpSeconds)
            .OnComplete(() => item.Owner.SetActive(false));
        SoundManager.Instance?.PlaySFX("throw");
    }
}
