using Engine.Ui.Interaction;

namespace Engine.Ui.Widgets;

/// <summary>What a <see cref="Carousel"/> goes round: the numbers from 1 to <see cref="Count"/>.</summary>
public sealed class CarouselBank
{
    public int Count { get; set; } = 3;
}

public sealed record CarouselFocusChange(CarouselBox Previous, CarouselBox Focused);

/// <summary>
/// A row of boxes without an end: what leaves on one side comes back on the other, with the next number. It is turned by a drag, the
/// wheel or a click on a box, and comes to rest with one box in the middle. It moves in real time.
/// </summary>
public sealed class Carousel : UiComponent, IDragHandler, IWheelHandler
{
    private const float SettleRate = 12f;
    private const float RestsWithin = 0.001f;

    /// <summary>A drag of this share of a step turns to the next box.</summary>
    private const float Flick = 0.15f;

    private readonly List<CarouselBox> _boxes = [];
    private int _numbers;

    // In steps; 0 has number 1 in the middle.
    private float _position;
    private int _goal;
    private bool _isDragged;

    /// <summary>From the middle of one box to that of the next.</summary>
    public float Spacing { get; set; } = 360f;

    /// <summary>The size of a box that is one step from the middle.</summary>
    public float SideScale { get; set; } = 0.8f;

    public BoundEvent<CarouselFocusChange> FocusChanged { get; set; } = new();

    /// <summary>From right to left, as they stand when they are built.</summary>
    public IReadOnlyList<CarouselBox> Boxes => _boxes;

    /// <summary>The box nearest to the middle.</summary>
    public CarouselBox? Focused { get; private set; }

    /// <summary>Makes the boxes anew, never more than there are numbers, with number 1 in the middle.</summary>
    public void Build(CarouselBank bank, CarouselBox template, int boxCount)
    {
        Clear();
        _numbers = bank.Count;
        while (_boxes.Count < Math.Min(boxCount, bank.Count))
        {
            _boxes.Add(Things.Clone(template, Placement));
        }

        Arrange();
    }

    public void Clear()
    {
        _boxes.ForEach(static box => Things.Destroy(box.Owner));
        _boxes.Clear();
        Focused = null;
        _position = _goal = 0;
        _isDragged = false;
    }

    /// <summary>Positive steps bring the boxes on the right to the middle.</summary>
    public void Turn(int steps) => _goal += steps;

    public void TurnTo(CarouselBox box) => _goal = box.Slot;

    bool IDragHandler.TakesDrag(PointerEvent press) => press.MainAxis == Axis.Horizontal && _boxes.Count > 1;

    void IDragHandler.OnDragBegin(PointerEvent press)
    {
        press.ClickAllowed = false;
        _isDragged = true;
    }

    void IDragHandler.OnDrag(PointerEvent press)
    {
        _position = _goal + DraggedSteps(press);
        Arrange();
    }

    void IDragHandler.OnDragEnd(PointerEvent press)
    {
        var steps = DraggedSteps(press);
        Turn(MathF.Sign(steps) * (int)MathF.Ceiling(MathF.Abs(steps) - Flick));
        _isDragged = false;
    }

    bool IWheelHandler.OnWheel(Vector2 notches)
    {
        Turn(-MathF.Sign(notches.Y));
        return true;
    }

    protected internal override void OnFrame()
    {
        if (!_isDragged && _position != _goal)
        {
            var eased = float.Lerp(_goal, _position, MathF.Exp(-SettleRate * GameClock.RealDelta));
            _position = MathF.Abs(eased - _goal) < RestsWithin ? _goal : eased;
            Arrange();
        }
    }

    private float DraggedSteps(PointerEvent press) =>
        (Rect.PointFromScreen(press.PressPosition).X - Rect.PointFromScreen(press.Position).X) / Spacing;

    private void Arrange()
    {
        var previous = Focused;
        var count = _boxes.Count;
        for (var i = 0; i < count; i++)
        {
            // Of all the slots that are this box's, one each time round, it takes the nearest.
            var home = (count / 2) - i;
            var slot = home + (count * (int)MathF.Round((_position - home) / count));
            var offset = slot - _position;
            _boxes[i].Place(slot, (((slot % _numbers) + _numbers) % _numbers) + 1);
            _boxes[i].Rect.AnchoredPosition = new Vector2(offset * Spacing, 0f);
            _boxes[i].Placement.LocalScale = new Vector3(float.Lerp(1f, SideScale, MathF.Abs(offset)));
            Focused = MathF.Abs(offset) < 0.5f ? _boxes[i] : Focused;
        }

        if (previous is not null && Focused is not null && Focused != previous)
        {
            FocusChanged.Invoke(new CarouselFocusChange(previous, Focused));
        }
    }
}
