using Engine.Ui.Elements;
using Engine.Ui.Elements.Controls;

namespace Kestrum.TesterGui;

/// <summary>Make a widget, append it to the factory's content (or, for "…To", to a target) and return it.</summary>
public static class ElementFactoryExtensions
{
    public static LabelElement AddLabel(this IElementFactory factory, string label) => factory.Append(factory.GetLabel(label));

    public static ButtonElement AddButton(this IElementFactory factory, string label, Action? callback) =>
        factory.Append(factory.GetButton(label, callback));

    public static ToggleElement AddToggle(this IElementFactory factory, string label, Action<bool>? callback, bool defaultValue = false) =>
        factory.Append(factory.GetToggle(label, callback, defaultValue));

    public static ToggleElement AddToggle(this IElementFactory factory, string label, bool defaultValue, Action<bool>? callback) =>
        factory.Append(factory.GetToggle(label, defaultValue, callback));

    public static TextFieldElement AddTextField(this IElementFactory factory, string textFieldLabel) =>
        factory.Append(factory.GetTextField(textFieldLabel));

    public static TextFieldElement AddTextField(
        this IElementFactory factory, string textFieldLabel, string? initialValue, Action<string>? onChanged) =>
        factory.Append(factory.GetTextField(textFieldLabel, initialValue, onChanged));

    public static SliderElement AddSlider(this IElementFactory factory, string label) => factory.Append(factory.GetSlider(label));

    public static SliderElement AddSlider(this IElementFactory factory, string label, float defaultValue, Action<float>? callback) =>
        factory.Append(factory.GetSlider(label, defaultValue, callback));

    public static SliderElement AddSlider(
        this IElementFactory factory, string label, float lowValue, float highValue, float defaultValue) =>
        factory.Append(factory.GetSlider(label, lowValue, highValue, defaultValue));

    public static SliderElement AddSlider(
        this IElementFactory factory, string label, float lowValue, float highValue, float defaultValue, Action<float>? callback) =>
        factory.Append(factory.GetSlider(label, lowValue, highValue, defaultValue, callback));

    public static DropDownElement AddDropdownField(
        this IElementFactory factory, string label, Action<string>? callback, IReadOnlyList<string> choices) =>
        factory.Append(factory.GetDropdownField(label, callback, choices));

    public static DropDownElement AddDropdownField(
        this IElementFactory factory, string label, Action<string>? callback, IReadOnlyList<string> choices, string? defaultValue) =>
        factory.Append(factory.GetDropdownField(label, callback, choices, defaultValue));

    public static DropDownElement AddDropdownField(
        this IElementFactory factory, string label, Action<string>? callback, IReadOnlyList<string> choices, int defaultValueIndex) =>
        factory.Append(factory.GetDropdownField(label, callback, choices, defaultValueIndex));

    public static FoldoutElement AddSubFoldout(this IElementFactory factory, string name) => factory.Append(factory.GetSubFoldout(name));

    public static FoldoutElement AddConfirmation(this IElementFactory factory, string foldoutName, Action? confirmed) =>
        factory.Append(factory.GetConfirmation(foldoutName, confirmed));

    public static Element AddCopiableValue(this IElementFactory factory, string label, string? value) =>
        factory.Append(factory.GetCopiableValue(label, value));

    public static Element AddValueLabel(this IElementFactory factory, string label, string? value, bool copyable = false) =>
        factory.Append(factory.GetValueLabel(label, value, copyable));

    public static Element AddRoundedBox(this IElementFactory factory) => factory.Append(factory.GetRoundedBox());

    public static IBoolStatusDisplay AddBoolStatus(this IElementFactory factory, string name, bool value) =>
        factory.GetBoolStatus(name, value).PutInto(factory.Content);

    public static IProgressBar AddProgressBar(this IElementFactory factory, string name) => factory.AddProgressBarTo(name, factory.Content);

    public static ILogFoldout AddLogFoldout(this IElementFactory factory, string name) => factory.AddLogFoldoutTo(name, factory.Content);

    public static IElementFactory AddRow(this IElementFactory factory, string name = "") => factory.AppendFactory(factory.GetRow(name));

    public static IElementFactory AddSubFactory(this IElementFactory factory, string name) =>
        factory.AppendFactory(factory.GetSubFactory(name));

    public static LabelElement AddLabelTo(this IElementFactory factory, string text, Element target) => target.Add(factory.GetLabel(text));

    public static ButtonElement AddButtonTo(this IElementFactory factory, string text, Action? callback, Element target) =>
        target.Add(factory.GetButton(text, callback));

    public static IProgressBar AddProgressBarTo(this IElementFactory factory, string text, Element target) =>
        factory.GetProgressBar(text).PutInto(target);

    public static ILogFoldout AddLogFoldoutTo(this IElementFactory factory, string text, Element target) =>
        factory.GetLogFoldout(text).PutInto(target);

    /// <summary>Runs the action in the next frame and then at the interval, in real time, until the overlay closes.</summary>
    public static ScheduledAction ExecuteEvery(
        this IElementFactory factory, Action action, long intervalMs, bool onlyWhenExpanded = false) =>
        factory.Content.Schedule(() =>
        {
            if (!onlyWhenExpanded || factory.IsBranchExpanded)
            {
                action();
            }
        }).Every(intervalMs);

    private static T Append<T>(this IElementFactory factory, T element) where T : Element
    {
        factory.Add(element);
        return element;
    }

    private static IElementFactory AppendFactory(this IElementFactory factory, IElementFactory inner)
    {
        factory.Add(inner.Content);
        return inner;
    }

    private static T PutInto<T>(this T widget, Element target) where T : IGetVisualElement
    {
        target.Add(widget.GetVisualElement());
        return widget;
    }
}
