using System.Numerics;
using Engine.Numerics;
using static System.FormattableString;

namespace Kestrum.TesterGui;

/// <summary>
/// Fields for values that a slider can't hit. What is typed counts when the edit ends; a wrong text changes nothing, and the field
/// goes back to the value that holds.
/// </summary>
public static class TypedValues
{
    public static void AddNumberField(
        this IElementFactory factory, string label, float low, float high, Func<float> read, Action<float> write) =>
        factory.AddTyped(
            label,
            Invariant($"a number from {low} to {high}"),
            () => Text(read()),
            text => Number(text) is { } value && value >= low && value <= high ? value : null,
            write);

    public static void AddVectorField(this IElementFactory factory, string label, Func<Vector3> read, Action<Vector3> write) =>
        factory.AddTyped(label, "three numbers with blanks between", () => Text(read()), Vector, write);

    public static void AddColourField(this IElementFactory factory, string label, Func<Colour> read, Action<Colour> write) =>
        factory.AddTyped(
            label, "#RRGGBB or #RRGGBBAA", () => read().ToString(), text => Colour.TryFromHex(text, out var colour) ? colour : null, write);

    private static void AddTyped<T>(
        this IElementFactory factory, string label, string expected, Func<string> show, Func<string, T?> parse, Action<T> write)
        where T : struct
    {
        var shown = show();
        var field = factory.AddTextField(label, shown, null);
        field.EditEnded += text =>
        {
            if (parse(text.Trim()) is not { } value)
            {
                Core.GetService<TesterGUIService>()?.DisplayStatus($"{label} takes {expected}. Nothing was changed.");
            }
            else if (text != shown)
            {
                // What is shown is rounded, so a field that was only clicked must not write it back.
                write(value);
            }

            shown = show();
            field.SetQuietly(shown);
        };
    }

    private static string Text(float value) => Invariant($"{value:0.###}");

    private static string Text(Vector3 value) => $"{Text(value.X)} {Text(value.Y)} {Text(value.Z)}";

    private static float? Number(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) && float.IsFinite(value) ? value : null;

    private static Vector3? Vector(string text) =>
        Array.ConvertAll(text.Split(' ', StringSplitOptions.RemoveEmptyEntries), Number) is [{ } x, { } y, { } z] ? new(x, y, z) : null;
}
