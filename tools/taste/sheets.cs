/*
 * Collects people's marks on the companion's possible answers, in two ways that end in the same
 * files. "ask" replays prepared talks and writes numbered sheets, while "live" serves talks over
 * HTTP that strangers carry on and judge, round by round, through a Table. Both leave a .json of
 * messages, and "live" also writes the .marks beside it. "take" then pairs each .marks file with
 * the .json of the same name and adds the result to the judged lines.
 */
#:project ../../src/Simulation/Simulation.csproj
#:property PublishAot=false
#:property RestorePackagesWithLockFile=false
// Makes sheets on which strangers judge what the companion could answer, and takes up their marks. README.md says how.
// dotnet run -c Release tools/taste/sheets.cs ask artifacts/content/server TALKS FOLDER
// dotnet run -c Release tools/taste/sheets.cs live artifacts/content/server FOLDER
// dotnet run -c Release tools/taste/sheets.cs take FOLDER JUDGED
using System.Collections.Concurrent;
using System.Globalization;
using System.Net;
using System.Text.Json;
using Game.Companion.Wire;
using Simulation.Companion;

const int TalksOnASheet = 20;
// Judged lines name an answer by its line number here, counted from 1. Lines may be added at the
// end, but moving or removing one would change what old marks mean.
const string Answers = "tools/taste/answers.txt";

switch (args)
{
    case ["ask", var server, var talks, var folder]:
        Ask(server, File.ReadAllLines(talks), Directory.CreateDirectory(folder).FullName);
        break;
    case ["live", var server, var folder]:
        Live(server, Directory.CreateDirectory(folder).FullName);
        break;
    case ["take", var folder, var judged]:
        Take(folder, judged);
        break;
    default:
        Console.Error.WriteLine("See the first lines of this file.");
        return 2;
}

return 0;

static void Ask(string server, string[] talks, string folder)
{
    var mind = Load(server);
    // AsOrdered keeps the talks in the order of the input although they are worked out in
    // parallel. 45 talks make sheets of 20, 20 and 5.
    var sheets = talks.AsParallel().AsOrdered().Select(talk => Talk(mind, talk)).Chunk(TalksOnASheet).ToList();
    foreach (var (number, sheet) in sheets.Index())
    {
        var messages = sheet.SelectMany(talk => talk).ToList();
        File.WriteAllText(Path.Combine(folder, $"{number + 1}.json"), JsonSerializer.Serialize(messages));
        File.WriteAllLines(Path.Combine(folder, $"{number + 1}.txt"), messages.Index().SelectMany(message => LinesOf(message.Index + 1, message.Item)));
    }

    Console.WriteLine($"{sheets.Count} sheets");
}

// Each stranger has a name, and sends the lines of a round to that address.
static void Live(string server, string folder)
{
    var mind = Load(server);
    var tables = new ConcurrentDictionary<string, Table>();
    using var listener = new HttpListener { IgnoreWriteExceptions = true, Prefixes = { "http://localhost:9800/" } };
    listener.Start();
    while (true)
    {
        var context = listener.GetContext();
        ThreadPool.QueueUserWorkItem(_ =>
        {
            using var writer = new StreamWriter(context.Response.OutputStream);
            var name = Path.GetFileName(context.Request.Url!.AbsolutePath);
            // The last part of the address picks the table. Threads that race for a new name still
            // get the one stored table, so they lock the same object.
            var table = tables.GetOrAdd(name, _ => new(mind, Path.Combine(folder, name)));
            // A table changes its talks and messages without locking, so requests for one name
            // must take turns. Other names go on in parallel.
            lock (table)
            {
                writer.Write(table.Take(new StreamReader(context.Request.InputStream).ReadToEnd()));
            }
        });
    }
}

static Mind Load(string server) => Mind.Load(name => Path.Combine(server, name)) ?? throw new FileNotFoundException("The content isn't built.");

// Reads a talk such as "12|hi > hello / how are you?". The day stands before the bar. A part with
// " > " is a finished exchange and only becomes history; any other part is put to the companion,
// and her own answer joins the history for the parts after it.
static List<Message> Talk(Mind mind, string talk)
{
    var bar = talk.IndexOf('|', StringComparison.Ordinal);
    var day = int.Parse(talk[..bar], CultureInfo.InvariantCulture);
    var history = new List<AumiChatTurn>();
    var messages = new List<Message>();
    foreach (var said in talk[(bar + 1)..].Split(" / ", StringSplitOptions.TrimEntries))
    {
        if (said.Split(" > ", 2, StringSplitOptions.TrimEntries) is [var known, var answered])
        {
            history.AddRange([new("user", known), new("assistant", answered)]);
            continue;
        }

        var request = new AumiChatRequest { Chapter = day + 1, TimeOfDay = "evening", Language = "en", History = [.. history], Message = said };
        var (message, answer) = Message.Of(mind, request);
        // With fewer than two answers there is nothing to compare, so the message stays off the
        // sheet, but the exchange still counts as history.
        if (message.Possible.Length > 1)
        {
            messages.Add(message);
        }

        history.AddRange([new("user", said), new("assistant", answer)]);
    }

    return messages;
}

static IEnumerable<string> LinesOf(int number, Message message) =>
[
    message.Earlier is "" ? $"=== A player after day {message.Day - 1}" : $"   (she had said: {message.Hers})",
    $"{number}. PLAYER: {message.Said}",
    .. message.Possible.Index().Select(answer => $"   {(char)('a' + answer.Index)}) {answer.Item.Spoken}"),
];

// A marks line such as "3 FBW" gives message 3 of the sheet one letter for each of its three
// answers, in the order shown. Lines that don't fit are reported and skipped.
static void Take(string folder, string judged)
{
    var answers = File.ReadAllLines(Answers).ToList();
    // The lines must differ from each other, since ToDictionary throws on a repeated key.
    var numbers = answers.Index().ToDictionary(answer => answer.Item, answer => answer.Index + 1);
    var lines = new List<string>();
    foreach (var marks in Directory.EnumerateFiles(folder, "*.marks").Order())
    {
        var messages = JsonSerializer.Deserialize<List<Message>>(File.ReadAllText(Path.ChangeExtension(marks, "json")))!;
        foreach (var mark in File.ReadLines(marks).Select(line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries)).Where(mark => mark is not []))
        {
            var message = messages[int.Parse(mark[0], CultureInfo.InvariantCulture) - 1];
            if (mark is not [_, var letters] || !message.IsMarkedBy(letters))
            {
                Console.Error.WriteLine($"{marks}: \"{string.Join(' ', mark)}\" doesn't mark {message.Possible.Length} answers.");
                continue;
            }

            lines.Add(string.Join('\t', message.Possible.Zip(letters, (answer, letter) => $"{letter}{NumberOf(answer.Text)} {Plain(answer.Meant)}".TrimEnd(' ', '-'))
                .Prepend($"{message.Day} | {Plain(message.Earlier)} | {Plain(message.Hers)} | {Plain(message.Said)}")));
        }
    }

    File.WriteAllLines(Answers, answers);
    // Appends, so taking the same folder twice adds its messages twice, while the answers keep
    // their numbers.
    File.AppendAllLines(judged, lines);
    Console.WriteLine($"{lines.Count} messages");

    int NumberOf(string answer)
    {
        // The next number is the line that a new answer will get: after 40 lines it is 41. The
        // list grows only when the key was new, which keeps the two in step.
        if (numbers.TryAdd(answer, answers.Count + 1))
        {
            answers.Add(answer);
        }

        return numbers[answer];
    }
}

// Takes out the bars, tabs and line breaks that separate the fields of a judged line, so it can be
// split again. An empty field becomes "-", which the measuring script leaves out of the history.
static string Plain(string text) => text is "" ? "-" : text.Replace('|', '/').Replace('\t', ' ').ReplaceLineEndings(" ");

/// <summary>
/// Day holds the request's Chapter, one more than the day of the talk, which is why LinesOf takes 1
/// off. The order of Possible must survive in the .json, because marks match answers by position
/// alone.
/// </summary>
internal sealed record Message(int Day, string Earlier, string Hers, string Said, Possible[] Possible)
{
    private const int MostAnswers = 8;

    /// <summary>
    /// Trim leaves nothing only if all the letters are among these four: "FXB" leaves "X". A
    /// message without answers accepts an empty string.
    /// </summary>
    public bool IsMarkedBy(string letters) => letters.Length == Possible.Length && letters.Trim('B', 'F', 'P', 'W') is "";

    /// <summary>With what she says to it.</summary>
    public static (Message Message, string Answer) Of(Mind mind, AumiChatRequest request)
    {
        var replier = new Replier(mind, request, []);
        var answer = replier.Choose()?.Text ?? "";
        // The shuffle is seeded with the message's length plus the number of turns, so the same
        // request and answers come out in the same order again.
        var possible = replier.Weighed.Take(MostAnswers).Select(proposal => new Possible(proposal.Answer.Reply.Text, proposal.Meant, proposal.Answer.Text)).ToArray();

        // In another order each time, so that nobody learns to like the first.
        new Random(request.Message.Length + request.History.Length).Shuffle(possible);
        return (new(request.Chapter, Situation.LastSaid("user", request.History), Situation.LastSaid("assistant", request.History), request.Message, possible), answer);
    }
}

/// <param name="Text">As its author wrote it.</param>
/// <param name="Meant">What it was written for.</param>
/// <param name="Spoken">With its placeholders filled.</param>
internal sealed record Possible(string Text, string Meant, string Spoken);

/// <summary>One stranger's talks: they write what each player says next, then judge what she could answer, and so on.</summary>
internal sealed class Table(Mind mind, string path)
{
    /// <summary>
    /// LastDay is exclusive in Next, so days run from 7 to 29. LongestTalk and Shown count single
    /// turns, not exchanges.
    /// </summary>
    private const int Talks = 36, LongestTalk = 10, FirstDay = 7, LastDay = 30, Shown = 6;

    private readonly Random _dice = new();
    private readonly List<(int Day, List<AumiChatTurn> Turns)> _talks = [];
    /// <summary>
    /// Also tells whose move it is: empty, the table waits for the players' lines; filled, for
    /// marks. Entry n belongs to talk n.
    /// </summary>
    private readonly List<Message> _messages = [];

    private string Sheet => string.Concat(Enumerable.Range(0, Talks).Select(LinesOf));

    /// <summary>
    /// Goes on from the rounds already on disk, so a restart doesn't overwrite them: after two
    /// .marks files the next round is 3.
    /// </summary>
    private int _round = Directory.GetFiles(Path.GetDirectoryName(path)!, $"{Path.GetFileName(path)}-*.marks").Length;

    /// <summary>Numbered lines: messages or marks. Without any, or when some are missing, it says the same again.</summary>
    public string Take(string text)
    {
        while (_talks.Count < Talks)
        {
            _talks.Add(NewTalk());
        }

        var lines = new string[Talks];
        foreach (var line in text.Split('\n').Select(line => line.Trim().Split(' ', 2)).Where(line => line.Length == 2))
        {
            if (int.TryParse(line[0].TrimEnd('.'), out var number) && number is > 0 and <= Talks)
            {
                lines[number - 1] = line[1].Trim();
            }
        }

        // Nothing is heard or judged until all 36 lines are there, so a rejected request leaves
        // the round as it was.
        var missing = Enumerable.Range(0, Talks).Where(at => _messages is [] ? lines[at] is null : !_messages[at].IsMarkedBy(lines[at] ?? "")).ToList();
        if (missing is not [])
        {
            return (text is "" ? "" : $"Send all lines again. These are missing or wrong: {string.Join(' ', missing.Select(at => at + 1))}\n") + Sheet;
        }

        if (_messages is [])
        {
            Hear(lines);
        }
        else
        {
            Judge(lines);
        }

        // Sheet is built anew here, after the step: Hear makes it list answers to judge, Judge
        // makes it list talks to carry on.
        return Sheet;
    }

    private (int Day, List<AumiChatTurn> Turns) NewTalk()
    {
        var day = _dice.Next(FirstDay, LastDay);
        var greetings = mind.Book.Find(ReplyBook.GreetingTopics[_dice.Next(2)])!.Replies.FindAll(reply => reply.FitsDay(day + 1));
        return (day, [new("assistant", greetings[_dice.Next(greetings.Count)].Text)]);
    }

    private void Hear(string[] said)
    {
        var heard = new (Message Message, string Answer)[Talks];
        // Each pass writes its own slot, so no lock is needed and the results stay in the order of
        // the talks. The shared lists change only afterwards.
        Parallel.For(0, Talks, at => heard[at] = Message.Of(
            mind, new() { Chapter = _talks[at].Day + 1, TimeOfDay = "evening", Language = "en", History = [.. _talks[at].Turns], Message = said[at] }));
        _messages.AddRange(heard.Select(one => one.Message));
        foreach (var ((_, turns), (message, answer)) in _talks.Zip(heard))
        {
            turns.AddRange([new("user", message.Said), new("assistant", answer)]);
        }
    }

    private void Judge(string[] marks)
    {
        // Raised before writing, so both files get the same new number and "take" can find the
        // .json by changing the extension.
        _round++;
        File.WriteAllText($"{path}-{_round}.json", JsonSerializer.Serialize(_messages));
        File.WriteAllLines($"{path}-{_round}.marks", marks.Index().Where(mark => mark.Item is not null).Select(mark => $"{mark.Index + 1} {mark.Item}"));
        _messages.Clear();
        for (var at = 0; at < Talks; at++)
        {
            // A talk starts with one greeting and gains two turns a round, so it reaches 11 and is
            // replaced after its fifth round.
            if (_talks[at].Turns.Count > LongestTalk)
            {
                _talks[at] = NewTalk();
            }
        }
    }

    private string LinesOf(int at) => _messages is []
        ? $"{at + 1}. [day {_talks[at].Day}] {string.Join(' ', _talks[at].Turns.TakeLast(Shown).Select(turn => (turn.Role == "user" ? "PLAYER: " : "RIVIR: ") + turn.Text))}\n"
        : $"{at + 1}. {_messages[at].Said}\n" + string.Concat(_messages[at].Possible.Select((answer, letter) => $"   {(char)('a' + letter)}) {answer.Spoken}\n"));
}
