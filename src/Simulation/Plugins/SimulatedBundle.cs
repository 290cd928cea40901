/*
 * Turns each value into display text as it is put and keeps just that text by key, so a repeated
 * key replaces the earlier entry and the value's type can't be read back.
 */
using Engine.Plugins;
using static System.FormattableString;

namespace Simulation.Plugins;

/// <summary>Named values of a few plain kinds. The journal shows them with the call that takes them.</summary>
[Quiet]
[PluginClass("android.os.Bundle")]
public sealed class SimulatedBundle : Plugin
{
    private readonly Dictionary<string, string> _entries = [];

    public void PutBoolean(string key, bool value) => _entries[key] = value ? "true" : "false";

    public void PutInt(string key, int value) => _entries[key] = Invariant($"{value}");

    public void PutLong(string key, long value) => _entries[key] = Invariant($"{value}");

    public void PutFloat(string key, float value) => _entries[key] = Invariant($"{value}");

    public void PutDouble(string key, double value) => _entries[key] = Invariant($"{value}");

    /// <summary>
    /// The quotes tell the text "3" from the number 3. Quotes inside the value are not escaped, and
    /// null looks like an empty string.
    /// </summary>
    public void PutString(string key, string value) => _entries[key] = $"\"{value}\"";

    public override string ToString() => $"{{{string.Join(", ", _entries.Select(entry => $"{entry.Key}: {entry.Value}"))}}}";
}
