/*
 * Controls the game's life and clock from a journey. Asking for run.Game starts the game, and
 * run.Stop ends it and keeps its device time in the setup for the next start. Commands that change
 * the setup go through Configure, which refuses while the game runs; Window and Away act on the
 * running game instead.
 */
using System.Globalization;

namespace Engine.Testing.Journeys;

/// <summary>How the game starts and ends, and how time passes.</summary>
internal static class LifeCommands
{
    /// <summary>
    /// Each value is the unit's length in seconds, so that amounts are multiplied by it: 1.5 hours
    /// are 1.5 * 3600 = 5400.
    /// </summary>
    internal enum Unit
    {
        Second = 1,
        Seconds = Second,
        Minute = 60,
        Minutes = Minute,
        Hour = 3600,
        Hours = Hour,
        Day = 86400,
        Days = Day,
    }

    [JourneyCommand("scene {name}")]
    private static void Scene(JourneyRun run, string name) => run.Configure(setup => setup with { Scene = name });

    [JourneyCommand("seed {number}")]
    private static void Seed(JourneyRun run, int seed) => run.Configure(setup => setup with { Seed = seed });

    [JourneyCommand("system language {tag}")]
    private static void Language(JourneyRun run, string tag) =>
        run.Configure(setup => setup with { SystemLanguage = CultureInfo.GetCultureInfo(tag) });

    [JourneyCommand("window {size}")]
    private static void Window(JourneyRun run, (int Width, int Height) size)
    {
        if (run.IsRunning)
        {
            // Leaves the run's setup alone, so the next start uses the size given there.
            run.Game.Resize(size.Width, size.Height);
        }
        else
        {
            run.Configure(setup => setup with { Window = size });
        }
    }

    [JourneyCommand("patience {seconds}")]
    private static void Patience(JourneyRun run, double seconds) => run.Patience = seconds;

    [JourneyCommand("start")]
    private static void Start(JourneyRun run) => run.Game.Step(0);

    [JourneyCommand("quit")]
    private static void Quit(JourneyRun run)
    {
        // Stop does nothing without a running game, so one is started first; that also carries out
        // what was arranged for the start.
        Start(run);
        run.Stop();
    }

    [JourneyCommand("kill")]
    private static void Kill(JourneyRun run)
    {
        Start(run);
        run.Stop(kill: true);
    }

    [JourneyCommand("restart")]
    private static void Restart(JourneyRun run)
    {
        Quit(run);
        Start(run);
    }

    [JourneyCommand("pause")]
    private static void Pause(JourneyRun run) => run.Game.Pause();

    [JourneyCommand("resume")]
    private static void Resume(JourneyRun run) => run.Game.Resume();

    [JourneyCommand("away {amount} {unit}")]
    private static void Away(JourneyRun run, double amount, Unit unit)
    {
        var seconds = amount * (int)unit;
        if (run.IsRunning)
        {
            run.Game.Pause();
            run.Game.Resume(seconds);
        }
        else
        {
            // After a quit, DeviceTime holds the moment of stopping, and the absence counts from
            // there; with none set, it counts from now.
            run.Configure(setup => setup with { DeviceTime = (setup.DeviceTime ?? DateTimeOffset.UtcNow).AddSeconds(seconds) });
        }
    }

    [JourneyCommand("move device clock by {amount} {unit}")]
    private static void MoveDeviceClock(JourneyRun run, double amount, Unit unit)
    {
        Start(run);
        // Added to the offset, so two moves of 1 hour make 2, and a negative amount turns the
        // clock back.
        GameClock.DeviceOffset += TimeSpan.FromSeconds(amount * (int)unit);
    }

    /// <summary>
    /// "wait 3" leaves the unit at its default, seconds; "wait 2 minutes" waits 120.
    /// </summary>
    [JourneyCommand("wait {seconds}")]
    [JourneyCommand("wait {amount} {unit}")]
    private static void Wait(JourneyRun run, double amount, Unit unit = Unit.Seconds) => run.Wait(amount * (int)unit);

    [JourneyCommand("wait until the game quits")]
    private static void WaitUntilQuit(JourneyRun run)
    {
        // Await looks at the obstacle before it checks that the game is alive, so quitting counts
        // as success here and not as a failure.
        run.Await(() => GameHost.IsQuitting ? null : "The game does not quit.");
        // Lets go of the game that quit, so that a later line can start a new one.
        run.Stop();
    }
}
