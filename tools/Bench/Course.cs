using System.Diagnostics;
using System.Text.RegularExpressions;
using Engine.Testing;

namespace Bench;

/// <summary>A folder of journeys that are played in name order, each by a process of its own, on one profile that begins fresh.</summary>
internal sealed partial class Course
{
    // Times scatter, so a course is repeated as far as that costs little. A run of frames is a series already.
    private const int MostRounds = 5;
    private const double SecondsForRounds = 3;

    private static readonly Lazy<List<Measure>> BareFrames = new(() => RunBare("frames"));

    /// <summary>The game's options for each process.</summary>
    private readonly string[][] _starts;

    private readonly bool _measuresFrames;

    private Course(string name, IReadOnlyList<string> reported, string[][] starts, bool measuresFrames)
    {
        Name = name;
        Names = [name, .. reported];
        _starts = starts;
        _measuresFrames = measuresFrames;
    }

    public string Name { get; }

    /// <summary>Its own, and those of the measures and scenes that it reports.</summary>
    public IReadOnlyList<string> Names { get; }

    /// <summary>A player's own start comes first: reading a journey would count into its time.</summary>
    public static List<Course> AllIn(string folder) =>
    [
        new(BareWindow.FirstPicture, [], [["--first-picture"]], measuresFrames: false),
        .. Directory.GetDirectories(folder).Order(StringComparer.Ordinal).Select(Read),
    ];

    /// <param name="wanted">The course ends when it has measured these; without any, it is played to its end.</param>
    public IEnumerable<Measure> Run(string game, IReadOnlyCollection<string> wanted)
    {
        var (ours, bare) = (new List<Measure>(), new List<Measure>());
        var clock = Stopwatch.StartNew();
        for (var round = 0; round < (_measuresFrames ? 1 : MostRounds) && clock.Elapsed.TotalSeconds < SecondsForRounds; round++)
        {
            // In turns, so that both meet the same load on the machine.
            bare.AddRange(_measuresFrames ? BareFrames.Value : RunBare());
            using var profile = new TemporaryFolder();
            var measures = new List<Measure>();
            foreach (var start in _starts.TakeWhile(_ => !HasAll(wanted, measures)))
            {
                Launch([game, "--offscreen", "--real-time", "--profile", profile.Path, .. start], measures, () => HasAll(wanted, measures));
            }

            ours.AddRange(measures);
        }

        return ours.GroupBy(measure => (measure.Name, measure.Scene)).Select(Median).Select(measure =>
        {
            var likes = bare.FindAll(other => other.Name == (measure.Scene is null ? BareWindow.FirstPicture : measure.Name));
            var baseline = likes is [] ? 0 : Median(likes).Value;
            return measure with { Ratio = baseline > 0 ? measure.Value / baseline : null };
        });
    }

    private static Course Read(string folder)
    {
        var journeys = Directory.GetFiles(folder, "*.journey").Order(StringComparer.Ordinal).ToList();
        var lines = journeys.SelectMany(path => MeasureLine().Matches(File.ReadAllText(path))).ToList();
        var measuresFrames = lines.Exists(line => line.Groups["kind"].Value is "frames" or "rest");
        return new Course(
            Path.GetFileName(folder),
            [.. measuresFrames ? Measure.FrameNames : [], .. lines.Select(line => line.Groups["name"].Value)],
            [.. journeys.Select(path => new[] { "--journey", path })],
            measuresFrames);
    }

    private static Measure Median(IEnumerable<Measure> measures)
    {
        var sorted = measures.OrderBy(measure => measure.Value).ToList();
        return sorted[sorted.Count / 2];
    }

    private static List<Measure> RunBare(params string[] arguments)
    {
        var measures = new List<Measure>();
        Launch([typeof(Course).Assembly.Location, BareWindow.Option, .. arguments], measures, static () => false);
        return measures;
    }

    private static void Launch(string[] arguments, List<Measure> measures, Func<bool> isEnough)
    {
        using var process = new Process
        {
            StartInfo = new ProcessStartInfo("dotnet", arguments) { RedirectStandardOutput = true, RedirectStandardError = true }
        };
        process.Start();
        var complaints = process.StandardError.ReadToEndAsync();
        while (process.StandardOutput.ReadLine() is { } line)
        {
            if (Measure.Parse(line) is { } measure)
            {
                measures.Add(measure);
                if (isEnough())
                {
                    process.Kill();
                    process.WaitForExit();
                    return;
                }
            }
        }

        process.WaitForExit();
        if (process.ExitCode != 0)
        {
            throw new HarnessException(
                $"The bench stops here, since this failed: dotnet {string.Join(' ', arguments)}\n{complaints.GetAwaiter().GetResult()}");
        }
    }

    /// <summary>Of what is measured of a scene, its memory comes last.</summary>
    private bool HasAll(IReadOnlyCollection<string> wanted, List<Measure> measures) => wanted.Count > 0 && Names.Intersect(wanted).All(
        name => measures.Exists(measure => measure.Scene is null ? measure.Name == name : measure.Scene == name && measure.Name == "memory"));

    [GeneratedRegex(@"^\s*measure (?<kind>time|the video|frames|rest|watched time|longest frame) as (?<name>\S+)", RegexOptions.Multiline)]
    private static partial Regex MeasureLine();
}
