/*
 * Arranges and checks the state of the video decoder, and measures how smoothly a video plays. The
 * decoder steps work on the session's H264Library entry, while the measure reads the frame counter
 * of the first VideoPlayer found.
 */
using Engine.Objects;
using Engine.Runtime;
using Engine.Testing;
using Engine.Testing.Journeys;
using Engine.Video;

namespace Rig.Pages;

internal static class PageCommands
{
    [JourneyCommand("the machine has no video decoder")]
    private static void RemoveDecoder(JourneyRun run) => run.Arrange(() => Session.State<H264Library>().Handle = 0);

    [JourneyCommand("expect the video decoder unloaded")]
    private static void ExpectNoDecoder(JourneyRun run) =>
        run.Await(() => Session.Find<H264Library>() is null ? null : "The decoder has been loaded.");

    /// <summary>The pictures a second that the playing video shows, over four seconds.</summary>
    [JourneyCommand("measure the video as {word}")]
    private static void MeasureVideo(JourneyRun run, string name)
    {
        const double Seconds = 4;
        // Waiting for a first frame keeps the start-up out of the figure.
        run.Await(() => Finder.First<VideoPlayer>().Alive() is { FramesShown: > 0 } ? null : "No video plays.");
        var player = Finder.First<VideoPlayer>()!; // The wait has failed the journey otherwise.
        var framesBefore = player.FramesShown;
        var began = GameClock.RealNow;
        run.Game.Wait(Seconds);
        // Divides by the real time that passed, not by the four seconds asked for: 110 frames in
        // 4.4 real seconds give 25.
        run.Output.WriteLine(new Measure(name, (player.FramesShown - framesBefore) / (GameClock.RealNow - began), "fps"));
    }
}
