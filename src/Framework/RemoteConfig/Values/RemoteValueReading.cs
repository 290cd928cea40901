namespace Kestrum.Firebase;

/// <summary>How the framework's modules read switches and lists among the remote values.</summary>
public static class RemoteValueReading
{
    /// <summary>On for "true" in any case, off for any other text; none when the key is absent.</summary>
    public static bool? Switch(this IReadOnlyDictionary<string, string>? values, string key) =>
        values?.GetValueOrDefault(key)?.Equals("TRUE", StringComparison.OrdinalIgnoreCase);

    /// <summary>The parts between commas, trimmed, without empty ones; none when the key is absent.</summary>
    public static string[]? List(this IReadOnlyDictionary<string, string>? values, string key) =>
        values?.GetValueOrDefault(key)?.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
}
