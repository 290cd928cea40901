using Game.Companion.Wire;

namespace Simulation.Companion;

/// <summary>A reply, with its placeholders filled.</summary>
public sealed record Answer(Topic Topic, Reply Reply, string Text);

/// <summary>
/// Chooses her answer to one message: from the best topic that accounts for it, a reply that is true on the player's day and new in
/// this conversation. The same request always gets the same answer.
/// </summary>
/// <param name="book">What she can say.</param>
/// <param name="request">The message and what came before it.</param>
/// <param name="heardBefore">The replies of earlier conversations by id, oldest first. They are her last choice.</param>
public sealed class Replier(ReplyBook book, AumiChatRequest request, IList<string> heardBefore)
{
    /// <summary>From this rank up, a topic has understood something.</summary>
    public const int Understood = 10;

    private const int LongestMessage = 400;

    /// <summary>How many of the player's messages a "he" or "she" reaches back.</summary>
    private const int PronounReach = 3;

    private readonly Situation _situation = new(request);
    private readonly string[] _herLines = [.. request.History.Where(turn => turn.Role == "assistant").Select(turn => turn.Text)];

    public Answer? Choose()
    {
        var message = Hear(request.Message);
        message.Tags.Add($"#{request.TimeOfDay}");
        message.Tags.Add($"#{request.Language}");
        if (_situation.Introduces)
        {
            message.Tags.Add(Situation.NameTag);
        }

        ResolvePronoun(message);

        var fits = Ranked(message);
        if (fits is [] or [{ Topic.Rank: < Understood }, ..])
        {
            message.Slips.UnionWith(message.Words.Where(word => !book.Knows(word)));
            fits = Ranked(message);
        }

        // Having said all about what was asked, she says so rather than answer something far less to the point.
        var best = fits.FirstOrDefault();
        var near = fits.Where(fit => fit.Topic.Rank >= Understood && fit.Topic.Rank * 2 > best?.Topic.Rank);
        Fit[] saidAll = best?.Topic.Rank >= Understood && book.Find(ReplyBook.SaidAllTopic) is { } topic ? [new(topic, 0, [])] : [];
        return near.Concat(saidAll).Concat(fits).Select(fit => Fresh(fit, message)).FirstOrDefault(answer => answer is not null)
            ?? (best is null ? null : LongestAgo(Possible(best, message)));
    }

    private Utterance Hear(string text) => new(text[..Math.Min(text.Length, LongestMessage)], book);

    private List<Fit> Ranked(Utterance message)
    {
        var last = _herLines.LastOrDefault() ?? "";
        var previous = book.Topics.Find(topic => topic.Replies.Exists(reply => Situation.WasMadeFrom(last, reply.Text)))?.Name ?? "";
        return
        [
            .. from topic in book.Topics
               where topic.Follows is [] || topic.Follows.Contains(previous)
               let fit = Fit.Of(topic, message)
               where fit is not null && Possible(fit, message).Any()
               orderby topic.Rank descending, fit.Weight descending
               select fit,
        ];
    }

    /// <summary>"Do you trust him?" is about the man whom the player has named last, unless it has a subject of its own.</summary>
    private void ResolvePronoun(Utterance message)
    {
        var people = book.Topics.FindAll(topic => topic.Pronouns.Count > 0);
        if (message.Words is [_, "my", ..] || people.Exists(person => Fit.Of(person, message) is not null))
        {
            return;
        }

        var earlier = request.History.Where(turn => turn.Role == "user").Reverse().Take(PronounReach).Select(turn => Hear(turn.Text));
        var meant = earlier
            .SelectMany(line => people.Where(person => Fit.Of(person, line) is not null))
            .FirstOrDefault(person => person.Pronouns.Exists(message.Words.Contains));
        if (meant is not null)
        {
            var at = message.Words.FindIndex(meant.Pronouns.Contains);
            message.Words.RemoveAt(at);
            message.Words.InsertRange(at, meant.Hears[0][0].Split(' '));
        }
    }

    private IEnumerable<Answer> Possible(Fit fit, Utterance message) =>
        from reply in fit.Topic.Replies
        where reply.FitsDay(request.Chapter) && reply.Tags.TrueForAll(message.Tags.Contains) && fit.Allows(reply)
        let text = _situation.Fill(reply.Text)
        where text is not null
        select new Answer(fit.Topic, reply, text);

    /// <summary>In the author's order, so the best reply is written first.</summary>
    private Answer? Fresh(Fit fit, Utterance message) =>
        Possible(fit, message)
            .Where(answer => !_herLines.Any(line => Situation.WasMadeFrom(line, answer.Reply.Text)))
            .MinBy(answer => fit.Topic.Repeats ? 0 : heardBefore.IndexOf(answer.Reply.Id))
        ?? (fit.Topic.Repeats ? LongestAgo(Possible(fit, message)) : null);

    private Answer? LongestAgo(IEnumerable<Answer> answers) => answers.MinBy(answer => Array.LastIndexOf(_herLines, answer.Text));
}
