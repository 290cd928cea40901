/*
 * Carries an attack from its clip to the health of its target. PrepareAction stores the move and
 * the target, which the clip's events then read: OnAttackHit strikes at once, OnProjectileLaunch
 * sends off a projectile. TakeHit adds reaction, push and stun to the damage, and TakeDamage calls
 * Die at zero health. OnFrame leads a finished reaction back to the guard or into the fall.
 */
using System.Collections;

namespace Game.Minigames.Combat.Crew;

// Giving and taking hits. Attack clips call the "On…" methods and PlayAttackSound by name.
public sealed partial class CrewMember
{
    private const float KnockbackSeconds = 0.2f;
    private const string Fall = "death";

    /// <summary>The state with which it took its last hit, until it is back on guard or falls.</summary>
    private string? _reaction;

    /// <summary>Gives the new health.</summary>
    public event Action<int>? OnHealthChanged;

    public event Action<CrewMember>? OnDefeated;

    public event Action<string>? OnAnimationEvent;

    [NotAuthored]
    public CombatAction? currentAction { get; private set; }

    [NotAuthored]
    public CrewMember? currentTarget { get; private set; }

    public bool isExecutingAction => currentAction is not null;

    public bool IsExecutingAction() => isExecutingAction;

    public void PrepareAction(CombatAction action, CrewMember target)
    {
        currentAction = action;
        currentTarget = target;
    }

    public void ClearAction()
    {
        currentAction = null;
        currentTarget = null;
    }

    public void TakeDamage(int damage)
    {
        if (!IsAlive())
        {
            return;
        }

        // Health stops at zero while the number shows the full blow: 50 damage on 30 health leaves
        // 0 and shows -50. OnHealthChanged comes before OnDefeated.
        currentHealth = Math.Max(0, currentHealth - damage);
        damageNumberPrefab.Alive()?.Spawn(Placement.Position + Vector3.UnitY, Invariant($"-{damage}"));
        hitFx.Alive()?.Play();
        OnHealthChanged?.Invoke(currentHealth);
        if (!IsAlive())
        {
            Die();
        }
    }

    /// <summary>All that a hit does, whichever way it came. It pushes away from <paramref name="origin"/>.</summary>
    public void TakeHit(CombatAction action, CrewMember attacker, Vector3 origin, SoundSource? speaker)
    {
        var damage = action.CalculateDamage(attacker.baseDamage);
        // Both flags must be read before TakeDamage lowers the health. On somebody already down
        // isFatal holds as well, so hasFallen tells the two cases apart.
        var isFatal = damage >= currentHealth;
        var hasFallen = !IsAlive();
        TakeDamage(damage);

        // An ordinary reaction would stand the fallen up again.
        var endsInFall = isFatal && action.HasDeathImpact;
        if (!hasFallen || endsInFall)
        {
            var reaction = action.GetHitReactionAnimation(isFatal);
            FadeTo(reaction);
            // After a fatal hit the reaction has just replaced the fall that Die began. Remembered
            // here, it leads on to the fall in OnFrame; a death impact already ends in one and
            // needs no follow-up.
            _reaction = endsInFall ? null : reaction;
        }

        speaker.Alive()?.PlayOnce(action.hitSound);
        if (action.knocksBack)
        {
            var push = (Placement.Position - origin).Direction() * action.knockbackForce;
            Placement.TweenPosition(Placement.Position + push, KnockbackSeconds);
        }

        // Of the draws 1 to 100, a chance of 20 stuns on 1 to 20. It comes last, so that Dizzy
        // replaces the reaction.
        if (action.canStun && Chance.Range(1, 101) <= action.stunChance)
        {
            Stun();
        }
    }

    public void OnAttackHit()
    {
        if (currentAction is not null && currentTarget != null)
        {
            currentTarget.TakeHit(currentAction, this, Placement.Position, audioSource);
        }

        OnAnimationEvent?.Invoke("hit");
    }

    public void OnProjectileLaunch()
    {
        if (currentAction is RangedCombatAction action && currentTarget.Alive() is { } target
            && action.CreateProjectile(this, target) is { } projectile)
        {
            if (projectile.Get<ProjectileBehavior>() is { } behaviour)
            {
                behaviour.Initialize(action, this, target);
            }
            else
            {
                var flight = action.Glide(projectile, target).OnComplete(() => Things.Destroy(projectile));
                // The hit is timed, not set off by contact: 5 metres at 10 a second land after 0.5
                // seconds. Move and target are passed along, since ClearAction may empty the
                // fields during the flight.
                StartRoutine(HitAfter(flight.Duration, action, target));
            }
        }

        OnAnimationEvent?.Invoke("projectileLaunch");
    }

    public void OnAttackComplete() => OnAnimationEvent?.Invoke("attackComplete");

    public void PlayAttackSound() => audioSource.Alive()?.PlayOnce(currentAction?.attackSound);

    internal void Die()
    {
        FadeTo(Fall);
        OnDefeated?.Invoke(this);
    }

    protected override void OnFrame()
    {
        // The name is compared because another state may have replaced the reaction since, and its
        // end must not bring back the guard.
        if (_reaction is not null && animator.Alive() is { HasFinished: true } body && body.Current == _reaction)
        {
            _reaction = null;
            FadeTo(IsAlive() ? Guard : Fall);
        }
    }

    private IEnumerator HitAfter(float seconds, RangedCombatAction action, CrewMember target)
    {
        yield return Wait.Seconds(seconds);
        // A target that fell or vanished during the flight takes neither the hit nor its effect.
        if (target != null && target.IsAlive())
        {
            target.TakeHit(action, this, Placement.Position, audioSource);
            action.ShowImpactOn(target);
        }
    }
}
