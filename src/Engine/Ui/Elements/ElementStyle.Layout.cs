using Engine.Ui.Elements.Styling;

namespace Engine.Ui.Elements;

// What decides places and sizes. A width or height includes padding and border.
public sealed partial class ElementStyle
{
    /// <summary>Off, the element takes no room and isn't drawn.</summary>
    public bool Displayed { get => Get(StyleKeys.Displayed); set => Set(StyleKeys.Displayed, value); }

    /// <summary>How the children line up.</summary>
    public FlexDirection Direction { get => Get(StyleKeys.Direction); set => Set(StyleKeys.Direction, value); }

    /// <summary>Whether the children of a row go on in a new line when it is full.</summary>
    public bool Wraps { get => Get(StyleKeys.Wraps); set => Set(StyleKeys.Wraps, value); }

    public FlexAlign AlignItems { get => Get(StyleKeys.AlignItems); set => Set(StyleKeys.AlignItems, value); }

    /// <summary>None: as the parent's <see cref="AlignItems"/> says.</summary>
    public FlexAlign? AlignSelf { get => Get(StyleKeys.AlignSelf); set => Set(StyleKeys.AlignSelf, value); }

    public FlexJustify Justify { get => Get(StyleKeys.Justify); set => Set(StyleKeys.Justify, value); }

    /// <summary>Between neighbours, and between the lines of a wrapped row.</summary>
    public float Gap { get => Get(StyleKeys.Gap); set => Set(StyleKeys.Gap, value); }

    /// <summary>The element's share of the room that its parent's line leaves over.</summary>
    public float Grow { get => Get(StyleKeys.Grow); set => Set(StyleKeys.Grow, value); }

    /// <summary>Whether it gives way in a full line. None: down to what its content needs, unless its length is set in units.</summary>
    public bool? Shrinks { get => Get(StyleKeys.Shrinks); set => Set(StyleKeys.Shrinks, value); }

    /// <summary>None: as the content and the parent decide.</summary>
    public Length? Width { get => Get(StyleKeys.Width); set => Set(StyleKeys.Width, value); }

    public Length? Height { get => Get(StyleKeys.Height); set => Set(StyleKeys.Height, value); }

    public Length? MinWidth { get => Get(StyleKeys.MinWidth); set => Set(StyleKeys.MinWidth, value); }

    public Length? MinHeight { get => Get(StyleKeys.MinHeight); set => Set(StyleKeys.MinHeight, value); }

    public Length? MaxWidth { get => Get(StyleKeys.MaxWidth); set => Set(StyleKeys.MaxWidth, value); }

    public Length? MaxHeight { get => Get(StyleKeys.MaxHeight); set => Set(StyleKeys.MaxHeight, value); }

    /// <summary>Takes it out of its parent's line. The four distances below then place it, from inside the parent's border.</summary>
    public bool IsAbsolute { get => Get(StyleKeys.IsAbsolute); set => Set(StyleKeys.IsAbsolute, value); }

    public Length? Top { get => Get(StyleKeys.Top); set => Set(StyleKeys.Top, value); }

    public Length? Right { get => Get(StyleKeys.Right); set => Set(StyleKeys.Right, value); }

    public Length? Bottom { get => Get(StyleKeys.Bottom); set => Set(StyleKeys.Bottom, value); }

    public Length? Left { get => Get(StyleKeys.Left); set => Set(StyleKeys.Left, value); }

    /// <summary>The margins of neighbours add up. A percentage is of the parent's width.</summary>
    public Length MarginTop { get => Get(StyleKeys.MarginTop); set => Set(StyleKeys.MarginTop, value); }

    public Length MarginRight { get => Get(StyleKeys.MarginRight); set => Set(StyleKeys.MarginRight, value); }

    public Length MarginBottom { get => Get(StyleKeys.MarginBottom); set => Set(StyleKeys.MarginBottom, value); }

    public Length MarginLeft { get => Get(StyleKeys.MarginLeft); set => Set(StyleKeys.MarginLeft, value); }

    public float PaddingTop { get => Get(StyleKeys.PaddingTop); set => Set(StyleKeys.PaddingTop, value); }

    public float PaddingRight { get => Get(StyleKeys.PaddingRight); set => Set(StyleKeys.PaddingRight, value); }

    public float PaddingBottom { get => Get(StyleKeys.PaddingBottom); set => Set(StyleKeys.PaddingBottom, value); }

    public float PaddingLeft { get => Get(StyleKeys.PaddingLeft); set => Set(StyleKeys.PaddingLeft, value); }

    public float BorderTopWidth { get => Get(StyleKeys.BorderTopWidth); set => Set(StyleKeys.BorderTopWidth, value); }

    public float BorderRightWidth { get => Get(StyleKeys.BorderRightWidth); set => Set(StyleKeys.BorderRightWidth, value); }

    public float BorderBottomWidth { get => Get(StyleKeys.BorderBottomWidth); set => Set(StyleKeys.BorderBottomWidth, value); }

    public float BorderLeftWidth { get => Get(StyleKeys.BorderLeftWidth); set => Set(StyleKeys.BorderLeftWidth, value); }

    public Overflow Overflow { get => Get(StyleKeys.Overflow); set => Set(StyleKeys.Overflow, value); }

    /// <summary>All four sides at once, as the next two.</summary>
    public Edges Margin
    {
        get => new(MarginTop.Value, MarginRight.Value, MarginBottom.Value, MarginLeft.Value);
        set
        {
            MarginTop = value.Top;
            MarginRight = value.Right;
            MarginBottom = value.Bottom;
            MarginLeft = value.Left;
        }
    }

    public Edges Padding
    {
        get => new(PaddingTop, PaddingRight, PaddingBottom, PaddingLeft);
        set
        {
            PaddingTop = value.Top;
            PaddingRight = value.Right;
            PaddingBottom = value.Bottom;
            PaddingLeft = value.Left;
        }
    }

    public Edges BorderWidth
    {
        get => new(BorderTopWidth, BorderRightWidth, BorderBottomWidth, BorderLeftWidth);
        set
        {
            BorderTopWidth = value.Top;
            BorderRightWidth = value.Right;
            BorderBottomWidth = value.Bottom;
            BorderLeftWidth = value.Left;
        }
    }
}
