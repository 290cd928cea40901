using Engine.Testing;
using Engine.Testing.Journeys;
using Game.Shell;

namespace Rig.Playing;

/// <summary>How journeys ride. "play until…" gets through a ride by itself.</summary>
internal static class RideCommands
{
    [JourneyCommand("play until the ride")]
    private static void PlayToRide(JourneyRun run) => new Player(run.Game).PlayUntil(() => Cyclist.Rider != null, "a ride");

    /// <summary>Over whatever day is running, and without its hook: for looking at a course and measuring it.</summary>
    [JourneyCommand("jump into ride {number} at {metres} metres")]
    private static void Jump(JourneyRun run, int ride, double metres)
    {
        ScriptRegistry.Current.cutSceneManager.StartDelivaryMinigame(ride);
        var rider = Cyclist.Rider ?? throw new HarnessException($"There is no ride {ride}.");
        rider.splineFollower.Fraction = (float)metres / rider.Course.route.Length;
        run.Game.Wait(2);
    }

    [JourneyCommand("ride to {metres} metres")]
    private static void RideTo(JourneyRun run, double metres) => Cyclist.RideTo(run.Game, metres);

    [JourneyCommand("ride to the end")]
    private static void RideToEnd(JourneyRun run) => Cyclist.RideTo(run.Game);

    [JourneyCommand("stop riding")]
    private static void Stop(JourneyRun run) => Cyclist.Hold(run.Game, down: false);

    [JourneyCommand("ride into a car")]
    private static void Crash(JourneyRun run) => Cyclist.Crash(run.Game);
}
