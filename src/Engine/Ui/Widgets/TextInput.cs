using System.Diagnostics.CodeAnalysis;
using Engine.Inputs;
using Engine.Text;
using Engine.Ui.Interaction;
using Engine.Ui.Painting;

namespace Engine.Ui.Widgets;

/// <summary>
/// A field to type in. Enter submits; Enter, Escape and a press elsewhere end the edit, and none of them changes the text.
/// The label should fill a parent with a <see cref="ClipArea"/>: it is moved to keep the caret in view.
/// </summary>
public sealed class TextInput : Control, IDragHandler, ITypingTarget
{
    private readonly TextEdit _edit = new();
    private TextCaret? _caret;

    public Label? Label { get; set => Show(ref field, value); }

    /// <summary>Shown while the field is empty.</summary>
    public Graphic? Placeholder { get; set => Show(ref field, value); }

    /// <summary>Setting it keeps to the limit but asks no validator. A real change raises <see cref="ValueChanged"/>.</summary>
    [AllowNull]
    public string Text
    {
        get => _edit.Text;
        set
        {
            var former = Text;
            SetQuietly(value);
            TellIfChanged(former);
        }
    }

    /// <summary>In UTF-16 units; 0 is none.</summary>
    public int Limit { get => _edit.Limit; set => _edit.Limit = value; }

    /// <summary>Shift+Enter starts a new line; Enter still submits.</summary>
    public bool MultiLine { get => _edit.MultiLine; set => _edit.MultiLine = value; }

    public CharacterValidator? Validator { get => _edit.Validator; set => _edit.Validator = value; }

    /// <summary>The caret's colour; a selection is a veil of it.</summary>
    public Colour CaretColour { get; set; } = Colour.White;

    public BoundEvent<string> ValueChanged { get; set; } = new();

    /// <summary>Enter was pressed; <see cref="EditEnded"/> follows.</summary>
    public BoundEvent<string> Submitted { get; set; } = new();

    public BoundEvent<string> EditEnded { get; set; } = new();

    public BoundEvent<string> EditBegan { get; set; } = new();

    public bool IsEditing => _caret is not null;

    /// <summary>The keyboard of the running or last edit, where one is supported.</summary>
    public SoftKeyboard? Keyboard { get; private set; }

    /// <summary>Setting it drops the selection.</summary>
    [NotAuthored]
    public int Caret { get => _edit.Caret; set => _edit.MoveTo(value, selecting: false); }

    Rect ITypingTarget.Place => Rect.ScreenRect;

    private string Composition => IsEditing ? Input.Composition : "";

    public void SetQuietly(string? text)
    {
        _edit.Text = _edit.Limited(text ?? "");
        Show();
    }

    /// <summary>Selects the field and starts editing, with the caret at the end.</summary>
    public void BeginEdit()
    {
        if (IsEditing || !IsInteractable || Label == null)
        {
            return;
        }

        var keys = Session.State<KeyRouting>();
        (keys.Field as TextInput)?.EndEdit();
        _caret = new TextCaret(Label, CaretColour);
        keys.Field = this;
        Keyboard = SoftKeyboard.Current ?? (SoftKeyboard.IsSupported ? SoftKeyboard.Open(Text) : null);
        Caret = Text.Length;
        Focus.Selected = Owner;
        EditBegan.Invoke(Text);
    }

    /// <summary>What is typed next replaces the text.</summary>
    public void SelectAll() => _edit.Select(0, Text.Length);

    public void EndEdit() => End(EditEnd.None);

    public override void OnSelected() => BeginEdit();

    public override void OnDeselected() => EndEdit();

    public override void OnPointerDown(PointerEvent press)
    {
        base.OnPointerDown(press);
        BeginEdit();
        PutCaret(press, selecting: false);
    }

    // Up and down, a single line has nothing to select, and the list around it may scroll.
    bool IDragHandler.TakesDrag(PointerEvent press) => IsEditing && (MultiLine || press.MainAxis == Axis.Horizontal);

    void IDragHandler.OnDrag(PointerEvent press) => PutCaret(press, selecting: true);

    void ITypingTarget.Take(in InputEvent happened)
    {
        var former = Text;
        if (happened is { Kind: InputKind.KeyDown, Key: Key.Up or Key.Down, IsComposing: false } && Label.Alive() is { } label)
        {
            var caret = label.CaretBox(Caret);
            _edit.MoveTo(
                label.IndexAt(caret.Centre + new Vector2(0f, happened.Key == Key.Up ? -caret.Height : caret.Height)), happened.Shift);
        }

        var end = _edit.Take(happened);
        Show();
        TellIfChanged(former);
        if (end != EditEnd.None)
        {
            End(end);
        }
    }

    protected internal override void OnWake() => Show();

    protected internal override void OnLateFrame()
    {
        base.OnLateFrame();
        if (IsEditing && !IsInteractable)
        {
            EndEdit();
        }

        _caret?.Follow(Composition is "" ? _edit.Anchor : Caret, Caret + Composition.Length);
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        EndEdit();
    }

    private void End(EditEnd how)
    {
        if (_caret is not { } caret)
        {
            return;
        }

        // What an input method is still at work on stands in the field like the rest. In Korean, that is each last syllable.
        var former = Text;
        _edit.Take(InputEvent.Typed(Composition));

        _caret = null;
        caret.Remove();
        Session.State<KeyRouting>().Field = null;
        Keyboard?.End(how);
        Show();
        TellIfChanged(former);
        if (how == EditEnd.Submitted)
        {
            Submitted.Invoke(Text);
        }

        EditEnded.Invoke(Text);
    }

    private void PutCaret(PointerEvent press, bool selecting)
    {
        if (IsEditing && Composition is "" && Label.Alive() is { } label)
        {
            var point = label.Rect.PointFromScreen(press.Position);
            _edit.MoveTo(label.IndexAt(new Vector2(point.X - label.Rect.Box.X, label.Rect.Box.Max.Y - point.Y)), selecting);
        }
    }

    private void TellIfChanged(string former)
    {
        if (Text != former && IsAwake)
        {
            ValueChanged.Invoke(Text);
        }
    }

    private void Show<T>(ref T part, T value)
    {
        part = value;
        Show();
    }

    private void Show()
    {
        if (!IsAwake)
        {
            return;
        }

        var shown = Text.Insert(Caret, Composition);
        (Label as RichLabel)?.Markup = false;
        Label.Alive()?.Text = shown;
        Placeholder.Alive()?.On = shown is "";
        if (Keyboard is { Status: KeyboardStatus.Visible })
        {
            Keyboard.Text = Text;
        }
    }
}
