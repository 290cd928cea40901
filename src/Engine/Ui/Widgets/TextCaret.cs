using Engine.Text;
using Engine.Ui.Painting;
using SkiaSharp;

namespace Engine.Ui.Widgets;

/// <summary>
/// Draws the caret and the selection on a label for the length of an edit, and slides the label to keep the caret in its place.
/// </summary>
internal sealed class TextCaret : INodePainter
{
    private const float Width = 4f;
    private const double BlinkSeconds = 0.53;

    private readonly Label _label;
    private readonly Colour _colour;
    private readonly List<Rect> _boxes = [];
    private (int Anchor, int Caret) _selection = (-1, -1);
    private double _movedAt;

    // How far the text has slid left and up.
    private Vector2 _slid;

    public TextCaret(Label label, Colour colour)
    {
        _label = label;
        _colour = colour;
        label.Node.Painters = [.. label.Node.Painters, this];
    }

    public float Overhang => _label.Overhang;

    public PaintedLook? Look => new(HashCode.Combine(_selection, IsLit, _label.Layout.Revision));

    private bool IsLit => (int)((GameClock.RealNow - _movedAt) / BlinkSeconds) % 2 == 0;

    public void Remove()
    {
        _label.Node.Painters = Array.FindAll(_label.Node.Painters, painter => painter != this);
        Slide(Vector2.Zero);
    }

    public void Follow(int anchor, int caret)
    {
        if (_selection != (anchor, caret))
        {
            _selection = (anchor, caret);
            _movedAt = GameClock.RealNow;
        }

        // Slides back as far as the text allows, then as little as brings the caret in.
        var box = _label.CaretBox(caret);
        var view = _label.Rect.Size;
        var spare = Vector2.Max(Vector2.Zero, _label.Layout.Extent + new Vector2(Width, 0f) - view);
        var slid = Vector2.Clamp(_slid, -spare, spare);
        slid = Vector2.Min(Vector2.Max(slid, box.Max + new Vector2(Width, 0f) - view), box.Min);
        Slide(slid with { Y = box.Height > view.Y ? 0f : WholeLines(slid.Y, box) });
    }

    public bool Catches(Rect box, Vector2 point) => false;

    public void Paint(SKCanvas canvas, Vector2 size, float opacity)
    {
        _boxes.Clear();
        var selects = _selection.Anchor != _selection.Caret;
        if (selects)
        {
            _label.Layout.AddBoxes(_selection.Anchor, _selection.Caret, _boxes);
        }
        else if (IsLit)
        {
            _boxes.Add(_label.CaretBox(_selection.Caret) with { Width = Width });
        }

        var paint = Session.State<Brush>().Solid(_colour.WithAlpha(_colour.A * opacity * (selects ? 0.35f : 1f)));
        foreach (var box in _boxes)
        {
            canvas.DrawRect(box.X, box.Y, box.Width, box.Height, paint);
        }
    }

    /// <summary>A line leaves at the top as a whole, rather than stand there cut in half.</summary>
    private float WholeLines(float slid, Rect caret)
    {
        const float Rounding = 0.01f;
        var first = _label.CaretBox(0).Y;
        var lines = MathF.Ceiling(((slid - first) / caret.Height) - Rounding);
        return lines > 0f ? Math.Min(first + (lines * caret.Height), caret.Y) : slid;
    }

    private void Slide(Vector2 slid)
    {
        _label.Rect.AnchoredPosition += (slid - _slid) * new Vector2(-1f, 1f);
        _slid = slid;
    }
}
