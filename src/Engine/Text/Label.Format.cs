using System.Globalization;
using Engine.Languages;

namespace Engine.Text;

// The look of a label: a named style, and over it whatever was set on the label itself, in any order.
// Each property reads as what is in force. Those that others derive from come first, since clones are filled in this order.
public abstract partial class Label
{
    private static readonly TextStyle Unstyled = new();

    private string _styleName = Typography.Current.DefaultStyle;
    private TextStyle _style = Typography.Current.FindStyle(Typography.Current.DefaultStyle) ?? Unstyled;
    private Font? _font;
    private float? _size;
    private float? _lineHeight;
    private float? _letterSpacing;
    private FontStyle? _fontStyle;
    private TextFit? _fit;
    private TextAlign? _align;
    private VerticalAlign? _verticalAlign;
    private TextMaterial? _material;

    /// <summary>The name of a style of the <see cref="Typography"/>.</summary>
    public string Style
    {
        get => _styleName;
        set
        {
            var styles = Typography.Current.Styles;
            _style = styles.GetValueOrDefault(value)
                ?? (styles.Count == 0
                    ? Unstyled
                    : throw new FormatException($"\"{value}\" is none of the text styles {string.Join(", ", styles.Keys)}."));
            Change(ref _styleName, value);
        }
    }

    public Font? Font { get => _font.Alive() ?? _style.Font; set => Change(ref _font, value); }

    /// <summary>The size of the text; the largest one when it shrinks to fit.</summary>
    public float Size { get => _size ?? _style.Size ?? 44; set => Change(ref _size, value); }

    /// <inheritdoc cref="TextFormat.MinSize"/>
    public float MinSize { get; set => Change(ref field, value); }

    /// <inheritdoc cref="TextFormat.LineHeight"/>
    public float LineHeight { get => _lineHeight ?? (_style.Line / _style.Size) ?? 1.2f; set => Change(ref _lineHeight, value); }

    public float LetterSpacing { get => _letterSpacing ?? _style.LetterSpacing ?? 0; set => Change(ref _letterSpacing, value); }

    public FontStyle FontStyle { get => _fontStyle ?? _style.FontStyle ?? FontStyle.Normal; set => Change(ref _fontStyle, value); }

    public TextFit Fit { get => _fit ?? _style.Fit ?? TextFit.Wrap; set => Change(ref _fit, value); }

    public TextAlign Align { get => _align ?? _style.Align ?? TextAlign.Start; set => Change(ref _align, value); }

    /// <summary>Unless set, a wrapping text hangs from the top and any other stands in the middle.</summary>
    public VerticalAlign VerticalAlign
    {
        get => _verticalAlign ?? _style.VerticalAlign ?? (Fit == TextFit.Wrap ? VerticalAlign.Top : VerticalAlign.Middle);
        set => Change(ref _verticalAlign, value);
    }

    /// <inheritdoc cref="TextFormat.RightToLeft"/>
    public bool RightToLeft { get; set => Change(ref field, value); }

    /// <summary>
    /// OpenType tags that are switched on besides the script's and the style's. After changing the list, mark the label dirty.
    /// </summary>
    public List<string> ActiveFeatures { get; set => Change(ref field, value); } = [];

    /// <summary>The language that the text is in, when that is not the selected one.</summary>
    [NotAuthored]
    public CultureInfo? Culture { get; set => Change(ref field, value); }

    /// <summary>Shared with other labels: the style's or else the font's, unless another is set.</summary>
    public TextMaterial? Material
    {
        get => _material.Alive() ?? _style.Material.Alive() ?? Font.Alive()?.Material;
        set => _material = value;
    }

    /// <inheritdoc cref="TextMaterial.Outline"/>
    public string Outline { set => MakeMaterialOwn().Outline = value; }

    /// <inheritdoc cref="TextMaterial.Shadow"/>
    public string Shadow { set => MakeMaterialOwn().Shadow = value; }

    private TextFormat Format => new(Font, Size)
    {
        MinSize = MinSize,
        LineHeight = LineHeight,
        LetterSpacing = LetterSpacing,
        FontStyle = FontStyle,
        Fit = Fit,
        Align = Align,
        VerticalAlign = VerticalAlign,
        Markup = ReadsTags,
        RightToLeft = RightToLeft,
        Features = ActiveFeatures.Count == 0 ? _style.Features : $"{_style.Features} {string.Join(' ', ActiveFeatures)}",
        Backdrop = Backdrop ?? _guessedBackdrop,
        Culture = Culture ?? Locales.Selected.Culture,
    };

    /// <summary>Gives the label a copy of its material, which can be changed without touching other labels.</summary>
    public TextMaterial MakeMaterialOwn() => _material = Material?.Copy() ?? new TextMaterial();
}
