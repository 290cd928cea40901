using System.Collections;

namespace Game.Base.Panels;

/// <summary>
/// A panel: a screen, overlay or group of buttons that fades in and out in real time. Show and hide don't cancel each other;
/// the fade that completes last decides.
/// </summary>
[Needs(typeof(OpacityGroup))]
public sealed class UIDialogueElement : Component
{
    /// <summary>What code asks <see cref="UIDialoguesManager"/> for.</summary>
    public string dialogueID = "";

    public bool startOpen;
    public bool animatePopUp;
    public bool animateShrink;
    public float fadeDuration = 0.3f;
    public float animationDuration = 0.5f;

    /// <summary>The panel hides itself <see cref="timeout"/> seconds of game time after each show.</summary>
    public bool useTimeout;

    public float timeout = 0.5f;
    public BoundEvent onShow = new();
    public BoundEvent onHide = new();

    /// <summary>True as a show begins, false as a hide does.</summary>
    public event Action<bool>? FadeBegun;

    public event Action? OnShowDialogue;

    public event Action? OnHideDialogue;

    /// <summary>Follows completed fades only: a panel that starts open, or is still fading in, says false.</summary>
    public bool isOpen { get; private set; }

    public OpacityGroup canvasGroup => field == null ? field = Owner.Require<OpacityGroup>() : field;

    /// <summary>When the fade completes, game time runs at normal speed again: home buttons stop it until their panel is up.</summary>
    public void Show()
    {
        if (animatePopUp)
        {
            PlayPopupAnim(0f);
        }

        FadeTo(1f, CompleteShow);
        FadeBegun?.Invoke(true);
        if (useTimeout)
        {
            StartRoutine(After(timeout + (animatePopUp ? fadeDuration : 0f), Hide));
        }
    }

    /// <summary>The panel takes input until its fade has completed.</summary>
    public void Hide()
    {
        if (animateShrink)
        {
            PlayShrinkAnim(0f);
        }

        FadeTo(0f, CompleteHide);
        FadeBegun?.Invoke(false);
    }

    /// <summary>The delay is game time, so this never shows while time stands.</summary>
    public void ShowWithDelay(float delay) => StartRoutine(After(delay, Show));

    public void PlayPopupAnim(float delay) => ScaleFrom(0f).TweenScale(1f, animationDuration).Delay(delay).Ease(Ease.OutBounce);

    public void PlayShrinkAnim(float delay) =>
        ScaleFrom(1f).TweenScale(0f, animationDuration).Delay(delay).Ease(Ease.InBounce).Clock(ClockKind.Real);

    public void PlayPunchAnim(float punch) => ScaleFrom(1f).PunchScale(new Vector3(punch), animationDuration);

    public void SetCanvasInteration(bool value) => canvasGroup.Interactable = canvasGroup.BlocksInput = value;

    /// <summary>For a panel that comes into the scene later than the manager.</summary>
    public void AddToUIDialogueManager()
    {
        if (Finder.First<UIDialoguesManager>() is not { } manager)
        {
            EngineLog.Error("'UIDialoguesManager' NOT FOUND ADD 'UIDialoguesManager' TO THE SCENE");
        }
        else if (!manager.uIDialogues.Contains(this))
        {
            manager.uIDialogues.Add(this);
        }
    }

    protected override void OnFirstFrame()
    {
        // In a long frame, the fade of a panel that was just built can be over before this runs.
        if (!isOpen && (!startOpen || canvasGroup.Opacity == 0f))
        {
            canvasGroup.Opacity = startOpen ? 1f : 0f;
            SetCanvasInteration(startOpen);
        }
    }

    private static IEnumerator After(float seconds, Action action)
    {
        yield return Wait.Seconds(seconds);
        action();
    }

    private void FadeTo(float opacity, Action completed) =>
        Tweens.Value(() => canvasGroup.Opacity, value => canvasGroup.Opacity = value, opacity, fadeDuration, canvasGroup)
            .Clock(ClockKind.Real)
            .OnComplete(completed);

    private Placement ScaleFrom(float scale)
    {
        Tweens.Kill(Placement);
        Placement.LocalScale = new Vector3(scale);
        return Placement;
    }

    private void CompleteShow()
    {
        GameClock.Scale = 1f;
        SetCanvasInteration(true);
        onShow.Invoke();
        OnShowDialogue?.Invoke();
        isOpen = true;
    }

    private void CompleteHide()
    {
        isOpen = false;
        SetCanvasInteration(false);
        onHide.Invoke();
        OnHideDialogue?.Invoke();
    }
}
