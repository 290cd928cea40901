namespace Game.Minigames.Combat;

// Stand-in
/// <summary>No day has a fight yet, so only tests enter the trigger.</summary>
public sealed class CharacterCombatInteractionTrigger : Component
{
    public static event Action? OnEnterTrigger
    {
        add => Session.State<Listeners>().Entered += value;
        remove => Session.State<Listeners>().Entered -= value;
    }

    internal static void ReportEnter() => Session.State<Listeners>().Entered?.Invoke();

    private sealed class Listeners
    {
        public Action? Entered;
    }
}
