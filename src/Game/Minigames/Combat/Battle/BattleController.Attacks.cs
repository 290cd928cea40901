/*
 * Plays an attack as a routine of timed steps, which both kinds begin by entering the attacker in
 * _attackers and finish through EndAttack. A close attack dashes in, lets the clip's event strike
 * and returns home; a ranged one turns, waits for Launch and then strikes by itself. The attacker
 * can fall during a wait, so its life is checked again before the next stage of its own movement.
 * StopAttacks breaks all this off and does the clearing that the stopped routines no longer reach.
 */
using System.Collections;
using Engine.Collisions;
using Game.Minigames.Combat.Crew;
using static Game.Minigames.Combat.Crew.CombatAction;

namespace Game.Minigames.Combat.Battle;

// The two kinds of attack, from the first step to the last. Whoever falls in the middle of one stays down.
public sealed partial class BattleController
{
    private const float TurnSeconds = 0.2f;
    /// <summary>
    /// The share of the clip that passes before the projectile appears: 0.3 s into a clip of 1 s.
    /// </summary>
    private const float ReleaseShare = 0.3f;
    /// <summary>
    /// With no projectile to wait for, the hit falls halfway through the clip.
    /// </summary>
    private const float EmptyThrowShare = 0.5f;
    private const float RecoverSeconds = 0.5f;

    private readonly List<SceneObject> _projectiles = [];
    private readonly HashSet<CrewMember> _attackers = [];

    private static void TurnTo(CrewMember attacker, CrewMember target)
    {
        var way = target.Placement.Position - attacker.Placement.Position;
        // Only the heading turns, so a difference in height does not tilt the attacker. The angle
        // is measured from Z towards X: a target straight along X gives 90 degrees, one along Z
        // gives 0.
        attacker.Placement.TweenRotation(new Vector3(0f, float.RadiansToDegrees(MathF.Atan2(way.X, way.Z)), 0f), TurnSeconds);
    }

    /// <summary>The hit itself comes from the clip's event.</summary>
    private IEnumerator CloseAttack(CrewMember attacker, CrewMember target)
    {
        _attackers.Add(attacker);
        targetIndicator.Alive()?.SetTarget(target.Placement, isCloseCombat: true);
        var move = SelectCombatAction(attacker, ActionType.CloseCombat);
        var range = (move as CloseCombatAction)?.attackRange ?? attackDistance;
        // Despite its name the value is used as a duration in seconds, so a larger one makes a
        // slower dash. The way back takes as long.
        var dashSeconds = (move as CloseCombatAction)?.dashSpeed ?? moveSpeed;
        var home = attacker.Placement.Position;
        var direction = (target.Placement.Position - home).Direction();

        attacker.Run();
        // Stops short of the target by the range, along the line from home. The wait below has the
        // same length as this movement.
        attacker.Placement.TweenPosition(target.Placement.Position - (direction * range), dashSeconds);
        TurnTo(attacker, target);
        yield return Wait.Seconds(dashSeconds);

        if (attacker.IsAlive())
        {
            // The action must be in place before the clip starts, since the clip's event delivers
            // the hit.
            attacker.PrepareAction(move, target);
            attacker.FadeTo(move.animationTrigger);
            yield return Wait.Seconds(move.animationDuration);
            attacker.ClearAction();
        }

        // Checked again because the attacker may have fallen during the clip; it then stays where
        // it fell.
        if (attacker.IsAlive())
        {
            attacker.JumpOut();
            attacker.Placement.TweenPosition(home, dashSeconds).Ease(Ease.InQuad);
            yield return Wait.Seconds(dashSeconds);
        }

        EndAttack(attacker, attacker.SetCombatIdle);
    }

    private IEnumerator RangedAttack(CrewMember attacker, CrewMember target)
    {
        _attackers.Add(attacker);
        targetIndicator.Alive()?.SetTarget(target.Placement, isCloseCombat: false);
        var move = SelectCombatAction(attacker, ActionType.RangedCombat);
        TurnTo(attacker, target);
        yield return Wait.Seconds(TurnSeconds);

        if (attacker.IsAlive())
        {
            attacker.FadeTo(move.animationTrigger);
            attacker.audioSource.Alive()?.PlayOnce(move.attackSound);
            // Yielding Launch holds the hit back until the flight is over. If no projectile could
            // be created, Launch ends early and the hit follows at once.
            yield return move is RangedCombatAction ranged && ranged.projectilePrefab != null
                ? Launch(ranged, attacker, target)
                : (object)Wait.Seconds(move.animationDuration * EmptyThrowShare);
            target.TakeHit(move, attacker, attacker.Placement.Position, target.audioSource);
            yield return Wait.Seconds(RecoverSeconds);
        }

        EndAttack(attacker, attacker.Stop);
    }

    private IEnumerator Launch(RangedCombatAction move, CrewMember attacker, CrewMember target)
    {
        yield return Wait.Seconds(move.animationDuration * ReleaseShare);
        if (move.CreateProjectile(attacker, target) is not { } projectile)
        {
            yield break;
        }

        // Listed while in flight, so that StopAttacks can destroy it if this routine is cut off.
        _projectiles.Add(projectile);
        // Glide moves the projectile when Throw reports that it did not.
        if (!move.Throw(projectile.Get<Body>(), target))
        {
            move.Glide(projectile, target);
        }

        yield return Wait.Seconds(move.FlightSeconds(projectile, target));
        _projectiles.Remove(projectile);
        Things.Destroy(projectile);
        move.ShowImpactOn(target);
    }

    /// <summary>Whoever still stands after the last blow has won.</summary>
    private void EndAttack(CrewMember attacker, Action rest)
    {
        _attackers.Remove(attacker);
        // Three outcomes: alive in a running battle, the attacker rests; alive after its end, it
        // cheers; fallen, it gets no new pose.
        if (attacker.IsAlive() && isBattleActive)
        {
            rest();
        }
        else if (attacker.IsAlive())
        {
            attacker.Cheer();
        }

        targetIndicator.Alive()?.ClearTarget();
    }

    private void StopAttacks()
    {
        // The routines stop first, so that none can add a projectile or an attacker after the
        // lists are cleared.
        StopRoutines();
        _attackers.Clear();
        _projectiles.ForEach(projectile => Things.Destroy(projectile));
        _projectiles.Clear();
        targetIndicator.Alive()?.ClearTarget();
    }
}
