using Game.Companion.Wire;

namespace Simulation.Companion;

/// <summary>A reply, with its placeholders filled.</summary>
public sealed record Answer(Topic Topic, Reply Reply, string Text);

/// <summary>
/// Chooses her answer to one message: from the best topic that accounts for it, a reply that is true on the player's day and new in
/// this conversation. The same request always gets the same answer.
/// </summary>
/// <param name="mind">What she can say and understand.</param>
/// <param name="request">The message and what came before it.</param>
/// <param name="heardBefore">The replies of earlier conversations by id, oldest first. They are her last choice.</param>
public sealed class Replier(Mind mind, AumiChatRequest request, IList<string> heardBefore)
{
    /// <summary>From this rank up, a topic has understood something.</summary>
    public const int Understood = 10;

    /// <summary>From this rank up, a topic answers distress. At the rank itself she only asks whether it is any.</summary>
    public const int Care = 88;

    /// <summary>What the player asks for by name ranks at least so high, and is given even after words of distress.</summary>
    private const int ByName = 49;

    /// <summary>From this rank up, a topic is about something, and may have more to say.</summary>
    private const int Knowledge = 40;

    /// <summary>How many of her answers after words of distress stay gentle.</summary>
    private const int GentleFor = 6;

    /// <summary>Her last line was a question, and the message is none.</summary>
    public const string AnswersTag = "#answers";

    /// <summary>A topic that is less sure by more than this answers something else.</summary>
    private const float Near = 0.1f;

    private const int LongestMessage = 400;

    /// <summary>A shorter one seldom carries a joke.</summary>
    private const int LongWord = 5;

    /// <summary>How many of the player's messages a "he" or "she" reaches back.</summary>
    private const int PronounReach = 3;

    private static readonly string[] GentleExpressions = ["warm", "concerned", "sad", "serious"];

    private readonly Situation _situation = new(request, Begin(request.Message), Echo.Of(new(Begin(request.Message), mind.Book)));
    private readonly string[] _herLines = [.. request.History.Where(turn => turn.Role == "assistant").Select(turn => turn.Text)];

    /// <summary>What her lines so far were made of: a second pigeon is the same joke.</summary>
    private readonly HashSet<string> _herProps =
    [
        .. from turn in request.History
           where turn.Role == "assistant"
           from prop in PropsOf(Utterance.Split(turn.Text, mind.Book.Spellings), mind.Book)
           select prop,
    ];

    /// <summary>Whether there were words of distress lately.</summary>
    private bool _isAfterDistress;

    public static bool IsGentle(Reply reply) => GentleExpressions.Contains(reply.Expression);

    public Answer? Choose()
    {
        _isAfterDistress = _herLines.TakeLast(GentleFor).Any(line => TopicOf(line)?.Rank > Care);

        var message = HearNow();
        ResolvePronoun(message);
        message.Gist = new(message, mind.Book, mind.Model);
        var fits = Understand(message);
        if (IsAboutHerLastLine(message, fits.FirstOrDefault()) && TopicOf(_herLines[^1]) is { Rank: >= Knowledge } last)
        {
            fits.Insert(0, new Fit(last, 0f, 0, []));
        }

        // Having said all about what was asked, she says so rather than answer something far less to the point.
        var best = fits.FirstOrDefault();
        var near = fits.Where(fit => fit.Topic.Rank >= Understood && fit.Sureness > best?.Sureness - Near);
        var isAsked = best?.Topic.Rank >= Understood && message.Tags.Contains(Utterance.AsksTag);
        Fit[] saidAll = isAsked && mind.Book.Find(ReplyBook.SaidAllTopic) is { } topic ? [new(topic, 0f, 0, [])] : [];
        return near.Concat(saidAll).Concat(fits).Select(fit => Fresh(fit, message)).FirstOrDefault(answer => answer is not null)
            ?? (best is null ? null : LongestAgo(Possible(best, message)));
    }

    /// <summary>A whole novel, pasted in, would take her seconds.</summary>
    private static string Begin(string text) => text[..Math.Min(text.Length, LongestMessage)];

    private Utterance Hear(string text) => new(Begin(text), mind.Book);

    /// <summary>"Who says it?" has no subject of its own.</summary>
    private bool IsAboutHerLastLine(Utterance message, Fit? best) => _herLines is not []
        && best is not { Topic.Rank: >= Understood }
        && message.Tags.Contains(Utterance.AsksTag)
        && message.Words.Exists(word => word is "it" or "that" or "this" or "they")
        && message.TellingWords.Sum(clause => clause.Length) <= 1;

    /// <summary>The new message, with what the request tells of its moment.</summary>
    private Utterance HearNow()
    {
        var message = Hear(request.Message);
        message.Tags.Add($"#{request.TimeOfDay}");
        message.Tags.Add($"#{request.Language}");
        if (_situation.Introduces)
        {
            message.Tags.Add(Situation.NameTag);
        }

        if (_herLines is [.., [.., '?']] && !message.Tags.Contains(Utterance.AsksTag))
        {
            message.Tags.Add(AnswersTag);
        }

        return message;
    }

    /// <summary>
    /// Distress comes first, and is heard through slips of the keyboard. For the rest, misspelt words count only when the others
    /// tell nothing.
    /// </summary>
    private List<Fit> Understand(Utterance message)
    {
        var grave = HearNow();
        grave.Gist = message.Gist;
        mind.SeeThroughSayings(grave);
        grave.Slips.UnionWith(Misspelt(grave));
        grave.Weigh(mind.Learned.Distress);
        message.Tags.UnionWith(grave.Tags);
        if (Ranked(grave, topic => topic.Rank >= Care && MayBeMeant(topic, grave)) is not [] and var distress)
        {
            return distress;
        }

        var fits = Ranked(message, IsWanted);
        if (fits is [] or [{ Topic.Rank: < Understood }, ..])
        {
            message.Slips.UnionWith(Misspelt(message));
            fits = Ranked(message, IsWanted);
        }

        return fits;

        // What may be heavy gets no guess at its kind: she only listens.
        bool IsWanted(Topic topic) =>
            topic.Rank < Care && !(message.Tags.Contains(Utterance.UnsureTag) && mind.Learned.Kinds.ContainsKey(topic.Name));
    }

    /// <summary>A phrase of distress may stand in a light message by chance: "hit by hail". What goes on with her last line may be light.</summary>
    private static bool MayBeMeant(Topic topic, Utterance message) =>
        topic.Follows is not [] || message.Tags.Contains(Utterance.NotLightTag) || message.Tags.Contains(Utterance.UnmistakableTag);

    private IEnumerable<string> Misspelt(Utterance message) =>
        message.Words.Where(word => char.IsLetter(word[0]) && !mind.Book.Knows(word));

    private Topic? TopicOf(string line) =>
        mind.Book.Topics.Find(topic => topic.Replies.Exists(reply => Situation.WasMadeFrom(line, reply.Text)));

    private List<Fit> Ranked(Utterance message, Func<Topic, bool> isWanted)
    {
        var previous = _herLines is [.., var last] ? TopicOf(last)?.Name ?? "" : "";
        return
        [
            .. from topic in mind.Book.Topics
               where isWanted(topic)
               where topic.Follows is [] || topic.Follows.Contains(previous)
               let fit = Fit.Of(topic, message, mind.Learned)
               where fit is not null && Possible(fit, message).Any()
               orderby topic.Rank >= Care ? topic.Rank : 0 descending, topic.Rank >= Understood descending, fit.Sureness descending, fit.Weight descending
               select fit,
        ];
    }

    /// <summary>"Do you trust him?" is about the man whom the player has named last, unless it has a subject of its own.</summary>
    private void ResolvePronoun(Utterance message)
    {
        var people = mind.Book.Topics.FindAll(topic => topic.Pronouns.Count > 0);
        if (message.Words is [_, "my", ..] || people.Exists(person => Fit.Of(person, message, mind.Learned) is not null))
        {
            return;
        }

        var earlier = request.History.Where(turn => turn.Role == "user").Reverse().Take(PronounReach).Select(turn => Hear(turn.Text));
        var meant = earlier
            .SelectMany(line => people.Where(person => Fit.Of(person, line, mind.Learned) is not null).OrderBy(person => person.Rank))
            .FirstOrDefault(person => person.Pronouns.Exists(message.Words.Contains));
        if (meant?.Rank >= Understood)
        {
            var at = message.Words.FindIndex(meant.Pronouns.Contains);
            message.Words.RemoveAt(at);
            message.Words.InsertRange(at, meant.Hears[0][0].Split(' '));
        }
    }

    /// <summary>Those that need a tag come first: they were written for this very message.</summary>
    private IEnumerable<Answer> Possible(Fit fit, Utterance message) =>
        from reply in fit.Topic.Replies
        orderby reply.Tags.Count descending
        where reply.FitsDay(request.Chapter) && reply.Tags.TrueForAll(message.Tags.Contains) && fit.Allows(reply)
        where MayJoke(fit.Topic, message) || IsGentle(reply)
        let text = _situation.Fill(reply.Text)
        where text is not null
        select new Answer(fit.Topic, reply, text);

    /// <summary>
    /// Never of something heavy, and sooner of what she has understood. After words of distress, only when the player asks for something.
    /// </summary>
    private bool MayJoke(Topic topic, Utterance message) =>
        !message.Tags.Contains(topic.Rank < Understood ? Utterance.UnsureTag : Utterance.BleakTag)
        && (!_isAfterDistress || topic.Rank >= ByName || message.Tags.Contains(Utterance.AsksTag));

    /// <summary>In the author's order, so the best reply is written first. What fits anything must also be a new joke.</summary>
    private Answer? Fresh(Fit fit, Utterance message) =>
        Possible(fit, message)
            .Where(answer => !_herLines.Any(line => Situation.WasMadeFrom(line, answer.Reply.Text)))
            .OrderBy(answer => fit.Topic.Repeats ? 0 : heardBefore.IndexOf(answer.Reply.Id))
            .ThenBy(answer => fit.Topic.Rank < Understood ? PropsOf(answer.Reply.Words, mind.Book).Count(_herProps.Contains) : 0)
            .FirstOrDefault()
        ?? (fit.Topic.Repeats ? LongestAgo(Possible(fit, message)) : null);

    /// <summary>The long words, by their beginnings, so that "pigeons" are a "pigeon".</summary>
    private static IEnumerable<string> PropsOf(IEnumerable<string> words, ReplyBook book) =>
        words.Where(word => word.Length >= LongWord && !book.SmallWords.Contains(word)).Select(word => word[..LongWord]);

    private Answer? LongestAgo(IEnumerable<Answer> answers) => answers.MinBy(answer => Array.LastIndexOf(_herLines, answer.Text));
}
