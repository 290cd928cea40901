namespace Engine.Ui.Elements.Controls;

/// <summary>A header that shows and hides the children below it. Its value says whether it is open.</summary>
public sealed class FoldoutElement : ValueElement<bool>
{
    public FoldoutElement(string? text = "", bool open = false)
        : base(open)
    {
        AddClass("ui-foldout");
        Header = Add(new ToggleElement(text) { Class = "ui-foldout-header" });
        Header.ValueChanged += change => Value = change.Current;
        Header.Clicked += BringIntoView;
        Content = Add(new Element { Class = "ui-foldout-content" });
        Show();
    }

    /// <summary>A row that more can be added to, such as a button.</summary>
    public ToggleElement Header { get; }

    public string Text { get => Header.Label; set => Header.Label = value; }

    private protected override void Show()
    {
        Header.SetQuietly(Value);
        Header.Mark.Shape = Value ? MarkShape.PointingDown : MarkShape.PointingRight;
        Content.Style.Displayed = Value;
        SetState(ElementState.Checked, Value);
    }

    // Or one at the lower edge would open unseen.
    private void BringIntoView() => Nearest<ScrollViewElement>()?.ScrollTo(this);
}
