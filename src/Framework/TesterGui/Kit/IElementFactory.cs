using Engine.Ui.Elements;
using Engine.Ui.Elements.Controls;

namespace Kestrum.TesterGui;

/// <summary>
/// The kit that all panels are built with. A "Get" member places nothing; <see cref="ElementFactoryExtensions"/> has an "Add" for each.
/// No callback runs for a start value.
/// </summary>
public interface IElementFactory
{
    /// <summary>The header, caption or label of the content; empty for content that has none.</summary>
    string Text { get; set; }

    Element Content { get; }

    /// <summary>False, and not to be changed, unless the content is a fold-out.</summary>
    bool IsExpanded { get; set; }

    /// <summary>Whether this factory and all above it are open fold-outs. Under a row it never is.</summary>
    bool IsBranchExpanded { get; }

    /// <summary>Raised whenever the overlay closes: the place to drop subscriptions.</summary>
    Action? Destroyed { get; set; }

    IElementFactory? ParentFactory { get; }

    FoldoutElement? Foldout { get; }

    void Clear();

    void Add(Element element);

    /// <summary>Writes the message to the log and, from a panel's own factory, to the end of the panel.</summary>
    void LogResult(string message);

    /// <summary>A factory for a new, closed fold-out.</summary>
    IElementFactory GetSubFactory(string name);

    IElementFactory GetFactory(Element element);

    /// <summary>It reads tags such as &lt;b&gt;.</summary>
    LabelElement GetLabel(string label);

    ButtonElement GetButton(string label, Action? callback);

    ToggleElement GetToggle(string label, Action<bool>? callback, bool defaultValue = false);

    ToggleElement GetToggle(string label, bool defaultValue, Action<bool>? callback);

    /// <summary>Its state is kept as a <see cref="BoolParam"/>.</summary>
    ToggleElement GetToggle(string label, string prefKey, Action<bool>? callback, bool defaultValue = false);

    TextFieldElement GetTextField(string textFieldLabel);

    TextFieldElement GetTextField(string textFieldLabel, string? initialValue, Action<string>? onChanged);

    /// <summary>From 0 to 1.</summary>
    SliderElement GetSlider(string label);

    SliderElement GetSlider(string label, float lowValue, float highValue, float currentValue);

    /// <summary>From 0 to 1, or as far as the value needs.</summary>
    SliderElement GetSlider(string label, float defaultValue, Action<float>? callback);

    /// <summary>Its value is kept as a <see cref="FloatParam"/>.</summary>
    SliderElement GetSlider(string label, string prefKey, float defaultValue, Action<float>? callback);

    SliderElement GetSlider(string label, float lowValue, float highValue, float currentValue, Action<float>? callback);

    DropDownElement GetDropdownField(string label, Action<string>? callback, IReadOnlyList<string> choices);

    /// <summary>A default that is none of the choices selects the first.</summary>
    DropDownElement GetDropdownField(string label, Action<string>? callback, IReadOnlyList<string> choices, string? defaultValue);

    DropDownElement GetDropdownField(string label, Action<string>? callback, IReadOnlyList<string> choices, int defaultValueIndex);

    FoldoutElement GetSubFoldout(string name);

    /// <summary>A closed fold-out with Cancel and Confirm, for what must not happen by a slip.</summary>
    FoldoutElement GetConfirmation(string foldoutName, Action? confirmed);

    Element GetCopiableValue(string label, string? value);

    Element GetValueLabel(string label, string? value, bool copyable);

    IBoolStatusDisplay GetBoolStatus(string name, bool value);

    IProgressBar GetProgressBar(string name);

    IElementFactory GetRow(string name);

    ILogFoldout GetLogFoldout(string name);

    Element GetRoundedBox();
}

/// <summary>A widget that is more than an element.</summary>
public interface IGetVisualElement
{
    Element GetVisualElement();
}
