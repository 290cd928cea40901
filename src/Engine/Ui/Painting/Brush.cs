using SkiaSharp;

namespace Engine.Ui.Painting;

/// <summary>The painter's reusable objects. What a member returns holds until that member is called again.</summary>
internal sealed class Brush : IDisposable
{
    private const int MostTints = 256;

    private readonly SKPaint _paint = new() { IsAntialias = true };
    private readonly SKRoundRect _shape = new();
    private readonly SKPoint[] _radii = new SKPoint[4];
    private readonly Dictionary<uint, SKColorFilter> _tints = [];
    private readonly Dictionary<float, SKMaskFilter> _blurs = [];

    /// <summary>For pictures that are drawn at any size.</summary>
    public static SKSamplingOptions Smooth => new(SKFilterMode.Linear, SKMipmapMode.Linear);

    public SKPaint Solid(Colour colour)
    {
        _paint.Reset();
        _paint.IsAntialias = true;
        _paint.Color = colour.ToSkia();
        return _paint;
    }

    public SKPaint Stroke(Colour colour, float width)
    {
        var paint = Solid(colour);
        paint.IsStroke = true;
        paint.StrokeWidth = width;
        return paint;
    }

    /// <summary>The blur is the width of the soft edge on either side of the outline.</summary>
    public SKPaint Blurred(Colour colour, float blur)
    {
        var paint = Solid(colour);
        if (blur > 0f)
        {
            paint.MaskFilter = _blurs.TryGetValue(blur, out var known)
                ? known
                : _blurs[blur] = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur / 2f);
        }

        return paint;
    }

    /// <summary>Multiplies an image or a gradient with a colour.</summary>
    public SKPaint Tinting(Colour tint)
    {
        var paint = Solid(Colour.White.WithAlpha(tint.A));
        var rgb = tint.WithAlpha(1f).ToArgb();
        if (rgb == uint.MaxValue)
        {
            return paint;
        }

        if (!_tints.TryGetValue(rgb, out var filter))
        {
            if (_tints.Count == MostTints)
            {
                DisposeAll(_tints);
            }

            _tints[rgb] = filter = SKColorFilter.CreateBlendMode(new SKColor(rgb), SKBlendMode.Modulate);
        }

        paint.ColorFilter = filter;
        return paint;
    }

    /// <summary>The box with round corners, its outline moved inwards by <paramref name="inset"/>.</summary>
    public SKRoundRect Shape(SKRect box, Corners corners, float inset = 0f)
    {
        var largest = MathF.Min(box.Width, box.Height) / 2f;
        ReadOnlySpan<float> radii = [corners.TopLeft, corners.TopRight, corners.BottomRight, corners.BottomLeft];
        for (var i = 0; i < radii.Length; i++)
        {
            var radius = MathF.Max(0f, MathF.Min(radii[i], largest) - inset);
            _radii[i] = new SKPoint(radius, radius);
        }

        _shape.SetRectRadii(SKRect.Inflate(box, -inset, -inset), _radii);
        return _shape;
    }

    public void Dispose()
    {
        _paint.Dispose();
        _shape.Dispose();
        DisposeAll(_tints);
        DisposeAll(_blurs);
    }

    private static void DisposeAll<TKey, TValue>(Dictionary<TKey, TValue> table) where TKey : notnull where TValue : IDisposable
    {
        foreach (var value in table.Values)
        {
            value.Dispose();
        }

        table.Clear();
    }
}
