/*
 * Draws a scroller's thumb and turns presses and drags into its Position. Thumb derives place and
 * length from the scroller for both painting and pressing, so the two agree. Follow must run after
 * the share in view changes, as CatchesPointer also decides whether the thumb is painted.
 */
using Engine.Ui.Painting;
using SkiaSharp;

namespace Engine.Ui.Elements.Controls;

/// <summary>The thumb at a scroller's right edge. It shows and catches only while there is something to scroll.</summary>
internal sealed class ScrollBar : Element
{
    private const float ShortestThumb = 24f;

    private readonly ScrollerElement _scroller;

    // How far below the thumb's top it was taken.
    private float _grip;

    public ScrollBar(ScrollerElement scroller)
    {
        _scroller = scroller;
        AddClass("ui-scroll-bar");
    }

    public void Follow() => CatchesPointer = _scroller.ShareInView < 1f;

    internal override bool TakesPress(Vector2 pixel)
    {
        var (top, length) = Thumb(Layout.Height);
        var below = PointFromScreen(pixel).Y - top;
        // A press beside the thumb grips it by the middle, so the OnDrag below centres it there,
        // as far as the ends allow.
        _grip = below >= 0f && below <= length ? below : length / 2f;
        _scroller.StopMoving();
        OnDrag(pixel);
        return true;
    }

    internal override void OnDrag(Vector2 pixel) =>
        _scroller.Position = Maths.InverseLerp(0f, Layout.Height - Thumb(Layout.Height).Length, PointFromScreen(pixel).Y - _grip);

    internal override int? ContentLook => HashCode.Combine(CatchesPointer, _scroller.ShareInView, _scroller.Position, Style.Ink);

    internal override void PaintContent(SKCanvas canvas, Vector2 size, float opacity)
    {
        if (CatchesPointer)
        {
            var brush = Session.State<Brush>();
            var (top, length) = Thumb(size.Y);
            var shape = brush.Shape(SKRect.Create(0f, top, size.X, length), Corners.Round);
            canvas.DrawRoundRect(shape, brush.Solid(BoxPainter.Faded(Style.Ink, opacity)));
        }
    }

    private (float Top, float Length) Thumb(float room)
    {
        // With 200 units of room and a quarter in view, the thumb is 50 long and at Position 0.5
        // starts at 75.
        var length = MathF.Min(room, MathF.Max(ShortestThumb, room * _scroller.ShareInView));
        return ((room - length) * _scroller.Position, length);
    }
}
