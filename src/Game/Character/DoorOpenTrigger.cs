using Engine.Collisions;

namespace Game.Character;

/// <summary>Swings a door open while the hero is inside the trigger volume of its object.</summary>
public sealed class DoorOpenTrigger : Component, IContactHandler
{
    private const string HeroTag = "Player";
    private const float SwingSeconds = 0.6f;

    public required Placement doorTransform;

    /// <summary>The local angles of the open door.</summary>
    public Vector3 openRoatation;

    public void OpenDoor() => doorTransform.TweenLocalRotation(openRoatation, SwingSeconds).Ease(Ease.OutBack);

    public void CloseDoor() => doorTransform.TweenLocalRotation(Vector3.Zero, SwingSeconds);

    public void OnEnter(Collider other)
    {
        if (other.Owner.Tag == HeroTag)
        {
            OpenDoor();
        }
    }

    public void OnExit(Collider other)
    {
        if (other.Owner.Tag == HeroTag)
        {
            CloseDoor();
        }
    }
}
