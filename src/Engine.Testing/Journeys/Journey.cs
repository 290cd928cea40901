using System.Diagnostics;
using System.Reflection;
using Engine.Hosting;

namespace Engine.Testing.Journeys;

/// <summary>A text file that plays the game as a player would. The commands are listed in docs/journeys.md.</summary>
public sealed class Journey
{
    private readonly List<(JourneyLine Line, Action<JourneyRun> Play)> _steps;
    private TimeSpan _reading;

    private Journey(string name, List<(JourneyLine, Action<JourneyRun>)> steps) => (Name, _steps) = (name, steps);

    /// <summary>
    /// Its path under tests/Journeys, or else its file's name, without extension. Its pictures go to a folder of that name.
    /// </summary>
    public string Name { get; }

    /// <summary>Reads all of it, so that a slip in the last line is found before the first is played.</summary>
    /// <exception cref="JourneyException">A line is no command.</exception>
    public static Journey Read(string path, IEnumerable<Assembly> assemblies)
    {
        var began = Stopwatch.GetTimestamp();
        var commands = JourneyCommand.AllIn(assemblies);
        var steps = JourneyLine.ReadAll(path).ConvertAll(line =>
            (line, commands.Select(command => command.Bind(line.Words)).FirstOrDefault(play => play is not null)
                ?? throw Unknown(line, commands)));
        var inProject = Path.GetRelativePath(ProjectFolders.Journeys, path);
        var name = inProject.StartsWith("..", StringComparison.Ordinal) ? Path.GetFileName(path) : inProject;
        return steps.Count > 0
            ? new Journey(Path.ChangeExtension(name, null), steps) { _reading = Stopwatch.GetElapsedTime(began) }
            : throw new JourneyException(path, 1, "The journey is empty.");
    }

    /// <summary>The same way through the game, with something else done where it takes a picture. It is given the picture's name.</summary>
    public Journey InPlaceOfPictures(Action<JourneyRun, string> look) => new(
        Name,
        _steps.ConvertAll(step => step.Line.Words is [{ Text: "picture" }, var name] ? (step.Line, run => look(run, name.Text)) : step));

    /// <summary>Plays every line and quits. Without a profile folder in the setup, it plays on a fresh one.</summary>
    /// <exception cref="JourneyException">A line failed, or the game logged an error that the journey does not allow.</exception>
    public void Play(GameSetup setup, TextWriter output, CancellationToken stop = default)
    {
        using var fresh = setup.ProfileFolder is null ? new TemporaryFolder() : null;
        using var run = new JourneyRun(setup with { ProfileFolder = setup.ProfileFolder ?? fresh?.Path }, Name, output, stop) { Reading = _reading };
        foreach (var (line, play) in _steps.Append((_steps[^1].Line, static run => run.Finish())))
        {
            try
            {
                play(run);
                run.CheckLog();
            }
            catch (Exception failure) when (failure is not DisplayException)
            {
                var sentence = failure is HarnessException ? failure.Message : failure.ToString();
                throw line.Failure(run.TryFailurePicture() is { } picture ? $"{sentence}\nThe screen then: {picture}" : sentence);
            }
        }
    }

    private static JourneyException Unknown(JourneyLine line, List<JourneyCommand> commands)
    {
        var verb = line.Words[0].Text;
        var forms = commands.Where(command => command.Verb == verb).Select(command => command.Pattern).Order().ToList();
        return line.Failure(forms.Count > 0
            ? $"This line fits no form of \"{verb}\":\n  {string.Join("\n  ", forms)}"
            : $"There is no command \"{verb}\". These are known: "
                + $"{string.Join(", ", commands.Select(command => command.Verb).Append("include").Distinct().Order())}.");
    }
}
