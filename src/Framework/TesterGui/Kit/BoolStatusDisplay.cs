using Engine.Ui.Elements;

namespace Kestrum.TesterGui;

public interface IBoolStatusDisplay : IGetVisualElement
{
    bool Value { get; set; }
}

/// <summary>A light with a name.</summary>
public sealed class BoolStatusDisplay : Element, IBoolStatusDisplay
{
    public BoolStatusDisplay(string text, bool value = false)
    {
        AddClass(UIStyles.statusBoxInactive);
        Add(new LabelElement(text));
        Value = value;
    }

    public bool Value { get => HasClass(UIStyles.statusBoxActive); set => SetClass(UIStyles.statusBoxActive, value); }

    public Element GetVisualElement() => this;
}
