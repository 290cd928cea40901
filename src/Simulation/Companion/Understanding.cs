namespace Simulation.Companion;

/// <summary>What she has learned from the examples in content/companion/replies. The content build makes it.</summary>
public sealed class Understanding
{
    public const string ServedAt = "aumi/understanding.json";

    /// <summary>Tells distress from chat where no phrase does.</summary>
    public Scale Distress { get; set; } = new();

    /// <summary>By topic, the messages that it answers.</summary>
    public Dictionary<string, Gist[]> Examples { get; set; } = [];

    /// <summary>By topic, what tells this kind of message from the others.</summary>
    public Dictionary<string, Scale> Kinds { get; set; } = [];
}
