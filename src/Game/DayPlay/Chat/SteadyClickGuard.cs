using Engine.Inputs;

namespace Game.DayPlay.Chat;

/// <summary>
/// A menu comes up under a pointer that has been clicking Continue. This clear patch lies over that one spot for as long as the
/// clicks keep coming, and shakes the menu instead. A move of the pointer or a rest gets past it.
/// </summary>
[Needs(typeof(Picture))]
public sealed class SteadyClickGuard : UiComponent, IPressHandler
{
    /// <summary>Real seconds without a click that end a run of them.</summary>
    private const double RestSeconds = 3;

    private const float ShakeSeconds = 0.3f;
    private const float ShakeSize = 0.02f;

    public required ResponseMenuPanel menu;

    private double _runEndsAt;

    public void OnPointerDown(PointerEvent press)
    {
        Tweens.Kill(menu.Placement);
        menu.Placement.LocalScale = Vector3.One;
        menu.Placement.PunchScale(new Vector3(ShakeSize), ShakeSeconds).Clock(ClockKind.Real);
    }

    protected override void OnLateFrame()
    {
        var patch = Owner.Require<Picture>();
        var isMenuOpen = menu.Owner.ActiveInTree;
        if (Input.PrimaryDown && !isMenuOpen)
        {
            Rect.AnchoredPosition += (Input.PointerPosition - Rect.ScreenRect.Centre) / (Rect.RootCanvas.Alive()?.ScaleFactor ?? 1f);
            _runEndsAt = GameClock.RealNow + RestSeconds;
        }
        else if (Input.PrimaryDown && GameClock.RealNow < _runEndsAt && Rect.ScreenRect.Contains(Input.PointerPosition))
        {
            _runEndsAt = GameClock.RealNow + RestSeconds;
        }

        patch.CatchesPointer = isMenuOpen && GameClock.RealNow < _runEndsAt;
    }
}
