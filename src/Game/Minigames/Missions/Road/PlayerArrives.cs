using Engine.Collisions;

namespace Game.Minigames.Missions.Road;

/// <summary>Lets a scene bind calls to the player's entering this object's collider.</summary>
public sealed class PlayerArrives : Component, IContactHandler
{
    public BoundEvent onArrival = new();

    public void OnEnter(Collider other)
    {
        if (other.Tag == MissionTags.Player)
        {
            onArrival.Invoke();
        }
    }
}
