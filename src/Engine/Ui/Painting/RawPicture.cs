/*
 * Draws whatever image its source holds at the moment: a part of it is chosen, fitted to the box,
 * clipped to the corners and tinted. Look tells from outside whether that would come out
 * differently, down to the part that a render target's last frame has changed. The framing at the
 * end also serves the sprites of Picture.
 */
using SkiaSharp;

namespace Engine.Ui.Painting;

/// <summary>Shows a picture that changes by itself, such as a render target or a video.</summary>
public sealed class RawPicture : Graphic
{
    public IPictureSource? Source { get; set; }

    /// <summary>The part that is shown, from (0, 0) bottom left to (1, 1) top right.</summary>
    public Rect Region { get; set; } = new(0f, 0f, 1f, 1f);

    public PictureFit Fit { get; set; }

    public Corners Radius { get; set; }

    /// <summary>
    /// A film's change is in shares of its whole image. These are shares of the box only if all of
    /// the image is stretched over it; otherwise the empty default stands for a change anywhere.
    /// </summary>
    protected override PaintedLook? Look => PaintedLook.Of(HashCode.Combine(Region, Fit, Radius), ShownColour, Source) with
    {
        Change = Source is Rendering.RenderTarget film && Fit == PictureFit.Stretch && Region == new Rect(0f, 0f, 1f, 1f) ? film.Change : default,
    };

    protected internal override void Paint(SKCanvas canvas, Vector2 size, float opacity)
    {
        if (Source is Thing { IsDestroyed: true } || Source?.Image is not { } image)
        {
            return;
        }

        var brush = Session.State<Brush>();
        var box = SKRect.Create(size.X, size.Y);
        // Region counts upwards, image rows downwards. The upper half, from 0.5 to 1, starts at
        // row (1 - 1) * height = 0.
        var part = SKRect.Create(
            Region.X * image.Width, (1f - Region.Max.Y) * image.Height, Region.Width * image.Width, Region.Height * image.Height);
        var (from, to) = Fit.Frame(part, box);
        canvas.Save();
        if (Radius != default)
        {
            canvas.ClipRoundRect(brush.Shape(box, Radius), antialias: true);
        }

        // The default is sampling by the nearest pixel, which keeps hard edges, and is used only
        // where the texture is enlarged on the screen.
        var sampling = Source switch
        {
            Sprite => Brush.Smooth,
            Rendering.Texture { IsPixelated: true } when canvas.TotalMatrix.MapRadius(to.Width) > from.Width => default,
            _ => new SKSamplingOptions(SKFilterMode.Linear),
        };
        canvas.DrawImage(image, from, to, sampling, brush.Tinting(ShownColour.WithAlpha(ShownColour.A * opacity)));
        canvas.Restore();
    }
}

/// <summary>
/// KeepAspect shrinks the target, Cover the source. For an image of 200 by 100 in a box of 100 by
/// 100, the first fills 100 by 50 in the middle, the second shows the middle 100 by 100 pixels.
/// </summary>
internal static class PictureFraming
{
    /// <summary>Which part of an image goes where in a box.</summary>
    public static (SKRect From, SKRect To) Frame(this PictureFit fit, SKRect image, SKRect box) => fit switch
    {
        PictureFit.KeepAspect => (image, box.AspectFit(image.Size)),
        PictureFit.Cover => (image.AspectFit(box.Size), box),
        _ => (image, box),
    };
}
