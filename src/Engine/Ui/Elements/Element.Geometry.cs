using Engine.Hosting;
using Engine.Ui.Arranging;
using SkiaSharp;

namespace Engine.Ui.Elements;

// Where an element is, and the hooks for those that have content of their own.
public partial class Element
{
    /// <summary>The element has another place or size. Raised between the frame's two layouts, so a listener may change styles.</summary>
    public event Action? LayoutChanged;

    /// <summary>Where the last layout put it, margins left out: in document units from the parent's top left corner, y down.</summary>
    public Rect Layout => Node.Place;

    /// <summary>Whether it is in a document, and it and all above it are displayed.</summary>
    public bool IsDisplayedInTree => Document is not null && Style.Displayed && Parent?.IsDisplayedInTree != false;

    /// <summary>In pixels from the bottom left. Empty outside a document.</summary>
    public Rect ScreenRect => Rect.Between(PointToScreen(new Vector2(0f, Layout.Height)), PointToScreen(new Vector2(Layout.Width, 0f)));

    /// <summary>What the screen and the clips above leave of <see cref="ScreenRect"/>. Empty while it is not displayed.</summary>
    public Rect SeenRect
    {
        get
        {
            var seen = IsDisplayedInTree ? ScreenRect.Intersect(new Rect(0f, 0f, Screen.Width, Screen.Height)) : default;
            for (var above = Parent; above is not null; above = above.Parent)
            {
                seen = above.Style.Overflow == Overflow.Hidden ? seen.Intersect(above.ScreenRect) : seen;
            }

            return seen;
        }
    }

    /// <summary>From the node's space to that of the document's rectangle.</summary>
    private Matrix3x2 ToDocument => Parent is { } parent ? Node.ToParent * parent.ToDocument : Node.ToParent;

    /// <summary>From document units, counted from the element's top left corner with y down.</summary>
    public Vector2 PointToScreen(Vector2 point) =>
        Document?.Rect.PointToScreen(Vector2.Transform(point with { Y = -point.Y }, ToDocument)) ?? Vector2.Zero;

    /// <summary>The reverse of <see cref="PointToScreen"/>.</summary>
    public Vector2 PointFromScreen(Vector2 pixel) => Document is { } document && Matrix3x2.Invert(ToDocument, out var inverse)
        ? Vector2.Transform(document.Rect.PointFromScreen(pixel), inverse) * new Vector2(1f, -1f)
        : Vector2.Zero;

    internal void NoteMoved()
    {
        if (LayoutChanged is { } listeners)
        {
            Document?.Scheduler.TellLater(this, listeners);
        }
    }

    /// <summary>What the element's own content asks for, padding left out. The width is known for the vertical axis only.</summary>
    internal virtual LayoutSize MeasureContent(Axis axis, float width) => LayoutSize.Nothing;

    /// <summary>A hash of all that <see cref="PaintContent"/> reads; none to be painted in every frame. Override them together.</summary>
    internal virtual int? ContentLook => 0;

    /// <summary>The canvas's origin is the top left corner inside the padding.</summary>
    internal virtual void PaintContent(SKCanvas canvas, Vector2 size, float opacity)
    {
    }
}
