namespace Engine.Ui;

/// <summary>A component that sizes its own rectangle. The rectangle grows away from its pivot.</summary>
public abstract class Fitter : UiComponent, ISelfSizer
{
    float? ISelfSizer.LengthOn(Axis axis) => LengthOn(axis);

    protected internal override void OnEnabled()
    {
        Node.Sizer = this;
        InvalidateLayout();
    }

    protected internal override void OnDisabled()
    {
        Node.Sizer = null;
        InvalidateLayout();
    }

    /// <summary>None leaves the axis to the anchors.</summary>
    protected abstract float? LengthOn(Axis axis);
}

/// <summary>Gives the rectangle the size that its content prefers. A child of a group has that without.</summary>
public sealed class SizeToContent : Fitter
{
    public bool Width { get; set => SetForLayout(ref field, value); }

    public bool Height { get; set => SetForLayout(ref field, value); }

    protected override float? LengthOn(Axis axis) => (axis == Axis.Horizontal ? Width : Height) ? Rect.Measure(axis).Preferred : null;
}

public enum AspectMode
{
    WidthControlsHeight,
    HeightControlsWidth,

    /// <summary>As large as fits into the parent.</summary>
    FitInParent,

    /// <summary>As small as covers the parent.</summary>
    CoverParent,
}

/// <summary>Keeps the rectangle's width and height in a ratio.</summary>
public sealed class AspectFitter : Fitter, ILayoutSize
{
    private Vector2 _fittedTo;

    public AspectMode Mode { get; set => SetForLayout(ref field, value); }

    /// <summary>Width over height.</summary>
    public float Ratio { get; set => SetForLayout(ref field, MathF.Max(0.001f, value)); } = 1f;

    // Layout follows widths by itself; these are the sizes that it would not come back for.
    private Vector2 Basis => Mode switch
    {
        AspectMode.WidthControlsHeight => Vector2.Zero,
        AspectMode.HeightControlsWidth => Rect.Size with { X = 0f },
        _ => Rect.Parent is { } parent ? parent.Size : Vector2.Zero,
    };

    public LayoutSize Measure(Axis axis) => LayoutSize.Exactly(LengthOn(axis) ?? 0f);

    /// <summary>Asks for layout again when the size that the ratio builds on has changed.</summary>
    internal void Refit()
    {
        if (_fittedTo != Basis)
        {
            _fittedTo = Basis;
            InvalidateLayout();
        }
    }

    protected override float? LengthOn(Axis axis)
    {
        var outer = Basis;
        float? width = Mode switch
        {
            AspectMode.WidthControlsHeight => axis == Axis.Vertical ? Rect.Size.X : null,
            AspectMode.HeightControlsWidth => axis == Axis.Horizontal ? outer.Y * Ratio : null,
            AspectMode.FitInParent => MathF.Min(outer.X, outer.Y * Ratio),
            _ => MathF.Max(outer.X, outer.Y * Ratio),
        };
        return axis == Axis.Horizontal ? width : width / Ratio;
    }
}
