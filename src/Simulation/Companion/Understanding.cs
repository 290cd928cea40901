namespace Simulation.Companion;

/// <summary>What she has learned from the examples in content/companion/replies. The content build makes it.</summary>
public sealed class Understanding
{
    public const string ServedAt = "aumi/understanding.json";

    /// <summary>So many of the nearest examples of either sort have a say in how heavy a message is, and so loud a one.</summary>
    private const int Neighbours = 5;
    private const float NeighboursCount = 15f;

    private Gist[]? _harmless;

    /// <summary>Tells distress from chat where no phrase does.</summary>
    public Scale Distress { get; set; } = new();

    /// <summary>Messages of distress, and harmless ones that look alike.</summary>
    public Gist[] Heavy { get; set; } = [];

    public Gist[] Light { get; set; } = [];

    /// <summary>The topics of which she jokes. Their examples are harmless, too.</summary>
    public List<string> Playful { get; set; } = [];

    /// <summary>By topic, the messages that it answers.</summary>
    public Dictionary<string, Gist[]> Examples { get; set; } = [];

    /// <summary>By topic, what tells this kind of message from the others.</summary>
    public Dictionary<string, Scale> Kinds { get; set; } = [];

    /// <summary>How heavy a message is, from 0 to 1.</summary>
    public float WeightOf(Utterance message) =>
        Scale.Share(Distress.Feel(message) + (NeighboursCount * (Nearness(message.Gist, Heavy) - Nearness(message.Gist, Harmless))));

    private Gist[] Harmless => _harmless ??= [.. Light, .. Playful.SelectMany(topic => Examples[topic])];

    private static float Nearness(Gist message, Gist[] examples) =>
        examples.Length == 0 ? 0f : Array.ConvertAll(examples, message.Nearness).OrderDescending().Take(Neighbours).Average();
}
