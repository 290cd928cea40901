namespace Engine.Ui.Elements;

public enum FlexDirection
{
    Column,
    Row,
}

public enum Overflow
{
    Visible,

    /// <summary>The children are cut off at the element's outline, and it may become smaller than they are.</summary>
    Hidden,
}

/// <summary>The values set on one element. Lengths are document units; a width or height includes padding and border.</summary>
public sealed class ElementStyle
{
    private readonly Element _element;

    internal ElementStyle(Element element) => _element = element;

    /// <summary>Off, the element takes no room and isn't drawn.</summary>
    public bool Displayed
    {
        get;
        set
        {
            field = value;
            _element.Parent?.Node.InvalidateChildren();
        }
    } = true;

    /// <summary>How the children line up. Across the line, those without a length of their own are stretched.</summary>
    public FlexDirection Direction { get; set => SetForLayout(ref field, value); }

    /// <summary>The element's share of the room that its parent's line leaves over.</summary>
    public float Grow { get; set => SetForLayout(ref field, value); }

    /// <summary>None: as the content and the parent decide.</summary>
    public float? Width { get; set => SetForLayout(ref field, value); }

    /// <inheritdoc cref="Width"/>
    public float? Height { get; set => SetForLayout(ref field, value); }

    /// <summary>The margins of neighbours add up.</summary>
    public Edges Margin { get; set => SetForLayout(ref field, value); }

    public Edges Padding { get; set => SetForLayout(ref field, value); }

    public Edges BorderWidth { get; set => SetForLayout(ref field, value); }

    public Corners BorderRadius { get; set => SetForLayout(ref field, value); }

    public Overflow Overflow { get; set => SetForLayout(ref field, value); }

    public Colour BorderColour { get; set; } = Colour.Clear;

    public Colour Background { get; set; } = Colour.Clear;

    /// <summary>Multiplies down the branch.</summary>
    public float Opacity { get => _element.Node.Opacity; set => _element.Node.Opacity = Math.Clamp(value, 0f, 1f); }

    /// <summary>None: the parent's.</summary>
    public Colour? TextColour { get; set; }

    /// <summary>None: the parent's.</summary>
    public float? FontSize
    {
        get;
        set
        {
            field = value;
            _element.Remeasure();
        }
    }

    /// <summary>From the outline to the content.</summary>
    internal Edges Inset => new(
        Padding.Top + BorderWidth.Top,
        Padding.Right + BorderWidth.Right,
        Padding.Bottom + BorderWidth.Bottom,
        Padding.Left + BorderWidth.Left);

    internal float? InheritedFontSize => FontSize ?? _element.Parent?.Style.InheritedFontSize;

    internal Colour? InheritedTextColour => TextColour ?? _element.Parent?.Style.InheritedTextColour;

    internal float? LengthOn(Axis axis) => axis == Axis.Horizontal ? Width : Height;

    private void SetForLayout<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            _element.Node.Clip = Overflow == Overflow.Hidden ? new NodeClip(BorderRadius, 0f, 0f) : null;
            _element.Node.Invalidate();
        }
    }
}
