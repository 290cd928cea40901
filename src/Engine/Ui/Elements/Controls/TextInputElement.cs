/*
 * Edits a field's text while it is the key target in KeyRouting. Input reaches Take, which changes
 * Edit and hands the text to the field's Value; that setter calls back Show, which renews the
 * displayed Text. BeginEdit and EndEdit return at once when there is nothing to change, so focus,
 * presses and clicks may overlap.
 */
using Engine.Inputs;
using Engine.Ui.Interaction;
using Engine.Ui.Painting;
using Engine.Ui.Widgets;
using SkiaSharp;

namespace Engine.Ui.Elements.Controls;

/// <summary>The box of a <see cref="TextFieldElement"/>, with its caret and selection. It is edited while it has the focus.</summary>
internal sealed class TextInputElement : LabelElement, ITypingTarget
{
    private const float CaretWidth = 1.2f;
    private const float SelectionOpacity = 0.35f;
    private const double BlinkSeconds = 0.53;

    private readonly TextFieldElement _field;
    private readonly List<Rect> _boxes = [];
    private double _movedAt;

    public TextInputElement(TextFieldElement field)
    {
        _field = field;
        AddClass("ui-text-input");
        CatchesPointer = true;
        Focusable = true;
    }

    public TextEdit Edit { get; } = new();

    public bool IsEditing { get; private set; }

    Rect ITypingTarget.Place => ScreenRect;

    private string Composition => IsEditing ? Input.Composition : "";

    public void Show(string value)
    {
        Edit.Text = value;
        // The unfinished composition is only displayed, not stored: "abc" with the caret at 2 and
        // "x" being composed shows "abxc".
        Text = value.Insert(Edit.Caret, Composition);
    }

    void ITypingTarget.Take(in InputEvent happened)
    {
        var end = Edit.Take(happened);
        _movedAt = GameClock.RealNow;
        // Needed even when the text is unchanged, as the setter still runs Show, which picks up
        // the current composition.
        _field.Value = Edit.Text;
        if (end != EditEnd.None)
        {
            EndEdit();
        }
    }

    internal override void OnFocusChanged(bool focused)
    {
        if (focused)
        {
            BeginEdit();
        }
        else
        {
            EndEdit();
        }
    }

    internal override bool TakesPress(Vector2 pixel)
    {
        BeginEdit();
        PutCaret(pixel, selecting: false);
        return true;
    }

    internal override void OnDrag(Vector2 pixel) => PutCaret(pixel, selecting: true);

    /// <summary>
    /// The caret blinks by the clock, so no hash could tell when to repaint.
    /// </summary>
    internal override int? ContentLook => IsEditing ? null : base.ContentLook;

    internal override void PaintContent(SKCanvas canvas, Vector2 size, float opacity)
    {
        base.PaintContent(canvas, size, opacity);
        if (!IsEditing)
        {
            return;
        }

        var layout = Shaped();
        layout.Arrange(size);
        _boxes.Clear();
        var selects = Edit.Anchor != Edit.Caret;
        if (selects)
        {
            layout.AddBoxes(Edit.Anchor, Edit.Caret, _boxes);
        }
        else if ((int)((GameClock.RealNow - _movedAt) / BlinkSeconds) % 2 == 0)
        {
            _boxes.Add(layout.CaretAt(Edit.Caret + Composition.Length) with { Width = CaretWidth });
        }

        // The selection lies over the text already painted, so it must let it show through.
        var paint = Session.State<Brush>().Solid(BoxPainter.Faded(Style.Ink, opacity * (selects ? SelectionOpacity : 1f)));
        foreach (var box in _boxes)
        {
            canvas.DrawRect(box.X, box.Y, box.Width, box.Height, paint);
        }
    }

    // Enter, on a field that has kept the focus.
    private protected override void OnClick() => BeginEdit();

    private void BeginEdit()
    {
        if (IsEditing)
        {
            return;
        }

        var keys = Session.State<KeyRouting>();
        (keys.Field as TextInput)?.EndEdit();
        keys.Field = this;
        IsEditing = true;
        _movedAt = GameClock.RealNow;
        // Selects everything; after a press, PutCaret then replaces this with a caret.
        Edit.Select(0, Edit.Text.Length);
    }

    private void EndEdit()
    {
        if (!IsEditing)
        {
            return;
        }

        // Must come before IsEditing is cleared, since Composition reads as empty afterwards and
        // the unfinished text would be lost.
        Edit.Take(InputEvent.Typed(Composition));
        IsEditing = false;
        // Another target may have taken the keys already and must keep them.
        if (Session.State<KeyRouting>() is var keys && keys.Field == this)
        {
            keys.Field = null;
        }

        _field.Value = Edit.Text;
        _field.TellEditEnded();
    }

    private void PutCaret(Vector2 pixel, bool selecting)
    {
        // While a composition is displayed, indices in the layout don't match those in Edit.
        if (Composition is "")
        {
            var inset = Style.Inset;
            var layout = Shaped();
            layout.Arrange(new Vector2(Node.InnerWidth, Layout.Height - inset.Both(Axis.Vertical)));
            Edit.MoveTo(layout.IndexAt(PointFromScreen(pixel) - new Vector2(inset.Left, inset.Top)), selecting);
            _movedAt = GameClock.RealNow;
        }
    }
}
