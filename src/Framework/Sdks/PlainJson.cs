using System.Text.Json;

namespace Kestrum.Sdks;

/// <summary>Reads an SDK's answer, whose shape nobody promises, into maps, lists, texts, numbers and flags.</summary>
internal static class PlainJson
{
    /// <exception cref="JsonException">The text is not a JSON object.</exception>
    public static Dictionary<string, object?> ToMap(string? text)
    {
        using var document = JsonDocument.Parse(text ?? "");
        return ValueOf(document.RootElement) as Dictionary<string, object?> ?? throw new JsonException("The text is not a JSON object.");
    }

    private static object? ValueOf(JsonElement element) => element.ValueKind switch
    {
        JsonValueKind.Object => element.EnumerateObject()
            .DistinctBy(member => member.Name)
            .ToDictionary(member => member.Name, member => ValueOf(member.Value)),
        JsonValueKind.Array => element.EnumerateArray().Select(ValueOf).ToList(),
        JsonValueKind.String => element.GetString(),
        JsonValueKind.Number when element.TryGetInt64(out var whole) => whole,
        JsonValueKind.Number => element.GetDouble(),
        JsonValueKind.True or JsonValueKind.False => element.GetBoolean(),
        _ => null,
    };
}
