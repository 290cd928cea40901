#:project ../../src/Simulation/Simulation.csproj
#:property PublishAot=false
#:property RestorePackagesWithLockFile=false
// Says how often the companion's answers fit, after a change to how she chooses them. She has never learned from the messages in
// judged/held-by-testers.txt. Her answers that nobody judged there don't count.
// dotnet run tools/taste/measure.cs artifacts/content/server
using System.Globalization;
using Game.Companion.Wire;
using Simulation.Companion;

var mind = Mind.Load(name => Path.Combine(args[0], name)) ?? throw new FileNotFoundException("The content isn't built.");
var answers = File.ReadAllLines("tools/taste/answers.txt");
var marks = File.ReadLines("tools/taste/judged/held-by-testers.txt").AsParallel().Select(line =>
{
    var judged = line.Split('\t');
    var said = judged[0].Split(" | ");
    var request = new AumiChatRequest
    {
        Chapter = int.Parse(said[0], CultureInfo.InvariantCulture),
        TimeOfDay = "evening",
        Language = "en",
        History = [.. new AumiChatTurn[] { new("user", said[1]), new("assistant", said[2]) }.Where(turn => turn.Text != "-")],
        Message = said[3],
    };
    var answer = new Replier(mind, request, []).Choose()?.Reply.Text;
    var mark = judged.Skip(1).FirstOrDefault(mark => answers[int.Parse(mark[1..].Split(' ')[0], CultureInfo.InvariantCulture) - 1] == answer);
    return mark?[0] switch { 'F' => "fit", 'P' => "are passable", 'W' => "are wrong", _ => "weren't judged" };
}).CountBy(mark => mark).OrderBy(mark => mark.Key).ToList();

var known = marks.Where(mark => mark.Key != "weren't judged").Sum(mark => mark.Value);
marks.ForEach(mark => Console.WriteLine(mark.Key == "weren't judged" ? $"{mark.Value} {mark.Key}" : $"{mark.Value} {mark.Key}, {(double)mark.Value / known:P0}"));
