/*
 * Holds a bool that a click flips, and shows it as the Checked state for style sheets.
 */
namespace Engine.Ui.Elements.Controls;

/// <summary>A box to tick, before its caption.</summary>
public class ToggleElement : FieldElement<bool>
{
    public ToggleElement(string? label = "", bool value = false)
        : base(label, value)
    {
        AddClass("ui-toggle");
        Mark = Insert(0, new Element { Class = "ui-toggle-box" }).Add(new MarkElement());
        CatchesPointer = true;
        Focusable = true;
        // The base constructor stores the value without calling Show, so this sets the initial
        // state.
        SetQuietly(value);
    }

    internal MarkElement Mark { get; }

    internal override bool TakesClicks => true;

    private protected override void OnClick()
    {
        // Flipped first, so that Clicked listeners read the new value.
        Value = !Value;
        base.OnClick();
    }

    private protected override void Show() => SetState(ElementState.Checked, Value);
}
