using SkiaSharp;

namespace Engine.Ui.Painting;

/// <summary>
/// The blurred outlines of large boxes, as small pictures that are stretched like sliced sprites. Left to Skia, every other width of blur
/// needs shaders of its own, and a software driver takes a whole frame to prepare them.
/// </summary>
internal sealed class ShadowMasks : IDisposable
{
    /// <summary>The blur's deviation in a mask's own pixels: few enough to be quick, and enough to be stretched smoothly.</summary>
    private const float Softness = 4f;

    /// <summary>So far from the outline, in a mask's pixels, nothing of the blur is left.</summary>
    private const int Reach = 12;

    private readonly SKMaskFilter _blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, Softness);
    private readonly Dictionary<(Corners Radius, float Blur), SKImage> _masks = [];

    /// <summary>False for a box that is too small for its blur: nothing is drawn.</summary>
    public bool TryDraw(SKCanvas canvas, SKRect box, Corners radius, float blur, Colour colour)
    {
        var pixel = blur / 2f / Softness;
        var corner = (2 * Reach) + (int)MathF.Ceiling(radius.Largest / pixel);
        var target = SKRect.Inflate(
            new SKRect(box.Left / pixel, box.Top / pixel, box.Right / pixel, box.Bottom / pixel), Reach, Reach);
        if (pixel < 1f || MathF.Min(target.Width, target.Height) <= 2 * corner)
        {
            return false;
        }

        if (!_masks.TryGetValue((radius, blur), out var mask))
        {
            mask = _masks[(radius, blur)] = Draw(radius, pixel, (2 * corner) + 1);
        }

        canvas.Save();
        canvas.Scale(pixel);
        canvas.DrawImageNinePatch(
            mask, SKRectI.Create(corner, corner, 1, 1), target, SKFilterMode.Linear, Session.State<Brush>().Solid(colour));
        canvas.Restore();
        return true;
    }

    public void Dispose()
    {
        _blur.Dispose();
        foreach (var mask in _masks.Values)
        {
            mask.Dispose();
        }
    }

    private SKImage Draw(Corners radius, float pixel, int size)
    {
        using var surface = SKSurface.Create(new SKImageInfo(size, size, SKColorType.Alpha8, SKAlphaType.Premul));
        var brush = Session.State<Brush>();
        var paint = brush.Solid(Colour.Black);
        paint.MaskFilter = _blur;
        surface.Canvas.DrawRoundRect(
            brush.Shape(
                SKRect.Create(Reach, Reach, size - (2 * Reach), size - (2 * Reach)),
                new Corners(radius.TopLeft / pixel, radius.TopRight / pixel, radius.BottomRight / pixel, radius.BottomLeft / pixel)),
            paint);
        return surface.Snapshot();
    }
}
