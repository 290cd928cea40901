namespace Simulation.Companion;

/// <summary>
/// What her last reply leads to. Many messages go on with what she has just said, and only its author could know what fits then: an answer
/// for the likeliest messages, each known by its examples, and one for whatever else is said to it.
/// </summary>
/// <param name="Topic">That of her last reply.</param>
/// <param name="Reply">What she says now.</param>
/// <param name="Sureness">As a topic's; see <see cref="Fit"/>.</param>
/// <param name="Like">Its example that says nearly what was said, or nothing.</param>
public sealed record Continuation(Topic Topic, Reply Reply, float Sureness, string Like)
{
    /// <summary>Stands among the examples for any question.</summary>
    private const string AnyQuestion = "?";

    /// <summary>What the signs count for; see <see cref="Fit"/>.</summary>
    private const float LikenessCounts = 5.5f, InCommonCounts = 1.5f, GoesOnCounts = 1f, Doubt = 4.3f;

    /// <summary>The same for what answers any message.</summary>
    private const float WhateverInCommonCounts = 1.4f, WhateverGoesOnCounts = 2f, WhateverDoubt = 2.1f;

    /// <summary>So like an example is only a message that says the very same, and its author had just this moment in mind.</summary>
    private const float Same = 0.97f;

    /// <summary>With less in common with her last line, the player has moved on. A few words have little in common with anything.</summary>
    private const float InCommon = 0.2f, FewInCommon = 0.1f;

    private const int FewWords = 3;

    /// <summary>The surest first.</summary>
    public static IEnumerable<Continuation> Of(string herLast, Utterance message, Mind mind)
    {
        if (message.Tags.Contains(Utterance.StrangeTag) || mind.Book.WhereFrom(herLast) is not var (topic, reply))
        {
            return [];
        }

        var inCommon = message.Gist.Nearness(mind.Hear(herLast).Gist);
        return reply.Next
            .ConvertAll(next => Weigh(next, topic, inCommon, message, mind))
            .FindAll(next => next.Sureness > 0f)
            .OrderByDescending(next => next.Sureness);
    }

    private static Continuation Weigh(Reply next, Topic topic, float inCommon, Utterance message, Mind mind)
    {
        if (next.Likes is [] or [AnyQuestion])
        {
            var isFor = message.Tags.Contains(Utterance.AsksTag) == next.Likes is [AnyQuestion];
            var sureness = isFor && inCommon > (message.Length > FewWords ? InCommon : FewInCommon)
                ? Likelihood.Of((WhateverInCommonCounts * inCommon) + (WhateverGoesOnCounts * message.Impression.GoesOn) - WhateverDoubt)
                : 0f;
            return new(topic, next, sureness, "");
        }

        var (like, likeness) = next.Likes
            .Select(like => (like, Likeness: LikenessOf(mind.Hear(like).Gist)))
            .MaxBy(found => found.Likeness);
        var sure = likeness > Same ? 1f : Likelihood.Of((LikenessCounts * likeness) + (InCommonCounts * inCommon) + (GoesOnCounts * message.Impression.GoesOn) - Doubt);
        return new(topic, next, sure, like);

        float LikenessOf(Gist example) => Math.Max(Likeness(message.Gist, example), Likeness(message.AsSaid, example));
    }

    private static float Likeness(Gist message, Gist example) => message.Nearness(example) - message.Difference(example);
}
