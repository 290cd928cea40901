namespace Simulation.Companion;

/// <summary>
/// How well a topic answers a message. A message that is like one of the topic's examples is understood as a whole. Without examples, its
/// phrases must account for the message: one word that she knows among several that she doesn't is no understanding.
/// </summary>
/// <param name="Topic">It has found its phrases or its meaning in the message.</param>
/// <param name="Sureness">From 0 to about 1. Of the topics that fit, the surest answers.</param>
/// <param name="Weight">How many words its phrases have.</param>
/// <param name="Strays">The telling words that they leave over, in their own clauses and in the last, where the point tends to be.</param>
public sealed record Fit(Topic Topic, float Sureness, int Weight, IReadOnlyList<string> Strays)
{
    /// <summary>From here on a message means what the example does.</summary>
    private const float Alike = 0.64f;

    /// <summary>Only a message that is plainly about something else leaves a topic which goes on with the last.</summary>
    private const float GoesOn = 0.9f;

    /// <summary>What it adds when the topic's phrases are there, too.</summary>
    private const float Vouched = 0.1f;

    /// <summary>Shorter words meet in a message and a reply by chance.</summary>
    private const int LongWord = 5;

    /// <summary>None when the topic doesn't fit at all.</summary>
    public static Fit? Of(Topic topic, Utterance message, Understanding learned)
    {
        if (topic.Needs.Exists(phrases => !Array.Exists(phrases, phrase => Phrase.IsIn(phrase, message))))
        {
            return null;
        }

        if (learned.Kinds.GetValueOrDefault(topic.Name) is { } kind)
        {
            return topic.Unless.Exists(phrase => Phrase.IsIn(phrase, message)) ? null : new Fit(topic, kind.Weigh(message), 0, []);
        }

        var byWords = ByWords(topic, message);
        if (!learned.Examples.TryGetValue(topic.Name, out var examples))
        {
            return byWords;
        }

        var likeness = examples.Max(message.Gist.Likeness) + (byWords is null ? 0f : Vouched);
        likeness = byWords is { Strays: [] } && byWords.Weight * 2 >= message.Length ? Math.Max(likeness, Alike) : likeness;
        return likeness >= Alike ? new Fit(topic, likeness, byWords?.Weight ?? 0, []) : null;
    }

    /// <summary>The phrases must outweigh the strays. A long word that the reply itself takes up is no stray.</summary>
    public bool Allows(Reply reply) =>
        Topic.IsSure
        || Topic.Rank < Replier.Understood
        || Strays.Count(word => word.Length < LongWord || !reply.Words.Contains(word)) < Math.Max(1, Weight) + Topic.Slack;

    private static Fit? ByWords(Topic topic, Utterance message)
    {
        var found = topic.Hears.ConvertAll(phrases => Array.FindAll(phrases, phrase => Phrase.IsIn(phrase, message)));
        if (found is [] || found.Exists(phrases => phrases is []) || topic.Unless.Exists(phrase => Phrase.IsIn(phrase, message)))
        {
            return null;
        }

        if (message.Gist.Names is not [] and var names && !names.Exists(IsExplained))
        {
            return null;
        }

        var clauses = message.TellingWords;
        var telling = clauses.Where(clause => clause == clauses[^1] || clause.Any(IsExplained)).SelectMany(clause => clause);
        return new Fit(topic, SurenessOf(topic), found.Sum(phrases => phrases.Max(Phrase.WeightOf)), [.. telling.Where(word => !IsExplained(word))]);

        bool IsExplained(string word) => found.SelectMany(phrases => phrases).Any(phrase => Phrase.Has(phrase, word, message));
    }

    private static float SurenessOf(Topic topic) => topic switch
    {
        { Rank: < Replier.Understood } => topic.Rank / 10f,
        { Follows: not [], IsSure: true } => GoesOn,
        _ => Alike + (topic.Rank / 1000f),
    };
}
