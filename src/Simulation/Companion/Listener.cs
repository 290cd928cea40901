using System.Text.RegularExpressions;
using Game.Companion.Wire;

namespace Simulation.Companion;

/// <summary>What she has made of a message.</summary>
/// <param name="Whole">All that was said.</param>
/// <param name="Message">As she has read it: all of it, a part, or with what was said before.</param>
/// <param name="Fits">The topics that answer it, the best first.</param>
/// <param name="Asides">What stands beside the matter: a greeting, a good night.</param>
public sealed record Heard(Utterance Whole, Utterance Message, List<Fit> Fits, IReadOnlyList<Topic> Asides);

/// <summary>Finds out what a message is about: by itself, by its weightiest sentence, or together with what was said before it.</summary>
/// <param name="mind">What she can say and understand.</param>
/// <param name="request">The message and what came before it.</param>
/// <param name="wasHeavy">Whether the player's last messages were heavy.</param>
/// <param name="canAnswer">Whether a topic has a reply to the message, today.</param>
/// <param name="hasNews">Whether it has one that she hasn't given yet.</param>
public sealed partial class Listener(Mind mind, AumiChatRequest request, Lazy<bool> wasHeavy, Func<Fit, bool> canAnswer, Func<Fit, bool> hasNews)
{
    /// <summary>Her last line was a question, and the message is none.</summary>
    public const string AnswersTag = "#answers";

    /// <summary>Each reading takes her some milliseconds.</summary>
    private const int MostReadings = 3;

    /// <summary>How many of the player's messages a "he" or "she" reaches back.</summary>
    private const int PronounReach = 3;

    /// <summary>What was said before has a say in a message of so many words at most.</summary>
    private const int FewWords = 8;

    /// <summary>Two messages seldom belong together, so a topic must be surer of both than of one.</summary>
    private const float Together = 0.4f;

    /// <summary>Fewer say nothing that a greeting beside them doesn't.</summary>
    private const int FewestWords = 3;

    /// <summary>How likely a message must be to put her right, for its beginning to be only that.</summary>
    private const float Plainly = 0.3f;

    private readonly string _herLast = Situation.LastSaid("assistant", request.History);
    private readonly string[] _earlier = [.. request.History.Where(turn => turn.Role == "user").Select(turn => turn.Text).Reverse()];

    public Heard Listen(string text)
    {
        var whole = Hear(text);
        var grave = mind.Weigh(_earlier.FirstOrDefault(""), _herLast, text, whole.Gist);
        whole.Weigh(grave.Impression);
        whole.Tags.UnionWith(grave.Tags);

        if (Ranked(grave, topic => topic.Rank >= Replier.Care && MayBeMeant(topic, grave)) is not [] and var distress)
        {
            return new(whole, whole, distress, []);
        }

        // What she has misheard is said once more, and wants an answer, no remark.
        if (whole.Impression.Corrects > Plainly && SaidAgain().Match(text) is { Success: true, Groups: var again })
        {
            var meant = Listen(again["what"].Value + (again["asked"].Success ? "?" : ""));
            var matters = meant.Fits.FindAll(fit => fit.Topic is { Rank: >= Replier.Knowledge, Does: [] } && hasNews(fit));
            return matters is [] ? meant : meant with { Fits = matters };
        }

        var (rest, asides, beside) = SetAsidesApart(text);
        var heard = new Heard(whole, whole, [], asides);
        var answered = mind.Book.TopicOf(_herLast);
        var more = new List<Fit>();
        foreach (var reading in ReadingsOf(rest).Distinct().Take(MostReadings))
        {
            var isPart = text.Contains(reading, StringComparison.Ordinal);
            var message = reading == text ? whole : Read(reading, whole, isPart);
            var fits = Ranked(message, IsNew);
            if (IsUnderstood(heard))
            {
                more.AddRange(fits.Where(fit => fit.Topic is { Rank: >= Replier.Understood, Does: [] } && (isPart || fit.Sureness > Together)));
                continue;
            }

            if (fits is not [{ Topic.Rank: >= Replier.Understood }, ..] && mind.Book.Misspelt(message).ToList() is not [] and var slips)
            {
                message.Slips.UnionWith(slips);
                fits = Ranked(message, IsNew);
            }

            if (heard.Fits is [] || (fits is [{ Topic.Rank: >= Replier.Understood } best, ..] && (isPart || best is { Topic.Rank: >= Replier.Knowledge, Sureness: > Together })))
            {
                heard = new(whole, message, fits, asides);
            }

            bool IsNew(Topic topic) => IsWanted(topic) && (isPart || topic != answered);
        }

        // Of "thanks, very helpful" and "my stop, good night", that is the weightier half.
        if (!IsUnderstood(heard) && asides is not [] && (asides[^1].IsFarewell || heard.Message.Length <= FewestWords))
        {
            var said = Read(beside, whole);
            return new(whole, said, Ranked(said, IsWanted), []);
        }

        // "Burnt a pancake. What's the dog up to?" has two matters, and her taste tells which of them to take up.
        return heard with { Fits = [.. BestFirst(heard.Fits.Concat(more)).DistinctBy(fit => fit.Topic)] };

        static bool IsWanted(Topic topic) => topic.Rank < Replier.Care;
    }

    private static bool IsUnderstood(Heard heard) => heard.Fits is [{ Topic.Rank: >= Replier.Understood }, ..];

    /// <summary>
    /// A phrase of distress may stand in a light message by chance: "hit by hail". What goes on with her last line may be light, but what answers
    /// anything after it does so only where the distress was plain, or "cant bite anything" would get another helpline.
    /// </summary>
    private bool MayBeMeant(Topic topic, Utterance message) =>
        !message.IsLight || (topic.Follows is not [] && (topic.Rank > Replier.Care || wasHeavy.Value));

    /// <summary>The text with what the request tells of its moment.</summary>
    private Utterance Hear(string text)
    {
        var message = new Utterance(text, mind.Book);
        message.Tags.Add($"#{request.TimeOfDay}");
        message.Tags.Add($"#{request.Language}");
        if (Situation.Introduces(text))
        {
            message.Tags.Add(Situation.NameTag);
        }

        if (_herLast is [.., '?'] && !message.Tags.Contains(Utterance.AsksTag))
        {
            message.Tags.Add(AnswersTag);
        }

        if (message.Words.Exists(word => char.IsLetter(word[0]) && mind.Model.Pieces.Knows(word)))
        {
            message.Tags.Remove(Utterance.StrangeTag);
        }

        ResolvePronoun(message);
        message.Gist = new(message, mind.Book, mind.Model);
        return message;
    }

    /// <summary>A part of the message is as heavy as the whole. Read together with the one before it, it's linked to nothing more.</summary>
    private Utterance Read(string text, Utterance whole, bool isPart = true)
    {
        var message = Hear(text);
        message.Weigh(isPart ? whole.Impression : whole.Impression with { Linked = 0f });
        message.Tags.UnionWith(whole.Tags.Where(Utterance.IsWeight));
        return message;
    }

    /// <summary>"Hi!" and "good night" are answered beside the matter, when there is any other.</summary>
    private (string Matter, IReadOnlyList<Topic> Asides, string Beside) SetAsidesApart(string text)
    {
        var clauses = Clause().Matches(text).ToList();
        var asides = clauses.ConvertAll(clause => !IsQuoted(clause) && new Utterance(clause.Value, mind.Book) is var heard
            ? mind.Book.Asides.Find(aside => aside.Hears[0].Any(phrase => Phrase.Find(phrase, heard).Any(place => place.Length >= heard.Words.Count)))
            : null);
        var rest = Join(isAside: false);
        var isMatter = Utterance.Split(rest, mind.Book.Spellings).Any(word => word != Utterance.Break);
        return isMatter ? (rest, [.. asides.OfType<Topic>().Distinct()], Join(isAside: true)) : (text, [], "");

        string Join(bool isAside) => string.Concat(clauses.Where((_, at) => asides[at] is not null == isAside).Select(clause => clause.Value)).Trim();

        // What do I say to her, "hi, nice lamps"?
        bool IsQuoted(Match clause) => clause.Value.Any(IsQuote) || text.Take(clause.Index).Count(IsQuote) % 2 > 0;

        static bool IsQuote(char letter) => letter is '"' or '“' or '”';
    }

    /// <summary>
    /// The ways to read a message: the question among its statements, all of it, each sentence, and a short one as
    /// going on with the player's last.
    /// </summary>
    private IEnumerable<string> ReadingsOf(string text)
    {
        var sentences = Sentence().Matches(text).Select(match => match.Value.Trim()).Where(sentence => sentence.Any(char.IsLetter)).ToList();
        var questions = sentences.FindAll(Asks);
        if (questions is not [] && questions.Count < sentences.Count)
        {
            yield return string.Join(' ', questions);
        }

        yield return text;
        if (_earlier is [var last, ..] && text.Count(char.IsWhiteSpace) < FewWords && (!Asks(last) || Asks(text)))
        {
            yield return $"{last.TrimEnd('.', '!', '?')}, {text}";
        }

        foreach (var sentence in sentences.OrderByDescending(sentence => sentence.Length))
        {
            yield return sentence;
        }
    }

    private bool Asks(string text) => new Utterance(text, mind.Book).Tags.Contains(Utterance.AsksTag);

    private List<Fit> Ranked(Utterance message, Func<Topic, bool> isWanted)
    {
        var previous = mind.Book.TopicOf(_herLast)?.Name ?? "";

        // Whether it's wanted comes last: that may have to weigh old messages again.
        var wanted = mind.Book.Topics.FindAll(topic => (topic.Follows is [] || topic.Follows.Contains(previous)) && !mind.Book.Asides.Contains(topic) && isWanted(topic));
        var compared = new Comparison(message, mind.Learned, wanted.ConvertAll(topic => topic.Name).ToHashSet().Contains);
        return
        [
            .. BestFirst(from topic in wanted
                         let fit = Fit.Of(topic, message, compared, topic.IsNews(request.Chapter))
                         where fit is not null && canAnswer(fit)
                         select fit with { Like = compared.NearestOf(topic.Name) }),
        ];
    }

    private static IEnumerable<Fit> BestFirst(IEnumerable<Fit> fits) =>
        from fit in fits
        orderby fit.Topic.Rank >= Replier.Care ? fit.Topic.Rank : 0 descending,
            fit.Topic.Rank >= Replier.Understood || fit.Topic.Does is not [] descending,
            fit.Sureness descending,
            fit.Weight descending
        select fit;

    /// <summary>"Do you trust him?" is about the person who was spoken of last, by the player or by her, unless it has a subject of its own.</summary>
    private void ResolvePronoun(Utterance message)
    {
        var people = mind.Book.Topics.FindAll(topic => topic.Pronouns.Exists(message.Words.Contains));
        if (people is [] || _earlier is [] || message.Words is [_, "my", ..] || mind.Book.Topics.Exists(topic => topic.Pronouns is not [] && Fit.IsNamed(topic, message)))
        {
            return;
        }

        // She tells of people in passing, too, so a question after her line is about the one whom it begins with.
        var hers = Utterance.Split(message.Tags.Contains(Utterance.AsksTag) ? _herLast : "", mind.Book.Spellings)
            .TakeWhile(word => word != Utterance.Break)
            .Where(mind.Book.Names.Contains)
            .ToList();

        // The baby, a "he" or a "she", is spoken of all the time: anybody else who was named lately is likelier.
        var others = people.FindAll(person => !(person.Pronouns.Contains("he") && person.Pronouns.Contains("she")));
        var lines = _earlier.Take(PronounReach).Select(line => new Utterance(line, mind.Book)).ToList();
        var meant = NamedIn(lines[..1], people)
            ?? (people.Exists(person => person.Pronouns.Exists(lines[0].Words.Contains)) ? null : people.Find(person => hers.Exists(person.Hears[0].Contains)))
            ?? NamedIn(lines[1..], others)
            ?? NamedIn(lines[1..], people);
        if (meant is { Rank: >= Replier.Understood })
        {
            message.AsSaid = new(message, mind.Book, mind.Model);
            var at = message.Words.FindIndex(meant.Pronouns.Contains);
            message.Words.RemoveAt(at);
            message.Words.InsertRange(at, meant.Hears[0][0].Split(' '));
        }

        static Topic? NamedIn(List<Utterance> lines, List<Topic> people) => lines
            .Select(line => people.Where(person => Fit.IsNamed(person, line)).MinBy(person => person.Rank))
            .FirstOrDefault(person => person is not null);
    }

    [GeneratedRegex(@"^(no|nah|well|sorry)?[\s.,!]*(what )?i( only| just| actually)? ((?<asked>asked|was asking)( you)? (if|whether|about)|(said|meant?)( was| is| that)?)[\s,:]+(?!(it|to|well|yes|no)\b)(?<what>.+)$",
        RegexOptions.IgnoreCase | RegexOptions.ExplicitCapture)]
    private static partial Regex SaidAgain();

    [GeneratedRegex(@"[^.,!?;:…\n]+[.,!?;:…\s]*|[.,!?;:…\s]+")]
    private static partial Regex Clause();

    [GeneratedRegex(@"[^.!?…\n]+[.!?…\n]*")]
    private static partial Regex Sentence();
}
