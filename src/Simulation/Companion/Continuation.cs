namespace Simulation.Companion;

/// <summary>
/// What her last reply leads to. Many messages go on with what she has just said, and only its author could know what fits then: an answer
/// for the likeliest messages, each known by its examples, and one for whatever else is said to it.
/// </summary>
/// <param name="Topic">That of her last reply.</param>
/// <param name="Reply">What she says now.</param>
/// <param name="Sureness">As a topic's; see <see cref="Fit"/>.</param>
public sealed record Continuation(Topic Topic, Reply Reply, float Sureness)
{
    /// <summary>Stands among the examples for any question.</summary>
    private const string AnyQuestion = "?";

    /// <summary>
    /// How like its example a message must be, and how fast she grows surer beyond that. There are only a few examples to choose from, so a
    /// looser likeness than a topic's is enough. Both were found by having people judge her answers, as good as a topic's at the same sureness.
    /// </summary>
    private const float Alike = 0.34f, LikenessCounts = 5.3f;

    /// <summary>What fits any message gives way to every topic that has understood this one.</summary>
    private const float Whatever = 0.1f;

    /// <summary>With less in common with her last line, the player has moved on.</summary>
    private const float InCommon = 0.1f;

    /// <summary>The surest first.</summary>
    public static IEnumerable<Continuation> Of(string herLast, Utterance message, Mind mind) =>
        mind.Book.WhereFrom(herLast) is var (topic, reply)
            ? reply.Next
                .ConvertAll(next => new Continuation(topic, next, SurenessOf(next, herLast, message, mind)))
                .FindAll(next => next.Sureness > 0f)
                .OrderByDescending(next => next.Sureness)
            : [];

    private static float SurenessOf(Reply next, string herLast, Utterance message, Mind mind)
    {
        if (next.Likes is [] or [AnyQuestion])
        {
            var isFor = message.Tags.Contains(Utterance.AsksTag) == next.Likes is [AnyQuestion];
            return isFor && !message.Tags.Contains(Utterance.StrangeTag) && message.Gist.Nearness(mind.Hear(herLast).Gist) > InCommon ? Whatever : 0f;
        }

        return LikenessCounts * (next.Likes.Max(like => Likeness(message.Gist, mind.Hear(like).Gist)) - Alike);
    }

    private static float Likeness(Gist message, Gist example) => message.Nearness(example) - message.Difference(example);
}
