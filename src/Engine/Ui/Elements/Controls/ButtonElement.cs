using Engine.Text;

namespace Engine.Ui.Elements.Controls;

/// <summary>A label on a plate that is made to be <see cref="Element.Clicked"/>.</summary>
public class ButtonElement : LabelElement
{
    public ButtonElement(string? text = "", Action? clicked = null)
        : base(text)
    {
        AddClass("ui-button");
        Focusable = true;
        Clicked += clicked;
    }

    internal override bool TakesClicks => true;

    private protected override VerticalAlign VerticalAlign => VerticalAlign.Middle;
}
