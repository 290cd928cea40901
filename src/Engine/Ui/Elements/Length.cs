namespace Engine.Ui.Elements;

/// <summary>So many document units, which any number converts to, or a percentage of the room inside the parent.</summary>
public readonly record struct Length(float Value, bool IsPercent = false)
{
    public static implicit operator Length(float units) => new(units);

    public static Length Percent(float percent) => new(percent, IsPercent: true);

    /// <summary>Reads "12", "12px" or "50%".</summary>
    public static Length Parse(string text)
    {
        var isPercent = text.EndsWith('%');
        var number = isPercent ? text[..^1] : text.EndsWith("px", StringComparison.Ordinal) ? text[..^2] : text;
        return float.TryParse(number, System.Globalization.CultureInfo.InvariantCulture, out var value) && float.IsFinite(value)
            ? new Length(value, isPercent)
            : throw new FormatException($"\"{text}\" is not a length like 12, 12px or 50%.");
    }

    /// <summary>None for a percentage of a room that isn't known yet.</summary>
    internal float? In(float? room) => IsPercent ? room * Value / 100f : Value;
}
