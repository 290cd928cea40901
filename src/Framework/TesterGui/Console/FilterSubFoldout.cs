using Engine.Ui.Elements;
using Engine.Ui.Elements.Controls;

namespace Kestrum.TesterGui;

/// <summary>A section of options that are kept between runs, behind a switch that is not.</summary>
public abstract class FilterSubFoldout(IElementFactory factory)
{
    private const bool DefaultFilterValue = true;

    /// <summary>Raised after every change in the section.</summary>
    public Action? onChanged { get; set; }

    /// <summary>The title, and the ending of the keys that the options are kept under.</summary>
    public abstract string Name { get; }

    public bool Enabled => EnableToggle.Value;

    /// <summary>The texts in force; none while the section is off.</summary>
    public List<string> CurrentFilter => Enabled ? [.. Chosen().Distinct()] : [];

    protected IElementFactory Factory => factory;

    protected FoldoutElement Content => field ??= factory.GetSubFoldout(Name);

    protected ToggleElement EnableToggle => field ??= factory.GetToggle("Enabled", _ => onChanged?.Invoke());

    protected List<ToggleElement> CreatedToggles { get; } = [];

    public abstract List<string> GetFilterOptions();

    /// <summary>Builds the section. To be called once.</summary>
    public virtual Element GetVisualElement()
    {
        Content.Add(EnableToggle);
        factory.AddLabelTo("Filters:", Content);
        foreach (var option in GetFilterOptions())
        {
            var stored = new BoolParam(option + Name, DefaultFilterValue);
            CreatedToggles.Add(AddDependent(factory.GetToggle(option, stored.Value, isOn =>
            {
                stored.Value = isOn;
                onChanged?.Invoke();
            })));
        }

        return Content;
    }

    protected virtual IEnumerable<string> Chosen() => CreatedToggles.Where(toggle => toggle.Value).Select(toggle => toggle.Label);

    /// <summary>Appends a widget that is greyed while the section is off.</summary>
    protected T AddDependent<T>(T widget) where T : Element
    {
        widget.Enabled = Enabled;
        EnableToggle.ValueChanged += change => widget.Enabled = change.Current;
        return Content.Add(widget);
    }
}

/// <summary>An empty section, for filters of a game's own.</summary>
public sealed class CustomStringSubFilter(IElementFactory factory) : FilterSubFoldout(factory)
{
    public override string Name => "Custom";

    public override List<string> GetFilterOptions() => [];

    public override Element GetVisualElement() => Content;
}
