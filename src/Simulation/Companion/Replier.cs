using Game.Companion.Wire;

namespace Simulation.Companion;

/// <summary>A reply, with its placeholders filled.</summary>
public sealed record Answer(Topic Topic, Reply Reply, string Text);

/// <summary>
/// Chooses her answer to one message: from the best topic that fits, a reply that is true on the player's day and new in this
/// conversation. The same request always gets the same answer.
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

        var topics = Ranked(message, forgiving: false);
        if (topics is [] or [{ Rank: < Understood }, ..])
        {
            topics = Ranked(message, forgiving: true);
        }

        // Having said all about what was asked, she says so rather than answer something far less to the point.
        var best = topics.FirstOrDefault();
        var near = topics.Where(topic => topic.Rank >= Understood && topic.Rank * 2 > best?.Rank);
        var saidAll = best?.Rank >= Understood ? book.Topics.Where(topic => topic.Name == ReplyBook.SaidAllTopic) : [];
        return near.Concat(saidAll).Concat(topics).Select(topic => Fresh(topic, message)).FirstOrDefault(answer => answer is not null)
            ?? (best is null ? null : LongestAgo(Possible(best, message)));
    }

    private Utterance Hear(string text) => new(text[..Math.Min(text.Length, LongestMessage)], book.Spellings);

    private List<Topic> Ranked(Utterance message, bool forgiving)
    {
        var last = _herLines.LastOrDefault() ?? "";
        var previous = book.Topics.Find(topic => topic.Replies.Exists(reply => Situation.WasMadeFrom(last, reply.Text)))?.Name ?? "";
        return
        [
            .. from topic in book.Topics
               where topic.Follows is [] || topic.Follows.Contains(previous)
               let explained = Explained(topic, message, forgiving)
               where explained >= 0 && Possible(topic, message).Any()
               orderby topic.Rank descending, explained descending
               select topic,
        ];
    }

    /// <summary>−1 when the topic doesn't fit.</summary>
    private static int Explained(Topic topic, Utterance message, bool forgiving)
    {
        var found = topic.Hears.ConvertAll(phrases => phrases.Max(phrase => Phrase.Find(phrase, message, forgiving)));
        return found is [] || found.Contains(-1) || topic.Unless.Exists(phrase => Phrase.Find(phrase, message) >= 0) ? -1 : found.Sum();
    }

    /// <summary>"Do you trust him?" is about the man whom the player has named last, unless it names somebody itself.</summary>
    private void ResolvePronoun(Utterance message)
    {
        var people = book.Topics.FindAll(topic => topic.Pronouns.Count > 0);
        if (people.Exists(person => Explained(person, message, forgiving: false) >= 0))
        {
            return;
        }

        var earlier = request.History.Where(turn => turn.Role == "user").Reverse().Take(PronounReach).Select(turn => Hear(turn.Text));
        var meant = earlier
            .SelectMany(line => people.Where(person => Explained(person, line, forgiving: false) >= 0))
            .FirstOrDefault(person => person.Pronouns.Exists(message.Words.Contains));
        if (meant is not null)
        {
            var at = message.Words.FindIndex(meant.Pronouns.Contains);
            message.Words.RemoveAt(at);
            message.Words.InsertRange(at, meant.Hears[0][0].Split(' '));
        }
    }

    private IEnumerable<Answer> Possible(Topic topic, Utterance message) =>
        from reply in topic.Replies
        where reply.FitsDay(request.Chapter) && reply.Tags.TrueForAll(message.Tags.Contains)
        let text = _situation.Fill(reply.Text)
        where text is not null
        select new Answer(topic, reply, text);

    /// <summary>In the author's order, so the best reply is written first.</summary>
    private Answer? Fresh(Topic topic, Utterance message) =>
        Possible(topic, message)
            .Where(answer => !_herLines.Any(line => Situation.WasMadeFrom(line, answer.Reply.Text)))
            .MinBy(answer => topic.Repeats ? 0 : heardBefore.IndexOf(answer.Reply.Id))
        ?? (topic.Repeats ? LongestAgo(Possible(topic, message)) : null);

    private Answer? LongestAgo(IEnumerable<Answer> answers) => answers.MinBy(answer => Array.LastIndexOf(_herLines, answer.Text));
}
