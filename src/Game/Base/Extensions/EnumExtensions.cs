namespace Game.Base.Extensions;

/// <summary>Enumeration values as they are stored in keys and sent in events: by name, in exact case.</summary>
public static class EnumExtensions
{
    public static T ToEnum<T>(this string? stringValue) where T : struct, Enum => string.IsNullOrEmpty(stringValue)
        ? throw new ArgumentException("String value cannot be null or empty", nameof(stringValue))
        : Named<T>(stringValue) ?? throw new ArgumentException($"{typeof(T).Name} has no value \"{stringValue}\".", nameof(stringValue));

    public static T ToEnumOrDefault<T>(this string? stringValue, T defaultValue) where T : struct, Enum =>
        Named<T>(stringValue) ?? defaultValue;

    public static string ToStringValue<T>(this T enumValue) where T : struct, Enum => Enum.GetName(enumValue) ?? enumValue.ToString();

    // The parser would take numbers and lists of names too.
    private static T? Named<T>(string? name) where T : struct, Enum =>
        Enum.TryParse<T>(name, out var value) && Enum.GetName(value) == name ? value : null;
}
