using System.Diagnostics.CodeAnalysis;
using System.Text.Json.Serialization;

namespace Game.Companion.Wire;

/// <summary>Her answer to a message, or her greeting. A member that the backend sends as null reads as absent.</summary>
public sealed class AumiChatResponse
{
    [JsonPropertyName("reply")]
    public string Reply { get; set => field = value ?? ""; } = "";

    [JsonPropertyName("gesture")]
    public string Gesture { get; set => field = value ?? ""; } = "";

    [JsonPropertyName("gestures")]
    public string[] Gestures { get; set => field = value ?? []; } = [];

    [JsonPropertyName("expression")]
    public string Expression { get; set => field = value ?? ""; } = "";

    [JsonPropertyName("moves")]
    [AllowNull]
    public AumiMoves Moves { get; set => field = value ?? new(); } = new();

    /// <summary>An MP3 file in Base64.</summary>
    [JsonPropertyName("audio_b64")]
    public string AudioB64 { get; set => field = value ?? ""; } = "";

    /// <summary>When it is not empty the turn has failed, whatever the reply says.</summary>
    [JsonPropertyName("error")]
    public string Error { get; set => field = value ?? ""; } = "";

    /// <summary>Greetings only: the band of the pool that this one came from.</summary>
    [JsonPropertyName("greetBand")]
    public int GreetBand { get; set; } = -1;

    [JsonPropertyName("greetIdx")]
    public int GreetIdx { get; set; } = -1;

    /// <summary>How many seen greetings of that band the device should remember.</summary>
    [JsonPropertyName("greetKeep")]
    public int GreetKeep { get; set; }

    public string[] GestureSequence => Gestures.Length > 0 ? Gestures : [Gesture is "" ? "talking" : Gesture];

    public bool HasMoves => Moves.Steps.Length > 0;
}
