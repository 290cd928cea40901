/*
 * Hides the listed objects on waking and shows them once a collider with the rider's tag enters;
 * nothing here hides them again.
 */
using Engine.Collisions;

namespace Game.Minigames.Rides;

/// <summary>Things that appear only when the rider comes by.</summary>
public sealed class DeliveryObsatcles : Component, IContactHandler
{
    public List<SceneObject> obsatcles = [];

    public void OnEnter(Collider other)
    {
        if (other.Tag == PlayerControllerDelivaryMinigame.RiderTag)
        {
            obsatcles.ForEach(static item => item.SetActive(true));
        }
    }

    protected override void OnWake() => obsatcles.ForEach(static item => item.SetActive(false));
}
