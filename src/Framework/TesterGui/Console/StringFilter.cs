/*
 * Narrows the console to lines with one of the predefined texts from the configuration or with one
 * text typed by the user. GetVisualElement adds a toggle and a text field below the base class's
 * content. Typing stores the text, sets the toggle and raises onChanged, and Chosen then adds the
 * typed text to the base class's choices.
 */
using Engine.Ui.Elements;
using Engine.Ui.Elements.Controls;

namespace Kestrum.TesterGui;

/// <summary>The section that reduces the console to lines with one of the configured texts, or with a typed one.</summary>
public sealed class StringFilter(IElementFactory factory, string label, ConsoleLineHandlerConfiguration config) : FilterSubFoldout(factory)
{
    private readonly StringParam _customText = new("Custom Filter");
    private ToggleElement? _useCustom;

    public override string Name => "Preconfigured Filters";

    public override List<string> GetFilterOptions() =>
        [.. (config.settings.predefinedFilters ?? []).OfType<string>().Where(text => text is not "")];

    public override Element GetVisualElement()
    {
        base.GetVisualElement();
        Content.Text = label;

        var useCustom = AddDependent(Factory.GetToggle("Use Custom Filter", _ => onChanged?.Invoke()));
        useCustom.Style.MarginLeft = 4f;
        _useCustom = useCustom;
        AddDependent(Factory.GetTextField("Custom:", _customText.Value, text =>
        {
            _customText.Value = text;
            // Typing any text ticks the toggle and emptying the field clears it, so text and
            // toggle agree before onChanged is raised.
            useCustom.SetQuietly(text is not "");
            onChanged?.Invoke();
        }));
        return Content;
    }

    /// <summary>A toggle for an option that changes nothing.</summary>
    public ToggleElement GetToggleFor(string option) => Factory.GetToggle(option, callback: null);

    /// <summary>
    /// The toggle is null until GetVisualElement has run, and a ticked toggle with an empty text
    /// adds nothing.
    /// </summary>
    protected override IEnumerable<string> Chosen() =>
        _useCustom is { Value: true } && _customText.Value is { Length: > 0 } custom ? base.Chosen().Append(custom) : base.Chosen();
}
