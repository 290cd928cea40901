/*
 * Keeps the order of turns as a queue filled from the living members of one team. GetNextTurn
 * looks at the head, AdvanceTurn removes it, and once the queue is empty the other team fills it.
 * InitializeTurns must run first; after that the two are called alternately, once each per turn.
 */
using Game.Minigames.Combat.Crew;

namespace Game.Minigames.Combat.Battle;

/// <summary>The teams take turns in cycles, in which each living member of one acts once.</summary>
public sealed class TurnManager : Component
{
    private readonly Queue<CrewMember> currentTeamTurns = [];
    private TeamManager? currentTeam;
    private TeamManager? waitingTeam;
    private CrewMember? currentTurnMember;

    public CrewMember? GetCurrentTurn() => currentTurnMember;

    public TeamManager? GetCurrentTeam() => currentTeam;

    public TeamManager? GetWaitingTeam() => waitingTeam;

    public void InitializeTurns(TeamManager team1, TeamManager team2, bool team1First)
    {
        currentTeam = team1First ? team1 : team2;
        waitingTeam = team1First ? team2 : team1;
        FillQueue();
    }

    /// <summary>The member stays in the queue until <see cref="AdvanceTurn"/>.</summary>
    public CrewMember? GetNextTurn()
    {
        DropTheFallen();
        if (currentTeamTurns.Count == 0)
        {
            FillQueue();
        }

        if (currentTeamTurns.TryPeek(out var next))
        {
            currentTurnMember = next;
        }

        return next;
    }

    /// <returns>Whether the cycle ended.</returns>
    public bool AdvanceTurn()
    {
        // The member who acted goes first, even if he fell in his own turn. The other way round,
        // DropTheFallen would remove him and this would cost the next member his turn.
        currentTeamTurns.TryDequeue(out _);
        DropTheFallen();
        if (currentTeamTurns.Count > 0)
        {
            return false;
        }

        SwapTeams();
        FillQueue();
        return true;
    }

    public void SwapTeams() => (currentTeam, waitingTeam) = (waitingTeam, currentTeam);

    private void FillQueue()
    {
        currentTeamTurns.Clear();
        currentTeam.Alive()?.Living().ForEach(currentTeamTurns.Enqueue);
    }

    private void DropTheFallen()
    {
        // Only the head is checked; a fallen member further back goes once he gets there.
        while (currentTeamTurns.TryPeek(out var head) && !head.IsAlive())
        {
            currentTeamTurns.Dequeue();
        }
    }
}
