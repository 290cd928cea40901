/*
 * Paints a picture into a box whose origin is its top left, with y down. Paint takes one of three
 * ways: a lone arc for a part-filled ring with round ends, dashes, or the full stack of layers;
 * the last two are first clipped or shortened to the filled part. The tint carries the opacity
 * into every layer. A gradient's shader and a wedge's path are kept between paintings, made anew
 * when what they depend on changes, and freed in OnDestroyed.
 */
using SkiaSharp;

namespace Engine.Ui.Painting;

public sealed partial class Picture
{
    /// <summary>
    /// Keeps the division by the density finite when SlicePixelsPerUnit is 0 or below.
    /// </summary>
    private const float SmallestDensity = 0.01f;

    private (Gradient Of, SKRect Box, SKShader? Shader) _gradient;
    private (float Sweep, Vector2 Size, SKPath? Path) _wedge;

    private static Brush Brush => Session.State<Brush>();

    protected internal override void Paint(SKCanvas canvas, Vector2 size, float opacity)
    {
        var tint = ShownColour;
        tint = tint.WithAlpha(tint.A * opacity);
        var amount = Maths.Clamp01(FillAmount);
        if (tint.A <= 0f || amount <= 0f || size.X <= 0f || size.Y <= 0f)
        {
            return;
        }

        var box = SKRect.Create(size.X, size.Y);
        // The comparison leans on the order of FillKind, where the two round kinds come last. Only
        // the ring is drawn on this way; at a full amount it goes through the layers like any
        // other outline.
        if (amount < 1f && RoundEnd && Fill >= FillKind.Clockwise && Ring.IsVisible)
        {
            PaintArc(canvas, box, amount, tint);
            return;
        }

        // Clips for the fill and for the notches stay on the canvas until the restore at the end,
        // so that they touch no other graphic.
        var saved = canvas.Save();
        if (amount < 1f)
        {
            box = KeepFilledPart(canvas, box, amount);
        }

        if (Dash.X > 0f)
        {
            PaintDashes(canvas, box, tint);
        }
        else
        {
            PaintLayers(canvas, box, tint);
        }

        canvas.RestoreToCount(saved);
    }

    protected internal override void OnDestroyed()
    {
        _gradient.Shader?.Dispose();
        _wedge.Path?.Dispose();
        // Cleared as well as freed, so that no disposed shader or path can be taken for a usable
        // one.
        _gradient = default;
        _wedge = default;
    }

    private void PaintLayers(SKCanvas canvas, SKRect box, Colour tint)
    {
        if (Shadow.Colour.A > 0f)
        {
            var shape = Moved(box, Shadow.Offset.X, Shadow.Offset.Y);
            var colour = Shadow.Colour * tint;
            // Where no mask can be drawn, the shape itself is painted with a blurring brush.
            if (!Session.State<ShadowMasks>().TryDraw(canvas, shape, Radius, Shadow.Blur, colour))
            {
                canvas.DrawRoundRect(Brush.Shape(shape, Radius), Brush.Blurred(colour, Shadow.Blur));
            }
        }

        // Notches without a colour are holes. The clip holds for all layers that follow, but the
        // shadow has been drawn by now and is not cut.
        if (Notches is { Radius: > 0f, Colour: null })
        {
            canvas.ClipRoundRect(Brush.Shape(NotchBox(box, 0f), Corners.Round), SKClipOperation.Difference, antialias: true);
            canvas.ClipRoundRect(Brush.Shape(NotchBox(box, 1f), Corners.Round), SKClipOperation.Difference, antialias: true);
        }

        if (Lip.IsVisible && StateFace is null)
        {
            PaintLip(canvas, box, tint);
        }

        var sprite = StateSprite.Alive() ?? Sprite.Alive();
        // Whether there is a sprite decides what a missing face means: nothing behind a sprite,
        // white without one.
        PaintFace(canvas, box, tint, underSprite: sprite is not null);
        if (sprite is not null)
        {
            PaintSprite(canvas, box, sprite, tint);
        }

        if (TopLine.IsVisible && StateFace is null)
        {
            // Taking away the box moved down leaves a sliver along the top. At a width of 2, a box
            // from 0 to 40 loses 2 to 42 and keeps 0 to 2, bent round the corners.
            PaintCrescent(canvas, box, Moved(box, 0f, TopLine.Width), box with { Bottom = box.MidY }, TopLine.Colour * tint);
        }

        if (Ring.IsVisible)
        {
            canvas.DrawRoundRect(Brush.Shape(box, Radius, Ring.Width / 2f), Brush.Stroke(Ring.Colour * tint, Ring.Width));
        }

        // Painted notches stand for the surface behind, so they fade with the picture but take no tint.
        if (Notches is { Radius: > 0f, Colour: { } surface })
        {
            var paint = Brush.Solid(surface.WithAlpha(surface.A * tint.A));
            canvas.DrawOval(NotchBox(box, 0f), paint);
            canvas.DrawOval(NotchBox(box, 1f), paint);
        }
    }

    // While the face is opaque the lip may lie under it, which leaves no seam; else it must not show through.
    private void PaintLip(SKCanvas canvas, SKRect box, Colour tint)
    {
        var lip = Moved(box, 0f, Lip.Width);
        // With a lip of 6, a box from 0 to 40 gives a shape from 6 to 46, of which the part from
        // 20 down is used; the face then leaves 40 to 46 in sight.
        var lowerHalf = lip with { Top = box.MidY };
        PaintCrescent(canvas, lip, tint.A * (Face?.A ?? 1f) < 1f ? box : null, lowerHalf, Lip.Colour * tint);
    }

    private void PaintCrescent(SKCanvas canvas, SKRect shape, SKRect? without, SKRect within, Colour colour)
    {
        canvas.Save();
        // The margin keeps this clip from shaving the soft outer edge of the shape.
        canvas.ClipRect(SKRect.Inflate(within, 4f, 4f));
        if (without is { } hole)
        {
            canvas.ClipRoundRect(Brush.Shape(hole, Radius), SKClipOperation.Difference, antialias: true);
        }

        canvas.DrawRoundRect(Brush.Shape(shape, Radius), Brush.Solid(colour));
        canvas.Restore();
    }

    private void PaintFace(SKCanvas canvas, SKRect box, Colour tint, bool underSprite)
    {
        // A state's face goes before the gradient, the gradient before the plain face. A clear
        // face fails the pattern below and draws nothing.
        if (StateFace is null && Gradient is { } gradient)
        {
            var paint = Brush.Tinting(tint);
            paint.Shader = ShaderOf(gradient, box);
            canvas.DrawRoundRect(Brush.Shape(box, Radius), paint);
        }
        else if ((StateFace ?? Face ?? (underSprite ? Colour.Clear : Colour.White)) is { A: > 0f } face)
        {
            canvas.DrawRoundRect(Brush.Shape(box, Radius), Brush.Solid(face * tint));
        }
    }

    private void PaintSprite(SKCanvas canvas, SKRect box, Sprite sprite, Colour tint)
    {
        canvas.Save();
        if (Radius != default)
        {
            // This is the path that the ring's stroke follows, so the sprite's edge ends under the
            // ring, which is drawn later.
            canvas.ClipRoundRect(Brush.Shape(box, Radius, Ring.Width / 2f), antialias: true);
        }

        // Mirrors about the middle of the box, and only after the clip, so that uneven corners
        // stay on their own sides.
        canvas.Scale(FlipX ? -1f : 1f, FlipY ? -1f : 1f, box.MidX, box.MidY);
        var region = sprite.Region;
        if (Slice != default)
        {
            var middle = new SKRectI(
                region.Left + (int)Slice.Left,
                region.Top + (int)Slice.Top,
                region.Right - (int)Slice.Right,
                region.Bottom - (int)Slice.Bottom);

            // Skia draws a border pixel for pixel, so the canvas is scaled instead.
            var density = MathF.Max(SlicePixelsPerUnit, SmallestDensity);
            // At a density of 2, a box 100 wide becomes 200 on a canvas at half scale, so a border
            // of 10 pixels takes 5 units.
            var scaled = new SKRect(box.Left * density, box.Top * density, box.Right * density, box.Bottom * density);
            canvas.Scale(1f / density);
            canvas.DrawImageNinePatch(sprite.Image, middle, scaled, SKFilterMode.Linear, Brush.Tinting(tint));
        }
        else
        {
            var (from, to) = Fit.Frame(region, box);

            // Down to half its size a picture needs no smaller copies, which a large one takes long to make and to read.
            var isShrunk = MathF.Abs(canvas.TotalMatrix.ScaleY) * to.Height < from.Height / 2f;
            canvas.DrawImage(
                sprite.Image, from, to, isShrunk ? Brush.Smooth : new SKSamplingOptions(SKFilterMode.Linear), Brush.Tinting(tint));
        }

        canvas.Restore();
    }

    private void PaintDashes(SKCanvas canvas, SKRect box, Colour tint)
    {
        var paint = Brush.Solid((Face ?? Colour.White) * tint);
        var length = MathF.Max(box.Width, box.Height);
        // Dashes of 6 and gaps of 4 over a length of 25 give 0 to 6, 10 to 16 and 20 to 25, the
        // last cut short. The step of at least 1 makes the loop end even if the gap is negative.
        for (var start = 0f; start < length; start += MathF.Max(1f, Dash.X + Dash.Y))
        {
            var end = MathF.Min(length, start + Dash.X);
            canvas.DrawRect(
                box.Width >= box.Height ? box with { Left = start, Right = end } : box with { Top = start, Bottom = end }, paint);
        }
    }

    private void PaintArc(SKCanvas canvas, SKRect box, float amount, Colour tint)
    {
        var paint = Brush.Stroke(Ring.Colour * tint, Ring.Width);
        paint.StrokeCap = SKStrokeCap.Round;
        // A stroke lies half on either side of its path, so the oval shrinks by half the width to
        // stay in the box. Skia counts from three o'clock, which puts twelve at -90.
        canvas.DrawArc(SKRect.Inflate(box, -Ring.Width / 2f, -Ring.Width / 2f), -90f, SweepOf(amount), useCenter: false, paint);
    }

    /// <summary>Clips to the filled part, or for a round end returns it as the box to draw.</summary>
    private SKRect KeepFilledPart(SKCanvas canvas, SKRect box, float amount)
    {
        if (Fill >= FillKind.Clockwise)
        {
            canvas.ClipPath(WedgeOf(box, SweepOf(amount)), antialias: true);
            return box;
        }

        // A straight cut must not trim shadow, lip or notches on the other sides, so the clip
        // reaches past them there. With a round end the box itself is shortened, and the layers
        // draw their corners at its new end.
        var whole = RoundEnd ? box : SKRect.Inflate(box, Overhang + 4f, Overhang + 4f);
        var part = Fill switch
        {
            FillKind.FromLeft => whole with { Right = box.Width * amount },
            FillKind.FromRight => whole with { Left = box.Width * (1f - amount) },
            FillKind.FromTop => whole with { Bottom = box.Height * amount },
            _ => whole with { Top = box.Height * (1f - amount) },
        };
        if (RoundEnd)
        {
            return part;
        }

        canvas.ClipRect(part, antialias: true);
        return box;
    }

    /// <summary>
    /// Skia turns clockwise for positive angles: a quarter is 90 or -90. Both callers come here
    /// only with amounts below 1, so a full turn, which an arc in a path would take for none, does
    /// not occur.
    /// </summary>
    private float SweepOf(float amount) => amount * (Fill == FillKind.Clockwise ? 360f : -360f);

    private SKPath WedgeOf(SKRect box, float sweep)
    {
        var size = new Vector2(box.Width, box.Height);
        // The position is not compared, which holds because the box handed in starts at (0, 0).
        if (_wedge.Path is null || (_wedge.Sweep, _wedge.Size) != (sweep, size))
        {
            // The diagonal is twice as far as any corner is from the centre: 50 against 25 in a
            // box of 30 by 40. So the arc itself never cuts into the box.
            var reach = size.Length();
            using var wedge = new SKPathBuilder();
            wedge.MoveTo(box.MidX, box.MidY);
            wedge.ArcTo(
                new SKRect(box.MidX - reach, box.MidY - reach, box.MidX + reach, box.MidY + reach), -90f, sweep, forceMoveTo: false);
            wedge.Close();
            _wedge.Path?.Dispose();
            _wedge = (sweep, size, wedge.Detach());
        }

        return _wedge.Path;
    }

    private SKShader ShaderOf(Gradient gradient, SKRect box)
    {
        if (_gradient.Shader is null || (_gradient.Of, _gradient.Box) != (gradient, box))
        {
            SKColor[] colours = [gradient.From.ToSkia(), gradient.To.ToSkia()];
            float[] places = [gradient.Start, gradient.End];
            // The gradient is laid out in a unit square and stretched to the box, so an outward
            // one becomes an ellipse in an oblong box. That is why the box is compared too.
            var toBox = SKMatrix.CreateScaleTranslation(box.Width, box.Height, box.Left, box.Top);
            var end = gradient.Direction == GradientDirection.Right ? new SKPoint(1f, 0f) : new SKPoint(0f, 1f);
            _gradient.Shader?.Dispose();
            _gradient = (gradient, box, gradient.Direction == GradientDirection.Out
                ? SKShader.CreateRadialGradient(new SKPoint(0.5f, 0.5f), 0.5f, colours, places, SKShaderTileMode.Clamp, toBox)
                : SKShader.CreateLinearGradient(SKPoint.Empty, end, colours, places, SKShaderTileMode.Clamp, toBox));
        }

        return _gradient.Shader;
    }

    private SKRect NotchBox(SKRect box, float end)
    {
        // The end is 0 or 1 and picks one of two opposite edges. On a vertical line at 0.25, a box
        // of 200 by 80 has its notches centred at (50, 0) and (50, 80).
        var (x, y) = Notches.Line == Axis.Vertical ? (Notches.At, end) : (end, Notches.At);
        return SKRect.Inflate(
            SKRect.Create(box.Left + (box.Width * x), box.Top + (box.Height * y), 0f, 0f), Notches.Radius, Notches.Radius);
    }

    private static SKRect Moved(SKRect box, float x, float y) => SKRect.Create(box.Left + x, box.Top + y, box.Width, box.Height);
}
