using System.Text.Json.Serialization;

namespace Game.Companion.Wire;

/// <summary>The body of a chat request. The members travel in this order; the client fills the last four at each send.</summary>
public sealed class AumiChatRequest
{
    [JsonPropertyName("playerId")]
    public string PlayerId { get; set; } = "";

    [JsonPropertyName("chapter")]
    public int Chapter { get; set; }

    [JsonPropertyName("stats")]
    public AumiChatStats Stats { get; set; } = new(0, 0, 0);

    /// <summary>Oldest first, without the <see cref="Message"/>.</summary>
    [JsonPropertyName("history")]
    public AumiChatTurn[] History { get; set; } = [];

    [JsonPropertyName("message")]
    public string Message { get; set; } = "";

    [JsonPropertyName("language")]
    public string Language { get; set; } = "";

    [JsonPropertyName("timeOfDay")]
    public string TimeOfDay { get; set; } = "";

    [JsonPropertyName("localTime")]
    public string LocalTime { get; set; } = "";

    [JsonPropertyName("ruravSoFar")]
    public string RuravSoFar { get; set; } = "";
}

public sealed record AumiChatStats(
    [property: JsonPropertyName("bond")] int Bond,
    [property: JsonPropertyName("trust")] int Trust,
    [property: JsonPropertyName("courage")] int Courage);

/// <summary>One line of the conversation; the role is "user" or "assistant".</summary>
public sealed record AumiChatTurn(
    [property: JsonPropertyName("role")] string Role,
    [property: JsonPropertyName("text")] string Text);
