using Game.DayPlay.Stats;

namespace Game.Character.Screens;

/// <summary>Shows a counter's value on a screen that covers the stat bar.</summary>
public sealed class BalanceLabel : Component
{
    /// <summary>A <see cref="StatId"/>.</summary>
    public string id = "";

    public required Label label;

    private VariableUIElement? _counter;
    private int? _shown;

    protected override void OnFrame()
    {
        _counter = _counter.Alive() ?? Counters.Of(id);
        if (_shown != _counter.currentValue)
        {
            _shown = _counter.currentValue;
            label.Text = Figures.Whole(_counter.currentValue);
        }
    }
}

internal static class Figures
{
    /// <summary>With thousands separators.</summary>
    public static string Whole(double amount) => amount.ToString("N0", Locales.Selected.Culture);

    /// <summary>With up to two decimals.</summary>
    public static string Exact(double amount) => amount.ToString("0.##", Locales.Selected.Culture);
}
