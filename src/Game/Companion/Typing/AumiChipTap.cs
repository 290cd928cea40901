/*
 * Follows a press on its object and calls onTap on release if the finger stayed close to where it
 * went down. OnPointerDown stores the press and the list's position, Follow records the travel
 * each frame and once more on release, and OnPointerUp judges by both.
 */
using Game.Companion.Gate;

namespace Game.Companion.Typing;

/// <summary>Tells a tap from a press that became a scroll. A button beside it no longer clicks by touch.</summary>
public sealed class AumiChipTap : UiComponent, IPressHandler
{
    /// <summary>The field that gets the focus back which the press took from it.</summary>
    public AumiFieldTapFocus? keepKeyboard;

    public bool clickSound = true;

    private PointerEvent? _press;
    private float _maxTravel;
    private UiRect? _content;
    private Vector2 _contentAtDown;

    /// <summary>Pixels; about 4 mm.</summary>
    public static float TapSlop => Math.Max(30f, Screen.Dpi * 0.16f);

    [NotAuthored]
    public Action? onTap { get; set; }

    /// <summary>Pixels.</summary>
    public float ScrolledSincePress =>
        _content == null ? 0f : Vector2.Distance(_content.AnchoredPosition, _contentAtDown) * (Rect.RootCanvas.Alive()?.ScaleFactor ?? 1f);

    private bool IsUsable => Owner.Get<Button>() is not { IsInteractable: false };

    public void OnPointerDown(PointerEvent press)
    {
        _press = IsUsable ? press : null;
        _maxTravel = 0f;
        _content = Owner.InParents<ScrollView>()?.Content;
        _contentAtDown = _content.Alive()?.AnchoredPosition ?? default;
        // With a button here the event's own click is refused, which leaves onTap as the way to
        // act. An earlier refusal stands.
        press.ClickAllowed &= Owner.Get<Button>() is null;
        keepKeyboard.Alive()?.KeepOpenAfterPress();
    }

    public void OnPointerUp(PointerEvent press)
    {
        Follow();
        // At 400 dpi the slop is 64 pixels, but a drag that moved the list by more than about 21
        // already counts as a scroll. The button is asked again because it may have been disabled
        // during the press.
        var isTap = _press == press && IsUsable && _maxTravel <= TapSlop && !(press.Dragging && ScrolledSincePress > TapSlop * 0.33f);
        _press = null;
        if (!isTap)
        {
            return;
        }

        if (clickSound)
        {
            ChatBotTapSound.Play();
        }

        onTap?.Invoke();
    }

    protected override void OnFrame() => Follow();

    private void Follow()
    {
        if (_press is not null)
        {
            // The farthest point counts, so a finger that wanders off and returns makes no tap.
            _maxTravel = Math.Max(_maxTravel, Vector2.Distance(_press.PressPosition, _press.Position));
        }
    }
}
