namespace Engine.Ui.Arranging;

/// <summary>A component that sizes its own rectangle. The rectangle grows away from its pivot.</summary>
public abstract class Fitter : UiComponent, ISelfSizer
{
    /// <summary>False leaves the axis to the anchors.</summary>
    public abstract bool Sizes(Axis axis);

    public abstract float LengthOn(Axis axis);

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
}

/// <summary>Gives the rectangle the size that its content prefers, and at least the written one.</summary>
public sealed class SizeToContent : Fitter
{
    public bool Width { get; set => SetForLayout(ref field, value); }

    public bool Height { get; set => SetForLayout(ref field, value); }

    public override bool Sizes(Axis axis) => axis == Axis.Horizontal ? Width : Height;

    public override float LengthOn(Axis axis) => Rect.Measure(axis).Preferred;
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

    public LayoutSize Measure(Axis axis) => Sizes(axis) ? LayoutSize.Exactly(LengthOn(axis)) : LayoutSize.Nothing;

    public override bool Sizes(Axis axis) =>
        Mode != (axis == Axis.Horizontal ? AspectMode.WidthControlsHeight : AspectMode.HeightControlsWidth);

    public override float LengthOn(Axis axis)
    {
        var outer = Basis;
        var width = Mode switch
        {
            AspectMode.WidthControlsHeight => Rect.Size.X,
            AspectMode.HeightControlsWidth => outer.Y * Ratio,
            AspectMode.FitInParent => MathF.Min(outer.X, outer.Y * Ratio),
            _ => MathF.Max(outer.X, outer.Y * Ratio),
        };
        return axis == Axis.Horizontal ? width : width / Ratio;
    }

    /// <summary>Asks for layout again when the size that the ratio builds on has changed.</summary>
    internal void Refit()
    {
        if (_fittedTo != Basis)
        {
            _fittedTo = Basis;
            InvalidateLayout();
        }
    }
}
