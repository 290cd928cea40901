/*
 * Logs memory figures on request and answers the system's low-memory signal. Hook runs at start
 * and subscribes OnLowMemory, which may release unused assets and then calls Report with the
 * breakdown asked for. Report gathers its lines in one text and logs them as a single entry.
 */
using System.Globalization;
using System.Text;

namespace Game.Base.Device;

/// <summary>Writes the memory's state to the log at milestones, and frees unused assets when the system runs short.</summary>
public static class MemoryReport
{
    private const double ReliefIntervalSeconds = 30;
    private const int ListLength = 12;

    [RunAtStart(StartStage.BeforeFirstScene)]
    public static void Hook()
    {
        var state = Session.State<State>();
        // The flag keeps a repeated call in the same session from subscribing twice, which would
        // double every report.
        if (!state.hooked)
        {
            state.hooked = true;
            GameHost.LowMemory += OnLowMemory;
            EngineLog.Info("[Mem] reporter armed -- frees unused assets and reports if the OS raises a memory warning.");
        }
    }

    /// <summary>Only debug builds give the breakdown, which walks everything that is loaded.</summary>
    public static void Report(string moment, bool withBreakdown = false)
    {
        var memory = MemoryStatistics.Read();
        // The floor adds reserved, managed and graphics memory: 300, 80 and 120 MB give 500.0 MB.
        var text = new StringBuilder()
            .Line($"===== {moment} =====")
            .Line($"native reserved {Mb(memory.Reserved)} | allocated {Mb(memory.Allocated)} | unused-reserved {Mb(memory.UnusedReserved)}")
            .Line($"managed heap {Mb(memory.ManagedSize)} (used {Mb(memory.ManagedUsed)}) | gfx driver {Mb(memory.Graphics)}")
            .Line($"floor {Mb(memory.Reserved + memory.ManagedSize + memory.Graphics)}");
        if (withBreakdown && AppInfo.IsDebugBuild)
        {
            // The copy gives the totals and both rankings below the same set of assets.
            AppendBreakdown(text, [.. Assets.Loaded.Where(asset => asset != null)]);
        }

        EngineLog.Info(text.ToString().TrimEnd());
    }

    /// <summary>
    /// Dividing as a float keeps the fraction: 1572864 bytes give "1.5 MB".
    /// </summary>
    public static string Mb(long bytes) => Invariant($"{bytes / 1048576f:F1} MB");

    private static void AppendBreakdown(StringBuilder text, List<Asset> assets)
    {
        text.Line($"{assets.Count} loaded objects, {Mb(assets.Sum(asset => asset.MemorySize))} accounted for by type:");
        // Assets of size zero count in the line above but form no group here.
        var types = assets.Where(asset => asset.MemorySize > 0).GroupBy(asset => asset.GetType().Name, asset => asset.MemorySize);
        foreach (var type in types.OrderByDescending(type => type.Sum()).Take(ListLength))
        {
            text.Line($"   {Mb(type.Sum()),10}  {type.Count(),6} x {type.Key}");
        }

        // The $ is needed though nothing is filled in, since Line takes a FormattableString and a
        // plain literal doesn't convert to one.
        text.Line($"heaviest individual objects:");
        foreach (var asset in assets.OrderByDescending(asset => asset.MemorySize).Take(ListLength))
        {
            text.Line($"   {Mb(asset.MemorySize),10}  {asset.GetType().Name} '{asset.Name}'");
        }
    }

    private static StringBuilder Line(this StringBuilder text, FormattableString line) =>
        text.Append("[Mem] ").Append(line.ToString(CultureInfo.InvariantCulture)).Append('\n');

    private static void OnLowMemory()
    {
        var state = Session.State<State>();
        // Limits the release, not the report: after a release at 100 s, a warning at 120 s is only
        // logged, and one at 135 s releases again.
        if (GameClock.HasReached(ClockKind.Real, state.lastReliefAt + ReliefIntervalSeconds))
        {
            state.lastReliefAt = GameClock.RealNow;
            // Not awaited, so the report below may be written before the release has finished.
            Packaged.ReleaseUnused().Forget();
        }

        Report("LOW MEMORY WARNING", withBreakdown: true);
    }

    private sealed class State
    {
        public bool hooked;
        /// <summary>
        /// Adding the interval leaves this at negative infinity, so the first warning never has to
        /// wait.
        /// </summary>
        public double lastReliefAt = double.NegativeInfinity;
    }
}
