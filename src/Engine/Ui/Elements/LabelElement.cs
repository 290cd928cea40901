using Engine.Text;
using Engine.Ui.Arranging;
using SkiaSharp;

namespace Engine.Ui.Elements;

/// <summary>A text that wraps at the element's width, in the typography's default font. Tags are shown as they were typed.</summary>
public sealed class LabelElement(string text = "") : Element
{
    /// <summary>Where no element above sets a size.</summary>
    public const float DefaultFontSize = 12f;

    private readonly TextLayout _layout = new();
    private TextPainter? _painter;

    public string Text
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                Node.Invalidate();
            }
        }
    } = text;

    internal override LayoutSize MeasureContent(Axis axis, float width) => axis == Axis.Horizontal
        ? new LayoutSize(0f, MathF.Ceiling(Shaped().Measure().X))
        : LayoutSize.Exactly(MathF.Ceiling(Shaped().Measure(width).Y));

    internal override void PaintContent(SKCanvas canvas, Vector2 size, float opacity)
    {
        var colour = Style.InheritedTextColour ?? Typography.Current.DefaultColour;
        Shaped().Arrange(size);
        (_painter ??= new TextPainter(_layout)).Draw(canvas, new TextInk(colour.WithAlpha(colour.A * opacity)));
    }

    internal override void Release()
    {
        base.Release();
        _painter?.Dispose();
    }

    private TextLayout Shaped()
    {
        var typography = Typography.Current;
        _layout.Set(Text, new TextFormat(typography.FindStyle(typography.DefaultStyle)?.Font, Style.InheritedFontSize ?? DefaultFontSize));
        return _layout;
    }
}
