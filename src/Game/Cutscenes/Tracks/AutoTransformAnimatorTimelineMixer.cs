/*
 * Poses one animator's object from the time of the heaviest clip. Mix runs each frame: it binds
 * the animator when a clip takes hold, which records the start pose and switches the animator off,
 * and then Pose works from that record. Release puts pose and switch back when no clip has weight,
 * the clip is over, or the run pauses, stops or is destroyed. Each bind opens a log group that the
 * matching release closes.
 */
using Game.Cutscenes.Motion;

namespace Game.Cutscenes.Tracks;

/// <summary>While a clip is active it owns the pose and keeps the animator off; a release gives both back.</summary>
public sealed class AutoTransformAnimatorTimelineMixer(AutoTransformAnimatorTimelineTrack track, AutoTransformAnimator? binding)
    : ClipMixer<AutoTransformAnimatorTimelineClip>(track)
{
    private AutoTransformAnimator? _boundAnimator;
    private bool _wasAnimatorEnabled;
    private bool _stopAnimatorAfterClip;
    private TransformState _initialState;

    /// <summary>
    /// Goes into the log only; leaveDisabled decides what state a release leaves.
    /// </summary>
    private enum ReleaseReason
    {
        NoActiveClip = 0,
        ClipEnded = 1,
        BehaviourPause = 2,
        GraphStop = 3,
        PlayableDestroy = 4,
        BindingChanged = 5,
    }

    /// <summary>
    /// Pausing, stopping and destroying pass false, so the animator gets its former state back even
    /// if the clip asks to leave it off.
    /// </summary>
    protected override void OnPaused() => Release(ReleaseReason.BehaviourPause, leaveDisabled: false);

    protected override void OnRunStopped() => Release(ReleaseReason.GraphStop, leaveDisabled: false);

    protected override void OnDestroyed() => Release(ReleaseReason.PlayableDestroy, leaveDisabled: false);

    protected override void Mix(ReadOnlySpan<ClipInput<AutoTransformAnimatorTimelineClip>> inputs, in TimelineFrame frame)
    {
        if (binding == null)
        {
            return;
        }

        ClipInput<AutoTransformAnimatorTimelineClip> active = default;
        foreach (var input in inputs)
        {
            // Strictly greater, so the first of equal weights wins and an input of weight 0 is not
            // chosen.
            active = input.Weight > active.Weight ? input : active;
        }

        if (active.Weight <= 0f)
        {
            // No clip is left to ask, so the choice remembered from the last one counts.
            Release(ReleaseReason.NoActiveClip, _stopAnimatorAfterClip);
            return;
        }

        _stopAnimatorAfterClip = active.Clip.template.stopAnimatorAfterClip;
        // The small tolerance absorbs rounding: a clip of 2 s is over from 1.999999 s on. A clip
        // of length 0 doesn't end here.
        if (active.Length > 0 && active.Time >= active.Length - 0.000001)
        {
            Release(ReleaseReason.ClipEnded, _stopAnimatorAfterClip);
            return;
        }

        // Binds once, not every frame, or the pose already moved would be recorded as the start
        // pose.
        if (_boundAnimator != binding)
        {
            Bind(binding, active, frame.State);
        }

        Pose(binding, (float)active.Time);
    }

    private void Bind(AutoTransformAnimator animator, ClipInput<AutoTransformAnimatorTimelineClip> active, PlayState state)
    {
        // Comes before the fields below are filled, since a release clears them. With nothing
        // bound it returns at once, and the flag that Mix has just set survives.
        Release(ReleaseReason.BindingChanged, leaveDisabled: false);
        var placement = animator.Placement;
        _boundAnimator = animator;
        // An animator that an earlier clip left off is recorded as off, so later releases keep it
        // off.
        _wasAnimatorEnabled = animator.On;
        _initialState = new TransformState(placement.LocalPosition, placement.LocalRotation, placement.LocalScale, placement.Rotation);
        animator.On = false;
        AutoTransformAnimatorTimelineLogGroup.Begin(
            animator, Invariant($"Session for '{animator.Name}' started at frame {GameClock.FrameNumber}."));
        AutoTransformAnimatorTimelineLogGroup.Add(
            animator,
            Invariant($"Start: ClipTime={active.Time:F3}s Duration={active.Length:F3}s Weight={active.Weight:F3} DirectorState={state}."),
            fallbackIfNoSession: false);
    }

    /// <summary>
    /// Works from the recorded pose and the clip time, not from the last frame, so jumps in time
    /// add up no error.
    /// </summary>
    private void Pose(AutoTransformAnimator animator, float time)
    {
        var placement = animator.Placement;
        var weights = animator.scaleAxisMultipliers;
        placement.LocalPosition = _initialState.LocalPosition + (animator.OffsetAt(time) ?? Vector3.Zero);
        // Multipliers of zero length have no direction, so (1, 1, 1) stands in for them.
        placement.LocalScale = _initialState.LocalScale
            * (animator.GrowthAt(time, weights.LengthSquared() > 0f ? weights.Direction() : Vector3.One) ?? Vector3.One);

        // A speed of 90 at 0.5 s gives a turn of 45 degrees from the start.
        var turn = animator.Spins
            ? Rotations.About(animator.rotationAxis, animator.constantRotationSpeed * time)
            : animator.RockingAt(time) ?? Quaternion.Identity;
        // Multiplying on the left turns about the world's axes, on the right about the object's
        // own. Rocking takes the local way.
        if (animator.Spins && animator.rotationSpace == Space.World)
        {
            placement.Rotation = turn * _initialState.WorldRotation;
        }
        else
        {
            placement.LocalRotation = _initialState.LocalRotation * turn;
        }
    }

    private void Release(ReleaseReason reason, bool leaveDisabled)
    {
        // Also an animator that was destroyed meanwhile, or its log group would stay open for good.
        var animator = _boundAnimator;
        // Makes releasing repeatable: when a stop follows a pause, only the first restores
        // anything.
        if (ReferenceEquals(animator, null))
        {
            return;
        }

        animator.Placement.SetLocal(_initialState.LocalPosition, _initialState.LocalRotation, _initialState.LocalScale);
        animator.On = !leaveDisabled && _wasAnimatorEnabled;
        AutoTransformAnimatorTimelineLogGroup.End(
            animator,
            Invariant($"Stop: Target='{animator.Name}' Reason={reason} StopAnimatorAfterClip={leaveDisabled} ")
            + Invariant($"WasAnimatorEnabled={_wasAnimatorEnabled} Frame={GameClock.FrameNumber}."));
        _boundAnimator = null;
        _wasAnimatorEnabled = false;
        _stopAnimatorAfterClip = false;
    }

    private readonly record struct TransformState(
        Vector3 LocalPosition, Quaternion LocalRotation, Vector3 LocalScale, Quaternion WorldRotation);
}
