/*
 * Moves a street figure in one of two states, chosen each frame by traffic.dead. While that flag
 * is false it paces along its z axis and sets off the rider's bell or horn once; when
 * TrafficObject sets it, the figure is thrown clear and turns over once in the air. The body
 * carries position and heading, the pivot only the somersault. OnEnabled undoes both states, so a
 * replay starts from the middle of the walk.
 */
using Engine.Collisions;
using Game.Base.Sound;
using Game.Minigames.Rides.Course;

namespace Game.Minigames.Rides.Traffic;

/// <summary>Strolls to and fro along its z axis, or stands. Knocked over, it somersaults to the side of the road.</summary>
public sealed class Pedestrian : CoursePart
{
    private const float BellWithin = 9f;
    private const float RoadHalfWidth = 1.5f;
    private const float TurnSpeed = 360f;
    private const float FlightSeconds = 0.95f;

    /// <summary>Sideways, up, and ahead: far enough ahead for the camera to see the landing. In metres a second.</summary>
    private static readonly Vector3 Leap = new(2.6f, 4.7f, 12.5f);

    public required TrafficObject traffic;
    public required Body body;

    /// <summary>At the hips: what turns in the air.</summary>
    public required Placement pivot;

    public required BlobShadow shadow;

    /// <summary>Metres to each side of its place; 0 for one who stands.</summary>
    public float range;

    public float pace = 1f;

    /// <summary>
    /// Distance into the there-and-back walk, kept within 0 to 4 * range.
    /// </summary>
    private float _walked;
    /// <summary>
    /// Seconds since the knock. Exactly 0 means that the throw has not been given yet.
    /// </summary>
    private float _flown;
    private bool _wasRungAt;

    private PlayerControllerDelivaryMinigame Rider => Course.rider;

    protected override void OnEnabled()
    {
        // One range into the cycle is z = 0, which matches the body position set below.
        _walked = range;
        _flown = 0f;
        _wasRungAt = false;
        body.IsFree = false;
        body.Velocity = Vector3.Zero;
        body.Placement.SetLocal(Vector3.Zero, Quaternion.Identity, Vector3.One);
        pivot.LocalRotation = Quaternion.Identity;
        traffic.Revive();
    }

    protected override void OnFrame()
    {
        if (traffic.dead)
        {
            Tumble();
        }
        else
        {
            Stroll();
            HearBell();
        }

        // TrafficObject switches its owner off some time after the knock, and the shadow must go
        // with it.
        shadow.On = traffic.Owner.ActiveSelf;
    }

    private void Stroll()
    {
        if (range > 0f)
        {
            // One cycle is 4 * range metres. With range 2, _walked from 0 to 4 gives z from -2 to
            // 2, and from 4 to 8 gives z from 2 back to -2, so the place never jumps at the wrap.
            _walked = Maths.Repeat(_walked + (pace * GameClock.Delta), 4f * range);
            var isOut = _walked < 2f * range;
            body.Placement.LocalPosition = Vector3.UnitZ * (isOut ? _walked - range : (3f * range) - _walked);
            body.Placement.LocalRotation =
                Rotations.TurnTowards(
                    body.Placement.LocalRotation, Rotations.Euler(0f, isOut ? 0f : 180f, 0f), TurnSpeed * GameClock.Delta);
        }
    }

    private void HearBell()
    {
        // In the rider's own space, so positive z is ahead of him and x is the distance to his
        // side.
        var seen = Rider.Placement.PointFromWorld(body.Placement.Position);
        if (!_wasRungAt && seen.Z is > 0f and < BellWithin && MathF.Abs(seen.X) < RoadHalfWidth)
        {
            _wasRungAt = true;
            SoundManager.Instance?.PlaySFX(Rider.isCycleMinigame ? "bicycleBell" : "carHorn");
        }
    }

    private void Tumble()
    {
        if (_flown == 0f)
        {
            // Whoever is left of the rider's middle flies left; dead centre counts as right.
            var side = Rider.Placement.PointFromWorld(body.Placement.Position).X < 0f ? -1f : 1f;
            body.AddImpulse(Rider.Placement.Rotation.Turn(Leap with { X = Leap.X * side }));
            body.Placement.Rotation = Rotations.Look(-Rider.Placement.Forward);
            SoundManager.Instance?.PlaySFX("throw");
        }

        var before = _flown;
        _flown += GameClock.Delta;
        // The clamp holds the turn at a full 360 degrees after landing, which leaves the figure
        // upright.
        pivot.LocalRotation = Rotations.Euler(-360f * Maths.SmoothStep(Maths.Clamp01(_flown / FlightSeconds)), 0f, 0f);
        // True only in the frame that crosses the limit, so the stop and the sound happen once.
        if (before < FlightSeconds && _flown >= FlightSeconds)
        {
            body.Velocity = Vector3.Zero;
            SoundManager.Instance?.PlaySFX("fall");
        }
    }
}
