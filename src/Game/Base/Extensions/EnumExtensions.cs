namespace Game.Base.Extensions;

/// <summary>Enumeration values as they are stored in keys and sent in events: by name, in exact case.</summary>
public static class EnumExtensions
{
    public static T ToEnum<T>(this string? stringValue) where T : struct, Enum => string.IsNullOrEmpty(stringValue)
        ? throw new ArgumentException("String value cannot be null or empty", nameof(stringValue))
        : Enum.Parse<T>(stringValue);

    public static T ToEnumOrDefault<T>(this string? stringValue, T defaultValue) where T : struct, Enum =>
        Enum.TryParse<T>(stringValue, out var value) && Enum.GetName(value) == stringValue ? value : defaultValue;

    public static string ToStringValue<T>(this T enumValue) where T : struct, Enum => Enum.GetName(enumValue) ?? enumValue.ToString();
}
