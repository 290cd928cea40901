/*
 * Paints the lines that DrawDetector edits in place, so Look hashes the width and every point
 * afresh to tell when the drawing has changed.
 */
using Engine.Ui.Painting;
using SkiaSharp;

namespace Engine.Ui.Strokes;

/// <summary>Lines with round ends. Where they overlap they add up, so give it an opaque colour.</summary>
public sealed class StrokeGraphic : Graphic
{
    public float Width { get; set; } = 24f;

    /// <summary>In the rectangle's own units, from its pivot.</summary>
    [NotAuthored]
    public List<List<Vector2>> Lines { get; } = [];

    protected override PaintedLook? Look
    {
        get
        {
            var hash = Width.GetHashCode();
            foreach (var line in Lines)
            {
                foreach (var point in line)
                {
                    hash = HashCode.Combine(hash, point);
                }
            }

            return PaintedLook.Of(hash, ShownColour);
        }
    }

    protected internal override void Paint(SKCanvas canvas, Vector2 size, float opacity)
    {
        var paint = Session.State<Brush>().Stroke(ShownColour.WithAlpha(ShownColour.A * opacity), Width);
        // Each segment is drawn alone, so the round caps also fill the gaps at corners.
        paint.StrokeCap = SKStrokeCap.Round;
        // From y up to the canvas's y down: in a box from -50 to 50 both ways, point (0, 20) lands
        // at (50, 30).
        var (left, top) = (Rect.Box.X, Rect.Box.Max.Y);
        foreach (var line in Lines)
        {
            // A line of one point draws nothing.
            for (var i = 1; i < line.Count; i++)
            {
                canvas.DrawLine(line[i - 1].X - left, top - line[i - 1].Y, line[i].X - left, top - line[i].Y, paint);
            }
        }
    }
}
