using Engine.Ui.Elements.Controls;

namespace Kestrum.TesterGui;

/// <summary>A toggle whose state is kept under its own name.</summary>
public sealed class PrefsToggle : ToggleElement
{
    public PrefsToggle(string name, bool defaultValue)
        : base(name)
    {
        var stored = new BoolParam(name, defaultValue);
        SetQuietly(stored.Value);
        ValueChanged += change => stored.Value = change.Current;
    }
}
