namespace Engine.Ui.Arranging;

/// <summary>What something asks for on one axis. <paramref name="Flexible"/> is its share of the room that is left over.</summary>
public readonly record struct LayoutSize(float Min, float Preferred, float Flexible = 0f, float Max = float.PositiveInfinity)
{
    public static LayoutSize Nothing => new(0f, 0f);

    public static LayoutSize Exactly(float length) => new(length, length);
}

/// <summary>A component whose content has a size of its own. It calls <c>InvalidateLayout</c> when the answer changes.</summary>
public interface ILayoutSize
{
    /// <summary>Widths are settled first, so the answer for the vertical axis may depend on the rectangle's width.</summary>
    LayoutSize Measure(Axis axis);
}

/// <summary>Places the children of a node, one axis at a time.</summary>
public interface IArranger : ILayoutSize
{
    void Arrange(Axis axis);
}
