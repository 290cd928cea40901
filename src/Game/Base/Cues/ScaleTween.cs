using System.Collections;

namespace Game.Base.Cues;

/// <summary>Swells to a scale and back, for ever, in game time.</summary>
public sealed class ScaleTween : Component
{
    private const float FirstStartDelay = 1f;

    /// <summary>Where an object rests that was made with no size.</summary>
    private const float FallbackScale = 0.8f;

    public bool tweenOnStart = true;
    public Vector3 targetScale = Vector3.One;

    /// <summary>Seconds for one way.</summary>
    public float duration = 1f;

    public Ease easeType = Ease.Linear;

    private Vector3 originalScale;
    private bool isTweening;
    private bool firstTween;

    /// <summary>The first call in the component's life starts a second later.</summary>
    public void StartScaling()
    {
        if (!isTweening && Owner.ActiveInTree)
        {
            StopRoutines();
            StartRoutine(Begin());
        }
    }

    public void StartScaleTween()
    {
        isTweening = true;
        Placement.TweenScale(targetScale, duration).Ease(easeType).OnComplete(ReverseTween);
    }

    public void ReverseTween() => Placement.TweenScale(originalScale, duration).Ease(easeType).OnComplete(() =>
    {
        if (isTweening)
        {
            StartScaleTween();
        }
    });

    public void StopAndResetTween()
    {
        Tweens.Kill(Placement);
        if (originalScale.LengthSquared() < 1e-10f)
        {
            originalScale = new Vector3(FallbackScale);
        }

        Placement.LocalScale = originalScale;
        isTweening = false;
    }

    protected override void OnWake() => originalScale = Placement.LocalScale;

    protected override void OnFirstFrame()
    {
        if (tweenOnStart && !isTweening)
        {
            StartScaleTween();
        }
    }

    private IEnumerator Begin()
    {
        if (!firstTween)
        {
            yield return Wait.Seconds(FirstStartDelay);
            firstTween = true;
        }

        StartScaleTween();
    }
}
