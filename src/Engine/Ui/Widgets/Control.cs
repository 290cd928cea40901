using Engine.Ui.Interaction;
using Engine.Ui.Painting;

namespace Engine.Ui.Widgets;

/// <summary>What all widgets share: being pressed, hovered and disabled, and showing it. Its looks change in real time.</summary>
public abstract class Control : UiComponent, IPressHandler, IHoverHandler, ISelectHandler
{
    private PointerEvent? _press;
    private bool _isHovered;
    private bool _hasLook;
    private Colour _tint = Colour.White;

    /// <summary>Raised for any button, toggle or drop-down that the player has clicked, after its own listeners have run.</summary>
    public static event Action<Control>? Used
    {
        add => Session.State<Listeners>().Used += value;
        remove => Session.State<Listeners>().Used -= value;
    }

    public bool Interactable { get; set; } = true;

    /// <summary>The graphic that shows the state. None: the object's own.</summary>
    public Graphic? Target { get; set; }

    public Colour NormalColour { get; set; } = Colour.White;

    /// <summary>Under the mouse. Channels above 1 lighten a drawn shape.</summary>
    public Colour HighlightedColour { get; set; } = new(1.06f, 1.06f, 1.06f);

    public Colour PressedColour { get; set; } = new(0.8f, 0.8f, 0.8f);

    public Colour DisabledColour { get; set; } = new(0.8f, 0.8f, 0.8f, 0.5f);

    /// <summary>About how long a change of tint or scale takes.</summary>
    public float FadeDuration { get; set; } = 0.08f;

    /// <summary>The size at which the widget is drawn while pressed. Its placement and its hit area stay.</summary>
    public float PressedScale { get; set; } = 1f;

    public Sprite? PressedSprite { get; set; }

    public Sprite? DisabledSprite { get; set; }

    /// <summary>Disabled, a target shape lies flat in this colour instead of being tinted.</summary>
    public Colour? DisabledFace { get; set; }

    /// <summary>The colour of the <see cref="Inks"/> while disabled.</summary>
    public Colour? DisabledInk { get; set; }

    /// <summary>The label and icon that lie on the target.</summary>
    public List<Graphic> Inks { get; set; } = [];

    /// <summary>
    /// Live, interactable, and under no group that is not. A locked group leaves the look alone, so panels fade in in colour.
    /// </summary>
    public bool IsInteractable
    {
        get
        {
            var allowed = IsLive && Interactable;
            for (UiNode? node = Node; allowed && node is not null; node = node.Parent)
            {
                allowed = node.Interactable;
            }

            return allowed;
        }
    }

    /// <summary>Held down, with the pointer still on it or dragging it.</summary>
    public bool IsPressed =>
        _press is { } press && (press.Dragging ? ReferenceEquals(press.Dragger, this) : press.ClickAllowed && IsUnder(press));

    public virtual void OnPointerDown(PointerEvent press) => _press = IsInteractable ? press : null;

    public virtual void OnPointerUp(PointerEvent press) => _press = null;

    void IHoverHandler.OnPointerEnter() => _isHovered = true;

    void IHoverHandler.OnPointerLeave() => _isHovered = false;

    public virtual void OnSelected()
    {
    }

    public virtual void OnDeselected()
    {
    }

    protected internal override void OnFirstFrame() => OnLateFrame();

    protected internal override void OnLateFrame()
    {
        var isPressed = Interactable && IsPressed;
        var tint = !Interactable ? (DisabledFace is null && DisabledSprite == null ? DisabledColour : NormalColour)
            : isPressed ? PressedColour
            : _isHovered ? HighlightedColour
            : NormalColour;
        var step = _hasLook && FadeDuration > 0f ? Maths.Clamp01(3f * GameClock.RealDelta / FadeDuration) : 1f;
        _hasLook = true;
        Show(Approach(_tint, tint, step), Approach(Node.DrawnScale, isPressed ? PressedScale : 1f, step), isPressed, !Interactable);
    }

    protected internal override void OnDisabled()
    {
        _press = null;
        _isHovered = false;
        _hasLook = false;
        Show(Colour.White, 1f, isPressed: false, isDisabled: false);
    }

    private protected static float Approach(float from, float to, float step) =>
        MathF.Abs(to - from) < 0.003f ? to : float.Lerp(from, to, step);

    private protected void ReportUse() => Session.State<Listeners>().Used?.Invoke(this);

    private static Colour Approach(Colour from, Colour to, float step) =>
        new(Approach(from.R, to.R, step), Approach(from.G, to.G, step), Approach(from.B, to.B, step), Approach(from.A, to.A, step));

    private bool IsUnder(PointerEvent press) => press.Hit is { } hit && hit.Placement.IsWithin(Placement);

    private void Show(Colour tint, float scale, bool isPressed, bool isDisabled)
    {
        _tint = tint;
        Node.DrawnScale = scale;
        if ((Target.Alive() ?? Owner.Get<Graphic>()) is { } target)
        {
            target.StateTint = tint;
            if (target is Picture picture)
            {
                picture.StateSprite = isDisabled ? DisabledSprite : isPressed ? PressedSprite : null;
                picture.StateFace = isDisabled ? DisabledFace : null;
            }
        }

        foreach (var ink in Inks)
        {
            ink.StateColour = isDisabled ? DisabledInk : null;
        }
    }

    private sealed class Listeners
    {
        public Action<Control>? Used;
    }
}
