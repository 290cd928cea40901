using System.Collections;

namespace Game.Economy.Arcade;

/// <summary>A button that bounces, and acts at the top of its bounce or again and again while it is held. In game time.</summary>
[Needs(typeof(Button))]
public sealed class ButtonTapHandler : Component, IPressHandler
{
    private const float BounceScale = 1.1f;
    private const float BounceSeconds = 0.2f;

    public bool AllowHolding;

    /// <summary>A click neither bounces nor acts.</summary>
    public bool OnlySound;

    /// <summary>Not read.</summary>
    public bool notPlay;

    /// <summary>Not read.</summary>
    public bool TriggerOverlayFTUE;

    /// <summary>Hidden while the button is down.</summary>
    public SceneObject[] DeactivateOnTap = [];

    /// <summary>Shown while the button is down.</summary>
    public SceneObject[] ActivateOnTap = [];

    public BoundEvent Events = new();

    private Tween? _bounce;
    private Routine? _hold;

    /// <summary>Seconds until the first repeat, and between the others.</summary>
    public Vector2 CallInterval { get; } = new(0.3f, 0.1f);

    public bool IsHolding { get; private set; }

    public void TapAction()
    {
        if (OnlySound)
        {
            return;
        }

        Bounce();
        if (!AllowHolding)
        {
            this.wait(Events.Invoke, BounceSeconds);
        }
    }

    public void OnPointerDown(PointerEvent press)
    {
        ShowPressed(true);
        if (AllowHolding)
        {
            StopRoutine(_hold);
            IsHolding = true;
            _hold = StartRoutine(Hold());
        }
    }

    public void OnPointerUp(PointerEvent press) => LetGo();

    public void StopHoldAction()
    {
        LetGo();
        _bounce?.Kill();
        Placement.LocalScale = Vector3.One;
    }

    protected override void OnEnabled()
    {
        Owner.Require<Button>().Click.Add(TapAction);
        if (!OnlySound)
        {
            Placement.LocalScale = Vector3.One;
        }
    }

    protected override void OnDisabled()
    {
        _bounce?.Kill();
        Owner.Get<Button>()?.Click.Remove(TapAction);
        StopRoutine(_hold);
        IsHolding = false;
    }

    private IEnumerator Hold()
    {
        Events.Invoke();
        yield return Wait.Seconds(CallInterval.X);
        while (IsHolding)
        {
            Bounce();
            Events.Invoke();
            yield return Wait.Seconds(CallInterval.Y);
        }
    }

    private void Bounce()
    {
        _bounce?.Kill();
        _bounce = Tweens.Chain().Then(Placement.TweenScale(BounceScale, BounceSeconds)).Then(Placement.TweenScale(1f, BounceSeconds));
    }

    private void LetGo()
    {
        ShowPressed(false);
        StopRoutine(_hold);
        IsHolding = false;
    }

    private void ShowPressed(bool pressed)
    {
        Array.ForEach(DeactivateOnTap, item => item.SetActive(!pressed));
        Array.ForEach(ActivateOnTap, item => item.SetActive(pressed));
    }
}
