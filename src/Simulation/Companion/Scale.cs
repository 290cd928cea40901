namespace Simulation.Companion;

/// <summary>
/// Feels how heavy a message is, by what it has in common with the authors' examples: its meaning, its words and their beginnings, and
/// pairs of neighbours. Nobody can list all words of distress, but "left", "since" and "the bed" have a sound together.
/// </summary>
public sealed class Scale
{
    private const int Rounds = 300;
    private const float Step = 3f, Momentum = 0.9f;

    /// <summary>Keeps a sign that is seen a few times from deciding alone.</summary>
    private const float Doubt = 1e-4f;

    /// <summary>The parts of a meaning are small numbers, and would be learned last.</summary>
    private const float MeaningCounts = 4f;

    /// <summary>What each sign adds. A sign below zero makes a message lighter.</summary>
    public Dictionary<string, float> Signs { get; set; } = [];

    /// <summary>The direction in which heavy meanings lie.</summary>
    public float[] Heaviness { get; set; } = new float[GistModel.Width];

    public float Start { get; set; }

    /// <summary>Finds what tells the heavy examples from the light ones. The same examples always give the same scale.</summary>
    public static Scale Learn(IReadOnlyList<Utterance> heavy, IReadOnlyList<Utterance> light)
    {
        var messages = heavy.Concat(light).ToList();
        var examples = messages.ConvertAll(SignsOf);
        var known = examples.SelectMany(signs => signs).CountBy(sign => sign).Where(sign => sign.Value > 1).Select(sign => sign.Key);
        var numbers = known.Index().ToDictionary(sign => sign.Item, sign => sign.Index);
        var found = examples.ConvertAll(signs => signs.Where(numbers.ContainsKey).Select(sign => numbers[sign]).ToArray());

        var weights = new float[numbers.Count];
        var (heaviness, start) = (new float[GistModel.Width], 0f);
        var (weightSpeeds, heavinessSpeeds, startSpeed) = (new float[weights.Length], new float[GistModel.Width], 0f);
        for (var round = 0; round < Rounds; round++)
        {
            Slow(weightSpeeds, weights);
            Slow(heavinessSpeeds, heaviness);
            startSpeed *= Momentum;
            for (var i = 0; i < found.Count; i++)
            {
                var length = LengthOf(found[i].Length);
                var felt = Share(((start + found[i].Sum(sign => weights[sign])) / length) + (MeaningCounts * GistModel.Dot(heaviness, messages[i].Gist.Direction)));
                var wrong = Step * (felt - (i < heavy.Count ? 1f : 0f)) / found.Count;
                startSpeed -= wrong / length;
                Array.ForEach(found[i], sign => weightSpeeds[sign] -= wrong / length);
                GistModel.Add(messages[i].Gist.Direction, -wrong * MeaningCounts, heavinessSpeeds);
            }

            start += startSpeed;
            Move(weights, weightSpeeds);
            Move(heaviness, heavinessSpeeds);
        }

        return new()
        {
            Start = start,
            Heaviness = heaviness,
            Signs = numbers.ToDictionary(sign => sign.Key, sign => MathF.Round(weights[sign.Value], 3)),
        };
    }

    /// <summary>From 0, light, to 1.</summary>
    public float Weigh(Utterance message) => Share(Feel(message));

    /// <summary>Below zero is light, above it heavy.</summary>
    public float Feel(Utterance message)
    {
        var known = SignsOf(message).Where(Signs.ContainsKey).ToList();
        return ((Start + known.Sum(sign => Signs[sign])) / LengthOf(known.Count)) + (MeaningCounts * GistModel.Dot(Heaviness, message.Gist.Direction));
    }

    /// <summary>From any number to one between 0 and 1.</summary>
    public static float Share(float sum) => 1f / (1f + MathF.Exp(-sum));

    private static void Slow(float[] speeds, float[] values)
    {
        for (var i = 0; i < speeds.Length; i++)
        {
            speeds[i] = (speeds[i] * Momentum) - (Step * Doubt * values[i]);
        }
    }

    private static void Move(float[] values, float[] speeds)
    {
        for (var i = 0; i < values.Length; i++)
        {
            values[i] += speeds[i];
        }
    }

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
