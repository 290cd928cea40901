using System.Globalization;

namespace Game.Accounts.CloudSave;

/// <summary>Reads the value texts of a cloud save, the same in every culture. Each gives an int, a float or a string.</summary>
public static class TypedValue
{
    private static CultureInfo Plain => CultureInfo.InvariantCulture;

    /// <summary>A text that does not keep the promise of its prefix stays text, prefix and all.</summary>
    public static object Parse(string value) => value.Split(':', 2) switch
    {
        ["int", var rest] => int.TryParse(rest, NumberStyles.Integer, Plain, out var whole) ? whole : value,
        ["float", var rest] => float.TryParse(rest.Replace(',', '.'), NumberStyles.Float, Plain, out var number) ? number : value,
        ["bool", var rest] => bool.TryParse(rest, out var flag) ? flag ? 1 : 0 : value,
        ["str", var rest] => rest,
        _ => ParseUntyped(value),
    };

    public static object ParseUntyped(string value) =>
        int.TryParse(value, NumberStyles.Integer, Plain, out var whole) ? whole
        : float.TryParse(value, NumberStyles.Any, Plain, out var number) ? (object)number
        : value;
}
