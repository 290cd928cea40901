using System.Globalization;

namespace Engine.Conversations;

/// <summary>
/// What scripts know as <c>Variable["name"]</c>: numbers, texts and flags. They live while the game runs and are never saved.
/// Reading and writing them here does not start the interpreter.
/// </summary>
public sealed class DialogueVariables
{
    private readonly Dictionary<string, object> _values = [];

    public int Count => _values.Count;

    public IEnumerable<string> NumberNames => _values.Where(pair => pair.Value is double).Select(pair => pair.Key);

    public bool Has(string name) => _values.ContainsKey(name);

    /// <summary>0 when missing or not a number. A text that spells one counts.</summary>
    public double GetNumber(string name) => Get(name) switch
    {
        double number when double.IsFinite(number) => number,
        string text when double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
            && double.IsFinite(number) => number,
        _ => 0,
    };

    /// <summary>The number without its fraction.</summary>
    public int GetInt(string name) => (int)GetNumber(name);

    /// <summary>Empty when missing.</summary>
    public string GetText(string name) => Get(name) switch
    {
        bool flag => flag ? "true" : "false",
        var other => Convert.ToString(other, CultureInfo.InvariantCulture) ?? "",
    };

    public bool GetFlag(string name) => Get(name) is true;

    public void Set(string name, double number) => _values[name] = number;

    public void Set(string name, string text) => _values[name] = text;

    public void Set(string name, bool flag) => _values[name] = flag;

    public void Remove(string name) => _values.Remove(name);

    internal object? Get(string name) => _values.GetValueOrDefault(name);

    internal void SetMissing(FieldList starting)
    {
        foreach (var (name, text, type) in starting)
        {
            _values.TryAdd(name, type switch
            {
                FieldType.Number => (double)starting.Number(name),
                FieldType.Boolean => starting.Flag(name),
                _ => text,
            });
        }
    }

    internal void Clear() => _values.Clear();
}
