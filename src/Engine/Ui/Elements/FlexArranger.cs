using Engine.Ui.Arranging;

namespace Engine.Ui.Elements;

/// <summary>Lines an element's children up inside its padding, and stretches them across the line.</summary>
internal sealed class FlexArranger(Element element) : IArranger
{
    private LayoutSize[] _asked = [];
    private float[] _lengths = [];

    public static Axis AxisOf(Element element) => element.Style.Direction == FlexDirection.Row ? Axis.Horizontal : Axis.Vertical;

    /// <summary>What the children need, padding left out.</summary>
    public LayoutSize Measure(Axis axis)
    {
        var (min, preferred) = (0f, 0f);
        foreach (var child in element.Node.Children)
        {
            var asked = child.Measure(axis);
            (min, preferred) = axis == AxisOf(element)
                ? (min + asked.Min, preferred + asked.Preferred)
                : (MathF.Max(min, asked.Min), MathF.Max(preferred, asked.Preferred));
        }

        return new LayoutSize(min, preferred);
    }

    public void Arrange(Axis axis)
    {
        var (children, inset) = (element.Node.Children, element.Style.Inset);
        var (start, room) = (inset.Start(axis), element.Node.Box.Size[(int)axis] - inset.Both(axis));
        if (axis != AxisOf(element))
        {
            foreach (var child in children)
            {
                child.Assign(axis, start, LineSolver.Fit(child.Measure(axis) with { Flexible = 1f }, room));
            }

            return;
        }

        if (_asked.Length < children.Count)
        {
            (_asked, _lengths) = (new LayoutSize[children.Count * 2], new float[children.Count * 2]);
        }

        for (var i = 0; i < children.Count; i++)
        {
            _asked[i] = children[i].Measure(axis);
        }

        LineSolver.Solve(_asked.AsSpan(0, children.Count), room, _lengths);
        for (var i = 0; i < children.Count; i++)
        {
            children[i].Assign(axis, start, _lengths[i]);
            start += _lengths[i];
        }
    }
}
