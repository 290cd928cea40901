/*
 * Moves items with chained tweens and, once a jump ends, hands them to their
 * MoveTowardsMovingTransform to close the remaining gap. OnEnter sends cash to the carrier and
 * sends a cash clone from him to a buy zone. StackObjects calls InwardMovementForPickUp for
 * stacked items, and UnStack shares the Jump helper. This class moves things but keeps no count of
 * money.
 */
using Engine.Collisions;
using Game.Base.Sound;

namespace Game.Minigames.Missions.Yard;

/// <summary>On the carrier: how items jump onto his stack, how loose cash comes to him, and how he pays it into a zone.</summary>
public sealed class PickupMovement : Component, IContactHandler
{
    private const float JumpSeconds = 0.5f;
    private const float StackJumpHeight = 2f;
    private const float ScatterSeconds = 0.6f;
    private const float SpinSeconds = 1f;
    private const float Overhead = 2f;
    private const float PaymentLower = 3f;

    public required SceneObject cashPrefab;

    /// <summary>Seconds of the jump that brings cash to the carrier.</summary>
    public float chaseSpeed = 5f;

    /// <summary>Only y counts: the height of that jump.</summary>
    public Vector3 jumpPower;

    public void OnEnter(Collider other)
    {
        if (other.Tag == MissionTags.Cash)
        {
            InwardMovement(other.Placement);
        }
        else if (other.Tag == MissionTags.BuyZone)
        {
            OutMovementForPickUp(other.Placement);
        }
    }

    public void InwardMovementForPickUp(Placement item, Placement stackPoint)
    {
        SoundManager.Instance?.PlaySFX("pickUp");
        // The jump aims at where the stack point is now. The carrier may walk on meanwhile, so the
        // item follows the point itself after landing.
        Jump(item, stackPoint.Position, StackJumpHeight, JumpSeconds).OnComplete(() => Follow(item, stackPoint));
    }

    internal static Tween Jump(Placement item, Vector3 end, float height, float seconds) =>
        item.TweenJump(end, height, 1, seconds).Ease(Ease.InOutQuad);

    /// <summary>
    /// An item without the component simply stays where its jump ended.
    /// </summary>
    private static void Follow(Placement item, Placement target) => item.Owner.Get<MoveTowardsMovingTransform>()?.targetTransform = target;

    private void InwardMovement(Placement cash)
    {
        // The tag changes before any movement, so a second contact with the same cash no longer
        // matches and cannot start another flight.
        cash.Owner.Tag = MissionTags.Taken;
        SoundManager.Instance?.PlaySFX("coinTick");
        cash.TweenRotation(new Vector3(360f, 0f, 360f), SpinSeconds, RotateMode.Beyond360).Ease(Ease.Linear);
        var scatter = new Vector3(Chance.Range(-3, 4), Chance.Range(0, 3), Chance.Range(3, 7));
        // The carrier's position is read when the scatter ends, not when he touches the cash.
        // Follow then makes up for his steps during the jump.
        cash.TweenPosition(cash.Position + scatter, ScatterSeconds).Ease(Ease.Linear).OnComplete(() =>
            Jump(cash, Placement.Position + (Vector3.UnitY * Overhead), jumpPower.Y, chaseSpeed).OnComplete(() => Follow(cash, Placement)));
    }

    private void OutMovementForPickUp(Placement zone)
    {
        // The clone goes under the carrier's parent, so it does not move along with him while it
        // flies to the zone.
        var cash = Things.Clone(cashPrefab, Placement.Position, Quaternion.Identity, Placement.Parent);
        cash.SetActive(true);
        // The payment's arc is 3 lower than the collecting one: a jumpPower.Y of 5 gives a height
        // of 2.
        Jump(cash.Placement, zone.Position + (Vector3.UnitX * Chance.Range(-1, 2)), jumpPower.Y - PaymentLower, JumpSeconds)
            .OnComplete(() => cash.SetActive(false));
    }
}
