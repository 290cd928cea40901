using Engine.Ui.Painting;
using SkiaSharp;

namespace Engine.Ui.Elements.Controls;

/// <summary>The rail and knob of a slider.</summary>
internal sealed class SliderTrack : Element
{
    private const float KnobRadius = 6.5f;
    private const float RailHeight = 3f;
    private const float RailOpacity = 0.3f;

    private readonly SliderElement _slider;

    // The knob's way on the screen when the press began: a slider may resize the very document that it stands in.
    private (float Left, float Right) _way;

    public SliderTrack(SliderElement slider)
    {
        _slider = slider;
        AddClass("ui-slider-track");
        CatchesPointer = true;
    }

    /// <summary>From where to where the knob's middle runs, in pixels.</summary>
    public (float Left, float Right) Way =>
        (PointToScreen(new Vector2(KnobRadius, 0f)).X, PointToScreen(new Vector2(Layout.Width - KnobRadius, 0f)).X);

    internal override bool TakesPress(Vector2 pixel)
    {
        _way = Way;
        OnDrag(pixel);
        return true;
    }

    internal override void OnDrag(Vector2 pixel) => _slider.SlideTo(Maths.InverseLerp(_way.Left, _way.Right, pixel.X));

    internal override int? ContentLook => HashCode.Combine(_slider.Share, Style.Ink);

    internal override void PaintContent(SKCanvas canvas, Vector2 size, float opacity)
    {
        var brush = Session.State<Brush>();
        var knob = float.Lerp(KnobRadius, size.X - KnobRadius, _slider.Share);
        var rail = SKRect.Create(0f, (size.Y - RailHeight) / 2f, size.X, RailHeight);
        canvas.DrawRoundRect(brush.Shape(rail, Corners.Round), brush.Solid(BoxPainter.Faded(Style.Ink, opacity * RailOpacity)));

        var paint = brush.Solid(BoxPainter.Faded(Style.Ink, opacity));
        canvas.DrawRoundRect(brush.Shape(rail with { Right = knob }, Corners.Round), paint);
        canvas.DrawCircle(knob, size.Y / 2f, KnobRadius, paint);
    }
}
