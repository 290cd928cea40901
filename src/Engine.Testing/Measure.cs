using System.Diagnostics;
using System.Globalization;
using System.Text.Json;
using Engine.Hosting;

namespace Engine.Testing;

/// <summary>One result of the bench, written as one line of JSON. The game and the bare window take theirs with the same code.</summary>
/// <param name="Scene">What was on the screen, for measures of frames.</param>
/// <param name="Ratio">To the bare window; none where that measures 0.</param>
public sealed record Measure(string Name, double Value, string Unit, string? Scene = null, double? Ratio = null)
{
    private const string Start = "{\"measure\":";
    private const double WarmUpSeconds = 1.0;
    private const int FrameCount = 120;

    /// <summary>The names that <see cref="OfFrames"/> gives.</summary>
    public static IReadOnlyList<string> FrameNames { get; } = ["frame_median", "frame_p95", "allocated", "draws", "memory"];

    public static Measure SinceProcessStart(string name, DateTime? untilUtc = null)
    {
        var end = untilUtc ?? DateTime.UtcNow;
        using var process = Process.GetCurrentProcess();
        return new Measure(name, (end - process.StartTime.ToUniversalTime()).TotalMilliseconds, "ms");
    }

    /// <param name="scene">Names the results.</param>
    /// <param name="frame">Runs one frame, and gives the seconds it cost and its draw calls.</param>
    public static Measure[] OfFrames(string scene, Func<(double Seconds, int Draws)> frame)
    {
        for (var warm = FramePacer.Now + WarmUpSeconds; FramePacer.Now < warm;)
        {
            frame();
        }

        var costs = new double[FrameCount];
        var draws = new int[FrameCount];
        var before = GC.GetAllocatedBytesForCurrentThread();
        var halfway = 0L;
        for (var i = 0; i < FrameCount; i++)
        {
            halfway = i == FrameCount / 2 ? GC.GetAllocatedBytesForCurrentThread() : halfway;
            (costs[i], draws[i]) = frame();
        }

        // A single event, such as the play time being stored, may fall into either second. What frames allocate shows in both.
        var allocated = Math.Min(halfway - before, GC.GetAllocatedBytesForCurrentThread() - halfway);
        Array.Sort(costs);
        return
        [
            new("frame_median", costs[FrameCount / 2] * 1000, "ms", scene),
            new("frame_p95", costs[FrameCount * 95 / 100] * 1000, "ms", scene),
            new("allocated", allocated / (FrameCount / 2.0), "bytes", scene),
            new("draws", draws.Max(), "calls", scene),
            Memory(scene),
        ];
    }

    /// <summary>What the process holds of the machine's memory.</summary>
    public static Measure Memory(string scene) => new("memory", Environment.WorkingSet / (double)(1 << 20), "MB", scene);

    /// <summary>None for a line that is no measure.</summary>
    public static Measure? Parse(string line)
    {
        if (!line.StartsWith(Start, StringComparison.Ordinal))
        {
            return null;
        }

        using var json = JsonDocument.Parse(line);
        string? Text(string name) => json.RootElement.TryGetProperty(name, out var value) ? value.GetString() : null;
        return new Measure(Text("measure") ?? "", json.RootElement.GetProperty("value").GetDouble(), Text("unit") ?? "", Text("scene"));
    }

    public override string ToString()
    {
        var scene = Scene is null ? "" : $",\"scene\":\"{JsonEncodedText.Encode(Scene)}\"";
        var ratio = Ratio?.ToString("0.##", CultureInfo.InvariantCulture) ?? "null";
        return string.Create(CultureInfo.InvariantCulture,
            $"{Start}\"{JsonEncodedText.Encode(Name)}\",\"value\":{Math.Round(Value, Value < 100 ? 2 : 0)},"
            + $"\"unit\":\"{Unit}\",\"ratio\":{ratio}{scene}}}");
    }
}
