using Engine.Particles;
using Game.Base.Sound;

namespace Game.Minigames.Rides.Looks;

/// <summary>What the eye and ear get of riding: the lean in a bend, the dip of a stop, the pedals, the free wheel, and the crash.</summary>
public sealed class RiderMotion : Component
{
    private const string FallState = "Fall";
    private const float BendOver = 4f;
    private const float DipPerSpeed = 0.5f;
    private const float RockDegrees = 2.2f;

    /// <summary>A crash from the left throws him this far, and a cyclist's fall goes this many degrees to the right.</summary>
    private static readonly (Vector3 Way, float Turn) Throw = (new(0.3f, 0f, -1.5f), 125f);

    public required PlayerControllerDelivaryMinigame rider;

    /// <summary>Vehicle and hero together.</summary>
    public required Placement frame;

    public required Placement vehicle;
    public required SoundSource rolling;
    public required ParticleEmitter dust;
    public required SceneObject crashEffect;

    /// <summary>Degrees into a bend of one degree a metre; a van leans outwards, so less than 0.</summary>
    public float lean = 7f;

    /// <summary>Degrees about each axis by which a crash from the left leaves the vehicle turned.</summary>
    public Vector3 wreck = new(0f, 25f, -82f);

    private Spring _roll = new(1.3f, 0.7f);
    private Spring _lagging = new(2f, 0.45f);
    private Spring _thrown = new(1.6f, 0.55f);
    private Placement? _crank;

    /// <summary>1 when hit from the left, −1 from the right, else 0.</summary>
    private float _hit;

    public void Crash(Vector3 direction)
    {
        if (_hit != 0f)
        {
            return;
        }

        _hit = Vector3.Dot(direction, Placement.Right) < 0f ? -1f : 1f;
        crashEffect.SetActive(true);
        SoundManager.Instance?.PlaySFX("tyre");
        SoundManager.Instance?.PlaySFX("crash");
        HapticManager.MediumHapticTouch();
        if (rider.isCycleMinigame)
        {
            // Standing counts as played from here on, so nothing cuts the fall short.
            rider.PlayCycleAnim(PlayerControllerDelivaryMinigame.StandingState);
            rider.cycleAnimcontroller.FadeTo(FallState, 0.05f);
        }
    }

    protected override void OnWake() => _crank = vehicle.FindBelow("Crank");

    protected override void OnEnabled()
    {
        _hit = 0f;
        _roll.Rest();
        _lagging.Rest();
        _thrown.Rest();
        crashEffect.SetActive(false);
    }

    protected override void OnLateFrame()
    {
        var speed = rider.splineFollower.Speed;
        var route = rider.Course.route;
        var effort = speed / rider.speed;
        var bend = (route.At(rider.Distance + BendOver).Heading - route.At(rider.Distance).Heading) / BendOver;
        var pedals = TurnPedals();
        var roll = _roll.Follow(-bend * lean * effort) + (float.SinPi(pedals * 2f) * RockDegrees);
        var surge = speed - _lagging.Follow(speed);
        var thrown = _thrown.Follow(_hit);

        var away = Throw.Way * new Vector3(thrown, 0f, MathF.Abs(thrown));
        frame.SetLocal(away, Rotations.Euler(-surge * DipPerSpeed, rider.isCycleMinigame ? thrown * Throw.Turn : 0f, roll), Vector3.One);
        vehicle.LocalRotation = Rotations.Euler(wreck * thrown);
        rider.gridLayoutGroup3D.Sway(new Vector2(-bend * effort, -surge / rider.speed), effort);
        rolling.Volume = Maths.Clamp01(_lagging.Value / rider.speed);
        dust.Rate = 90f * Maths.Clamp01(MathF.Abs(surge) / rider.speed);
    }

    /// <returns>The turns that they have made in this run of the clip.</returns>
    private float TurnPedals()
    {
        var animator = rider.cycleAnimcontroller;
        var turns = animator.Current == PlayerControllerDelivaryMinigame.RidingState && animator.FindClip(animator.Current) is { } clip
            ? animator.Time / clip.Length
            : 0f;
        _crank.Alive()?.LocalRotation = Rotations.Euler(turns * 360f, 0f, 0f);
        return turns;
    }
}
