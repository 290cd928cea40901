/*
 * Turns the courier's contacts into parcels gained, handed over or lost. OnEnter branches on the
 * other collider's tag: a parcel goes to a free slot, a drop point takes what it wants from the
 * top of the stack, a pedestrian costs one parcel, and traffic leads to KillPlayer. The load is
 * kept twice, as currentItems and as the visuals of the slots. The number goes up at once at
 * pick-up, while the slot is filled when the parcel has landed, so code that changes one has to
 * look after the other.
 */
using Engine.Collisions;
using Game.Base.Sound;
using Game.Cutscenes;
using Game.DayPlay.Stats;
using Game.Minigames.Rides.Traffic;
using Game.Shell;

namespace Game.Minigames.Missions.Parcels;

/// <summary>Answers whatever the courier touches: parcels, drop points, people and traffic.</summary>
public sealed partial class DeliveryAgent : Component, IContactHandler
{
    /// <summary>
    /// Added to the straight line as a half sine: nothing at both ends, and the full 0.4 at an
    /// eased share of one half.
    /// </summary>
    private const float JumpHeight = 0.4f;
    private const float ThrowImpulse = 4f;
    private const float ThrownSeconds = 2f;

    public float pedestrianHitForce = 3f;

    /// <summary>Counts a parcel from the moment that it leaves the ground.</summary>
    public int currentItems;

    /// <summary>Paid once at each drop point, whatever is handed over.</summary>
    public int cashPerBox = 10;

    /// <summary>The stack's slots, bottom first.</summary>
    public List<DeliveryBox> GetDeliveryBoxes = [];

    public float boxJumpDuration = 0.2f;
    public Ease throwEase = Ease.OutQuad;

    public void OnEnter(Collider other)
    {
        switch (other.Tag)
        {
            // A drop point that has been served matches no case, so coming back to it neither
            // delivers nor pays again.
            case MissionTags.Drop when other.Owner.Get<DeliveryDropPoint>() is { processed: false } drop:
                Buzz();
                ProcessDelivery(drop);
                break;
            case MissionTags.Parcel:
                ProcessDeliveryPickUp(other.Placement);
                break;
            case MissionTags.Obstacle:
                BuzzForHit();
                EngineLog.Info("hit car");
                KillPlayer();
                break;
            case MissionTags.Pedestrian:
                // Counted here because this case doesn't go through KillPlayer: the courier loses
                // a parcel but doesn't fall.
                Crashes++;
                BuzzForHit();
                ProcessObstacleCollision();
                ApplyImpactForceToPedestrian(other);
                KillTrafficObject(other);
                break;
        }
    }

    public void SetBoxVisual(DeliveryBox slot, BoxVisual visual)
    {
        // The slot's parent has to be active as well, or the slot would stay invisible however it
        // is set.
        slot.Placement.Parent.Alive()?.Owner.SetActive(true);
        slot.Owner.SetActive(true);
        slot.SetVisual(visual);
    }

    /// <summary>The arc ends wherever the landing point has got to by then.</summary>
    public void JumpToStackAndDisable(Placement item, Placement landing, SceneObject shown, bool isCollecting) =>
        Tweens.Of(item, boxJumpDuration, () => item.Position, (start, share) =>
                item.Position = Vector3.Lerp(start, landing.Position, share) + (Vector3.UnitY * JumpHeight * float.SinPi(share)))
            .Ease(throwEase)
            .OnComplete(() =>
            {
                // The flying object hands over to the one in the slot: when collecting, the first
                // vanishes and the second appears in the same call.
                item.Owner.SetActive(false);
                shown.SetActive(isCollecting);
            });

    /// <summary>The top parcel flies off, if there is one.</summary>
    public void ProcessObstacleCollision()
    {
        // Keeps the count from falling below zero when he carries nothing.
        if (currentItems < 1)
        {
            return;
        }

        if (GetFullStackPoint() is { } top)
        {
            // The copy has to be taken while the slot still shows its box; emptied first, it would
            // give an inactive copy with no box to see.
            DropBox(top);
            DisableBox(top);
        }

        currentItems--;
    }

    private static void Buzz()
    {
        if (ScriptRegistry.Instance != null)
        {
            HapticManager.MediumHapticTouch();
        }
    }

    private static void BuzzForHit()
    {
        Buzz();
        if (ScriptRegistry.Instance != null)
        {
            EngineLog.Info("Play Vibration");
        }
    }

    private static void KillTrafficObject(Collider pedestrian)
    {
        // The TrafficObject is looked for two levels above the collider, so a pedestrian's
        // hierarchy must keep that depth. If it isn't found, the tag stays and the contact is just
        // logged.
        if (pedestrian.Placement.Parent.Alive()?.Parent.Alive()?.Owner.Get<TrafficObject>() is { } traffic)
        {
            traffic.KillObject();

            // Nobody is run over twice.
            pedestrian.Owner.Tag = "";
        }
        else
        {
            EngineLog.Info("hit Pedestrian no trafficObject");
        }
    }

    private static void DisableBox(DeliveryBox slot)
    {
        // Both marks must be cleared, because GetFreeStackPoint passes over a slot that has
        // either.
        slot.reserved = false;
        slot.SetVisual(BoxVisual.UnAssigned);
        slot.Owner.SetActive(false);
    }

    /// <summary>
    /// The visual alone isn't enough: during the jump the slot is still UnAssigned, and a second
    /// parcel would be sent to the same place. Find takes the lowest free slot, as the list runs
    /// from the bottom up.
    /// </summary>
    private DeliveryBox? GetFreeStackPoint() => GetDeliveryBoxes.Find(slot => slot.currentVisual == BoxVisual.UnAssigned && !slot.reserved);

    /// <summary>
    /// Searches from the end of the list, so from the top of the stack. A slot whose parcel is
    /// still in the air isn't Box yet and is passed over.
    /// </summary>
    private DeliveryBox? GetFullStackPoint() => GetDeliveryBoxes.FindLast(slot => slot.currentVisual == BoxVisual.Box);

    private void ProcessDeliveryPickUp(Placement parcel)
    {
        Buzz();
        var slot = GetFreeStackPoint();
        slot?.reserved = true;
        // With a full stack the method leaves before the count and the tag change, so the parcel
        // stays on the road and can be touched again later.
        if (slot?.boxObject.Alive() is not { } box)
        {
            EngineLog.Info("No space for delivery boy");
            return;
        }

        currentItems++;
        // Must happen now and not on landing, or a second contact during the jump would pick it up
        // twice.
        parcel.Owner.Tag = MissionTags.CarriedParcel;
        JumpToStackAndDisable(parcel, box.Placement, box, isCollecting: true);
        // Waits as long as the jump lasts, so that the slot turns to Box about when the parcel
        // arrives.
        CallAfter(boxJumpDuration, () => SetBoxVisual(slot, BoxVisual.Box));
        SoundManager.Instance?.PlaySFX("pickUp");
    }

    private void ProcessDelivery(DeliveryDropPoint drop)
    {
        // Carrying 5 where 3 are wanted hands over 3 and keeps 2. Carrying 2 where 3 are wanted
        // hands over both, and the order stays unmet.
        var count = Math.Min(currentItems, drop.targetItems);
        drop.AcceptItems(count);
        for (var i = 0; i < count && GetFullStackPoint() is { } top; i++)
        {
            DisableBox(top);
        }

        currentItems -= count;
        // Relies on AcceptItems having run, since IsSatisfied compares what the drop point has
        // received.
        SoundManager.Instance?.PlaySFX(drop.IsSatisfied ? "deliver" : "error");
        EarnCashViaDelivery();
    }

    private void EarnCashViaDelivery()
    {
        if (ScriptRegistry.Instance != null)
        {
            PlayScreen.Chat.GetVariableUIElement(StatId.Cash).Alive()?.UpdateUIElementDirect_2(cashPerBox);
        }
    }

    private void DropBox(DeliveryBox slot)
    {
        // Placed under the agent's own parent and not in the stack, so that it doesn't ride along
        // with the slots.
        var copy = Things.Clone(slot, slot.Placement.Position, slot.Placement.Rotation, Placement.Parent);
        if (copy.myRigidbody.Alive() is { } body)
        {
            body.IsFree = true;
            body.HasGravity = true;
            body.AddImpulse(copy.Placement.Forward * ThrowImpulse);
        }

        copy.Owner.Get<Collider>()?.On = true;
        // The timer belongs to the copy, which is hidden after two seconds and not destroyed.
        copy.CallAfter(ThrownSeconds, () => copy.Owner.SetActive(false));
        SoundManager.Instance?.PlaySFX("throw");
        Buzz();
    }

    private void ApplyImpactForceToPedestrian(Collider pedestrian)
    {
        if (pedestrian.Owner.Get<Body>() is { } body)
        {
            body.IsFree = true;
            body.AddImpulse(Placement.Forward * -pedestrianHitForce);
        }
    }
}
