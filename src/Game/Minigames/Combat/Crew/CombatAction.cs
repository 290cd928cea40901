using Engine.Collisions;

namespace Game.Minigames.Combat.Crew;

/// <summary>A move: what it plays, and what its hit does.</summary>
public class CombatAction
{
    public string actionName = "";
    public ActionType type;

    /// <summary>In percent of the attacker's base damage.</summary>
    public int damageMultiplier = 100;

    public string animationTrigger = "";
    public float animationDuration = 1f;

    /// <summary>A note for authors: the hit comes with the clip's own event.</summary>
    public float hitFramePercent = 0.5f;

    public string hitReactionAnimation = "hit";

    /// <summary>A note for authors: a reaction plays to its end.</summary>
    public float hitReactionDuration = 0.5f;

    public bool useImpactAnimation;
    public string impactAnimation = "";
    public string deathImpactAnimation = "";
    public bool canStun;

    /// <summary>In percent.</summary>
    public int stunChance = 10;

    public bool knocksBack;

    /// <summary>In metres.</summary>
    public float knockbackForce = 2f;

    public Clip? attackSound;
    public Clip? hitSound;

    public enum ActionType
    {
        CloseCombat,
        RangedCombat,
    }

    public bool HasDeathImpact => useImpactAnimation && deathImpactAnimation is not "";

    /// <summary>Halves go to the even number.</summary>
    public int CalculateDamage(int baseDamage) => (int)MathF.Round(damageMultiplier / 100f * baseDamage);

    public string GetHitReactionAnimation(bool isFatal) =>
        isFatal && HasDeathImpact ? deathImpactAnimation
        : useImpactAnimation && impactAnimation is not "" ? impactAnimation
        : hitReactionAnimation;
}

public sealed class CloseCombatAction : CombatAction
{
    /// <summary>No speed: the seconds that the dash takes, and the way back too.</summary>
    public float dashSpeed = 5f;

    /// <summary>The dash stops this far from the target; the clips step the rest.</summary>
    public float attackRange = 2.3f;

    public CloseCombatAction() => type = ActionType.CloseCombat;
}

public sealed class RangedCombatAction : CombatAction
{
    private const float ImpactSeconds = 2f;

    public SceneObject? projectilePrefab;

    /// <summary>In metres a second.</summary>
    public float projectileSpeed = 10f;

    /// <summary>None: the attacker's own position.</summary>
    public Placement? projectileSpawnPoint;

    public bool createImpactEffect;
    public SceneObject? impactEffectPrefab;

    public RangedCombatAction() => type = ActionType.RangedCombat;

    /// <summary>A projectile that faces its target and has not set off yet. None without a template.</summary>
    public SceneObject? CreateProjectile(CrewMember attacker, CrewMember target)
    {
        var start = (projectileSpawnPoint.Alive() ?? attacker.Placement).Position;
        return projectilePrefab == null ? null : Things.Clone(projectilePrefab, start, Rotations.Look(target.Placement.Position - start));
    }

    public float FlightSeconds(SceneObject projectile, CrewMember target) =>
        Vector3.Distance(projectile.Placement.Position, target.Placement.Position) / projectileSpeed;

    public Tween Glide(SceneObject projectile, CrewMember target) =>
        projectile.Placement.TweenPosition(target.Placement.Position, FlightSeconds(projectile, target)).Ease(Ease.Linear);

    /// <summary>Sets off a projectile that has a physics body. False for any other.</summary>
    public bool Throw(Body? body, CrewMember target)
    {
        if (body == null)
        {
            return false;
        }

        body.Velocity = (target.Placement.Position - body.Placement.Position).Direction() * projectileSpeed;
        return true;
    }

    public void ShowImpactOn(CrewMember target) => ShowImpactAt(target.Placement.Position + Vector3.UnitY);

    public void ShowImpactAt(Vector3 point)
    {
        if (createImpactEffect && impactEffectPrefab != null)
        {
            Things.Destroy(Things.Clone(impactEffectPrefab, point, Quaternion.Identity), ImpactSeconds);
        }
    }
}
