using Game.Companion.Wire;

namespace Simulation.Companion;

/// <summary>A reply, with its placeholders filled.</summary>
/// <param name="Topic">What she has understood.</param>
/// <param name="Reply">What she says to it.</param>
/// <param name="Text">All that she says.</param>
public sealed record Answer(Topic Topic, Reply Reply, string Text)
{
    /// <summary>The reply, with the greeting before or the good night after it.</summary>
    public IReadOnlyList<Reply> Spoken { get; init; } = [Reply];
}

/// <summary>
/// Chooses her answer to one message: of all that fits, what suits it best, is true on the player's day and new in this conversation.
/// The same request always gets the same answer.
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
    public const int Knowledge = 40;

    /// <summary>How many of her answers after words of distress stay gentle.</summary>
    public const int GentleFor = 6;

    /// <summary>What comes after these hardly ever suits, and each takes her some milliseconds.</summary>
    private const int MostTopics = 8, MostRemarks = 12, MostContinuations = 4, MostProposals = 14;

    /// <summary>What fits any message is like no example. So this counts instead, when she weighs whether to say that she has not understood.</summary>
    private const float Lost = 0.5f;

    /// <summary>One of them often suits better than the other.</summary>
    private const int WordingsOfRemark = 2;

    /// <summary>A whole novel, pasted in, would take her seconds.</summary>
    private const int LongestMessage = 400;

    /// <summary>So many words in a row are noticed when they come again.</summary>
    private const int Repetition = 5;

    /// <summary>A shorter one seldom carries a joke.</summary>
    private const int LongWord = 5;

    private static readonly string[] GentleExpressions = ["warm", "concerned", "sad", "serious"];

    private readonly Situation _situation = new(request, Begin(request.Message), mind.Book);
    private readonly string[] _herLines = [.. request.History.Where(turn => turn.Role == "assistant").Select(turn => mind.Book.WithoutAsides(turn.Text))];

    private readonly List<List<string>> _herWords =
        [.. request.History.Where(turn => turn.Role == "assistant").Select(turn => WordsOf(turn.Text, mind.Book))];

    /// <summary>Whether there were words of distress lately.</summary>
    private bool _isAfterDistress;

    /// <summary>What her lines so far were made of: a second pigeon is the same joke.</summary>
    private HashSet<string> HerProps => field ??= [.. _herWords.SelectMany(words => PropsOf(words, mind.Book))];

    private HashSet<string> HerPhrases => field ??= [.. _herWords.SelectMany(PhrasesOf)];

    /// <summary>What she could have said, the most suitable first.</summary>
    public IReadOnlyList<Proposal> Weighed { get; private set; } = [];

    public static bool IsGentle(Reply reply) => GentleExpressions.Contains(reply.Expression);

    public Answer? Choose()
    {
        var wasHeavy = new Lazy<bool>(() => mind.WasHeavy(request.History));
        _isAfterDistress = _herLines.TakeLast(GentleFor).Any(line => mind.Book.TopicOf(line)?.Rank > Care) && wasHeavy.Value;

        var text = Begin(request.Message);
        var (whole, _, fits, asides) = new Listener(mind, request, wasHeavy, fit => Possible(fit).Any(), fit => Fresh(fit).Any()).Listen(text);
        var answer = fits is [{ Topic.Rank: >= Care }, ..] ? null : MostSuitable(Proposals(whole, fits));
        answer ??= fits.SelectMany(fit => Fresh(fit).Take(1)).FirstOrDefault();
        answer ??= fits is [var best, ..] ? LongestAgo(Possible(best)) : null;
        return answer is null ? null : WithAsides(answer, asides);
    }

    /// <summary>The surest things that she could say: to the matter, to the kind of thing that was told, and what her last line leads to.</summary>
    private List<Proposal> Proposals(Utterance whole, List<Fit> fits)
    {
        var continuations = _herLines is [.., var last] ? Continuation.Of(last, whole, mind) : [];
        List<Proposal> proposals =
        [
            .. From(fits.Where(fit => !fit.IsLastResort && fit.Topic.Does is [])).Take(MostTopics)
                .Concat(From(fits.Where(fit => fit.Topic.Does is not [])).Take(MostRemarks))
                .Concat(continuations.Where(IsNew).Take(MostContinuations).Select(next => new Proposal(new(next.Topic, next.Reply, next.Reply.Text), next.Sureness, next.Like)))
                .OrderByDescending(proposal => proposal.Sureness)
                .DistinctBy(proposal => proposal.Answer.Text)
                .Take(MostProposals),
        ];

        // She may also say that she hasn't understood, unless something was written for messages that nothing else fits. The surest stands first.
        return proposals is not [] && fits.FindAll(fit => fit.IsLastResort) is [{ Topic.Rank: 0 }, ..] and [.., var lost]
            ? [.. proposals, .. From([lost]).Select(proposal => proposal with { Sureness = Lost, Meant = "" })]
            : proposals;

        IEnumerable<Proposal> From(IEnumerable<Fit> fits) =>
            from fit in fits
            from answer in Fresh(fit).Take(fit.Topic.Does is [] ? 1 : WordingsOfRemark)
            select new Proposal(answer, fit.Sureness, fit.Topic.Does is [var kind, ..] ? mind.Taste.MeaningOf(kind) : fit.Like);

        bool IsNew(Continuation next) =>
            next.Reply.FitsDay(request.Chapter) && !_herLines.Contains(next.Reply.Text) && !Repeats(next.Reply) && (MayJoke(next.Topic, whole) || IsGentle(next.Reply));
    }

    /// <summary>By likeness and by taste, unless an author had foreseen this very message.</summary>
    private Answer? MostSuitable(List<Proposal> proposals)
    {
        Weighed = proposals is [] or [{ Sureness: >= 1f }, ..] ? proposals : Weigh(proposals);
        return Weighed is [var best, ..] ? best.Answer : null;
    }

    private List<Proposal> Weigh(List<Proposal> proposals)
    {
        var taste = mind.Taste.After(Situation.LastSaid("user", request.History), Situation.LastSaid("assistant", request.History), Begin(request.Message));
        return
        [
            .. from weighed in proposals.AsParallel().AsOrdered().Select(proposal => (Proposal: proposal, Signs: SignsFor(proposal))).AsSequential()
               orderby weighed.Signs descending
               select weighed.Proposal,
        ];

        float SignsFor(Proposal proposal) => Likelihood.SignsOf(proposal.Sureness) + taste(proposal.Meant, proposal.Answer.Reply.Text);
    }

    private static string Begin(string text) => text[..Math.Min(text.Length, LongestMessage)];

    /// <summary>Greetings come before the answer, and farewells after it. Each is said once.</summary>
    private Answer WithAsides(Answer answer, IReadOnlyList<Topic> asides)
    {
        var spoken = new Utterance(answer.Text, mind.Book);
        var said = asides
            .Where(aside => !aside.NotBeside.Contains(answer.Topic.Name) && !aside.Hears[0].Any(phrase => Phrase.IsIn(phrase, spoken)))
            .Select(aside => (aside.IsFarewell, Reply: aside.Replies.Find(reply => !request.History.Any(turn => turn.Text.Contains(reply.Text, StringComparison.Ordinal)))))
            .Where(aside => aside.Reply is not null)
            .ToLookup(aside => aside.IsFarewell, aside => aside.Reply!);
        var (before, after) = (said[false].Take(1).ToList(), said[true].Take(1).ToList());
        return answer with
        {
            Text = string.Join(' ', [.. before.Select(reply => reply.Text), answer.Text, .. after.Select(reply => reply.Text)]),
            Spoken = [.. before, answer.Reply, .. after],
        };
    }

    /// <summary>Those that need a tag come first: they were written for this very message.</summary>
    private IEnumerable<Answer> Possible(Fit fit) =>
        from reply in fit.Topic.Replies
        orderby reply.Tags.Count descending
        where reply.FitsDay(request.Chapter) && reply.Tags.TrueForAll(fit.Message.Tags.Contains) && fit.Allows(reply)
        where MayJoke(fit.Topic, fit.Message) || IsGentle(reply)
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
    private IEnumerable<Answer> Fresh(Fit fit)
    {
        var possible = Possible(fit).ToList();
        var isNew = possible.FindAll(answer => !_herLines.Any(line => Situation.WasMadeFrom(line, answer.Reply.Text)));
        return isNew is [] && fit.Topic.Repeats && LongestAgo(possible) is { } again
            ? [again]
            : isNew
                .OrderBy(answer => !fit.Topic.Repeats && Repeats(answer.Reply))
                .ThenBy(answer => fit.Topic.Repeats ? 0 : heardBefore.IndexOf(answer.Reply.Id))
                .ThenBy(answer => fit.Topic.Rank < Understood ? PropsOf(answer.Reply.Words, mind.Book).Count(HerProps.Contains) : 0);
    }

    /// <summary>Two replies may say nearly the same, since their authors don't know each other's.</summary>
    private bool Repeats(Reply reply) => PhrasesOf(WordsOf(reply.Text, mind.Book)).Any(HerPhrases.Contains);

    private static List<string> WordsOf(string line, ReplyBook book) => [.. Utterance.Split(line, book.Spellings).Where(word => word != Utterance.Break)];

    private static IEnumerable<string> PhrasesOf(List<string> words) =>
        Enumerable.Range(0, Math.Max(0, words.Count - Repetition + 1)).Select(at => string.Join(' ', words.GetRange(at, Repetition)));

    /// <summary>The long words, by their beginnings, so that "pigeons" are a "pigeon".</summary>
    private static IEnumerable<string> PropsOf(IEnumerable<string> words, ReplyBook book) =>
        words.Where(word => word.Length >= LongWord && !book.SmallWords.Contains(word)).Select(word => word[..LongWord]);

    private Answer? LongestAgo(IEnumerable<Answer> answers) => answers.MinBy(answer => Array.LastIndexOf(_herLines, answer.Text));

    /// <summary>Something that she could say.</summary>
    /// <param name="Answer">It's true on the player's day, and new.</param>
    /// <param name="Sureness">How likely it fits, by the message alone.</param>
    /// <param name="Meant">What it was written for: the example most like the message, or the kind of thing that it answers.</param>
    public sealed record Proposal(Answer Answer, float Sureness, string Meant);
}
