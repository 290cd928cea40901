using Engine.Collisions;
using Game.Character;

namespace Game.Minigames.Combat;

/// <summary>Halts the walking hero and his crew where trouble waits. The advance button hears of it and can be tapped again.</summary>
public sealed class CharacterCombatInteractionTrigger : Component, IContactHandler
{
    public static event Action? OnEnterTrigger
    {
        add => Session.State<Listeners>().Entered += value;
        remove => Session.State<Listeners>().Entered -= value;
    }

    public void OnEnter(Collider other)
    {
        if (other.Tag == "Player")
        {
            other.Owner.Get<PlayerCharacterController>()?.StopMoving(faceCamera: false);
            CrewManager.instance?.CrewMembersStop();
            ReportEnter();
        }
    }

    internal static void ReportEnter() => Session.State<Listeners>().Entered?.Invoke();

    private sealed class Listeners
    {
        public Action? Entered;
    }
}
