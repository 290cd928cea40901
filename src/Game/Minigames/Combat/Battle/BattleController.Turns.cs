/*
 * Runs the battle as a chain of turns: StartNextTurn takes a member from the turn manager, has a
 * camera follow him and either waits for ExecutePlayerAction or starts PlayTurnOf. Both ways lead
 * to EndTurn, which advances the queue and calls StartNextTurn again. The chain breaks off once
 * isBattleActive is false, which both of its ends check before they do anything.
 */
using System.Collections;
using Game.Minigames.Combat.Crew;
using static Game.Minigames.Combat.Crew.CombatAction;

namespace Game.Minigames.Combat.Battle;

// Whose turn it is, and what they choose.
public sealed partial class BattleController
{
    /// <summary>From the hero's choice to the next turn, however long his attack takes.</summary>
    private const float HeroTurnSeconds = 3f;

    /// <summary>
    /// Compared with a draw from 0 to 9 for a member who knows both kinds: 0 to 6 gives a close
    /// attack, 7 to 9 a ranged one.
    /// </summary>
    private const int CloseInTen = 7;

    /// <summary>It is the hero's turn, and he has not chosen yet.</summary>
    [NotAuthored]
    public bool AwaitsHero { get => field && isBattleActive; private set; }

    /// <summary>One action a turn, on somebody who still stands; any other call is ignored.</summary>
    public void ExecutePlayerAction(CrewMember target, bool isCloseAttack)
    {
        if (AwaitsHero && target.IsAlive() && turnManager.GetCurrentTurn() is { } hero)
        {
            // Cleared before the attack starts, so a second tap in the same turn fails the check
            // above. The three routines then run side by side, and the turn ends by the clock, not
            // by the attack.
            AwaitsHero = false;
            StartRoutine(After(cameraDelay, enemyTeamCamera.MakeLive));
            StartRoutine(isCloseAttack ? CloseAttack(hero, target) : RangedAttack(hero, target));
            StartRoutine(After(HeroTurnSeconds, EndTurn));
        }
    }

    private static IEnumerator After(float seconds, Action action)
    {
        yield return Wait.Seconds(seconds);
        action();
    }

    private static bool HasActionOfType(CrewMember member, ActionType kind) => member.combatActions.Exists(move => move.type == kind);

    private static CrewMember? GetRandomAliveTarget(TeamManager team) => team.Living() is [_, ..] living ? Chance.Pick(living) : null;

    private static CombatAction SelectCombatAction(CrewMember attacker, ActionType kind)
    {
        if (HasActionOfType(attacker, kind))
        {
            return Chance.Pick(attacker.combatActions.FindAll(move => move.type == kind));
        }

        EngineLog.Warning($"No {(kind == ActionType.CloseCombat ? "close combat" : "ranged")} actions found for {attacker.characterName}");
        return DefaultMoves.Fallback(kind);
    }

    private void StartNextTurn()
    {
        if (!isBattleActive)
        {
            return;
        }

        if (turnManager.GetNextTurn() is not { } member)
        {
            EngineLog.Error("No active crew members found for the current turn!");
            return;
        }

        var isOurs = playerTeam.teamMembers.Contains(member);
        var camera = isOurs ? enemyTeamCamera : playerTeamCamera;
        camera.Follow = member.Placement;
        StartRoutine(After(cameraDelay, camera.MakeLive));
        // Set before Enter, so that listeners to PlayerTurn already read the right value. A
        // partner's turn is a PlayerTurn too, but leaves this false.
        AwaitsHero = isOurs && member.IsHero;
        Enter(isOurs ? BattleState.PlayerTurn : BattleState.EnemyTurn);
        if (!AwaitsHero)
        {
            StartRoutine(PlayTurnOf(member, isOurs ? enemyTeam : playerTeam));
        }
    }

    private IEnumerator PlayTurnOf(CrewMember member, TeamManager opponents)
    {
        yield return Wait.Seconds(turnDelay);
        if (member.IsAlive() && GetRandomAliveTarget(opponents) is { } target)
        {
            // A member with ranged moves alone skips the draw, and one with neither kind goes to
            // the close attack.
            var isRanged = HasActionOfType(member, ActionType.RangedCombat)
                && (!HasActionOfType(member, ActionType.CloseCombat) || Chance.Range(0, 10) >= CloseInTen);
            yield return isRanged ? RangedAttack(member, target) : CloseAttack(member, target);
        }

        // Reached without an attack too, so a fallen member or a lack of targets can't stall the
        // battle.
        EndTurn();
    }

    private void EndTurn()
    {
        if (!isBattleActive)
        {
            return;
        }

        var endsCycle = turnManager.AdvanceTurn();
        defaultCamera.MakeLive();
        if (endsCycle)
        {
            CheckBattleEnd();
        }

        StartNextTurn();
    }
}
