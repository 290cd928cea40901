namespace Engine.Ui.Elements.Controls;

/// <summary>One of several texts, picked from a menu that opens as the last child of the document's root.</summary>
public sealed class DropDownElement : FieldElement<string>
{
    private readonly LabelElement _shown;
    private DropDownMenu? _menu;

    public DropDownElement(string? label = "", IReadOnlyList<string>? choices = null, int index = 0)
        : base(label, "")
    {
        AddClass("ui-field");
        AddClass("ui-drop-down");
        Box = Add(new Element { Class = "ui-drop-down-box", Focusable = true });
        Box.Clicked += Open;
        _shown = Box.Add(new LabelElement());
        Box.Add(new MarkElement(MarkShape.PointingDown));
        Choices = choices ?? [];
        SetQuietly(Choices.ElementAtOrDefault(index) ?? "");
    }

    /// <summary>The menu has just been added. Its classes are the constants of <see cref="DropDownMenu"/>.</summary>
    public event Action? Opened;

    /// <summary>A change shows when the menu next opens, and leaves the value alone.</summary>
    public IReadOnlyList<string> Choices { get; set; }

    /// <summary>Of the value among the choices; -1 when it is none of them.</summary>
    public int Index { get => Choices.ToList().IndexOf(Value); set => Value = Choices.ElementAtOrDefault(value) ?? ""; }

    /// <summary>What shows the value and is clicked.</summary>
    public Element Box { get; }

    private protected override string Admit(string value) => value ?? "";

    private protected override void Show() => _shown.Text = Value;

    private protected override void OnLeftDocument() => _menu?.CloseSoon();

    private void Open()
    {
        if (Document?.Root is { } root && Choices.Count > 0)
        {
            _menu = new DropDownMenu(this, root);
            Opened?.Invoke();
        }
    }
}
