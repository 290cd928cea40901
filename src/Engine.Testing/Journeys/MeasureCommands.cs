/*
 * Measures start time, frames, load and watched stretches, and writes each result to the run's
 * output. The measuring commands that need drawn frames first call RequireDrawing, which starts
 * the game if need be and fails without a display and graphics device. Frames and Rest turn the
 * game loop themselves. Watching is spread over several lines: "start watching" resets a Watch
 * kept in the session's state, later lines play on, and the two watched measures read it.
 */
using Engine.Hosting;

namespace Engine.Testing.Journeys;

/// <summary>What the bench's journeys report.</summary>
internal static class MeasureCommands
{
    /// <summary>For the way to what is measured. Measuring or watching ends it.</summary>
    [JourneyCommand("fast forward")]
    private static void FastForward(JourneyRun run) => run.Game.Loop.IsFastForwarding = true;

    [JourneyCommand("measure time as {name}")]
    private static void Time(JourneyRun run, string name)
    {
        RequireDrawing(run);
        // The time spent reading the journey is taken off the end: with 0.2 s of reading, a start
        // that took 3 s counts as 2.8.
        run.Output.WriteLine(Measure.SinceProcessStart(name, DateTime.UtcNow - run.Reading));
    }

    [JourneyCommand("measure frames as {scene}")]
    private static void Frames(JourneyRun run, string scene)
    {
        var device = RequireDrawing(run);
        var loop = run.Game.Loop;
        loop.IsFastForwarding = false;
        Tempo.Current.IsHeldUp = true;
        foreach (var measure in Measure.OfFrames(scene, Frame))
        {
            run.Output.WriteLine(measure);
        }

        // Cleared only after the loop, since frames may still be turned while the measures are
        // enumerated.
        Tempo.Current.IsHeldUp = false;

        (double, int) Frame()
        {
            loop.Turn();
            return (loop.FrameCost, device.DrawCalls);
        }
    }

    /// <summary>
    /// What the game costs while it is left alone, on all its threads, how many pictures it shows meanwhile, and what memory it holds then.
    /// </summary>
    [JourneyCommand("measure rest as {scene}")]
    private static void Rest(JourneyRun run, string scene)
    {
        const double SettlingSeconds = 5;
        const double Seconds = 4;
        RequireDrawing(run);
        var loop = run.Game.Loop;
        loop.IsFastForwarding = false;
        // Lets the work left over from earlier lines die down before the counters are read.
        TurnFor(SettlingSeconds);
        var began = FramePacer.Now;
        var used = Environment.CpuUsage.TotalTime;
        var shown = loop.PicturesShown;
        TurnFor(Seconds);
        // The time that really passed is the divisor, as the last turn may run beyond the 4
        // seconds.
        var passed = FramePacer.Now - began;
        // Processor time of the whole process: 0.2 s used in 4 s is 5 %, and two fully busy
        // threads come to 200 %.
        run.Output.WriteLine(new Measure("load", (Environment.CpuUsage.TotalTime - used).TotalSeconds / passed * 100, "% of a core", scene));
        run.Output.WriteLine(new Measure("pictures", (loop.PicturesShown - shown) / passed, "a second", scene));
        run.Output.WriteLine(Measure.Memory(scene));

        void TurnFor(double seconds)
        {
            for (var end = FramePacer.Now + seconds; FramePacer.Now < end;)
            {
                loop.Turn();
            }
        }
    }

    [JourneyCommand("expect a graphics card")]
    private static void ExpectCard(JourneyRun run)
    {
        if (RequireDrawing(run) is { IsSoftware: true } device)
        {
            throw new HarnessException($"The game is drawn by {device.Renderer}.");
        }
    }

    [JourneyCommand("start watching")]
    private static void StartWatching(JourneyRun run)
    {
        RequireDrawing(run);
        Session.State<Watch>().Start(run.Game.Loop);
    }

    /// <summary>
    /// Reading does not end the watch, so several lines can measure from the same start.
    /// </summary>
    [JourneyCommand("measure watched time as {name}")]
    private static void WatchedTime(JourneyRun run, string name) =>
        run.Output.WriteLine(new Measure(name, Session.State<Watch>().Seconds * 1000, "ms"));

    [JourneyCommand("measure longest frame as {name}")]
    private static void LongestFrame(JourneyRun run, string name) =>
        run.Output.WriteLine(new Measure(name, Session.State<Watch>().LongestFrame * 1000, "ms"));

    private static GraphicsDevice RequireDrawing(JourneyRun run) =>
        run.Game.Setup.Display != DisplayMode.None && GraphicsDevice.Current is { } device
            ? device
            : throw new HarnessException("Measures need every frame drawn: play this journey in a window, or with --real-time.");

    /// <summary>Follows the frames since the last "start watching".</summary>
    private sealed class Watch
    {
        /// <summary>
        /// Null until the first start, which also tells that no handler is attached yet.
        /// </summary>
        private GameLoop? _loop;
        private double _began;
        private double _longest;

        public double Seconds => Started(FramePacer.Now - _began);

        public double LongestFrame => Started(_longest);

        public void Start(GameLoop loop)
        {
            // A second start only resets the values; another handler would do the same work twice
            // for each frame.
            if (_loop is null)
            {
                loop.Presented += () => _longest = Math.Max(_longest, loop.FrameCost);
            }

            loop.IsFastForwarding = false;
            _loop = loop;
            _began = FramePacer.Now;
            _longest = 0;
        }

        /// <summary>
        /// Without this check, Seconds would count from the clock's zero and LongestFrame would
        /// report 0.
        /// </summary>
        private double Started(double value) => _loop is null ? throw new HarnessException("\"start watching\" must come first.") : value;
    }
}
