namespace Engine.Ui.Elements.Controls;

/// <summary>A text to type, behind its caption. The value follows every key; a long one wraps and makes the field taller.</summary>
public sealed class TextFieldElement : FieldElement<string>
{
    private readonly TextInputElement _input;

    public TextFieldElement(string? label = "", string? value = "")
        : base(label, value ?? "")
    {
        AddClass("ui-field");
        AddClass("ui-text-field");
        _input = Add(new TextInputElement(this));
        Show();
    }

    /// <summary>Enter, Escape, Tab or a press elsewhere has ended the typing. None of them changes the text.</summary>
    public event Action<string>? EditEnded;

    /// <summary>The box that is typed into.</summary>
    public Element Box => _input;

    /// <summary>Shift+Enter starts a new line.</summary>
    public bool MultiLine { get => _input.Edit.MultiLine; set => _input.Edit.MultiLine = value; }

    internal void TellEditEnded() => Guard(() => EditEnded?.Invoke(Value));

    private protected override string Admit(string value) => value ?? "";

    private protected override void Show() => _input.Show(Value);
}
