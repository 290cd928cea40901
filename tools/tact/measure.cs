#:project ../../src/Simulation/Simulation.csproj
#:property PublishAot=false
#:property RestorePackagesWithLockFile=false
// Says how often the companion's answers fit, after a change to how she chooses them. In judged.jsonl testers have marked, for 8,400 messages,
// which of a dozen of her lines fit; "wish" is what they would have liked to hear when none did. Her answers that nobody judged don't count.
// dotnet run tools/tact/measure.cs artifacts/content/server [EVERY_NTH]
using System.Globalization;
using System.Text.Json;
using Game.Companion.Wire;
using Simulation.Companion;

var mind = Mind.Load(name => Path.Combine(args[0], name)) ?? throw new FileNotFoundException("The content isn't built.");
var step = args.Length > 1 ? int.Parse(args[1], CultureInfo.InvariantCulture) : 1;
var marks = File.ReadLines("tools/tact/judged.jsonl").Where((_, at) => at % step == 0).AsParallel().Select(line =>
{
    var judged = JsonSerializer.Deserialize<Judged>(line, JsonSerializerOptions.Web)!;
    var request = new AumiChatRequest
    {
        Chapter = judged.Day,
        TimeOfDay = judged.Time,
        Language = "en",
        History = [.. judged.History.Select((text, at) => new AumiChatTurn(at % 2 == 0 ? "user" : "assistant", text))],
        Message = judged.Message,
    };
    var answer = new Replier(mind, request, []).Choose()?.Reply.Id ?? "";
    return judged.Fitting.Contains(answer) ? "fitting" : judged.Passable.Contains(answer) ? "passable" : judged.Wrong.Contains(answer) ? "wrong" : "not judged";
}).CountBy(mark => mark).OrderBy(mark => mark.Key).ToList();

var known = marks.Where(mark => mark.Key != "not judged").Sum(mark => mark.Value);
marks.ForEach(mark => Console.WriteLine(mark.Key == "not judged" ? $"{mark.Value} {mark.Key}" : $"{mark.Value} {mark.Key}, {(double)mark.Value / known:P0}"));

internal sealed record Judged(int Day, string Time, string[] History, string Message, string[] Fitting, string[] Passable, string[] Wrong);
