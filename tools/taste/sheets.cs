#:project ../../src/Simulation/Simulation.csproj
#:property PublishAot=false
#:property RestorePackagesWithLockFile=false
// Makes sheets on which strangers judge what the companion could answer, and takes up their marks. README.md says how.
// dotnet run tools/taste/sheets.cs ask artifacts/content/server TALKS FOLDER
// dotnet run tools/taste/sheets.cs take FOLDER JUDGED
using System.Globalization;
using System.Text.Json;
using Game.Companion.Wire;
using Simulation.Companion;

const int TalksOnASheet = 20, MostAnswers = 8;
const string Answers = "tools/taste/answers.txt";

switch (args)
{
    case ["ask", var server, var talks, var folder]:
        Ask(server, File.ReadAllLines(talks), Directory.CreateDirectory(folder).FullName);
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
    var mind = Mind.Load(name => Path.Combine(server, name)) ?? throw new FileNotFoundException("The content isn't built.");
    var sheets = talks.AsParallel().AsOrdered().Select(talk => Talk(mind, talk)).Chunk(TalksOnASheet).ToList();
    foreach (var (number, sheet) in sheets.Index())
    {
        var messages = sheet.SelectMany(talk => talk).ToList();
        File.WriteAllText(Path.Combine(folder, $"{number + 1}.json"), JsonSerializer.Serialize(messages));
        File.WriteAllLines(Path.Combine(folder, $"{number + 1}.txt"), messages.Index().SelectMany(message => LinesOf(message.Index + 1, message.Item)));
    }

    Console.WriteLine($"{sheets.Count} sheets");
}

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
        var replier = new Replier(mind, request, []);
        var answer = replier.Choose()?.Text ?? "";
        var (earlier, hers) = history is [.., var before, var last] ? (before.Text, last.Text) : ("", "");
        var possible = replier.Weighed.Take(MostAnswers).Select(proposal => new Possible(proposal.Answer.Reply.Text, proposal.Meant)).ToArray();
        if (possible.Length > 1)
        {
            // In another order each time, so that nobody learns to like the first.
            new Random(said.Length + messages.Count).Shuffle(possible);
            messages.Add(new(day + 1, earlier, hers, said, possible));
        }

        history.AddRange([new("user", said), new("assistant", answer)]);
    }

    return messages;
}

static IEnumerable<string> LinesOf(int number, Message message) =>
[
    message.Earlier is "" ? $"=== A player after day {message.Day - 1}" : $"   (she had said: {message.Hers})",
    $"{number}. PLAYER: {message.Said}",
    .. message.Possible.Index().Select(answer => $"   {(char)('a' + answer.Index)}) {answer.Item.Text}"),
];

static void Take(string folder, string judged)
{
    var answers = File.ReadAllLines(Answers).ToList();
    var numbers = answers.Index().ToDictionary(answer => answer.Item, answer => answer.Index + 1);
    var lines = new List<string>();
    foreach (var marks in Directory.EnumerateFiles(folder, "*.marks").Order())
    {
        var messages = JsonSerializer.Deserialize<List<Message>>(File.ReadAllText(Path.ChangeExtension(marks, "json")))!;
        foreach (var mark in File.ReadLines(marks).Select(line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries)).Where(mark => mark is not []))
        {
            var message = messages[int.Parse(mark[0], CultureInfo.InvariantCulture) - 1];
            if (mark is not [_, var letters] || letters.Length != message.Possible.Length || letters.Trim('B', 'F', 'P', 'W') is not "")
            {
                Console.Error.WriteLine($"{marks}: \"{string.Join(' ', mark)}\" doesn't mark {message.Possible.Length} answers.");
                continue;
            }

            lines.Add(string.Join('\t', message.Possible.Zip(letters, (answer, letter) => $"{letter}{NumberOf(answer.Text)} {Plain(answer.Meant)}".TrimEnd(' ', '-'))
                .Prepend($"{message.Day} | {Plain(message.Earlier)} | {Plain(message.Hers)} | {Plain(message.Said)}")));
        }
    }

    File.WriteAllLines(Answers, answers);
    File.AppendAllLines(judged, lines);
    Console.WriteLine($"{lines.Count} messages");

    int NumberOf(string answer)
    {
        if (numbers.TryAdd(answer, answers.Count + 1))
        {
            answers.Add(answer);
        }

        return numbers[answer];
    }
}

static string Plain(string text) => text is "" ? "-" : text.Replace('|', '/').Replace('\t', ' ').ReplaceLineEndings(" ");

internal sealed record Message(int Day, string Earlier, string Hers, string Said, Possible[] Possible);

internal sealed record Possible(string Text, string Meant);
