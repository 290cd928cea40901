using Engine.Ui.Arranging;
using Engine.Ui.Painting;
using SkiaSharp;

namespace Engine.Ui.Elements;

/// <summary>
/// The node of an <see cref="Elements.Element"/>. Its origin is its top left corner. <see cref="UiNode.Measure"/> is what its content
/// needs; <see cref="Ask"/> adds what its style says, and is what arrangers go by.
/// </summary>
internal sealed class ElementNode : UiNode, INodePainter
{
    private Vector2 _position;
    private float _scale = 1f;

    public ElementNode(Element element)
    {
        Element = element;
        Arranger = new FlexArranger(element);
        Painters = [this];
    }

    public Element Element { get; }

    /// <summary>Moves it without any layout, as scrolling does; y down.</summary>
    public Vector2 Shift { get; set; }

    /// <summary>Set by a wrapping row when it hands out the widths.</summary>
    public bool StartsLine { get; set; }

    /// <summary>From the parent's top left corner, y down.</summary>
    public Rect Place => new(_position.X, _position.Y, Box.Width, Box.Height);

    /// <summary>The width inside border and padding.</summary>
    public float InnerWidth => MathF.Max(0f, Box.Width - Style.Inset.Both(Axis.Horizontal));

    public override UiNode? Parent => (UiNode?)Element.Parent?.Node ?? Element.Document?.Node;

    public override SceneObject Receiver =>
        Element.Document?.Owner ?? throw new InvalidOperationException("The element is in no document.");

    public override Matrix3x2 ToParent
    {
        get
        {
            var placed = Matrix3x2.CreateScale(_scale, Box.Centre);
            placed.Translation += (_position + Shift) * new Vector2(1f, -1f);
            return Element is { Parent: null, Document: { } document } ? placed * document.RootToRect : placed;
        }
    }

    public override bool IsArranged => Element.Parent is not null;

    public float Overhang => 0f;

    public PaintedLook? Look => Element.ContentLook is { } content
        ? PaintedLook.Of(HashCode.Combine(content, BoxPainter.LookOf(Style), Style.Inset), Colour.White, Style.Picture)
        : null;

    private ElementStyle Style => Element.Style;

    /// <summary>What it asks for, margins included. Where the room isn't known, percentages count as not set.</summary>
    public LayoutSize Ask(Axis axis, float? room)
    {
        var isWidth = axis == Axis.Horizontal;
        var written = isWidth ? Style.Width : Style.Height;
        var length = written?.In(room);
        var inset = Style.Inset.Both(axis);
        var least = MathF.Max(inset, (isWidth ? Style.MinWidth : Style.MinHeight)?.In(room) ?? 0f);
        var most = MathF.Max(least, (isWidth ? Style.MaxWidth : Style.MaxHeight)?.In(room) ?? float.PositiveInfinity);

        var content = length is { } exact ? LayoutSize.Exactly(exact) : Measure(axis);
        var preferred = Math.Clamp(content.Preferred, least, most);
        var min = Style.Shrinks switch
        {
            false => preferred,
            null when written is not { IsPercent: true } => Math.Clamp(content.Min, least, preferred),
            _ => least,
        };

        var (start, end) = Margins(axis);
        return new LayoutSize(min + start + end, preferred + start + end, Style.Grow, most + start + end);
    }

    /// <summary>The length, margins included, with which it fills a room as far as its limits allow.</summary>
    public float Stretched(Axis axis, float room)
    {
        var (start, end) = Margins(axis);
        var least = (axis == Axis.Horizontal ? Style.MinWidth : Style.MinHeight)?.In(room) ?? 0f;
        return MathF.Max(least + start + end, MathF.Min(room, Ask(axis, room).Max));
    }

    public bool HasLength(Axis axis) => (axis == Axis.Horizontal ? Style.Width : Style.Height) is not null;

    public override float OwnLength(Axis axis) => Ask(axis, room: null).Preferred;

    public override void Assign(Axis axis, float start, float length)
    {
        var former = Place;
        var margins = Margins(axis);
        var size = former.Size.WithElement((int)axis, MathF.Max(0f, length - margins.Start - margins.End));
        _position = _position.WithElement((int)axis, start + margins.Start);
        if (size != former.Size)
        {
            Box = new Rect(0f, -size.Y, size.X, size.Y);
            InvalidateForSize(widthChanged: size.X != former.Width);
        }

        if (Place != former)
        {
            Element.NoteMoved();
        }
    }

    /// <summary>Takes over what the painter of all nodes reads directly.</summary>
    public void FollowStyle()
    {
        Opacity = Maths.Clamp01(Style.Opacity);
        Clip = Style.Overflow == Overflow.Hidden ? new NodeClip(Style.BorderRadius, 0f, 0f) : null;
        _scale = Style.Scale;
    }

    public void Paint(SKCanvas canvas, Vector2 size, float opacity)
    {
        BoxPainter.Paint(canvas, Style, SKRect.Create(size.X, size.Y), opacity);
        var inset = Style.Inset;
        var inner = size - new Vector2(inset.Both(Axis.Horizontal), inset.Both(Axis.Vertical));
        canvas.Translate(inset.Left, inset.Top);
        Element.PaintContent(canvas, Vector2.Max(Vector2.Zero, inner), opacity);
    }

    public bool Catches(Rect box, Vector2 point) => Element.CatchesPointer && box.Contains(point);

    protected override void ListChildren(List<UiNode> children)
    {
        foreach (var part in Element.Parts)
        {
            if (part.Style.Displayed)
            {
                children.Add(part.Node);
            }
        }
    }

    protected override LayoutSize MeasureAnew(Axis axis)
    {
        var inset = Style.Inset.Both(axis);
        var own = Element.MeasureContent(axis, InnerWidth);
        var line = Arranger?.Measure(axis) ?? LayoutSize.Nothing;
        var min = Style.Overflow == Overflow.Hidden ? 0f : MathF.Max(own.Min, line.Min);
        return new LayoutSize(min + inset, MathF.Max(own.Preferred, line.Preferred) + inset);
    }

    // An element's size always comes from its parent. Every change of its sheets' values leads here.
    protected override void FitSelf(Axis axis)
    {
        FollowStyle();

        // Only a root gets here while it is not displayed: no parent leaves it out.
        StandsApart = !Style.Displayed;
    }

    private (float Start, float End) Margins(Axis axis)
    {
        var (start, end) = axis == Axis.Horizontal ? (Style.MarginLeft, Style.MarginRight) : (Style.MarginTop, Style.MarginBottom);
        var width = start.IsPercent || end.IsPercent ? Element.Parent?.Node.InnerWidth : null;
        return (start.In(width) ?? 0f, end.In(width) ?? 0f);
    }
}
