using Engine.Ui.Elements;
using Engine.Ui.Elements.Controls;

namespace Kestrum.TesterGui;

// The widgets that a tester changes a value with.
public partial class ElementFactory
{
    public ToggleElement GetToggle(string label, Action<bool>? callback, bool defaultValue = false) =>
        Calling(new ToggleElement(label, defaultValue) { Class = UIStyles.toggleClass }, callback);

    public ToggleElement GetToggle(string label, bool defaultValue, Action<bool>? callback) => GetToggle(label, callback, defaultValue);

    public ToggleElement GetToggle(string label, string prefKey, Action<bool>? callback, bool defaultValue = false)
    {
        var stored = new BoolParam(prefKey, defaultValue);
        return Calling(GetToggle(label, callback, stored.Value), (bool value) => stored.Value = value);
    }

    public TextFieldElement GetTextField(string textFieldLabel) => GetTextField(textFieldLabel, "", null);

    public TextFieldElement GetTextField(string textFieldLabel, string? initialValue, Action<string>? onChanged) =>
        Calling(new TextFieldElement(textFieldLabel, initialValue), onChanged);

    public SliderElement GetSlider(string label)
    {
        var slider = new SliderElement(label) { Class = UIStyles.sliderClass };
        slider.Caption.AddClass(UIStyles.sliderLabelClass);
        slider.Readout = slider.Add(new LabelElement { Class = UIStyles.sliderValueClass });
        return slider;
    }

    public SliderElement GetSlider(string label, float lowValue, float highValue, float currentValue)
    {
        var slider = GetSlider(label);
        slider.SetRange(lowValue, highValue);
        slider.SetQuietly(currentValue);
        return slider;
    }

    public SliderElement GetSlider(string label, float defaultValue, Action<float>? callback) =>
        GetSlider(label, MathF.Min(defaultValue, 0f), MathF.Max(defaultValue, 1f), defaultValue, callback);

    public SliderElement GetSlider(string label, string prefKey, float defaultValue, Action<float>? callback)
    {
        var stored = new FloatParam(prefKey, defaultValue);
        return Calling(GetSlider(label, stored.Value, value => stored.Value = value), callback);
    }

    public SliderElement GetSlider(string label, float lowValue, float highValue, float currentValue, Action<float>? callback) =>
        Calling(GetSlider(label, lowValue, highValue, currentValue), callback);

    public DropDownElement GetDropdownField(string label, Action<string>? callback, IReadOnlyList<string> choices) =>
        GetDropdownField(label, callback, choices, defaultValue: null);

    public DropDownElement GetDropdownField(string label, Action<string>? callback, IReadOnlyList<string> choices, string? defaultValue) =>
        GetDropdownField(label, callback, choices, Math.Max(0, choices.ToList().FindIndex(choice => choice == defaultValue)));

    public DropDownElement GetDropdownField(string label, Action<string>? callback, IReadOnlyList<string> choices, int defaultValueIndex)
    {
        var field = new DropDownElement(label, choices, defaultValueIndex) { Class = UIStyles.dropdownFieldClass };
        field.Opened += () => field.Schedule(() => DropdownMenuStyler.Apply(field));
        return Calling(field, callback);
    }

    /// <summary>A row that names its state, with the buttons On and Off. Neither action runs for the start.</summary>
    public Element GetOnOffToggle(string parameterName, bool defaultValue, Action? onAction, Action? offAction)
    {
        const float Dimmed = 0.4f;
        var row = GetRow(parameterName);
        row.Content.AddClass("onOffRow");
        row.Add(new Element { Style = { Width = Length.Percent(100f) } });
        var on = row.AddButton("On", onAction);
        var off = row.AddButton("Off", offAction);
        on.AddClass(UIStyles.onClass);
        off.AddClass(UIStyles.offClass);
        on.Clicked += () => Show(true);
        off.Clicked += () => Show(false);
        Show(defaultValue);
        return row.Content;

        void Show(bool state)
        {
            on.Style.Opacity = state ? 1f : Dimmed;
            off.Style.Opacity = state ? Dimmed : 1f;
            row.Text = $"{parameterName} : {state}";
        }
    }

    public Element AddOnOffToggle(string parameterName, bool defaultValue, Action? onAction, Action? offAction) =>
        Content.Add(GetOnOffToggle(parameterName, defaultValue, onAction, offAction));

    private static TControl Calling<TControl, T>(TControl control, Action<T>? callback) where TControl : ValueElement<T>
    {
        if (callback is not null)
        {
            control.ValueChanged += change => callback(change.Current);
        }

        return control;
    }
}
