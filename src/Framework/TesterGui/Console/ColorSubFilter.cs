/*
 * Makes one toggle for each configured colour filter and ties it to that filter's enabled flag,
 * which ConsoleLineHandler reads when it colours a row. GetVisualElement has the base class create
 * the toggles from GetFilterOptions and then pairs them with the filters by position, so both must
 * keep the same order and length.
 */
using Engine.Ui.Elements;
using Engine.Ui.Elements.Controls;

namespace Kestrum.TesterGui;

/// <summary>The section that colours the console's lines by what they contain. Its options overrule the configured flags.</summary>
public sealed class ColorSubFilter(IElementFactory factory, ConsoleLineHandlerConfiguration config) : FilterSubFoldout(factory)
{
    public override string Name => "Custom colors";

    public override List<string> GetFilterOptions()
    {
        if (config.settings.colorFilters is null)
        {
            Log.Error("[TesterGUI] no colorFilters");
        }

        return config.settings.colorFilters?.ConvertAll(filter => filter.filterString) ?? [];
    }

    public override Element GetVisualElement()
    {
        base.GetVisualElement();
        // The pattern fails for a null list as well as for an empty one. The switch is then
        // hidden, as it would govern nothing.
        if (config.settings.colorFilters is not [_, ..] filters)
        {
            Factory.AddLabelTo("No color filtering presets found.", Content);
            Factory.AddLabelTo("Please add color filters in config node", Content);
            EnableToggle.Style.Displayed = false;
            return Content;
        }

        foreach (var (toggle, filter) in CreatedToggles.Zip(filters))
        {
            Link(toggle, filter);
        }

        return Content;
    }

    private static void Link(ToggleElement toggle, ColorFilterConfiguration filter)
    {
        toggle.Add(new Element { Style = { IsAbsolute = true, Left = 2f, Top = 1f, Bottom = 1f, Width = 10f, Background = filter.color } });
        toggle.Style.PaddingLeft = 20f;
        // The toggle starts with the value kept from earlier runs, so it is copied to the filter
        // now, without waiting for a change.
        filter.enabled = toggle.Value;
        toggle.ValueChanged += change => filter.enabled = change.Current;
    }
}
