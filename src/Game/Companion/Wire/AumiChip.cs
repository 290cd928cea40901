using System.Text.Json.Serialization;

namespace Game.Companion.Wire;

/// <summary>A suggested message. <paramref name="When"/> is empty, "always" or a time of day.</summary>
public sealed record AumiChip(string Label = "", string Message = "", string When = "")
{
    [JsonPropertyName("label")]
    public string Label { get; init => field = value ?? ""; } = Label ?? "";

    [JsonPropertyName("message")]
    public string Message { get; init => field = value ?? ""; } = Message ?? "";

    [JsonPropertyName("when")]
    public string When { get; init => field = value ?? ""; } = When ?? "";
}

public sealed record AumiChipList([property: JsonPropertyName("chips")] AumiChip[]? Chips);
