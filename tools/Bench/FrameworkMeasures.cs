/*
 * Times type discovery and the framework's JSON, and yields one Measure for each job. Run is an
 * iterator, so each job starts only when the caller asks for its result, and discovery comes first
 * because later steps would load types before it. The JSON jobs share one generated sample, which
 * must survive a round trip before it is timed. Compare then times the framework and the standard
 * library by turns.
 */
using System.Diagnostics;
using System.Text.Json;
using Engine.Runtime;
using Engine.Testing;
using Game;
using Kestrum;
using Kestrum.FilteredLogger;
using Kestrum.Utility;

using Facade = Kestrum.Serialization.Json.Json;

namespace Bench;

/// <summary>
/// What the framework costs, measured in this process. The JSON ratios are to the standard library's time for the same job.
/// </summary>
internal static class FrameworkMeasures
{
    /// <summary>
    /// In characters: 10 &lt;&lt; 20 is 10,485,760.
    /// </summary>
    private const int TextLength = 10 << 20;
    /// <summary>
    /// These rounds run but are thrown away, so that compiling the code doesn't count: of 13 rounds
    /// the last 5 are kept.
    /// </summary>
    private const int WarmUpRounds = 8;
    private const int Rounds = 5;

    /// <summary>
    /// Day and Line have only public fields, which System.Text.Json skips by default. Without this
    /// option it would write empty objects, and both the check and the comparison would mean
    /// nothing.
    /// </summary>
    private static readonly JsonSerializerOptions Standard = new() { IncludeFields = true };

    /// <summary>
    /// Sample casts a number from 0 to 2 to this type, so a value added here is drawn only if that
    /// range grows too.
    /// </summary>
    private enum Mood
    {
        Calm,
        Tense,
        Glad,
    }

    public static IReadOnlyList<string> Names { get; } = ["discovery", "json_read", "json_write"];

    /// <summary>Call it before anything else touches the game's types: discovery is paid for once a process.</summary>
    public static IEnumerable<Measure> Run()
    {
        yield return Discovery();

        var days = Sample();
        var text = Facade.SerializeToString(days);
        // Lists compare by reference, so both sides are turned into text by the standard library
        // and the texts compared.
        if (JsonSerializer.Serialize(Facade.DeserializeFromString<List<Day>>(text), Standard) != JsonSerializer.Serialize(days, Standard))
        {
            throw new HarnessException("The framework's JSON doesn't read back what it wrote.");
        }

        yield return Compare("json_read", () => Facade.DeserializeFromString<List<Day>>(text), () =>
            JsonSerializer.Deserialize<List<Day>>(text, Standard));
        yield return Compare("json_write", () => Facade.SerializeToString(days), () => JsonSerializer.Serialize(days, Standard));
    }

    /// <summary>From nothing loaded to the two searches of a start. The engine's own types are not among those searched.</summary>
    private static Measure Discovery()
    {
        using var session = Session.Begin(new() { Assemblies = GameAssemblies.All });
        // The clock starts after the session has begun, so setting that up isn't counted.
        var start = Stopwatch.GetTimestamp();
        ReflectionUtility.GetInheritingTypes(typeof(ILoggerOutputConfigLoader));
        ReflectionUtility.GetInheritingTypes(typeof(ICoreService), includeAbstract: true, includeInterfaces: true);
        return new Measure("discovery", Stopwatch.GetElapsedTime(start).TotalMilliseconds, "ms");
    }

    private static Measure Compare(string name, Func<object?> ours, Func<object?> standard)
    {
        // In turns, so that both meet the same load on the machine.
        var times = Enumerable.Range(0, WarmUpRounds + Rounds)
            .Select(_ => (Ours: Time(ours), Standard: Time(standard)))
            .ToList()[WarmUpRounds..];
        var median = Median(times.Select(time => time.Ours));
        // A ratio above 1 means that the framework is slower: 30 ms against 15 ms gives 2.
        return new Measure(name, median, "ms", Ratio: median / Median(times.Select(time => time.Standard)));
    }

    /// <summary>
    /// Expects exactly Rounds values: of 5 it takes index 2, the third smallest.
    /// </summary>
    private static double Median(IEnumerable<double> times) => times.Order().ElementAt(Rounds / 2);

    private static double Time(Func<object?> job)
    {
        // Clears away the garbage of the job before, which could otherwise be collected on this
        // one's time.
        GC.Collect();
        var start = Stopwatch.GetTimestamp();
        job();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    private static List<Day> Sample()
    {
        // A fixed seed gives the same sample in each run, so times can be compared between runs.
        var dice = new Random(1);
        List<Day> days = [];
        // The length is added after the body, when the new day is already the last in the list.
        // The loop ends with the day that reaches TextLength, so the sample may be slightly
        // longer.
        for (var length = 0; length < TextLength; length += Facade.SerializeToString(days[^1]).Length)
        {
            days.Add(new Day
            {
                number = days.Count,
                title = $"Day {days.Count}: the \"quiet\" quay",
                rewards = new() { ["cash"] = dice.Next(5000), ["gems"] = dice.Next(20) },
                lines = [.. Enumerable.Range(0, 12).Select(id => NewLine(id, depth: 0))],
            });
        }

        return days;

        // Each line nests two answers: id 5 holds 105, which holds 205, and depth 2 ends the
        // chain. Twelve such chains give a day 36 lines. The text has 29 characters and the cut is
        // at most 28, so it stays in range.
        Line NewLine(int id, int depth) => new()
        {
            id = id,
            text = "She keeps the café open late."[..dice.Next(8, 29)],
            mood = (Mood)dice.Next(3),
            isPaid = dice.Next(4) == 0,
            weight = Math.Round(dice.NextDouble() * 100, 3),
            links = [dice.Next(400), dice.Next(400)],
            answer = depth < 2 ? NewLine(id + 100, depth + 1) : null,
        };
    }

    private sealed class Day
    {
        public int number;
        public string? title;
        public Dictionary<string, int>? rewards;
        public List<Line>? lines;
    }

    private sealed class Line
    {
        public int id;
        public string? text;
        public Mood mood;
        public bool isPaid;
        public double weight;
        public int[]? links;
        public Line? answer;
    }
}
