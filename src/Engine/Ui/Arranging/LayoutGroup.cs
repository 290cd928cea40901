namespace Engine.Ui.Arranging;

public enum GroupAlignment
{
    TopLeft,
    Top,
    TopRight,
    Left,
    Centre,
    Right,
    BottomLeft,
    Bottom,
    BottomRight,
}

/// <summary>Places the active children of its object, and asks its own group for the room that they need.</summary>
public abstract class LayoutGroup : UiComponent, IArranger
{
    private readonly List<UiNode> _members = [];

    public Edges Padding { get; set => SetForLayout(ref field, value); }

    /// <summary>Where the children stand when they leave room over.</summary>
    public GroupAlignment Align { get; set => SetForLayout(ref field, value); }

    /// <summary>The last child comes first.</summary>
    public bool Reverse { get; set => SetForLayout(ref field, value); }

    public abstract LayoutSize Measure(Axis axis);

    public abstract void Arrange(Axis axis);

    protected internal override void OnEnabled()
    {
        Node.Arranger = this;
        InvalidateLayout();
    }

    // A group that is merely hidden keeps its children where they are.
    protected internal override void OnDisabled()
    {
        Node.Arranger = null;
        if (Owner.ActiveInTree)
        {
            Placement.ChildList.ForEach(static child => child.Owner.Get<UiRect>().Alive()?.LeaveSlot());
            InvalidateLayout();
        }
    }

    private protected List<UiNode> ListMembers()
    {
        _members.Clear();
        foreach (var child in Node.Children)
        {
            if (child.IsArranged)
            {
                _members.Add(child);
            }
        }

        if (Reverse)
        {
            _members.Reverse();
        }

        return _members;
    }

    private protected float Room(Axis axis) => Rect.Size[(int)axis] - Padding.Both(axis);

    /// <summary>0 at the left or top, 1 at the right or bottom.</summary>
    private protected float AlignmentOn(Axis axis) => (axis == Axis.Horizontal ? (int)Align % 3 : (int)Align / 3) / 2f;

    private protected float StartOf(Axis axis, float length) => Padding.Start(axis) + ((Room(axis) - length) * AlignmentOn(axis));
}
