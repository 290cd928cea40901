using Engine.Collisions;
using Game.Character;
using Game.Minigames.Combat;

namespace Buildings;

/// <summary>Starts a building's entry walk when the hero steps into it.</summary>
public class InteractiveBuildingEntryTrigger : Component, IContactHandler
{
    public required InteractibleBuilding building;

    public void OnEnter(Collider other)
    {
        if (other.Tag == "Player")
        {
            OnHeroEntered();
        }
    }

    protected virtual void OnHeroEntered() => building.PlayEntrySequence();
}

/// <summary>A door trigger that also stops the hero's own walk, and has his crew follow.</summary>
public sealed class IteractibleBuildingTrigger : InteractiveBuildingEntryTrigger
{
    protected override void OnHeroEntered()
    {
        base.OnHeroEntered();
        PlayerCharacterController.instance?.isMoving = false;
        CrewManager.instance?.CrewMembersMove();
    }
}
