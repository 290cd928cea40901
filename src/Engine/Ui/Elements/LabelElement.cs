using System.Diagnostics.CodeAnalysis;
using Engine.Text;
using Engine.Ui.Arranging;
using Engine.Ui.Elements.Styling;
using SkiaSharp;

namespace Engine.Ui.Elements;

/// <summary>A text that wraps at the element's width.</summary>
public class LabelElement : Element
{
    /// <summary>Where no element above sets a size.</summary>
    public const float DefaultFontSize = 12f;

    // In a full row a label is squeezed to no fewer than so many times its font size.
    private const float NarrowestEms = 4f;

    private readonly TextLayout _layout = new();
    private TextPainter? _painter;

    public LabelElement(string? text = "")
    {
        Text = text;
        AddClass("ui-label");
    }

    [AllowNull]
    public string Text
    {
        get;
        set
        {
            if (field != (value ?? ""))
            {
                field = value ?? "";
                Node.Invalidate();
            }
        }
    } = "";

    /// <summary>Whether tags such as &lt;b&gt; and &lt;color=…&gt; are read. Off, they are shown as they were typed.</summary>
    public bool Markup
    {
        get;
        set
        {
            field = value;
            Node.Invalidate();
        }
    }

    /// <summary>What a reader sees.</summary>
    public string ShownText => Shaped().Characters.ToString();

    internal override int? ContentLook => Text is "" ? 0 : HashCode.Combine(Shaped().Shapings, Style.Ink);

    private protected virtual VerticalAlign VerticalAlign => VerticalAlign.Top;

    private float FontSize => Style.Inherited(StyleKeys.FontSize) ?? DefaultFontSize;

    private bool Wraps => Style.Inherited(StyleKeys.WrapsText) ?? true;

    internal override LayoutSize MeasureContent(Axis axis, float width)
    {
        if (axis == Axis.Vertical)
        {
            return LayoutSize.Exactly(MathF.Ceiling(Shaped().Measure(width).Y));
        }

        // The spare bit keeps rounding in the sums of a row from breaking the line.
        var natural = Text is "" ? 0f : MathF.Ceiling(Shaped().Measure().X + 0.05f);
        return new LayoutSize(Wraps ? MathF.Min(natural, NarrowestEms * FontSize) : natural, natural);
    }

    internal override void PaintContent(SKCanvas canvas, Vector2 size, float opacity)
    {
        if (Text is not "")
        {
            Shaped().Arrange(size);
            _painter ??= new TextPainter(_layout);
            _painter.Draw(canvas, new TextInk(BoxPainter.Faded(Style.Ink, opacity)));
        }
    }

    private protected override void OnLeftDocument() => _painter?.Dispose();

    private protected TextLayout Shaped()
    {
        var typography = Typography.Current;
        var size = FontSize;
        _layout.Set(Text, new TextFormat(Style.Inherited(StyleKeys.Font) ?? typography.FindStyle(typography.DefaultStyle)?.Font, size)
        {
            MinSize = size,
            FontStyle = (Style.Inherited(StyleKeys.Bold) == true ? FontStyle.Bold : FontStyle.Normal)
                | (Style.Inherited(StyleKeys.Italic) == true ? FontStyle.Italic : FontStyle.Normal),
            Align = Style.Inherited(StyleKeys.TextAlign) ?? TextAlign.Start,
            VerticalAlign = VerticalAlign,
            Fit = Wraps ? TextFit.Wrap : TextFit.Overflow,
            Markup = Markup,
        });
        return _layout;
    }
}
