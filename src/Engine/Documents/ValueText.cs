using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;

namespace Engine.Documents;

/// <summary>
/// Reads the values that documents write as text. Numbers are invariant and stand apart by blanks; one number serves for all
/// of a vector's. Any other type joins in with a static <c>Parse(string, IFormatProvider)</c> or <c>Parse(string)</c>.
/// </summary>
public static class ValueText
{
    private static readonly ConcurrentDictionary<Type, Func<string, object?>?> Parsers = new()
    {
        [typeof(string)] = text => text,
        [typeof(bool)] = text =>
            bool.TryParse(text, out var flag) ? flag : throw new FormatException($"\"{text}\" is neither true nor false."),
        [typeof(int)] = text => int.TryParse(text, CultureInfo.InvariantCulture, out var n)
            ? n
            : throw new FormatException($"\"{text}\" is not a whole number."),
        [typeof(float)] = text => Number(text),
        [typeof(Vector2)] = text => new Vector2(Numbers(text, 2)),
        [typeof(Vector3)] = text => new Vector3(Numbers(text, 3)),
        [typeof(Vector4)] = text => new Vector4(Numbers(text, 4)),
        [typeof(Quaternion)] = text => Rotations.Euler(new Vector3(Numbers(text, 3))),
        [typeof(Rect)] = text => Numbers(text, 4) is [var x, var y, var width, var height] ? new Rect(x, y, width, height) : default,
        [typeof(Colour)] = text => Palette.Parse(text),
    };

    public static bool CanParse(Type type) => ParserOf(type) is not null;

    /// <summary>Throws <see cref="FormatException"/> with a sentence for the author.</summary>
    public static object? Parse(Type type, string text) =>
        (ParserOf(type) ?? throw new FormatException($"A {type.Name} can't be written as text."))(text);

    public static T Parse<T>(string text) where T : struct => (T)Parse(typeof(T), text)!; // Only nullable types parse to null.

    public static float Number(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && !float.IsNaN(number)
            ? number
            : throw new FormatException($"\"{text}\" is not a number.");

    public static float[] Numbers(string text) =>
        Array.ConvertAll(text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries), Number);

    /// <summary>The items of a list written in one attribute, with commas between them.</summary>
    public static string[] Items(string text) => text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);

    private static float[] Numbers(string text, int count) => Numbers(text) switch
    {
        [var all] => [.. Enumerable.Repeat(all, count)],
        var numbers when numbers.Length == count => numbers,
        _ => throw new FormatException($"\"{text}\" should be {count} numbers."),
    };

    private static Func<string, object?>? ParserOf(Type type) => Parsers.GetOrAdd(type, MakeParser);

    private static Func<string, object?>? MakeParser(Type type)
    {
        if (Nullable.GetUnderlyingType(type) is { } inner)
        {
            return ParserOf(inner) is { } parse ? text => text is "" or "none" ? null : parse(text) : null;
        }

        if (type.IsEnum)
        {
            // Of an ordinary enumeration, "Top, Left" would be read as the sum of the two, and any number as itself.
            var areSums = type.IsDefined(typeof(FlagsAttribute));
            return text => Enum.TryParse(type, text, ignoreCase: true, out var value)
                && (areSums || (!text.Contains(',') && Enum.IsDefined(type, value)))
                ? value
                : throw new FormatException($"\"{text}\" is none of {string.Join(", ", Enum.GetNames(type))}.");
        }

        const BindingFlags Static = BindingFlags.Public | BindingFlags.Static;
        var method = type.GetMethod("Parse", Static, [typeof(string), typeof(IFormatProvider)])
            ?? type.GetMethod("Parse", Static, [typeof(string)]);
        if (method?.ReturnType != type)
        {
            return null;
        }

        var takesCulture = method.GetParameters().Length == 2;
        return text =>
            method.Invoke(null, BindingFlags.DoNotWrapExceptions, null, takesCulture ? [text, CultureInfo.InvariantCulture] : [text], null);
    }
}
