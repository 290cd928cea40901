/*
 * Moves, turns and scales an object around the pose it had on its first frame. OnFirstFrame stores
 * that local pose and reduces the axes to directions; OnFrame then works out each wave from the
 * clock's present time and applies it to the stored pose, so offsets don't add up from frame to
 * frame. The wave methods return null when their settings give no motion, and the object then
 * keeps its present value. Constant spin differs: it adds a small turn to the present rotation
 * each frame.
 */
namespace Game.Cutscenes.Motion;

public enum Space
{
    World = 0,
    Self = 1,
}

/// <summary>Bobs, rocks, spins or pulses its object. Speeds are cycles a second, and the waves keep step with the clock itself.</summary>
public sealed class AutoTransformAnimator : Component
{
    public bool useUnscaledTime;

    public bool animatePosition;
    public Vector3 positionAxis = Vector3.UnitY;
    public float positionAmplitude = 1f;
    public float positionSpeed = 1f;

    public bool animateOscillatingRotation;

    /// <summary>Wins over the oscillation.</summary>
    public bool useConstantRotation;

    public Vector3 rotationAxis = Vector3.UnitY;
    public float rotationAmplitude = 30f;
    public float rotationSpeed = 1f;

    /// <summary>Degrees a second.</summary>
    public float constantRotationSpeed = 90f;

    public Space rotationSpace = Space.Self;

    public bool animateScale;
    public bool uniformScale = true;
    public Vector3 scaleAxisMultipliers = Vector3.One;
    public float scaleAmplitude = 0.1f;
    public float scaleSpeed = 1f;

    private Vector3 _initialPosition;
    private Quaternion _initialRotation;
    private Vector3 _initialScale;

    /// <summary>
    /// With no speed or no axis this is false, so the oscillation gets its turn even while
    /// useConstantRotation is set. A negative speed spins backwards.
    /// </summary>
    internal bool Spins => useConstantRotation && constantRotationSpeed != 0f && rotationAxis.Direction() != Vector3.Zero;

    private ClockKind Clock => useUnscaledTime ? ClockKind.Real : ClockKind.Game;

    public float GetCurrentTime() => (float)GameClock.NowOf(Clock);

    public float GetDeltaTime() => GameClock.DeltaOf(Clock);

    /// <summary>None when the position is not animated.</summary>
    internal Vector3? OffsetAt(float time) =>
        animatePosition && positionAmplitude > 0f && positionSpeed > 0f && positionAxis.Direction() != Vector3.Zero
            ? positionAxis.Direction() * (positionAmplitude * Wave(positionSpeed, time))
            : null;

    /// <summary>None when the rotation does not oscillate.</summary>
    internal Quaternion? RockingAt(float time) =>
        animateOscillatingRotation && rotationAmplitude > 0f && rotationSpeed > 0f && rotationAxis.Direction() != Vector3.Zero
            ? Rotations.About(rotationAxis, rotationAmplitude * Wave(rotationSpeed, time))
            : null;

    /// <summary>The factor on each axis; none when the scale is not animated.</summary>
    internal Vector3? GrowthAt(float time, Vector3 axisWeights) => animateScale && scaleAmplitude > 0f && scaleSpeed > 0f
        ? Vector3.One + ((uniformScale ? Vector3.One : axisWeights) * (scaleAmplitude * Wave(scaleSpeed, time)))
        : null;

    protected override void OnFirstFrame()
    {
        _initialPosition = Placement.LocalPosition;
        _initialRotation = Placement.LocalRotation;
        _initialScale = Placement.LocalScale;
        positionAxis = positionAxis.Direction();
        rotationAxis = rotationAxis.Direction();
        scaleAxisMultipliers = uniformScale ? scaleAxisMultipliers : scaleAxisMultipliers.Direction();
    }

    protected override void OnFrame()
    {
        var time = GetCurrentTime();
        // Adding null to a vector gives null, so a motion that is off falls through to the present
        // value.
        Placement.LocalPosition = (_initialPosition + OffsetAt(time)) ?? Placement.LocalPosition;
        Placement.LocalScale = (_initialScale * GrowthAt(time, scaleAxisMultipliers)) ?? Placement.LocalScale;
        if (!Spins)
        {
            Placement.LocalRotation = (_initialRotation * RockingAt(time)) ?? Placement.LocalRotation;
            return;
        }

        var turn = Rotations.About(rotationAxis, GetDeltaTime() * constantRotationSpeed);
        // A turn on the right is about the object's own axis, on the left about the world's.
        // Normalising keeps rounding errors from building up over many frames.
        Placement.Rotation = Quaternion.Normalize(rotationSpace == Space.Self ? Placement.Rotation * turn : turn * Placement.Rotation);
    }

    /// <summary>
    /// At 1 cycle a second it is 1 after 0.25 s, 0 after 0.5 s and −1 after 0.75 s.
    /// </summary>
    private static float Wave(float cyclesPerSecond, float time) => MathF.Sin(cyclesPerSecond * time * 2f * MathF.PI);
}
