/*
 * Rotates its object in an endless tween, started on enable or through Openable. The tween is kept
 * in rotationTween, so pausing and resuming do nothing before the first start.
 */
namespace Game.Minigames.Missions.Courier;

/// <summary>Turns its object from one rotation to another, without end.</summary>
public sealed class RotationLooper : Component
{
    private Tween? rotationTween;

    /// <summary>In the world.</summary>
    public Vector3 startRotation;

    /// <summary>Within the parent.</summary>
    public Vector3 finishRotation;

    public bool startOnEnable;
    public Loop loopType = Loop.BackAndForth;
    public Ease GetEase = Ease.InOutSine;
    public RotateMode GetRotateMode;
    public float rotateTime = 1.5f;

    public void StartRotationTween()
    {
        // A restart kills the old tween first, so that two never turn the object at once.
        rotationTween?.Kill();
        Placement.Rotation = Rotations.Euler(startRotation);
        rotationTween = Placement.TweenLocalRotation(finishRotation, rotateTime, GetRotateMode)
            .Ease(GetEase)
            .Loops(Tween.Forever, loopType);
    }

    public void PauseTween() => rotationTween?.Pause();

    public void ResumeTween() => rotationTween?.Play();

    /// <summary>
    /// Starts the loop only if it has never been started; a paused tween still counts as started,
    /// and false does nothing.
    /// </summary>
    public void Openable(bool shouldOpen)
    {
        if (shouldOpen && rotationTween is null)
        {
            StartRotationTween();
        }
    }

    protected override void OnEnabled()
    {
        if (startOnEnable)
        {
            StartRotationTween();
        }
    }
}
