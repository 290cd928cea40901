namespace Engine.Ui.Interaction;

/// <summary>One press from down to up, in pixels from the bottom left. It stays live: a handler may keep it and look again later.</summary>
public sealed class PointerEvent
{
    /// <summary>0 is the mouse.</summary>
    public int Finger { get; internal init; }

    public Vector2 Position { get; internal set; }

    public Vector2 PressPosition { get; internal init; }

    /// <summary>The last movement.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>The axis along which the pointer has moved further since the press.</summary>
    public Axis MainAxis =>
        MathF.Abs(Position.X - PressPosition.X) > MathF.Abs(Position.Y - PressPosition.Y) ? Axis.Horizontal : Axis.Vertical;

    /// <summary>Whether a drag handler has taken the press.</summary>
    public bool Dragging { get; internal set; }

    /// <summary>Clearing this makes the release no click.</summary>
    public bool ClickAllowed { get; set; } = true;

    /// <summary>The topmost object under the pointer when it last moved.</summary>
    public SceneObject? Hit { get; internal set; }

    /// <summary>The object whose handlers got the press, and will get the release.</summary>
    public SceneObject? Pressed { get; internal set; }

    internal SceneObject? PressHit { get; set; }

    internal IDragHandler? Dragger { get; set; }
}

/// <summary>Presses go to the handlers of the topmost object hit, or of its nearest ancestor that has any.</summary>
public interface IPressHandler
{
    void OnPointerDown(PointerEvent press);

    /// <summary>Comes wherever the pointer is by then, and before the click.</summary>
    void OnPointerUp(PointerEvent press)
    {
    }
}

public interface IClickHandler
{
    /// <summary>The pointer went down and up on this object.</summary>
    void OnPointerClick(PointerEvent press);
}

/// <summary>Told for the object under the pointer and for all above it.</summary>
public interface IHoverHandler
{
    void OnPointerEnter();

    void OnPointerLeave();
}

public interface IDragHandler
{
    /// <summary>The pointer went down on or under this object, whoever got the press.</summary>
    void OnDragPossible(PointerEvent press)
    {
    }

    /// <summary>Asked from the inside out once the pointer has moved a little; the first to answer yes gets the drag.</summary>
    bool TakesDrag(PointerEvent press) => true;

    void OnDragBegin(PointerEvent press)
    {
    }

    void OnDrag(PointerEvent press);

    void OnDragEnd(PointerEvent press)
    {
    }
}

public interface IWheelHandler
{
    /// <summary>Y is positive away from the player. False passes the turn on to the handlers further out.</summary>
    bool OnWheel(Vector2 notches);
}

/// <summary>An object with such a component becomes <see cref="Focus.Selected"/> when it is pressed.</summary>
public interface ISelectHandler
{
    void OnSelected();

    void OnDeselected();
}
