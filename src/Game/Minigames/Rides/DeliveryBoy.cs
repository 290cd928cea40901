/*
 * Sorts what the rider's collider runs into by its tag, and ignores other tags. A pedestrian gets
 * a push and its traffic object is killed, while the ride goes on. A car is stopped, the failure
 * screen comes up, which the controller reads as HasFailed, and the rider crashes along the car's
 * forward direction.
 */
using Engine.Collisions;
using Game.Minigames.Rides.Looks;
using Game.Minigames.Rides.Traffic;

namespace Game.Minigames.Rides;

/// <summary>On the rider's collider: pedestrians are knocked aside, and a car ends the ride.</summary>
public sealed class DeliveryBoy : Component, IContactHandler
{
    public const string PedestrianTag = "Pedestrian";
    public const string CarTag = "TrafficObstacle";

    public float pedestrianHitForce = 3f;

    public void OnEnter(Collider other)
    {
        if (other.Tag == PedestrianTag)
        {
            ApplyImpactForceToPedestrian(other);
            // The traffic object is looked for two levels above the collider that was hit.
            KillTrafficObject(other.Placement.Parent.Alive()?.Parent);
        }
        else if (other.Tag == CarTag)
        {
            other.Owner.Require<PathMover>().Speed = 0f;
            PlayerControllerDelivaryMinigame.Controller.minigameFailedUIScreen.SetActive(true);
            Owner.InParents<RiderMotion>()?.Crash(other.Placement.Forward);
        }
    }

    public void ApplyImpactForceToPedestrian(Collider pedestrian)
    {
        if (pedestrian.Owner.Get<Body>() is { } body)
        {
            body.IsFree = true;
            // The minus sign sends the push against this collider's forward axis.
            body.AddImpulse(Placement.Forward * -pedestrianHitForce);
        }
    }

    public void KillTrafficObject(Placement? target)
    {
        if (target?.Owner.Get<TrafficObject>() is { } traffic)
        {
            traffic.KillObject();
        }
        else
        {
            EngineLog.Info("hit Pedestrian no trafficObject");
        }
    }
}
