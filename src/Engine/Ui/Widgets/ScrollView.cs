using Engine.Ui.Arranging;
using Engine.Ui.Interaction;

namespace Engine.Ui.Widgets;

/// <summary>
/// Moves its content inside the content's parent, by dragging and the wheel, in real time. That parent usually has a
/// <see cref="Painting.ClipArea"/>, and something on or under this object must catch the pointer. Content that is smaller than the view
/// rests where its pivot says.
/// </summary>
public sealed class ScrollView : UiComponent, IDragHandler, IWheelHandler, ILayoutSize
{
    private const float WheelStep = 200f;

    private readonly ScrollMotion[] _motions = [new(), new()];
    private Vector2 _pointer;

    public UiRect? Content { get; set; }

    public bool Horizontal { get; set; }

    public bool Vertical { get; set; } = true;

    /// <summary>The content glides on after a drag.</summary>
    public bool Inertia { get; set; } = true;

    /// <summary>The content can be pulled past its ends, and springs back.</summary>
    public bool Elastic { get; set; } = true;

    /// <summary>Raised with the horizontal and vertical position whenever the view has moved the content.</summary>
    public BoundEvent<Vector2> ValueChanged { get; set; } = new();

    /// <summary>1 at the top, 0 at the bottom. Setting it settles the layout first and stops a glide.</summary>
    [NotAuthored]
    public float VerticalPosition { get => PositionOn(1); set => MoveTo(new(float.NaN, value)); }

    /// <summary>0 at the left, 1 at the right.</summary>
    [NotAuthored]
    public float HorizontalPosition { get => PositionOn(0); set => MoveTo(new(value, float.NaN)); }

    /// <summary>How fast the content moves, in canvas units a second.</summary>
    [NotAuthored]
    public Vector2 Velocity
    {
        get => -new Vector2(_motions[0].Velocity, _motions[1].Velocity);
        set => (_motions[0].Velocity, _motions[1].Velocity) = (-value.X, -value.Y);
    }

    /// <summary>
    /// While set, code places the content, even past its ends. Setting it ends a drag; a new drag or the wheel clears it.
    /// </summary>
    [NotAuthored]
    public bool IsSteered
    {
        get;
        set
        {
            field = value;
            if (value)
            {
                LetGo(glides: false);
                StopMovement();
            }
        }
    }

    /// <summary>The rectangle that the content is seen through.</summary>
    public UiRect Viewport => Content.Alive()?.Parent.Alive() ?? Rect;

    // How far the view's bottom left corner lies inside the content.
    private Vector2 Offset => Content.Alive() is { Placement.LocalPosition: var at } content
        ? Viewport.Box.Min - content.Box.Min - new Vector2(at.X, at.Y)
        : default;

    private Vector2 Range => Content.Alive() is { } content ? content.Size - Viewport.Size : default;

    public void StopMovement() => Array.ForEach(_motions, static motion => motion.Stop());

    /// <summary>In a column it takes the room that is left, and would like as much as its content.</summary>
    public LayoutSize Measure(Axis axis) =>
        new(0f, axis == Axis.Vertical && Content.Alive() is { } content ? content.Measure(axis).Preferred : 0f, 1f);

    void IDragHandler.OnDragPossible(PointerEvent press) => Velocity = Vector2.Zero;

    bool IDragHandler.TakesDrag(PointerEvent press) => Scrolls((int)press.MainAxis);

    void IDragHandler.OnDragBegin(PointerEvent press)
    {
        press.ClickAllowed = IsSteered = false;
        _pointer = Viewport.PointFromScreen(press.Position);
        _motions[0].Grab(Offset.X);
        _motions[1].Grab(Offset.Y);
    }

    void IDragHandler.OnDrag(PointerEvent press)
    {
        var pointer = Viewport.PointFromScreen(press.Position);
        _motions[0].Drag(_pointer.X - pointer.X);
        _motions[1].Drag(_pointer.Y - pointer.Y);
        _pointer = pointer;
    }

    void IDragHandler.OnDragEnd(PointerEvent press)
    {
        Advance(0f);
        LetGo(Inertia);
    }

    bool IWheelHandler.OnWheel(Vector2 notches)
    {
        var axis = Horizontal && (!Vertical || MathF.Abs(notches.X) > MathF.Abs(notches.Y)) ? 0 : 1;
        if (!Scrolls(axis) || Range[axis] <= 0f)
        {
            return false;
        }

        IsSteered = false;
        _motions[axis].Turn(WheelStep * (axis == 1 ? notches.Y : notches.X - notches.Y));
        return true;
    }

    protected internal override void OnLateFrame() => Advance(GameClock.RealDelta);

    protected internal override void OnDisabled() => LetGo(glides: false);

    private bool Scrolls(int axis) => axis == 0 ? Horizontal : Vertical;

    private float PositionOn(int axis) => Range[axis] > 0f ? Offset[axis] / Range[axis] : axis;

    private void LetGo(bool glides)
    {
        _motions[0].LetGo(glides && Horizontal);
        _motions[1].LetGo(glides && Vertical);
    }

    private void Advance(float seconds)
    {
        if (IsSteered)
        {
            return;
        }

        var offset = Offset;
        for (var axis = 0; axis < 2; axis++)
        {
            if (Scrolls(axis))
            {
                var (low, high) = BoundsOn(axis);
                offset[axis] = _motions[axis].Advance(offset[axis], low, high, Elastic ? Viewport.Size[axis] / 3f : 0f, seconds);
            }
        }

        Shift(offset);
    }

    private (float Low, float High) BoundsOn(int axis) =>
        Range[axis] is < 0f and var spare && Content.Alive() is { Pivot: var pivot }
            ? (spare * pivot[axis], spare * pivot[axis])
            : (0f, Range[axis]);

    // NaN leaves an axis alone.
    private void MoveTo(Vector2 position)
    {
        Canvas.LayoutNow();
        var offset = Offset;
        for (var axis = 0; axis < 2; axis++)
        {
            if (!float.IsNaN(position[axis]))
            {
                var (low, high) = BoundsOn(axis);
                offset[axis] = Maths.Lerp(low, high, position[axis]);
                _motions[axis].Stop();
            }
        }

        Shift(offset);
    }

    private void Shift(Vector2 offset)
    {
        var change = offset - Offset;
        if (Content.Alive() is { } content && change.Length() > 0.02f)
        {
            content.AnchoredPosition -= change;
            ValueChanged.Invoke(new Vector2(HorizontalPosition, VerticalPosition));
        }
    }
}
