/*
 * Opens the debug menu by a long press on its spot, and can mark the app as a debug build.
 */
using Engine.Hosting;
using Engine.Testing;
using Engine.Testing.Journeys;

namespace Rig.Testers;

internal static class DebugMenuCommands
{
    private const double HoldSeconds = 5.1;

    private static readonly Target Spot = new("DebugSpot", IsText: false);
    private static readonly Target Sheet = new("DebugScreen/Sheet", IsText: false);

    [JourneyCommand("open the debug menu")]
    private static void Open(JourneyRun run)
    {
        var point = System.Numerics.Vector2.Zero;
        // Tries until the spot can be aimed at; the point from the successful try is where the
        // hold lands.
        run.Await(() => Spot.Aim(out point));
        run.Game.HoldAt(point, HoldSeconds);
        run.Await(() => Sheet.Shown().Any() ? null : "The debug menu did not open.");
    }

    [JourneyCommand("be a development build")]
    private static void BeDevelopmentBuild(JourneyRun run) => run.Arrange(() => AppInfo.IsDebugBuild = true);
}
