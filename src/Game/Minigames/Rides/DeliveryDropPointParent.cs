/*
 * Destroys all packages in the rider's box when the rider enters, rearranges the box and shows the
 * order as delivered. Colliders that belong to no rider are ignored. An empty box counts as a
 * delivery too, since the packages aren't counted.
 */
using Engine.Collisions;
using Game.Base.Sound;

namespace Game.Minigames.Rides;

/// <summary>A drop point: it takes all that the rider carries.</summary>
public sealed class DeliveryDropPointParent : Component, IContactHandler
{
    public required SceneObject currenActiveOrder;
    public required SceneObject OrderDelivered;
    public required SceneObject particleEffect;

    public void OrderDelivared(bool delivered)
    {
        currenActiveOrder.SetActive(!delivered);
        OrderDelivered.SetActive(delivered);
        particleEffect.SetActive(delivered);
    }

    public void OnEnter(Collider other)
    {
        if (PlayerControllerDelivaryMinigame.Of(other) is { } rider)
        {
            foreach (var package in rider.collectedBoxParent.Children)
            {
                Things.Destroy(package.Owner);
            }

            rider.gridLayoutGroup3D.Arrange();
            OrderDelivared(true);
            SoundManager.Instance?.PlaySFX("deliver");
        }
    }

    /// <summary>
    /// Each time the object is switched on, the order is open again, whatever happened before.
    /// </summary>
    protected override void OnEnabled() => OrderDelivared(false);
}
