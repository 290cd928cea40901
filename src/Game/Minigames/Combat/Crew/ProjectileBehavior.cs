/*
 * Carries one ranged attack from its sender to its target and settles it once. Initialize records
 * the flight; then either the action throws the body and OnEnter judges what it touches, or the
 * action glides the object and OnProjectileReachedTarget judges the arrival. Both ways meet in
 * OnProjectileHit, and hasHit keeps it from running twice.
 */
using Engine.Collisions;

namespace Game.Minigames.Combat.Crew;

/// <summary>A projectile that resolves its own hit: on contact if it has a physics body, else on arrival.</summary>
public sealed class ProjectileBehavior : Component, IContactHandler
{
    private const string EnvironmentTag = "Environment";

    public Body? rb;
    public SoundSource? audioSource;

    private Flight? _flight;

    [NotAuthored]
    public bool hasHit { get; private set; }

    public void Initialize(RangedCombatAction action, CrewMember sender, CrewMember target)
    {
        // Set before the throw, because OnEnter ignores contacts while there is no flight.
        _flight = new Flight(action, sender, target);
        if (!action.Throw(rb, target))
        {
            action.Glide(Owner, target).OnComplete(OnProjectileReachedTarget);
        }
    }

    public void OnEnter(Collider other)
    {
        if (hasHit || _flight is null)
        {
            return;
        }

        // A target that is gone would equal whatever has no member at all.
        if (other.Owner.Get<CrewMember>() is { } member && member == _flight.Target)
        {
            OnProjectileHit(_flight);
        }
        else if (other.Tag == EnvironmentTag)
        {
            // Scenery ends the flight without damage. A collider that is neither the target nor
            // tagged as scenery changes nothing here.
            _flight.Action.ShowImpactAt(other.Placement.Position);
            Things.Destroy(Owner);
        }
    }

    protected override void OnWake()
    {
        rb = rb.Alive() ?? Owner.Get<Body>();
        audioSource = audioSource.Alive() ?? Owner.Get<SoundSource>();
    }

    private void OnProjectileHit(Flight flight)
    {
        hasHit = true;
        flight.Target.TakeHit(flight.Action, flight.Sender, Placement.Position, audioSource);
        flight.Action.ShowImpactOn(flight.Target);
        Things.Destroy(Owner);
    }

    private void OnProjectileReachedTarget()
    {
        // The target can die or vanish during the glide. Then no damage is dealt, but the
        // projectile still goes.
        if (!hasHit && _flight?.Target.Alive()?.IsAlive() == true)
        {
            OnProjectileHit(_flight);
        }

        Things.Destroy(Owner);
    }

    private sealed record Flight(RangedCombatAction Action, CrewMember Sender, CrewMember Target);
}
