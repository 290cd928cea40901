namespace Simulation.Companion;

/// <summary>The examples in content/companion/replies, and what they mean. The content build makes it.</summary>
public sealed class Understanding
{
    public const string ServedAt = "aumi/understanding.json";

    /// <summary>By topic, the messages that it answers.</summary>
    public Dictionary<string, Gist[]> Examples { get; set; } = [];
}
