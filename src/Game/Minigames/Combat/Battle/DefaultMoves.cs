/*
 * Builds moves for members who lack them: StartBattle takes a whole list from All, and
 * SelectCombatAction takes a single move from Fallback when a member has none of the wanted kind.
 * Close makes a plain move; Pushing and Stunning add a knockback or a stun to that same object and
 * return it, so they can be chained.
 */
using Game.Minigames.Combat.Crew;

namespace Game.Minigames.Combat.Battle;

/// <summary>The moves of a member for whom none were written.</summary>
public static class DefaultMoves
{
    private const float DashSeconds = 2f;
    private const string Throw = "combat_rangedAttack";

    /// <summary>
    /// Each call makes new objects, so a change to one member's moves doesn't reach another's. The
    /// percent scales the attacker's base damage: the combo of 150 with a base of 20 takes 30.
    /// </summary>
    public static List<CombatAction> All() =>
    [
        Close("Punch", "punch", percent: 100, seconds: 1f, hitAt: 0.4f),
        Close("Kick", "kick_0", percent: 120, seconds: 1.2f, hitAt: 0.5f).Pushing(1f),
        Close("Punch-Kick Combo", "combat_punch_Kick", percent: 150, seconds: 1.5f, hitAt: 0.6f).Pushing(1.5f).Stunning(20),
        Close("Hook Kick", "combat_hook_kick", percent: 140, seconds: 1.3f, hitAt: 0.55f).Pushing(1.2f).Stunning(15),
        Close("Kick Combo", "combat_kickCombo", percent: 160, seconds: 1.7f, hitAt: 0.65f).Pushing(2f).Stunning(25),
        new RangedCombatAction
        {
            actionName = "Ranged Attack",
            animationTrigger = Throw,
            damageMultiplier = 80,
            hitFramePercent = 0.7f,
            createImpactEffect = true,
        },
    ];

    /// <summary>For a member who has moves, but none of this kind.</summary>
    public static CombatAction Fallback(CombatAction.ActionType kind) => kind == CombatAction.ActionType.CloseCombat
        ? new CloseCombatAction { actionName = "Default Punch", animationTrigger = "punch" }
        : new RangedCombatAction { actionName = "Default Ranged Attack", animationTrigger = Throw, damageMultiplier = 80 };

    private static CloseCombatAction Close(string name, string clip, int percent, float seconds, float hitAt) => new()
    {
        actionName = name,
        animationTrigger = clip,
        damageMultiplier = percent,
        animationDuration = seconds,
        hitFramePercent = hitAt,
        dashSpeed = DashSeconds,
    };

    private static CombatAction Pushing(this CombatAction move, float metres)
    {
        move.knocksBack = true;
        move.knockbackForce = metres;
        return move;
    }

    /// <summary>The moves that can stun are also those with reactions of their own.</summary>
    private static CombatAction Stunning(this CombatAction move, int percent)
    {
        move.canStun = true;
        move.stunChance = percent;
        move.useImpactAnimation = true;
        // Both names come from the trigger, which must be set by then: combat_hook_kick gives
        // combat_hook_kick_Impact and combat_hook_kick_Impact_death. The animator needs states of
        // those names. As the second is filled, a fatal hit plays it in place of the ordinary
        // fall.
        move.impactAnimation = $"{move.animationTrigger}_Impact";
        move.deathImpactAnimation = $"{move.animationTrigger}_Impact_death";
        return move;
    }
}
