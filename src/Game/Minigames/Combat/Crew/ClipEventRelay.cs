namespace Game.Minigames.Combat.Crew;

/// <summary>Clip events go to the animator's own object. This passes them up from a body that lies below its member.</summary>
public sealed class ClipEventRelay : Component
{
    public CrewMember? member;

    public void OnAttackHit() => member.Alive()?.OnAttackHit();

    public void OnProjectileLaunch() => member.Alive()?.OnProjectileLaunch();

    public void OnAttackComplete() => member.Alive()?.OnAttackComplete();

    public void PlayAttackSound() => member.Alive()?.PlayAttackSound();
}
