namespace Simulation.Companion;

/// <summary>How well a topic accounts for a message. One word that she knows among several that she doesn't is no understanding.</summary>
/// <param name="Topic">It has found its phrases in the message.</param>
/// <param name="Weight">How many words those phrases have.</param>
/// <param name="Strays">The telling words that they leave over, in their own clauses and in the last, where the point tends to be.</param>
public sealed record Fit(Topic Topic, int Weight, IReadOnlyList<string> Strays)
{
    /// <summary>Shorter words meet in a message and a reply by chance.</summary>
    private const int LongWord = 5;

    /// <summary>None when the topic doesn't fit at all.</summary>
    public static Fit? Of(Topic topic, Utterance message)
    {
        var found = topic.Hears.ConvertAll(phrases => Array.FindAll(phrases, phrase => Phrase.IsIn(phrase, message)));
        if (found is [] || found.Exists(phrases => phrases is []) || topic.Unless.Exists(phrase => Phrase.IsIn(phrase, message)))
        {
            return null;
        }

        var clauses = message.TellingWords;
        var telling = clauses.Where(clause => clause == clauses[^1] || clause.Any(IsExplained)).SelectMany(clause => clause);
        return new Fit(topic, found.Sum(phrases => phrases.Max(Phrase.WeightOf)), [.. telling.Where(word => !IsExplained(word))]);

        bool IsExplained(string word) => found.SelectMany(phrases => phrases).Any(phrase => Phrase.Has(phrase, word, message));
    }

    /// <summary>The phrases must outweigh the strays. A long word that the reply itself takes up is no stray.</summary>
    public bool Allows(Reply reply) =>
        Topic.IsSure
        || Topic.Rank < Replier.Understood
        || Strays.Count(word => word.Length < LongWord || !reply.Words.Contains(word)) < Math.Max(1, Weight) + Topic.Slack;
}
