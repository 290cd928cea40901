/*
 * Loads delivery missions, rides them and unloads them for journeys, and weighs the heap over many
 * of them. The steps that begin a mission end in Await, which steps the game until HasBegun. The
 * deliver steps share Play, which steers through Courier until the time is up or a way out
 * appears. The memory measure chains Open, DeliverFor and Close.
 */
using Engine.Loading;
using Engine.Objects;
using Engine.Testing;
using Engine.Testing.Journeys;
using Game.Minigames.Missions;
using Game.Shell;
using Rig.Playing;

namespace Rig.Missions;

/// <summary>How journeys play missions. "play until…" gets through one by itself.</summary>
internal static class MissionCommands
{
    private static bool HasBegun => Finder.First<DeliveryMinigameMissionHandler>() != null
        && ScriptRegistry.Current.deliveryMinigameLoader.moveButton.IsLive;

    [JourneyCommand("play until the mission")]
    private static void PlayToMission(JourneyRun run)
    {
        new Player(run.Game).PlayUntil(() => Courier.IsInMission, "a mission");
        Await(run);
    }

    /// <summary>Over whatever is on the screen: for looking at a scene and measuring it.</summary>
    [JourneyCommand("open mission {name}")]
    private static void Open(JourneyRun run, string name)
    {
        ScriptRegistry.Current.deliveryMinigameLoader.LoadScene(name);
        Await(run);
    }

    [JourneyCommand("close the mission")]
    private static void Close(JourneyRun run)
    {
        // DeliverFor may return with the press still down, so it is lifted before the scene goes.
        Cyclist.Hold(run.Game, down: false);
        ScriptRegistry.Current.deliveryMinigameLoader.UnloadScene();
        run.Game.StepUntil(() => !Courier.IsInMission);
    }

    [JourneyCommand("deliver for {seconds}")]
    private static void DeliverFor(JourneyRun run, double seconds) => Play(run.Game, isCareful: true, seconds);

    [JourneyCommand("deliver carelessly for {seconds}")]
    private static void RushFor(JourneyRun run, double seconds) => Play(run.Game, isCareful: false, seconds);

    [JourneyCommand("deliver to the end")]
    private static void Deliver(JourneyRun run) => Play(run.Game, isCareful: true, double.PositiveInfinity);

    [JourneyCommand("deliver carelessly to the end")]
    private static void Rush(JourneyRun run) => Play(run.Game, isCareful: false, double.PositiveInfinity);

    [JourneyCommand("measure {count} missions")]
    private static void MeasureGrowth(JourneyRun run, int count)
    {
        // The first round opens each scene once, so what a first load leaves behind counts as the
        // baseline, not as growth.
        var before = HeapAfter(run, ScriptRegistry.Current.deliveryMinigameLoader.minigamelevels.Length);
        run.Output.WriteLine(new Measure("mission_growth", (HeapAfter(run, count) - before) / (double)(1 << 20), "MB"));
    }

    private static long HeapAfter(JourneyRun run, int missions)
    {
        var scenes = ScriptRegistry.Current.deliveryMinigameLoader.minigamelevels;
        for (var left = missions; left > 0; left--)
        {
            // Counting down with the remainder visits every scene: with 3 scenes and 3 missions
            // the indices are 0, 2, 1.
            Open(run, scenes[left % scenes.Length]);
            DeliverFor(run, 6);
            Close(run);
        }

        // The order matters: unused assets are released first, so that the forced collection can
        // also reclaim what they kept alive.
        run.Game.Wait(2);
        run.Game.Finish(Packaged.ReleaseUnused());
        return GC.GetTotalMemory(forceFullCollection: true);
    }

    private static void Await(JourneyRun run) => run.Game.StepUntil(() => HasBegun, 20, "the mission's scene");

    private static void Play(GameHarness game, bool isCareful, double seconds)
    {
        // With infinite seconds the end is never reached, and only a way out finishes the ride.
        var end = game.Loop.Elapsed + seconds;
        game.StepUntil(() =>
        {
            Courier.Move(game, isCareful);
            return game.Loop.Elapsed >= end || Courier.WayOut != null;
        }, 150, "the mission's end");
        // When only the time ran out, the press stays as it is, so a following deliver step rides
        // on without a gap.
        if (Courier.WayOut != null)
        {
            Cyclist.Hold(game, down: false);
        }
    }
}
