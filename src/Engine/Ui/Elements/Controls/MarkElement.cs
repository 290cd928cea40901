/*
 * Draws a check mark or an arrow as two strokes given in shares of the content box, so the sign
 * grows with its size. ContentLook hashes the shape and the colour that PaintContent uses, so both
 * must change together.
 */
using Engine.Ui.Painting;
using SkiaSharp;

namespace Engine.Ui.Elements.Controls;

public enum MarkShape
{
    Check,
    PointingRight,
    PointingDown,
}

/// <summary>The small sign of a control: two strokes in the style's tint, or else in the colour of text.</summary>
public sealed class MarkElement : Element
{
    private const float StrokeShare = 0.14f;

    public MarkElement(MarkShape shape = MarkShape.Check)
    {
        Shape = shape;
        AddClass("ui-mark");
    }

    public MarkShape Shape { get; set; }

    internal override int? ContentLook => HashCode.Combine(Shape, Style.PictureTint ?? Style.Ink);

    internal override void PaintContent(SKCanvas canvas, Vector2 size, float opacity)
    {
        // With y down, a box of 20 by 20 has the check start at (4, 10.4), turn at (8.4, 14.8) and
        // end at (16, 5.6).
        ReadOnlySpan<Vector2> points = Shape switch
        {
            MarkShape.Check => [new(0.2f, 0.52f), new(0.42f, 0.74f), new(0.8f, 0.28f)],
            MarkShape.PointingRight => [new(0.38f, 0.24f), new(0.64f, 0.5f), new(0.38f, 0.76f)],
            _ => [new(0.24f, 0.38f), new(0.5f, 0.64f), new(0.76f, 0.38f)],
        };
        var paint = Session.State<Brush>().Stroke(BoxPainter.Faded(Style.PictureTint ?? Style.Ink, opacity), size.X * StrokeShare);
        // The strokes are drawn as separate lines; round caps close the notch where they meet.
        paint.StrokeCap = SKStrokeCap.Round;
        for (var i = 1; i < points.Length; i++)
        {
            var (from, to) = (points[i - 1] * size, points[i] * size);
            canvas.DrawLine(from.X, from.Y, to.X, to.Y, paint);
        }
    }
}
