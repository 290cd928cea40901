/*
 * Reads how far a PathFollower on the same object has come and turns it into the pose of a body
 * and up to four wheels. Each late frame takes the distance covered, derives speed and
 * acceleration from it, eases the steering, lean and pitch angles towards their targets, and then
 * writes the poses. The steering comes before the lean, which is worked out from it. Poses are
 * built on the stored rest poses, not on last frame's, so a rest pose must be captured before the
 * first posing.
 */
namespace Dovik.PathFollowing;

/// <summary>Gives a vehicle on a path its life: wheels that roll and steer, a body that leans, pitches and shakes.</summary>
[RunOrder(1000)]
[Needs(typeof(PathFollower))]
public sealed class PathFollowerVehicle : Component
{
    private const float Tiny = PathFollower.Tiny;

    public Placement? vehicleBody;
    public bool enableBodyMotion = true;

    public Placement? wheelFrontLeft;
    public Placement? wheelFrontRight;
    public Placement? wheelRearLeft;
    public Placement? wheelRearRight;
    public WheelRollAxis wheelRollAxis = WheelRollAxis.X;
    public WheelRollAxis wheelSteerAxis = WheelRollAxis.Y;
    public float wheelRadius = 0.35f;

    /// <summary>The front wheels steer towards the point of the path this far ahead.</summary>
    public float vehicleLookAhead = 3f;

    public float maxSteerAngle = 30f;
    public float steerResponsiveness = 6f;
    public bool invertSteerDirection;

    /// <summary>Degrees at full steering and <see cref="leanReferenceSpeed"/>.</summary>
    public float bodyLeanAmount = 6f;

    public float leanReferenceSpeed = 8f;
    public float bodyLeanResponsiveness = 4f;
    public bool invertLeanDirection;

    /// <summary>Degrees at <see cref="pitchReferenceAccel"/>.</summary>
    public float bodyPitchAmount = 4f;

    public float pitchReferenceAccel = 10f;
    public float bodyPitchResponsiveness = 5f;
    public bool invertPitchDirection;

    public bool enableJitter = true;
    public float jitterPositionAmount = 0.01f;
    public float jitterRotationAmount = 0.6f;
    public float jitterFrequency = 18f;
    public float jitterReferenceSpeed = 6f;

    /// <summary>Front left, front right, rear left, rear right.</summary>
    private readonly Quaternion?[] _wheelRest = new Quaternion?[4];

    private (Vector3 Position, Quaternion Rotation)? _bodyRest;
    private float? _lastDistance;
    private float _lastSpeed;
    private float _noiseSeedBody;
    private float _noiseSeedWheel;

    public float wheelSpinAngle { get; private set; }

    public float currentSteerAngle { get; private set; }

    public float currentLeanAngle { get; private set; }

    public float currentPitchAngle { get; private set; }

    /// <summary>Wheels that the vehicle lacks don't count.</summary>
    public bool HasCapturedWheelPose => Enumerable.Range(0, _wheelRest.Length).All(i => Wheel(i) == null || _wheelRest[i] is not null);

    public bool HasCapturedBodyPose => _bodyRest is not null;

    /// <summary>Takes the wheels' present pose as their pose at rest.</summary>
    public void ResetWheelPose()
    {
        // Capturing fills only empty entries, so the old poses must be cleared first.
        Array.Clear(_wheelRest);
        CaptureRestPose();
    }

    public void ResetBodyPose()
    {
        _bodyRest = null;
        CaptureRestPose();
    }

    public void ResetVehiclePose()
    {
        ResetWheelPose();
        ResetBodyPose();
    }

    protected override void OnWake()
    {
        _noiseSeedBody = Chance.Range(0f, 1000f);
        _noiseSeedWheel = Chance.Range(0f, 1000f);
        CaptureRestPose();
    }

    protected override void OnLateFrame()
    {
        // Repeated each frame for parts that were assigned after waking; poses already stored stay
        // as they are.
        CaptureRestPose();
        // Until the follower has placed the object, its distance is still 0, and the jump from
        // there would read as speed.
        if (Owner.Get<PathFollower>() is not { Provider: { } path } follower || follower.CurrentPathTransform == null)
        {
            return;
        }

        var delta = GameClock.Delta;
        var travel = TakeTravel(follower);
        var speed = delta > Tiny ? travel / delta : 0f;
        var acceleration = delta > Tiny ? (speed - _lastSpeed) / delta : 0f;
        _lastSpeed = speed;
        if (wheelRadius > Tiny)
        {
            // Distance over radius is the angle in radians: 0.35 along a wheel of radius 0.35
            // gives 1, or about 57.3°. Travel is negative when going backwards, and Repeat keeps
            // the angle within one turn.
            wheelSpinAngle = Maths.Repeat(wheelSpinAngle + float.RadiansToDegrees(travel / wheelRadius), 360f);
        }

        currentSteerAngle = Approach(currentSteerAngle, SteeringOn(path, follower), invertSteerDirection, steerResponsiveness);

        // Uses the eased angle, so the lean follows the wheels, and inverting the steering also
        // flips the lean. With the defaults, 15° of steering at speed 4 aims at −0.5 × 6 × 0.5 =
        // −1.5°.
        var steering = maxSteerAngle > Tiny ? Math.Clamp(currentSteerAngle / maxSteerAngle, -1f, 1f) : 0f;
        var lean = -steering * bodyLeanAmount * ShareOf(speed, leanReferenceSpeed);
        currentLeanAngle = Approach(currentLeanAngle, lean, invertLeanDirection, bodyLeanResponsiveness);

        // Speed rising from 5 to 5.2 in 0.02 s is an acceleration of 10, a full push by default,
        // and aims at −4°; braking aims the other way.
        var push = pitchReferenceAccel > Tiny ? Math.Clamp(acceleration / pitchReferenceAccel, -1f, 1f) : 0f;
        currentPitchAngle = Approach(currentPitchAngle, -push * bodyPitchAmount, invertPitchDirection, bodyPitchResponsiveness);

        var shake = enableJitter ? ShareOf(speed, jitterReferenceSpeed) : 0f;
        PoseBody(shake);
        PoseWheels(shake);
    }

    private static float ShareOf(float speed, float reference) => reference > Tiny ? Maths.Clamp01(MathF.Abs(speed) / reference) : 1f;

    /// <summary>
    /// Covers a share of the gap that depends on the time passed, so the pace is alike at any frame
    /// rate: rate 6 over 0.1 s covers about 45%. A rate of zero, or a frame without time, takes the
    /// target at once.
    /// </summary>
    private static float Approach(float value, float target, bool invert, float rate) =>
        Maths.Lerp(value, invert ? -target : target, GameClock.Delta > 0f && rate > Tiny ? 1f - MathF.Exp(-GameClock.Delta * rate) : 1f);

    private static Vector3 UnitOf(WheelRollAxis axis) => Vector3.Zero.WithElement((int)axis, 1f);

    /// <summary>
    /// The order is that of _wheelRest, and PoseWheels relies on the front pair being 0 and 1.
    /// </summary>
    private Placement? Wheel(int i) => i switch { 0 => wheelFrontLeft, 1 => wheelFrontRight, 2 => wheelRearLeft, _ => wheelRearRight };

    private void CaptureRestPose()
    {
        for (var i = 0; i < _wheelRest.Length; i++)
        {
            _wheelRest[i] ??= Wheel(i).Alive()?.LocalRotation;
        }

        _bodyRest ??= vehicleBody == null ? null : (vehicleBody.LocalPosition, vehicleBody.LocalRotation);
    }

    // Crossing the start of a loop counts as the short way round.
    private float TakeTravel(PathFollower follower)
    {
        var travel = follower.CurrentDistance - (_lastDistance ?? follower.CurrentDistance);
        var length = follower.CurrentPathLength;
        _lastDistance = follower.CurrentDistance;
        // On a path of length 100, going from 98 to 1 gives −97, more than half the length, so 100
        // is added back and the travel is 3.
        return length > 0f && MathF.Abs(travel) > length / 2f ? travel - MathF.CopySign(length, travel) : travel;
    }

    private float SteeringOn(IPathProvider path, PathFollower follower)
    {
        if (follower.CurrentPathLength <= 0f || vehicleLookAhead <= Tiny)
        {
            return 0f;
        }

        var ahead = path.PathTransform.PointToWorld(path.EvaluatePositionAtDistance(follower.CurrentDistance + vehicleLookAhead, out _));
        var heading = follower.CurrentWorldTangent with { Y = 0f };
        var wanted = (ahead - follower.CurrentWorldPosition) with { Y = 0f };
        // Can happen at the end of a path, where the clamped point ahead meets the vehicle, or on
        // a vertical stretch; the wheels then aim straight.
        if (heading.LengthSquared() <= 1e-6f || wanted.LengthSquared() <= 1e-6f)
        {
            return 0f;
        }

        // A signed angle about the vertical: from a heading of +Z, a point towards +X gives +90°.
        // Height was dropped above, so slopes don't steer.
        var angle = float.RadiansToDegrees(MathF.Atan2(Vector3.Cross(heading, wanted).Y, Vector3.Dot(heading, wanted)));
        return MathF.Min(MathF.Max(angle, -maxSteerAngle), maxSteerAngle);
    }

    /// <summary>From −1 to 1, smooth in time; each seed gives another curve.</summary>
    private float Jitter(float seed) => (Noise.At((float)GameClock.Now * jitterFrequency, seed) - 0.5f) * 2f;

    private void PoseBody(float shake)
    {
        if (!enableBodyMotion || vehicleBody == null || _bodyRest is not var (position, rotation))
        {
            return;
        }

        var shift = new Vector3(Jitter(_noiseSeedBody), Jitter(_noiseSeedBody + 50f), 0f) * jitterPositionAmount * shake;
        var tilt = new Vector3(Jitter(_noiseSeedBody + 100f), 0f, Jitter(_noiseSeedBody + 150f)) * jitterRotationAmount * shake;
        vehicleBody.LocalPosition = position + shift;
        vehicleBody.LocalRotation = rotation * Rotations.Euler(tilt + new Vector3(currentPitchAngle, 0f, currentLeanAngle));
    }

    private void PoseWheels(float shake)
    {
        var roll = Rotations.About(UnitOf(wheelRollAxis), wheelSpinAngle + (Jitter(_noiseSeedWheel) * jitterRotationAmount * shake));
        for (var i = 0; i < _wheelRest.Length; i++)
        {
            if (Wheel(i).Alive() is { } wheel && _wheelRest[i] is { } rest)
            {
                // Roll comes last so that the axle turns with the steering; the other way round,
                // the steering axis would spin with the wheel.
                wheel.LocalRotation = rest * Rotations.About(UnitOf(wheelSteerAxis), i < 2 ? currentSteerAngle : 0f) * roll;
            }
        }
    }
}
