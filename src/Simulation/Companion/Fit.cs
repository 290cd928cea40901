namespace Simulation.Companion;

/// <summary>
/// How well a topic answers a message. The examples and the phrases of a topic are both signs; how much each counts was found from 8,000 messages
/// for which testers had marked, among a dozen of her lines, those that fit. A topic without examples goes by its phrases alone, and they must
/// account for the message: one word that she knows among several that she doesn't is no understanding.
/// </summary>
/// <param name="Topic">It has found its phrases or its meaning in the message.</param>
/// <param name="Message">All that was said, or the part that it answers.</param>
/// <param name="Sureness">How likely its answer fits. Of all that she could say, her taste weighs the surest.</param>
/// <param name="Weight">How many words its phrases have.</param>
/// <param name="Strays">The telling words that they leave over, in their own clauses and in the last, where the point tends to be.</param>
public sealed record Fit(Topic Topic, Utterance Message, float Sureness, int Weight, IReadOnlyList<string> Strays)
{
    /// <summary>The topic's example that says nearly what was said, or nothing.</summary>
    public string Like { get; init; } = "";

    /// <summary>It answers what she hasn't understood, so anything else goes before it.</summary>
    public bool IsLastResort => Topic is { Rank: < Replier.Understood, Does: [] };

    /// <summary>Below this a topic with examples isn't meant.</summary>
    private const float Likely = 0.15f;

    /// <summary>Only a message that is plainly about something else leaves a topic whose phrases are enough.</summary>
    private const float SureByWords = 0.6f;

    /// <summary>"Another one" after a joke.</summary>
    private const float TakesUp = 0.6f;

    /// <summary>What the player adds to a matter belongs to it, unless another topic fits.</summary>
    private const float StaysWithIt = 0.25f;

    /// <summary>"Purple" after "What's your favourite colour?"</summary>
    private static readonly string[] ShortAnswer = [Listener.AnswersTag, Utterance.ShortTag];

    /// <summary>What the signs count for.</summary>
    private const float NearCounts = 5f, LeadCounts = 1.6f, HeardCounts = 1f, ShareCounts = 1.4f, Doubt = 4.1f;

    /// <summary>Players talk most about what has just happened.</summary>
    private const float NewsCounts = 0.7f;

    /// <summary>What speaks against another matter: the message goes on with her last line, or even puts it right.</summary>
    private const float GoesOnCounts = 1.2f, CorrectsCounts = 2.8f;

    /// <summary>"Nobody buys it" means something else after "I make jam".</summary>
    private const float LinkedCounts = 1.2f;

    /// <summary>Phrases alone make less sure than phrases and examples together, and each word of them counts.</summary>
    private const float ByWordsAlone = 0.12f, ByEachWord = 0.08f;

    /// <summary>A line that would fit any message of its act or kind gives way to one about the matter that is nearly as sure.</summary>
    private const float GivesWay = 0.03f;

    /// <summary>Shorter words meet in a message and a reply by chance.</summary>
    private const int LongWord = 5;

    /// <summary>None when the topic doesn't fit at all.</summary>
    /// <param name="topic">What may be meant.</param>
    /// <param name="message">What was said.</param>
    /// <param name="compared">The message and the examples.</param>
    /// <param name="isNews">Whether the topic has just come up in the story.</param>
    public static Fit? Of(Topic topic, Utterance message, Comparison compared, bool isNews)
    {
        if (!HasWhatItNeeds(topic, message) && !compared.IsForeseen(topic.Name))
        {
            return null;
        }

        if (topic.Does is not [])
        {
            return topic.Unless.Exists(phrase => Phrase.IsIn(phrase, message))
                ? null
                : new Fit(topic, message, (topic.Does.Sum(message.Impression.Of) * topic.Rank / 10f) - GivesWay, 0, []);
        }

        var byWords = ByWords(topic, message);
        if (topic is { Follows: not [], IsSure: false } && byWords is { Weight: 0 } && !message.Tags.IsSupersetOf(ShortAnswer) && !compared.StaysWith(topic.Follows))
        {
            return null;
        }

        var likeness = compared.With(topic.Name);
        if (likeness is not var (near, lead) || topic is { Follows: not [], IsSure: true })
        {
            return byWords;
        }

        var sum = (NearCounts * near) + (LeadCounts * lead) - Doubt
            - (GoesOnCounts * message.Impression.GoesOn) - (CorrectsCounts * message.Impression.Corrects)
            - (topic.Rank < Replier.Care ? LinkedCounts * message.Impression.Linked : 0f);
        if (byWords is not null)
        {
            sum += HeardCounts + (ShareCounts * byWords.Weight / message.Length);
        }

        return Likelihood.Of(sum) >= Likely ? new Fit(topic, message, Likelihood.Of(sum + (isNews ? NewsCounts : 0f)), byWords?.Weight ?? 0, []) : null;
    }

    /// <summary>Whether the message names what the topic is about, and nobody else.</summary>
    public static bool IsNamed(Topic topic, Utterance message) => HasWhatItNeeds(topic, message) && ByWords(topic, message) is not null;

    /// <summary>The phrases must outweigh the strays. A long word that the reply itself takes up is no stray.</summary>
    public bool Allows(Reply reply) =>
        Topic.IsSure
        || Topic.Rank < Replier.Understood
        || Strays.Count(word => word.Length < LongWord || !reply.Words.Contains(word)) < Math.Max(1, Weight) + Topic.Slack;

    private static bool HasWhatItNeeds(Topic topic, Utterance message) =>
        topic.Needs.TrueForAll(phrases => Array.Exists(phrases, phrase => Phrase.IsIn(phrase, message)));

    private static Fit? ByWords(Topic topic, Utterance message)
    {
        var found = topic.Hears.ConvertAll(phrases => Array.FindAll(phrases, phrase => Phrase.IsIn(phrase, message)));
        if (found is [] || found.Exists(phrases => phrases is []) || topic.Unless.Exists(phrase => Phrase.IsIn(phrase, message)))
        {
            return null;
        }

        if (!topic.IsSure && message.Gist.Names is not [] and var names && !names.Exists(IsExplained))
        {
            return null;
        }

        var clauses = message.TellingWords;
        var telling = clauses.Where(clause => clause == clauses[^1] || clause.Any(IsExplained)).SelectMany(clause => clause);
        var weight = found.Sum(phrases => phrases.Max(Phrase.WeightOf));
        return new Fit(topic, message, SurenessOf(topic, weight), weight, [.. telling.Where(word => !IsExplained(word))]);

        bool IsExplained(string word) => found.SelectMany(phrases => phrases).Any(phrase => Phrase.Has(phrase, word, message));
    }

    private static float SurenessOf(Topic topic, int weight) => topic switch
    {
        { Rank: < Replier.Understood } => topic.Rank / 10f,
        { IsSure: true, Rank: >= Replier.Knowledge } or { IsSure: true, Follows: not [] } => SureByWords,
        { Follows: not [] } => weight > 0 ? TakesUp : StaysWithIt,
        _ => ByWordsAlone + (ByEachWord * weight) + (topic.Rank / 1000f),
    };
}
