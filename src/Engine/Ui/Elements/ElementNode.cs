using Engine.Ui.Arranging;
using Engine.Ui.Painting;
using SkiaSharp;

namespace Engine.Ui.Elements;

/// <summary>
/// The node of an <see cref="Element"/>. Its origin is its top left corner; what it asks for and is given includes its margin.
/// </summary>
internal sealed class ElementNode : UiNode, INodePainter
{
    private readonly Element _element;
    private Vector2 _position;

    public ElementNode(Element element)
    {
        _element = element;
        (Arranger, Painters) = (new FlexArranger(element), [this]);
    }

    /// <summary>Set on a document's root only.</summary>
    public UiDocument? Document { get; set; }

    /// <summary>From the parent's top left corner, y down.</summary>
    public Rect Place => new(_position.X, _position.Y, Box.Width, Box.Height);

    public override UiNode? Parent => Document.Alive()?.Node ?? (UiNode?)_element.Parent?.Node;

    public override SceneObject Receiver =>
        Document.Alive()?.Owner ?? Parent?.Receiver ?? throw new InvalidOperationException("The element is in no document.");

    public override Matrix3x2 ToParent =>
        Matrix3x2.CreateTranslation(_position.X, -_position.Y) * (Document.Alive()?.RootToRect ?? Matrix3x2.Identity);

    public override bool IsArranged => Document == null;

    public float Overhang => 0f;

    private ElementStyle Style => _element.Style;

    public override float OwnLength(Axis axis) => Measure(axis).Preferred;

    public override void Assign(Axis axis, float start, float length)
    {
        var former = Box.Size;
        var size = former.WithElement((int)axis, MathF.Max(0f, length - Style.Margin.Both(axis)));
        _position = _position.WithElement((int)axis, start + Style.Margin.Start(axis));
        if (size != former)
        {
            Box = new Rect(0f, -size.Y, size.X, size.Y);
            InvalidateForSize(widthChanged: size.X != former.X);
        }
    }

    public void Paint(SKCanvas canvas, Vector2 size, float opacity)
    {
        var (brush, box, inset) = (Session.State<Brush>(), SKRect.Create(size.X, size.Y), Style.Inset);
        if (Style.Background.A > 0f)
        {
            canvas.DrawRoundRect(
                brush.Shape(box, Style.BorderRadius), brush.Solid(Style.Background.WithAlpha(Style.Background.A * opacity)));
        }

        if (Style.BorderColour.A > 0f && Style.BorderWidth != default)
        {
            PaintBorder(canvas, brush, box, opacity);
        }

        canvas.Translate(inset.Left, inset.Top);
        _element.PaintContent(
            canvas, Vector2.Max(Vector2.Zero, size - new Vector2(inset.Both(Axis.Horizontal), inset.Both(Axis.Vertical))), opacity);
    }

    /// <summary>Boxes and labels leave the pointer to what lies behind them.</summary>
    public bool Catches(Rect box, Vector2 point) => false;

    protected override void ListChildren(List<UiNode> children) =>
        children.AddRange(_element.Children.Where(static child => child.Style.Displayed).Select(static child => child.Node));

    protected override LayoutSize MeasureAnew(Axis axis)
    {
        var (margin, inset) = (Style.Margin.Both(axis), Style.Inset.Both(axis));
        if (Style.LengthOn(axis) is { } length)
        {
            var most = Style.Grow > 0f && IsAlongLine(axis) ? float.PositiveInfinity : length + margin;
            return new LayoutSize(length + margin, length + margin, Style.Grow, most);
        }

        var own = _element.MeasureContent(axis, MathF.Max(0f, Box.Width - Style.Inset.Both(Axis.Horizontal)));
        var line = Arranger?.Measure(axis) ?? LayoutSize.Nothing;
        var min = Style.Overflow == Overflow.Hidden ? 0f : MathF.Max(own.Min, line.Min);
        return new LayoutSize(min + inset + margin, MathF.Max(own.Preferred, line.Preferred) + inset + margin, Style.Grow);
    }

    // An element's size always comes from its parent.
    protected override void FitSelf(Axis axis)
    {
    }

    private bool IsAlongLine(Axis axis) => _element.Parent is { } parent && FlexArranger.AxisOf(parent) == axis;

    private void PaintBorder(SKCanvas canvas, Brush brush, SKRect box, float opacity)
    {
        var (top, right, bottom, left) = Style.BorderWidth;
        var outer = Style.BorderRadius;
        var inner = new Corners(
            outer.TopLeft - MathF.Max(top, left), outer.TopRight - MathF.Max(top, right),
            outer.BottomRight - MathF.Max(bottom, right), outer.BottomLeft - MathF.Max(bottom, left));
        var hole = SKRect.Create(left, top, MathF.Max(0f, box.Width - left - right), MathF.Max(0f, box.Height - top - bottom));

        var saved = canvas.Save();
        canvas.ClipRoundRect(brush.Shape(hole, inner), SKClipOperation.Difference, antialias: true);
        canvas.DrawRoundRect(brush.Shape(box, outer), brush.Solid(Style.BorderColour.WithAlpha(Style.BorderColour.A * opacity)));
        canvas.RestoreToCount(saved);
    }
}
