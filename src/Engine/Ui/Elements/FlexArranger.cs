/*
 * Measures and places an element's children one axis at a time. Measure and Arrange both begin
 * with Gather, which lists the children that aren't absolute, and then go line by line:
 * ArrangeAlong shares out the room in the line's direction, ArrangeAcross aligns each child in the
 * line's thickness. The horizontal Arrange must come before the vertical one, because only it
 * breaks lines, and the StartsLine marks it leaves on the children decide the lines in later
 * calls. Absolute children are placed last and take no room.
 */
using Engine.Ui.Arranging;

namespace Engine.Ui.Elements;

/// <summary>Lines an element's children up inside its padding, in several lines if it is a row that wraps.</summary>
internal sealed class FlexArranger(Element element) : IArranger
{
    /// <summary>
    /// Keeps a rounding error from breaking a line that just fits.
    /// </summary>
    private const float Tolerance = 0.01f;

    private readonly List<ElementNode> _inLine = [];
    /// <summary>
    /// Both scratch arrays grow together and are never cut, so only the first entries, up to the
    /// line's count, are valid.
    /// </summary>
    private LayoutSize[] _asked = [];
    private float[] _lengths = [];

    private ElementStyle Style => element.Style;

    private Axis Along => Style.Direction == FlexDirection.Row ? Axis.Horizontal : Axis.Vertical;

    private bool Wraps => Style.Wraps && Style.Direction == FlexDirection.Row;

    /// <summary>What the children need, padding left out.</summary>
    public LayoutSize Measure(Axis axis)
    {
        Gather();
        if (_inLine.Count == 0)
        {
            return LayoutSize.Nothing;
        }

        // Starting one gap below zero leaves gaps only between pieces: with gap 4, lengths 10 and
        // 20 give -4 + 14 + 24 = 34.
        var (min, preferred) = (-Style.Gap, -Style.Gap);
        for (int first = 0, end; first < _inLine.Count; first = end)
        {
            // Along the line each child is a piece of its own; across it, a whole line is one.
            end = axis == Along ? first + 1 : EndOfLine(first);
            var largest = Largest(axis, first, end);
            // A wrapping row can go down to its widest child, as each may have a line to itself.
            // Its preferred width is still that of a single line.
            min = axis == Along && Wraps ? MathF.Max(min, largest.Min) : min + Style.Gap + largest.Min;
            preferred += Style.Gap + largest.Preferred;
        }

        return new LayoutSize(min, preferred);
    }

    public void Arrange(Axis axis)
    {
        Gather();
        var inset = Style.Inset;
        var start = inset.Start(axis);
        var room = MathF.Max(0f, element.Node.Box.Size[(int)axis] - inset.Both(axis));
        if (axis == Axis.Horizontal)
        {
            BreakLines(room);
        }

        for (int first = 0, end; first < _inLine.Count; first = end)
        {
            end = EndOfLine(first);
            if (axis == Along)
            {
                ArrangeAlong(axis, first, end, start, room);
                continue;
            }

            // A single line fills the whole room, so children can stretch or centre in the box.
            // Several lines are each as thick as their largest child asks.
            var thickness = first == 0 && end == _inLine.Count ? room : Largest(axis, first, end).Preferred;
            for (var i = first; i < end; i++)
            {
                ArrangeAcross(axis, _inLine[i], start, thickness);
            }

            start += thickness + Style.Gap;
        }

        foreach (var child in element.Node.Children)
        {
            if (child is ElementNode { Element.Style.IsAbsolute: true } loose)
            {
                ArrangeAbsolute(axis, loose);
            }
        }
    }

    private void Gather()
    {
        _inLine.Clear();
        foreach (var child in element.Node.Children)
        {
            if (child is ElementNode { Element.Style.IsAbsolute: false } node)
            {
                _inLine.Add(node);
            }
        }
    }

    private void BreakLines(float room)
    {
        var used = 0f;
        foreach (var child in _inLine)
        {
            var width = Wraps ? child.Ask(Axis.Horizontal, room).Preferred : 0f;
            // A line's first child never breaks, however wide. With room 100, gap 10 and widths
            // 40, 40 and 30, the second ends at 90 and stays, while the third would end at 130 and
            // starts a line. Without wrapping, this clears old marks.
            child.StartsLine = Wraps && used > 0f && used + width > room + Tolerance;
            used = (child.StartsLine ? 0f : used) + width + Style.Gap;
        }
    }

    private int EndOfLine(int first)
    {
        var end = first + 1;
        while (end < _inLine.Count && !(Wraps && _inLine[end].StartsLine))
        {
            end++;
        }

        return end;
    }

    private LayoutSize Largest(Axis axis, int first, int end)
    {
        // Starts at the lowest value so that a child asking for less than zero, through negative
        // margins, still counts.
        var largest = new LayoutSize(float.MinValue, float.MinValue);
        for (var i = first; i < end; i++)
        {
            var asked = _inLine[i].Ask(axis, room: null);
            largest = new LayoutSize(MathF.Max(largest.Min, asked.Min), MathF.Max(largest.Preferred, asked.Preferred));
        }

        return largest;
    }

    private void ArrangeAlong(Axis axis, int first, int end, float start, float room)
    {
        var count = end - first;
        if (_asked.Length < count)
        {
            _asked = new LayoutSize[count * 2];
            _lengths = new float[count * 2];
        }

        for (var i = 0; i < count; i++)
        {
            _asked[i] = _inLine[first + i].Ask(axis, room);
        }

        var forChildren = room - (Style.Gap * (count - 1));
        // Never below zero, so an overfull line begins at the start and runs over the end.
        var spare = MathF.Max(0f, forChildren - LineSolver.Solve(_asked.AsSpan(0, count), forChildren, _lengths));
        // With room 100, gap 10 and three fixed lengths of 20, 20 is spare and each gap becomes
        // 20. A lone child has no gap to widen and stays at the start.
        var gap = Style.Gap + (Style.Justify == FlexJustify.SpaceBetween && count > 1 ? spare / (count - 1) : 0f);
        start += Style.Justify switch { FlexJustify.Centre => spare / 2f, FlexJustify.End => spare, _ => 0f };
        for (var i = 0; i < count; i++)
        {
            _inLine[first + i].Assign(axis, start, _lengths[i]);
            start += _lengths[i] + gap;
        }
    }

    private void ArrangeAcross(Axis axis, ElementNode child, float start, float room)
    {
        var align = child.Element.Style.AlignSelf ?? Style.AlignItems;
        // A child with a set length isn't stretched and sits at the start.
        var length = align == FlexAlign.Stretch && !child.HasLength(axis) ? child.Stretched(axis, room) : OwnLength(axis, child, room);
        child.Assign(axis, start + ((room - length) * align switch { FlexAlign.Centre => 0.5f, FlexAlign.End => 1f, _ => 0f }), length);
    }

    private void ArrangeAbsolute(Axis axis, ElementNode child)
    {
        var style = child.Element.Style;
        var border = Style.BorderWidth;
        // Padding doesn't narrow this room; it only serves below as the place of a child with
        // neither distance set.
        var room = element.Node.Box.Size[(int)axis] - border.Both(axis);
        var before = (axis == Axis.Horizontal ? style.Left : style.Top)?.In(room);
        var behind = (axis == Axis.Horizontal ? style.Right : style.Bottom)?.In(room);
        // The difference is null unless both distances are set. With room 200, left 10 and right
        // 30, a child without a width is stretched to 160.
        var length = room - before - behind is { } between && !child.HasLength(axis)
            ? child.Stretched(axis, between)
            : OwnLength(axis, child, room);
        // The near distance wins over the far one. With only right 30 and length 50 in a room of
        // 200, the child starts at 120.
        child.Assign(axis, border.Start(axis) + (before ?? (room - behind - length) ?? Style.Padding.Start(axis)), length);
    }

    // Text wraps where it is short of width, but no height can be squeezed.
    private static float OwnLength(Axis axis, ElementNode child, float room)
    {
        var asked = child.Ask(axis, room);
        // Asked.Min is never above Preferred, as Clamp requires. For a minimum of 30 and a
        // preferred 80, room 50 gives 50 and room 20 gives 30.
        return axis == Axis.Horizontal && !child.HasLength(axis) ? Math.Clamp(room, asked.Min, asked.Preferred) : asked.Preferred;
    }
}
