using System.Diagnostics;
using System.Text.RegularExpressions;
using Engine.Testing;

namespace Bench;

/// <summary>A folder of journeys that are played in name order, each by a process of its own, on one profile that begins fresh.</summary>
internal sealed partial class Course
{
    // Start-up times scatter, and cost little to repeat. A run of frames is a series already.
    private const int RoundsOfTimes = 5;

    private static readonly Lazy<List<Measure>> BareFrames = new(() => RunBare("frames"));

    private readonly string[] _journeys;
    private readonly bool _measuresFrames;

    private Course(string folder)
    {
        _journeys = [.. Directory.GetFiles(folder, "*.journey").Order(StringComparer.Ordinal)];
        var lines = _journeys.SelectMany(path => MeasureLine().Matches(File.ReadAllText(path))).ToList();
        _measuresFrames = lines.Exists(line => line.Groups["kind"].Value == "frames");
        Names = [.. _measuresFrames ? Measure.FrameNames : [], .. lines.Select(line => line.Groups["name"].Value)];
    }

    /// <summary>The measures and scenes that it reports.</summary>
    public IReadOnlyList<string> Names { get; }

    public static List<Course> AllIn(string folder) => [.. Directory.GetDirectories(folder).Order(StringComparer.Ordinal).Select(path => new Course(path))];

    public IEnumerable<Measure> Run(string game)
    {
        var (ours, bare) = (new List<Measure>(), new List<Measure>());
        for (var round = 0; round < (_measuresFrames ? 1 : RoundsOfTimes); round++)
        {
            // In turns, so that both meet the same load on the machine.
            bare.AddRange(_measuresFrames ? BareFrames.Value : RunBare());
            using var profile = new TemporaryFolder();
            foreach (var journey in _journeys)
            {
                ours.AddRange(Launch(game, "--offscreen", "--real-time", "--profile", profile.Path, "--journey", journey));
            }
        }

        return ours.GroupBy(measure => (measure.Name, measure.Scene)).Select(Median).Select(measure =>
        {
            var baseline = Median(bare.Where(other => other.Name == (measure.Scene is null ? BareWindow.FirstPicture : measure.Name))).Value;
            return measure with { Ratio = baseline > 0 ? measure.Value / baseline : null };
        });
    }

    private static Measure Median(IEnumerable<Measure> measures)
    {
        var sorted = measures.OrderBy(measure => measure.Value).ToList();
        return sorted[sorted.Count / 2];
    }

    private static List<Measure> RunBare(params string[] arguments) => Launch([typeof(Course).Assembly.Location, BareWindow.Option, .. arguments]);

    private static List<Measure> Launch(params string[] arguments)
    {
        using var process = new Process { StartInfo = new ProcessStartInfo("dotnet", arguments) { RedirectStandardOutput = true } };
        process.Start();
        var output = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return process.ExitCode == 0
            ? [.. output.Split('\n').Select(Measure.Parse).OfType<Measure>()]
            : throw new HarnessException($"The bench stops here, since this failed: dotnet {string.Join(' ', arguments)}");
    }

    [GeneratedRegex(@"^\s*measure (?<kind>time|first picture|frames|watched time|longest frame) as (?<name>\S+)", RegexOptions.Multiline)]
    private static partial Regex MeasureLine();
}
