/*
 * Paints an element's box in layers, each over the one before: background, picture, border and
 * outline. Paint is the entry and LookOf hashes the style values it uses, so a style property that
 * Paint begins to read must be added there too. Square areas go through Fill and rounded or ringed
 * ones through shapes and paints from the session's Brush. Opacity is multiplied into each
 * colour's alpha just before drawing.
 */
using Engine.Ui.Painting;
using SkiaSharp;

namespace Engine.Ui.Elements;

/// <summary>Draws what a style puts behind and around an element's content.</summary>
internal static class BoxPainter
{
    private const float OutlineWidth = 1.5f;

    public static void Paint(SKCanvas canvas, ElementStyle style, SKRect box, float opacity)
    {
        var brush = Session.State<Brush>();
        var radius = style.BorderRadius;
        // Square corners can take the cheaper Fill, which tests the alpha itself; the rounded
        // branch has to test it here.
        if (radius == default)
        {
            Fill(canvas, box, style.Background, opacity);
        }
        else if (style.Background.A > 0f)
        {
            canvas.DrawRoundRect(brush.Shape(box, radius), brush.Solid(Faded(style.Background, opacity)));
        }

        if (style.Picture.Alive() is { Image: { } image } source)
        {
            // A sprite shows only its region of the image, any other picture the whole of it.
            var region = source is Sprite sprite ? sprite.Region : SKRect.Create(image.Width, image.Height);
            PaintPicture(canvas, style, box, image, region, opacity);
        }

        PaintBorder(canvas, style, box, opacity);
        // Comes last, so it lies over the border where both are present.
        Ring(canvas, box, radius, OutlineWidth, Faded(style.OutlineColour, opacity));
    }

    /// <summary>A hash of all that <see cref="Paint"/> reads, but for the picture's pixels.</summary>
    public static int LookOf(ElementStyle style) => HashCode.Combine(
        HashCode.Combine(style.Background, style.BorderRadius, style.BorderWidth, style.OutlineColour),
        HashCode.Combine(style.BorderTopColour, style.BorderRightColour, style.BorderBottomColour, style.BorderLeftColour),
        HashCode.Combine(style.Picture, style.PictureFit, style.PictureTint, style.Pixelated));

    /// <summary>
    /// Alpha is clamped before it is multiplied: 1.5 at an opacity of 0.5 gives 0.5, not 0.75.
    /// </summary>
    public static Colour Faded(Colour colour, float opacity) => colour.WithAlpha(Maths.Clamp01(colour.A) * opacity);

    private static void PaintPicture(SKCanvas canvas, ElementStyle style, SKRect box, SKImage image, SKRect region, float opacity)
    {
        var brush = Session.State<Brush>();
        var (from, to) = style.PictureFit.Frame(region, box);
        var saved = canvas.Save();
        // The picture is drawn as a rectangle, so without this clip its corners would stick out
        // past the rounded ones.
        if (style.BorderRadius != default)
        {
            canvas.ClipRoundRect(brush.Shape(box, style.BorderRadius), antialias: true);
        }

        // Pixelated wins over the sprite's own smoothing.
        var sampling = style.Pixelated ? new SKSamplingOptions(SKFilterMode.Nearest)
            : style.Picture is Sprite ? Brush.Smooth
            : new SKSamplingOptions(SKFilterMode.Linear);
        // With no tint set, white carries the opacity.
        canvas.DrawImage(image, from, to, sampling, brush.Tinting(Faded(style.PictureTint ?? Colour.White, opacity)));
        canvas.RestoreToCount(saved);
    }

    // Only a border that is the same all round follows round corners.
    private static void PaintBorder(SKCanvas canvas, ElementStyle style, SKRect box, float opacity)
    {
        var widths = style.BorderWidth;
        if (widths == default)
        {
            return;
        }

        var colour = style.BorderTopColour;
        // Comparing with Edges made from the top width alone tests that all four widths are equal.
        if (style.BorderRadius != default && widths == new Edges(widths.Top)
            && colour == style.BorderRightColour && colour == style.BorderBottomColour && colour == style.BorderLeftColour)
        {
            Ring(canvas, box, style.BorderRadius, widths.Top, Faded(colour, opacity));
            return;
        }

        // The top and bottom strips take the full width and the sides only the height between
        // them, so no corner is painted twice, which would show in a translucent border. For a box
        // 50 high with widths of 2 above and 6 below, the sides run from 2 to 44. A side of no
        // width makes an empty strip, which Fill skips.
        var between = new SKRect(box.Left, box.Top + widths.Top, box.Right, box.Bottom - widths.Bottom);
        Fill(canvas, box with { Bottom = between.Top }, colour, opacity);
        Fill(canvas, box with { Top = between.Bottom }, style.BorderBottomColour, opacity);
        Fill(canvas, between with { Right = box.Left + widths.Left }, style.BorderLeftColour, opacity);
        Fill(canvas, between with { Left = box.Right - widths.Right }, style.BorderRightColour, opacity);
    }

    private static void Ring(SKCanvas canvas, SKRect box, Corners radius, float width, Colour colour)
    {
        if (colour.A > 0f)
        {
            var brush = Session.State<Brush>();
            // A stroke lies half on each side of its path, so the inset of half the width keeps it
            // inside the box: a width of 1.5 is drawn along a path 0.75 in.
            canvas.DrawRoundRect(brush.Shape(box, radius, inset: width / 2f), brush.Stroke(colour, width));
        }
    }

    // Without soft edges a large area costs a fraction, and a thin line stays sharp.
    private static void Fill(SKCanvas canvas, SKRect box, Colour colour, float opacity)
    {
        if (colour.A > 0f && box is { Width: > 0f, Height: > 0f })
        {
            var paint = Session.State<Brush>().Solid(Faded(colour, opacity));
            // A strip thinner than one unit could fall between pixel centres and vanish without
            // soft edges.
            paint.IsAntialias = MathF.Min(box.Width, box.Height) < 1f;
            canvas.DrawRect(box, paint);
        }
    }
}
