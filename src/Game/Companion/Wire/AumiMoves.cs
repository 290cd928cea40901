using System.Text.Json.Serialization;

namespace Game.Companion.Wire;

/// <summary>A move script: timed steps that set named channels of her body.</summary>
public sealed class AumiMoves
{
    [JsonPropertyName("loop")]
    public bool Loop { get; set; }

    [JsonPropertyName("steps")]
    public AumiMoveStep[] Steps { get; set => field = [.. (value ?? []).OfType<AumiMoveStep>()]; } = [];
}

public sealed class AumiMoveStep
{
    /// <summary>In seconds.</summary>
    [JsonPropertyName("d")]
    public float D { get; set; }

    /// <summary>Primitives of the pose atlas, "sway_x", "bounce_y", "crouch", or the command "reset".</summary>
    [JsonPropertyName("names")]
    public string[] Names { get; set => field = Array.ConvertAll(value ?? [], name => name ?? ""); } = [];

    /// <summary>By position; a name without one aims at 0.</summary>
    [JsonPropertyName("values")]
    public float[] Values { get; set => field = value ?? []; } = [];
}
