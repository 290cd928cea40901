namespace Engine.Ui.Arranging;

/// <summary>
/// Children side by side, from the left. They are centred across the row unless <see cref="LayoutGroup.Align"/> says otherwise.
/// </summary>
public sealed class RowGroup : LineGroup
{
    public RowGroup()
        : base(Axis.Horizontal, GroupAlignment.Left)
    {
    }
}

/// <summary>Children one below the other. They are as wide as the column unless <see cref="LineGroup.StretchWidth"/> is off.</summary>
public sealed class ColumnGroup : LineGroup
{
    public ColumnGroup()
        : base(Axis.Vertical, GroupAlignment.TopLeft)
    {
    }
}

/// <summary>A row or a column.</summary>
public abstract class LineGroup : LayoutGroup
{
    private readonly Axis _along;
    private LayoutSize[] _asked = [];
    private float[] _lengths = [];

    private protected LineGroup(Axis along, GroupAlignment align) => (_along, Align, StretchWidth) = (along, align, along == Axis.Vertical);

    public float Spacing { get; set => SetForLayout(ref field, value); }

    /// <summary>Off, children keep their own width and are only moved.</summary>
    public bool ControlWidth { get; set => SetForLayout(ref field, value); } = true;

    public bool ControlHeight { get; set => SetForLayout(ref field, value); } = true;

    /// <summary>Every child takes a share of the spare width, flexible or not.</summary>
    public bool StretchWidth { get; set => SetForLayout(ref field, value); }

    public bool StretchHeight { get; set => SetForLayout(ref field, value); }

    /// <summary>Turns the order round once more, for a language that reads from the right: see <see cref="Languages.ReadingOrder"/>.</summary>
    public bool Reversed { get; set => SetForLayout(ref field, value); }

    public override LayoutSize Measure(Axis axis)
    {
        var members = ListMembers();
        var (min, preferred) = (0f, 0f);
        foreach (var member in members)
        {
            var asked = AskedBy(member, axis);
            (min, preferred) = axis == _along
                ? (min + asked.Min, preferred + asked.Preferred)
                : (MathF.Max(min, asked.Min), MathF.Max(preferred, asked.Preferred));
        }

        var extra = Padding.Both(axis) + (axis == _along ? Gaps(members.Count) : 0f);
        return new LayoutSize(min + extra, preferred + extra);
    }

    public override void Arrange(Axis axis)
    {
        var members = ListMembers();
        if (axis != _along)
        {
            foreach (var member in members)
            {
                var length = Controls(axis) ? LineSolver.Fit(AskedBy(member, axis), Room(axis)) : member.OwnLength(axis);
                member.Assign(axis, StartOf(axis, length), length);
            }

            return;
        }

        if (_asked.Length < members.Count)
        {
            _asked = new LayoutSize[members.Count * 2];
            _lengths = new float[members.Count * 2];
        }

        for (var i = 0; i < members.Count; i++)
        {
            _asked[i] = AskedBy(members[i], axis);
        }

        var gaps = Gaps(members.Count);
        var start = StartOf(axis, LineSolver.Solve(_asked.AsSpan(0, members.Count), Room(axis) - gaps, _lengths) + gaps);
        for (var place = 0; place < members.Count; place++)
        {
            var i = Reversed ? members.Count - 1 - place : place;
            var length = Controls(axis) ? _lengths[i] : _asked[i].Preferred;
            var inCell = (_lengths[i] - length) * AlignmentOn(axis);
            members[i].Assign(axis, start + inCell, length);
            start += _lengths[i] + Spacing;
        }
    }

    private bool Controls(Axis axis) => axis == Axis.Horizontal ? ControlWidth : ControlHeight;

    private float Gaps(int count) => Spacing * Math.Max(0, count - 1);

    private LayoutSize AskedBy(UiNode member, Axis axis)
    {
        var asked = Controls(axis) ? member.Measure(axis) : LayoutSize.Exactly(member.OwnLength(axis));
        return (axis == Axis.Horizontal ? StretchWidth : StretchHeight) && asked.Flexible <= 0f ? asked with { Flexible = 1f } : asked;
    }
}
