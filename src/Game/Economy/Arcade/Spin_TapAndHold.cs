/*
 * Turns one press into either a single spin, asked for on release, or automatic spins, once
 * OnFrame has counted past HoldSeconds. The choice hangs on isPressed: sliding off the button or
 * reaching the hold clears it, so the release that follows asks for nothing. A new press starts
 * the count at zero.
 */
namespace Game.Economy.Arcade;

/// <summary>Whoever raises a tap-and-hold.</summary>
public interface IStopTapAndHold1;

/// <summary>The spin button's finger: a tap asks for one spin, a hold for automatic ones. The button sinks while it is down.</summary>
[Needs(typeof(UiRect))]
public sealed class Spin_TapAndHold : Component, IStopTapAndHold1, IPressHandler, IHoverHandler
{
    internal const float RestY = 48f;

    private const float HoldSeconds = 1f;
    private const float TravelSeconds = 0.1f;

    public required ArcadeWheelManager ArcadeWheelManagerReff;
    public BoundEvent<IStopTapAndHold1> OnTapAndHold = new();

    private float currentTime;

    public bool isPressed { get; private set; }

    /// <summary>The last press slid off the button.</summary>
    public bool isExit { get; private set; }

    /// <summary>The press has become a hold.</summary>
    public bool UnderFlow { get; private set; }

    public void OnPointerDown(PointerEvent press)
    {
        currentTime = 0f;
        isPressed = true;
        isExit = false;
        MoveTo(0f);
    }

    public void OnPointerUp(PointerEvent press)
    {
        if (isPressed)
        {
            ArcadeWheelManagerReff.StartSpin(1);
        }

        StopTapAndHoldLoop();
        UnderFlow = false;
        MoveTo(RestY);
    }

    public void OnPointerEnter()
    {
    }

    public void OnPointerLeave()
    {
        // Must come before the stop, which clears isPressed. Leaving without a press keeps the
        // earlier answer until the next press.
        isExit |= isPressed;
        StopTapAndHoldLoop();
        MoveTo(RestY);
    }

    public void StopTapAndHoldLoop()
    {
        isPressed = false;
        currentTime = 0f;
    }

    protected override void OnEnabled() => UnderFlow = false;

    protected override void OnFrame()
    {
        // While something else is selected, the count pauses but isn't reset.
        if (!isPressed || Focus.Selected != Owner)
        {
            return;
        }

        currentTime += GameClock.Delta;
        if (currentTime > HoldSeconds)
        {
            // Stopped before the calls below, so the hold fires once per press and the later
            // release adds no single spin.
            StopTapAndHoldLoop();
            UnderFlow = true;
            OnTapAndHold.Invoke(this);
            ArcadeWheelManagerReff.ActivateHoldFreAutoSpin();
        }
    }

    private void MoveTo(float y) => Owner.Require<UiRect>().TweenAnchoredY(y, TravelSeconds).Ease(Ease.InOutQuad);
}
