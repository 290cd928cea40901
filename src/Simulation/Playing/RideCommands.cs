/*
 * Ties the phrases of journeys to calls on Player and Cyclist, each with the game of the current
 * run.
 */
using Engine.Testing.Journeys;

namespace Simulation.Playing;

/// <summary>How journeys ride. "play until…" gets through a ride by itself.</summary>
internal static class RideCommands
{
    /// <summary>
    /// The ride counts as reached as soon as Cyclist has a rider.
    /// </summary>
    [JourneyCommand("play until the ride")]
    private static void PlayToRide(JourneyRun run) => new Player(run.Game).PlayUntil(() => Cyclist.Rider != null, "a ride");

    [JourneyCommand("ride to {metres} metres")]
    private static void RideTo(JourneyRun run, double metres) => Cyclist.RideTo(run.Game, metres);

    /// <summary>
    /// Without a distance, RideTo falls back on its own default.
    /// </summary>
    [JourneyCommand("ride to the end")]
    private static void RideToEnd(JourneyRun run) => Cyclist.RideTo(run.Game);

    [JourneyCommand("stop riding")]
    private static void Stop(JourneyRun run) => Cyclist.Hold(run.Game, down: false);

    [JourneyCommand("ride into a car")]
    private static void Crash(JourneyRun run) => Cyclist.Crash(run.Game);
}
