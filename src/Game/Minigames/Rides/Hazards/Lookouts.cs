using Game.Base.Sound;
using Game.Minigames.Rides.Looks;

namespace Game.Minigames.Rides.Hazards;

/// <summary>Men who watch the street in turns. They notice only what moves, so the light itself is harmless.</summary>
public sealed class Lookouts : RideHazard
{
    private List<Lookout> _men = [];

    /// <summary>Seconds of riding in the light that fill the gauge.</summary>
    public float notices = 0.6f;

    /// <summary>Seconds in which they forget it all.</summary>
    public float forgets = 6f;

    public override bool WarnsOfRiding => _men.Exists(static man => man.HasRiderInReach && (man.IsStirring || man.IsLooking));

    protected override float Rate() =>
        IsRiding && _men.Exists(static man => man.HasRiderInReach && man.IsLooking) ? 1f / notices : -1f / forgets;

    protected override void Strike(RiderMotion rider) => SoundManager.Instance?.PlaySFX("camera");

    protected override void OnWake() => _men = Owner.AllInChildren<Lookout>(inactive: true);
}
