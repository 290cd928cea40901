using Engine.Ui.Arranging;

namespace Engine.Ui;

/// <summary>
/// The box of a UI object, in canvas units with y up. It hangs on its parent's box by anchors, unless a group places it.
/// A new one fills its parent. The object's <see cref="Placement"/> stands at the pivot, and may be moved, turned and scaled.
/// </summary>
public sealed partial class UiRect : Component
{
    private Vector2 _anchorMin;
    private Vector2 _anchorMax = Vector2.One;
    private Vector2 _pivot = new(0.5f);
    private Vector2 _anchoredPosition;
    private Vector2 _sizeDelta;
    private bool _hasAnchors;

    // What layout has decided, for each axis; NaN where it has no say.
    private Vector2 _slotStart = Vector2.NaN;
    private Vector2 _slotLength = Vector2.NaN;
    private Vector2 _fittedLength = Vector2.NaN;

    // The local position last written from here; a difference is someone else's move.
    private Vector2 _placedAt;

    public UiRect() => Node = new RectNode(this);

    public Vector2 AnchorMin { get => _anchorMin; set => Change(ref _anchorMin, value); }

    public Vector2 AnchorMax { get => _anchorMax; set => Change(ref _anchorMax, value); }

    /// <summary>The point of the box, from (0, 0) to (1, 1), that it is placed by and that it turns and scales about.</summary>
    public Vector2 Pivot { get => _pivot; set => Change(ref _pivot, value); }

    /// <summary>The pivot's distance from the anchors.</summary>
    public Vector2 AnchoredPosition
    {
        get
        {
            FollowPlacement();
            return _anchoredPosition;
        }
        set => Change(ref _anchoredPosition, value);
    }

    /// <summary>The size beyond the span of the anchors. In a group, a value above 0 is the size that the object asks for.</summary>
    public Vector2 SizeDelta
    {
        get => _sizeDelta;
        set
        {
            if (_sizeDelta != value)
            {
                Change(ref _sizeDelta, value);
                Node.Invalidate();
            }
        }
    }

    /// <summary>The bottom left corner's distance from <see cref="AnchorMin"/>. Setting it leaves the opposite corner.</summary>
    [NotAuthored]
    public Vector2 OffsetMin { get => AnchoredPosition - (_sizeDelta * _pivot); set => SetOffsets(value, OffsetMax); }

    [NotAuthored]
    public Vector2 OffsetMax { get => OffsetMin + _sizeDelta; set => SetOffsets(OffsetMin, value); }

    /// <summary>The size as it is now. What groups and fitters decide arrives with the next layout.</summary>
    [NotAuthored]
    public Vector2 Size { get => Box.Size; set => SizeDelta = value - (ParentBox.Size * (_anchorMax - _anchorMin)); }

    /// <summary>The box in the object's own space, whose origin is the pivot.</summary>
    public Rect Box => Node.Box;

    public UiRect? Parent => Placement.Parent is { } parent ? parent.Owner.Get<UiRect>() : null;

    internal RectNode Node { get; }

    /// <summary>Set while the rectangle waits to tell its components about a new size.</summary>
    internal bool OwesSizeNotice { get; set; }

    private Rect ParentBox => Parent is { } parent ? parent.Box : default;

    /// <summary>Starts the placing anew: the pivot goes to the anchors, the position to 0, and stretched axes fill their span.</summary>
    public void Anchor(Anchors anchors)
    {
        var (min, max) = anchors;
        FollowPlacement();
        _anchorMin = min;
        _anchorMax = max;
        _anchoredPosition = Vector2.Zero;
        _hasAnchors = true;
        _pivot = new(min.X == max.X ? min.X : 0.5f, min.Y == max.Y ? min.Y : 0.5f);
        _sizeDelta = new(min.X == max.X ? _sizeDelta.X : 0f, min.Y == max.Y ? _sizeDelta.Y : 0f);
        Resolve();
        Node.Invalidate();
    }

    public void SetOffsets(Vector2 min, Vector2 max)
    {
        SizeDelta = max - min;
        AnchoredPosition = min + (_sizeDelta * _pivot);
    }

    /// <summary>What the object asks of a group on one axis, by its hint, its written size or its content.</summary>
    public LayoutSize Measure(Axis axis) => Node.Measure(axis);

    /// <summary>Says that what the object's content asks for has changed.</summary>
    public void InvalidateLayout() => Node.Invalidate();

    protected internal override void OnWake() => OnParentChanged();

    protected internal override void OnEnabled() => OnChildrenChanged();

    protected internal override void OnDestroyed() => Node.Parent?.InvalidateChildren();

    protected internal override void OnChildrenChanged() => Node.InvalidateChildren();

    protected internal override void OnParentChanged()
    {
        if (Node.Parent?.Arranger is null)
        {
            LeaveSlot();
        }

        Resolve();
        Node.Parent?.InvalidateChildren();
    }

    internal void TakeSlot(Axis axis, float start, float length)
    {
        if (_slotStart[(int)axis] != start || _slotLength[(int)axis] != length)
        {
            (_slotStart[(int)axis], _slotLength[(int)axis]) = (start, length);
            Resolve();
        }
    }

    internal void LeaveSlot()
    {
        FollowPlacement();
        _slotStart = _slotLength = Vector2.NaN;
        Resolve();
    }

    internal void TakeFittedLength(Axis axis, float? length)
    {
        if (!_fittedLength[(int)axis].Equals(length ?? float.NaN))
        {
            _fittedLength[(int)axis] = length ?? float.NaN;
            Resolve();
        }
    }

    private static Vector2 Decided(Vector2 decision, Vector2 otherwise) =>
        new(float.IsNaN(decision.X) ? otherwise.X : decision.X, float.IsNaN(decision.Y) ? otherwise.Y : decision.Y);

    private void Change(ref Vector2 field, Vector2 value)
    {
        FollowPlacement();
        if (field != value)
        {
            field = value;
            Resolve();
        }
    }

    private void FollowPlacement()
    {
        var now = new Vector2(Placement.LocalPosition.X, Placement.LocalPosition.Y);
        if (now != _placedAt && float.IsNaN(_slotStart.X))
        {
            _anchoredPosition += now - _placedAt;
        }

        _placedAt = now;
    }

    private void Resolve()
    {
        FollowPlacement();
        var outer = ParentBox;
        var span = _anchorMax - _anchorMin;
        var size = Decided(_slotLength, Decided(_fittedLength, Vector2.Max(Vector2.Zero, (outer.Size * span) + _sizeDelta)));
        var inSlot = new Vector2(outer.X + _slotStart.X, outer.Max.Y - _slotStart.Y - size.Y) + (size * _pivot);
        _placedAt = Decided(inSlot, outer.Min + (outer.Size * (_anchorMin + (span * _pivot))) + _anchoredPosition);
        Placement.LocalPosition = new Vector3(_placedAt, Placement.LocalPosition.Z);

        var former = Node.Box;
        Node.Box = new Rect(-size.X * _pivot.X, -size.Y * _pivot.Y, size.X, size.Y);
        if (Node.Box == former)
        {
            return;
        }

        if (size != former.Size)
        {
            Node.InvalidateForSize(widthChanged: size.X != former.Width);
            if (IsAwake)
            {
                Session.State<Canvases>().NoteResized(this);
            }
        }

        foreach (var child in Placement.ChildList)
        {
            if (child.Owner.Get<UiRect>() is { } rect)
            {
                rect.Resolve();
            }
        }
    }
}
