using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine.Text;

/// <summary>The paint, the font and the buffers that all text painters of a session use in turn.</summary>
internal sealed class TextTools : IDisposable
{
    private const float Slant = -0.2f;

    private readonly SKPaint _paint = new() { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };
    private readonly SKTextBlobBuilder _builder = new();
    private readonly Dictionary<float, SKMaskFilter> _blurs = [];
    private readonly List<ushort> _ids = [];
    private readonly List<SKPoint> _points = [];

    // Unhinted, and placed between pixels: the layout knows no pixels, and panels scale while they pop up.
    private readonly SKFont _font =
        new(SKTypeface.Empty) { Edging = SKFontEdging.Antialias, Hinting = SKFontHinting.None, Subpixel = true };

    public static SKSamplingOptions Smooth { get; } = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    /// <summary>The one paint, set up for the next drawing.</summary>
    public SKPaint Paint(Colour colour, float opacity, float outline = 0, float blur = 0)
    {
        _paint.Color = colour.WithAlpha(colour.A * opacity).ToArgb();
        _paint.Style = outline > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
        _paint.StrokeWidth = 2 * Math.Max(0, outline);
        _paint.MaskFilter = blur >= 1 ? Blur(MathF.Round(blur)) : null;
        return _paint;
    }

    public void AddGlyph(in PlacedGlyph glyph)
    {
        _ids.Add(glyph.Id);
        _points.Add(new SKPoint(glyph.Position.X, glyph.Position.Y));
    }

    public void EndRun(FontFace face, float size, in Look look)
    {
        if (_ids.Count > 0)
        {
            _font.Typeface = face.Typeface;
            _font.Size = size;
            _font.Embolden = look.Bold && !face.IsBold && !face.IsColoured;
            _font.SkewX = look.Italic && !face.IsItalic && !face.IsColoured ? Slant : 0;
            _builder.AddPositionedRun(CollectionsMarshal.AsSpan(_ids), _font, CollectionsMarshal.AsSpan(_points));
            _ids.Clear();
            _points.Clear();
        }
    }

    /// <summary>False when no run had a glyph.</summary>
    public bool EndBlob(GlyphBlob into) => into.TakeFrom(_builder);

    public void Dispose()
    {
        _paint.Dispose();
        _builder.Dispose();
        _font.Dispose();
        foreach (var blur in _blurs.Values)
        {
            blur.Dispose();
        }
    }

    private SKMaskFilter Blur(float radius) =>
        _blurs.TryGetValue(radius, out var blur) ? blur : _blurs[radius] = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, radius / 2);
}
