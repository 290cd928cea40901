using Engine.Ui.Painting;
using SkiaSharp;

namespace Engine.Ui;

// Points and boxes between a rectangle's own space, another's, and the screen (pixels from the bottom left).
public sealed partial class UiRect
{
    /// <summary>The canvas at the top of this tree of rectangles.</summary>
    public Canvas? RootCanvas => Parent is { } parent ? parent.RootCanvas : Owner.Get<Canvas>();

    /// <summary>The upright bounds of the box on the screen.</summary>
    public Rect ScreenRect => Bounds(ToScreen);

    internal Matrix3x2 ToCanvas => Parent is { } parent ? Node.ToParent * parent.ToCanvas : Matrix3x2.Identity;

    private SKMatrix ToScreen => (RootCanvas is { } canvas ? canvas.ToScreen : SKMatrix.Identity).PreConcat(ToCanvas.ToSkia());

    public Vector2 PointToScreen(Vector2 point) => ToScreen.Map(point);

    /// <summary>Zero for a rectangle that is scaled to nothing.</summary>
    public Vector2 PointFromScreen(Vector2 pixel) => TryPointFromScreen(pixel, out var point) ? point : Vector2.Zero;

    /// <summary>The upright bounds of the box in the space of another rectangle, which may be on another canvas.</summary>
    public Rect BoundsIn(UiRect other) => other.ToScreen.TryInvert(out var inverse) ? Bounds(inverse.PreConcat(ToScreen)) : default;

    internal bool TryPointFromScreen(Vector2 pixel, out Vector2 point)
    {
        var canInvert = ToScreen.TryInvert(out var inverse);
        point = inverse.Map(pixel);
        return canInvert;
    }

    private Rect Bounds(SKMatrix matrix)
    {
        var bounds = matrix.MapRect(SKRect.Create(Box.X, Box.Y, Box.Width, Box.Height));
        return new Rect(bounds.Left, bounds.Top, bounds.Width, bounds.Height);
    }
}
