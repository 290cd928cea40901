namespace Simulation.Companion;

/// <summary>
/// Feels how heavy a message is, by what it has in common with the authors' examples: words, their beginnings, and pairs of neighbours.
/// Nobody can list all words of distress, but "left", "since" and "the bed" have a sound together.
/// </summary>
public sealed class Scale
{
    private const int Rounds = 500;
    private const float Step = 8f;

    /// <summary>Keeps a sign that is seen a few times from deciding alone.</summary>
    private const float Doubt = 1e-4f;

    /// <summary>What each sign adds. A sign below zero makes a message lighter.</summary>
    public Dictionary<string, float> Signs { get; set; } = [];

    public float Start { get; set; }

    /// <summary>Finds the signs that tell the heavy examples from the light ones. The same examples always give the same scale.</summary>
    public static Scale Learn(IReadOnlyList<Utterance> heavy, IReadOnlyList<Utterance> light)
    {
        var examples = heavy.Concat(light).Select(SignsOf).ToList();
        var known = examples.SelectMany(signs => signs).CountBy(sign => sign).Where(sign => sign.Value > 1).Select(sign => sign.Key);
        var numbers = known.Index().ToDictionary(sign => sign.Item, sign => sign.Index);
        var found = examples.ConvertAll(signs => signs.Where(numbers.ContainsKey).Select(sign => numbers[sign]).ToArray());

        var weights = new float[numbers.Count];
        var start = 0f;
        for (var round = 0; round < Rounds; round++)
        {
            var changes = weights.Select(weight => weight * Doubt).ToArray();
            var startChange = 0f;
            for (var i = 0; i < found.Count; i++)
            {
                var length = LengthOf(found[i].Length);
                var felt = Share((start + found[i].Sum(sign => weights[sign])) / length);
                var wrong = (felt - (i < heavy.Count ? 1f : 0f)) / (length * found.Count);
                startChange += wrong;
                Array.ForEach(found[i], sign => changes[sign] += wrong);
            }

            start -= Step * startChange;
            for (var sign = 0; sign < weights.Length; sign++)
            {
                weights[sign] -= Step * changes[sign];
            }
        }

        return new() { Start = start, Signs = numbers.ToDictionary(sign => sign.Key, sign => MathF.Round(weights[sign.Value], 3)) };
    }

    /// <summary>From 0, light, to 1.</summary>
    public float Weigh(Utterance message)
    {
        var known = SignsOf(message).Where(Signs.ContainsKey).ToList();
        return Share((Start + known.Sum(sign => Signs[sign])) / LengthOf(known.Count));
    }

    private static float Share(float sum) => 1f / (1f + MathF.Exp(-sum));

    /// <summary>So that a long message isn't heavy by its length.</summary>
    private static float LengthOf(int signs) => MathF.Sqrt(signs + 1f);

    private static HashSet<string> SignsOf(Utterance message)
    {
        var words = message.Words.FindAll(word => char.IsLetterOrDigit(word[0]));
        return
        [
            .. words,
            .. words.Select(word => word[..Math.Min(4, word.Length)] + "*"),
            .. words.Select(word => word[..Math.Min(5, word.Length)] + "**"),
            .. words.Zip(words.Skip(1), (first, second) => $"{first} {second}"),
            .. words.Zip(words.Skip(2), (first, third) => $"{first} .. {third}"),
        ];
    }
}
