/*
 * Parses reply files line by line into Book, Secrets and a list of examples. Read clears what
 * belongs to one file and hands each line to ReadLine, which starts a topic, adds a reply,
 * continues one through ReadNext, or gives a "key: value" line to ReadSetting. What later checks
 * may fault is returned to Read, which notes its file and line for Report. A FormatException ends
 * only its own line, so one run can report many mistakes. Learn and LearnFromExamples belong after
 * the last Read, as they use the spellings gathered by then.
 */
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using ContentBuild.Frame;
using Game.Companion.Wire;
using Simulation.Companion;

namespace ContentBuild.Companion;

/// <summary>Reads the companion's reply files into one book. docs/companion-replies.md has the format.</summary>
internal sealed class RepliesReader(Action<ContentFile, int, string> report)
{
    /// <summary>Stands for the name of each topic, in what holds for a whole file.</summary>
    private const string OwnName = "*";

    /// <summary>
    /// Compared by reference, so that two replies with equal contents keep their own lines.
    /// </summary>
    private readonly Dictionary<object, (ContentFile File, int Line)> _origins = new(ReferenceEqualityComparer.Instance);
    private readonly List<(Topic Topic, string Message)> _likes = [];
    /// <summary>
    /// Null until the file's first "==" line. Until then the Topic property throws, while settings
    /// that can hold for a whole file go to _ofFile.
    /// </summary>
    private Topic? _topic;

    /// <summary>The last reply, and those that go on with it.</summary>
    private List<Reply> _thread = [];

    /// <summary>Takes the settings that stand before a file's first topic, and hold for all of them.</summary>
    private Topic _ofFile = new();

    public ReplyBook Book { get; } = new();

    /// <summary>Words that give something away, each with the day that must be over before she may say it.</summary>
    public Dictionary<string, int> Secrets { get; } = [];

    /// <summary>Spellings and lists of words hold from where they stand, so the files are read in the order of their names.</summary>
    public void Read(ContentFile file, string text)
    {
        // Without this, the first lines of a file would still change the last topic of the file
        // before.
        _topic = null;
        _thread = [];
        _ofFile = new();
        // Trim also takes off the carriage return of Windows line ends. The index counts from 0,
        // hence the "+ 1" where a line is noted or reported.
        foreach (var (index, line) in text.Split('\n').Select(line => line.Trim()).Index())
        {
            try
            {
                if (line is not "" && !line.StartsWith("//", StringComparison.Ordinal) && ReadLine(line) is { } made)
                {
                    _origins[made] = (file, index + 1);
                }
            }
            catch (FormatException mistake)
            {
                report(file, index + 1, mistake.Message);
            }
        }
    }

    /// <summary>Once everything has been read: an example is heard as a message will be.</summary>
    public Understanding LearnFromExamples(KnownGists known) => new()
    {
        Examples = _likes
            .AsParallel()
            .AsOrdered()
            .Select(like => (like.Topic.Name, Gist: known.Of(like.Message, Book)))
            .AsSequential()
            .GroupBy(like => like.Name, like => like.Gist)
            .ToDictionary(topic => topic.Key, topic => topic.ToArray()),
    };

    /// <summary>Takes the words of some English text, so that none of them passes for a misspelt other one.</summary>
    public void Learn(string text) => Book.OtherWords = [.. Book.OtherWords.Union(Utterance.Split(text, Book.Spellings))];

    /// <summary>Reports at the line of a topic, a reply or a move script.</summary>
    public void Report(object subject, string sentence) => report(_origins[subject].File, _origins[subject].Line, sentence);

    /// <summary>
    /// Kept as long as the reader, because the named lists live in it and later files may use them.
    /// </summary>
    private PhraseLists Phrases => field ??= new PhraseLists(Book.Spellings);

    private Topic Topic => _topic ?? throw new FormatException("This line belongs under a topic, which begins with \"== name\".");

    /// <summary>
    /// Empty parts are dropped, so a trailing comma does nothing. An empty value gives no items,
    /// which Phrases.Expand refuses.
    /// </summary>
    private static string[] Items(string list) => list.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);

    private static string[] Words(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>
    /// The invariant culture reads "0.3" alike on every machine. TryParse would also take "NaN", so
    /// IsFinite is asked too. The exception is of the kind that Read turns into a report.
    /// </summary>
    private static float Number(string text) => float.TryParse(text, CultureInfo.InvariantCulture, out var number) && float.IsFinite(number)
        ? number
        : throw new FormatException($"\"{text}\" is not a number.");

    /// <summary>Steps parted by commas, each its seconds and then channels with their values: "0.3 nod 12 tilt 4, 0.4 reset".</summary>
    private static AumiMoveStep[] Steps(string text) => Array.ConvertAll(Items(text), step =>
    {
        var words = Words(step);
        // "0.3 nod 12 tilt 4" gives the pairs nod 12 and tilt 4, and "0.4 reset" a chunk of one
        // word, which gets the value 1. So "reset" must end its step, or the pairs after it shift.
        // Another lone name is its own last word, and Number refuses it.
        var pairs = words[1..].Chunk(2).ToList();
        return new AumiMoveStep
        {
            D = Number(words[0]),
            Names = [.. pairs.Select(pair => pair[0])],
            Values = [.. pairs.Select(pair => pair is ["reset"] ? 1f : Number(pair[^1]))],
        };
    });

    /// <summary>"&gt; [warm] Her words." goes on with the reply above it, and "&gt;&gt;" with such a line. Before the bracket may stand examples of the message.</summary>
    private Reply ReadNext(string line)
    {
        // The number of ">" picks the reply to go on with: ">" takes _thread[0], the reply in
        // brackets, and ">>" takes _thread[1], the latest ">" line below it.
        var depth = line.TakeWhile(letter => letter == '>').Count();
        var before = _thread.ElementAtOrDefault(depth - 1) ?? throw new FormatException("There is no reply above that this line could go on with.");
        var bracket = line.IndexOf('[', StringComparison.Ordinal);
        // Without a bracket, ReadReply gets an empty text and throws, so the slice up to the
        // bracket below never sees -1.
        var next = ReadReply(bracket < 0 ? "" : line[bracket..]);
        next.Likes.AddRange(line[depth..bracket].Trim().TrimEnd(':').Split('/', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries));
        // Limits only get narrower along a thread: under "after 3", a line with "after 1" gets 3,
        // and one with "after 5" keeps 5.
        next.After = Math.Max(next.After, before.After);
        next.Before = Math.Min(next.Before, before.Before);
        next.Words.Clear();
        before.Next.Add(next);
        // Cuts the thread back to the reply above and puts this one last. After A, B and C, a ">"
        // line D leaves A and D, so a ">>" that follows continues D and no longer B.
        _thread = [.. _thread.Take(depth), next];
        return next;
    }

    private Reply ReadReply(string line)
    {
        // Only the first "]" parts the line, so her words may hold brackets themselves. Empty
        // directions fail here, which is why the first Dequeue below finds a word.
        if (line.ElementAtOrDefault(0) != '[' || line[1..].Split(']', 2, StringSplitOptions.TrimEntries) is not [var directions and not "", var text and not ""])
        {
            throw new FormatException("A reply is written \"[expression gesture] Her words.\"");
        }

        var words = new Queue<string>(Words(directions));
        // Made from the text alone: other directions keep the id, and with it the voice, while
        // another wording gets a new one.
        var id = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)))[..10];
        var reply = new Reply { Id = id, Text = text, Expression = words.Dequeue() };
        // Split with the spellings read so far; a "spell" line further down does not change these
        // words.
        reply.Words.AddRange(Utterance.Split(text, Book.Spellings).Where(word => word != Utterance.Break).Distinct());
        while (words.TryDequeue(out var word))
        {
            switch (word)
            {
                case "after":
                    reply.After = Day();
                    break;
                case "before":
                    reply.Before = Day();
                    break;
                case ['~', .. var move]:
                    reply.Move = move;
                    break;
                default:
                    (word[0] == '#' ? reply.Tags : reply.Gestures).Add(word);
                    break;
            }
        }

        return reply;

        // Takes the day off the queue, so that it is not read as a gesture next. In "[warm after]"
        // nothing is left, and the empty text makes Number throw. The cast cuts off a fraction.
        int Day() => (int)Number(words.TryDequeue(out var day) ? day : "");
    }

    /// <returns>What the line has made, if later checks may have something to say about it.</returns>
    private object? ReadLine(string line)
    {
        if (line.StartsWith("==", StringComparison.Ordinal))
        {
            _thread = [];
            // The topic starts with the file's settings. Its own "rank" and "slack" replace the
            // value, while "unless", "needs" and "does" add to the list.
            _topic = new Topic { Name = line[2..].Trim(), Rank = _ofFile.Rank, Slack = _ofFile.Slack, IsSure = _ofFile.IsSure };
            _topic.Unless.AddRange(_ofFile.Unless);
            _topic.Needs.AddRange(_ofFile.Needs);
            // In topic "music", a file's "does: ask-*" becomes "ask-music". A "does" line under
            // the topic itself is taken as it stands.
            _topic.Does.AddRange(_ofFile.Does.ConvertAll(does => does.Replace(OwnName, _topic.Name, StringComparison.Ordinal)));
            Book.Topics.Add(_topic);
            return _topic;
        }

        if (line[0] == '[')
        {
            Topic.Replies.Add(ReadReply(line));
            _thread = [Topic.Replies[^1]];
            return Topic.Replies[^1];
        }

        if (line[0] == '>')
        {
            return ReadNext(line);
        }

        // Only the first colon parts the line, so the value may hold more of them. Without a colon
        // the value is empty, which is enough for "sure" or "repeats".
        var parts = line.Split(':', 2, StringSplitOptions.TrimEntries);
        return ReadSetting(Words(parts[0]), parts.ElementAtOrDefault(1) ?? "");
    }

    private AumiMoves? ReadSetting(string[] key, string value)
    {
        // The patterns fix the number of words before the colon too, so "words:" without a name
        // ends in the default case and is reported.
        switch (key)
        {
            case ["hears"]:
                Topic.Hears.Add([.. Phrases.Expand(Items(value))]);
                break;
            // Adds to the group of the latest "hears" line, where another "hears" would open a new
            // group. With no group yet, the line falls through to the default case.
            case ["or"] when Topic.Hears is [.., var phrases]:
                Topic.Hears[^1] = [.. phrases, .. Phrases.Expand(Items(value))];
                break;
            case ["unless"]:
                (_topic ?? _ofFile).Unless.AddRange(Phrases.Expand(Items(value)));
                break;
            case ["does"]:
                (_topic ?? _ofFile).Does.AddRange(Items(value));
                break;
            case ["needs"]:
                (_topic ?? _ofFile).Needs.Add([.. Phrases.Expand(Items(value))]);
                break;
            case ["like"]:
                Topic.HasExamples = true;
                _likes.AddRange(value.Split('/', StringSplitOptions.TrimEntries).Select(message => (Topic, message)));
                break;
            case ["names"]:
                Book.Names.AddRange(Items(value));
                break;
            case ["follows"]:
                Topic.Follows.AddRange(Items(value));
                break;
            case ["pronouns"]:
                Topic.Pronouns.AddRange(Items(value));
                break;
            // Sets both flags, so a later line of the other kind switches the topic over instead
            // of making it both.
            case ["greeting" or "farewell"]:
                Topic.IsGreeting = key[0] == "greeting";
                Topic.IsFarewell = !Topic.IsGreeting;
                Topic.NotBeside.AddRange(Items(value));
                break;
            case ["repeats"]:
                Topic.Repeats = true;
                break;
            case ["rank"]:
                (_topic ?? _ofFile).Rank = (int)Number(value);
                break;
            case ["slack"]:
                (_topic ?? _ofFile).Slack = (int)Number(value);
                break;
            case ["sure"]:
                (_topic ?? _ofFile).IsSure = true;
                break;
            case ["small"]:
                Book.SmallWords.AddRange(Words(value));
                break;
            case ["question"]:
                Book.Questions.AddRange(Phrases.Expand(Items(value)));
                break;
            case ["harmless"]:
                Book.Harmless.AddRange(Phrases.Expand(Items(value)));
                break;
            case ["words", var name]:
                Phrases.Define(name, Items(value));
                break;
            case ["sense", var name]:
                Phrases.Define(name, Items(value));
                Book.Senses[name] = [.. Phrases.Expand([$"@{name}"])];
                break;
            case ["spell", .. var meant]:
                // The meaning stands before the colon and the typed forms after it: "spell you: u,
                // ya" maps both "u" and "ya" to "you". With no meaning they map to an empty text.
                Array.ForEach(Items(value), typed => Book.Spellings[typed] = string.Join(' ', meant));
                break;
            case ["secret", "until", var day]:
                Array.ForEach(Items(value), word => Secrets[word] = (int)Number(day));
                break;
            case ["chip", var when] when when == "always" || Situation.TimesOfDay.Contains(when):
                // Without a "=" there is one part, and texts[^1] is the same as texts[0], so the
                // chip gets that text twice.
                var texts = value.Split('=', 2, StringSplitOptions.TrimEntries);
                Book.Chips.Add(new AumiChip(texts[0], texts[^1], when));
                break;
            case ["move" or "loop", var name]:
                // Returned, unlike the other settings, because RepliesCheck may report an unknown
                // channel at this line.
                return Book.Moves[name] = new AumiMoves { Loop = key[0] == "loop", Steps = Steps(value) };
            default:
                throw new FormatException($"\"{string.Join(' ', key)}\" begins no line that a reply file can have.");
        }

        return null;
    }
}
