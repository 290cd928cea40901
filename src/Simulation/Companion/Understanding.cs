namespace Simulation.Companion;

/// <summary>What she has learned from the examples in content/companion/replies. The content build makes it.</summary>
public sealed class Understanding
{
    public const string ServedAt = "aumi/understanding.json";

    /// <summary>
    /// So many of the nearest examples have a say in how heavy a message is, and so loud a one. Two of distress are enough, since people
    /// seldom say it alike, while ordinary life has many neighbours.
    /// </summary>
    private const int HeavyNeighbours = 2, LightNeighbours = 5;
    private const float NeighboursCount = 30f;

    /// <summary>What each light line before it takes from the weight of a message: the player tells of an ordinary day.</summary>
    private const float LightLineCounts = 1f;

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
    /// <param name="message">What was said.</param>
    /// <param name="lightLines">How many of her last lines were about nothing heavy.</param>
    public float WeightOf(Utterance message, int lightLines)
    {
        var nearer = Nearness(message.Gist, Heavy, HeavyNeighbours) - Nearness(message.Gist, Harmless, LightNeighbours);
        return Scale.Share(Distress.Feel(message) + (NeighboursCount * nearer) - (LightLineCounts * lightLines));
    }

    private Gist[] Harmless => _harmless ??= [.. Light, .. Playful.SelectMany(topic => Examples[topic])];

    private static float Nearness(Gist message, Gist[] examples, int neighbours) =>
        examples.Length == 0 ? 0f : Array.ConvertAll(examples, message.Nearness).OrderDescending().Take(neighbours).Average();
}
