/*
 * Times stretches of work by key and logs how long they took. StartExecution stores a start
 * timestamp, EndExecution adds the end and logs the duration, and both query methods read the same
 * table in the session's state. Ticks are the base result, and seconds are converted from them. An
 * entry stays in the table after its end, so its time can still be asked for later.
 */
namespace Kestrum.Diagnostics;

/// <summary>Named stopwatches. They measure work inside a frame, so they read the machine's clock, not the game's.</summary>
public static class Performance
{
    private const string Preamble = "Performance:";

    private static Dictionary<string, (long Start, long? End)> RegisteredExecutions => Session.State<Watches>().ByKey;

    /// <summary>
    /// Starting a known key again overwrites its entry, so the earlier measurement is lost.
    /// </summary>
    public static void StartExecution(string key) => RegisteredExecutions[key] = (TimeProvider.System.GetTimestamp(), null);

    public static void EndExecution(string key)
    {
        if (!RegisteredExecutions.TryGetValue(key, out var watch))
        {
            Log.InfoFormat("{0} The key \"{1}\" not being currently measured. ignoring", Preamble, key);
            return;
        }

        // A second end keeps the first end time, so the same duration is logged again.
        RegisteredExecutions[key] = (watch.Start, watch.End ?? TimeProvider.System.GetTimestamp());
        TryGetExecutionTimeTicks(key, out var ticks);
        // The milliseconds come from a whole-number division: 25,999 ticks are logged as 2 ms.
        Log.InfoFormat("{0} Execution of \"{1}\" took {2} ms ({3} ticks)", Preamble, key, ticks / TimeSpan.TicksPerMillisecond, ticks);
    }

    public static bool TryGetExecutionTimeSeconds(string key, out double seconds)
    {
        var known = TryGetExecutionTimeTicks(key, out var ticks);
        seconds = TimeSpan.FromTicks(ticks).TotalSeconds;
        return known;
    }

    /// <summary>In ticks of 100 ns.</summary>
    public static bool TryGetExecutionTimeTicks(string key, out long ticks)
    {
        if (!RegisteredExecutions.TryGetValue(key, out var watch))
        {
            Log.InfoFormat("{0} The key \"{1}\" has not been measured", Preamble, key);
            ticks = 0;
            return false;
        }

        // A watch that still runs is measured up to now, without being ended.
        ticks = TimeProvider.System.GetElapsedTime(watch.Start, watch.End ?? TimeProvider.System.GetTimestamp()).Ticks;
        return true;
    }

    /// <summary>Marks a stretch for a profiler. The engine has none, so the mark costs nothing.</summary>
    public static void BeginProfilerSample(string name)
    {
    }

    /// <inheritdoc cref="BeginProfilerSample"/>
    public static void EndProfilerSample()
    {
    }

    private sealed class Watches
    {
        public Dictionary<string, (long Start, long? End)> ByKey { get; } = [];
    }
}
