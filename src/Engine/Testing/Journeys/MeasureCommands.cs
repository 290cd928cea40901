/*
 * Lets a journey write measures to its output, once RequireDrawing has made sure that the game
 * draws. Time writes one line, while Frames hands Measure.OfFrames a callback that plays a frame
 * and returns its figures.
 */
using Engine.Hosting;

namespace Engine.Testing.Journeys;

/// <summary>What the bench's journeys report.</summary>
internal static class MeasureCommands
{
    [JourneyCommand("measure time as {name}")]
    private static void Time(JourneyRun run, string name)
    {
        RequireDrawing(run);
        run.Output.WriteLine(Measure.SinceProcessStart(name));
    }

    [JourneyCommand("measure frames as {scene}")]
    private static void Frames(JourneyRun run, string scene)
    {
        var (device, loop) = (RequireDrawing(run), run.Game.Loop);
        foreach (var measure in Measure.OfFrames(scene, Frame))
        {
            run.Output.WriteLine(measure);
        }

        (double, int) Frame()
        {
            // The turn comes first, so that the cost and draw calls are read after the frame has
            // run.
            loop.Turn();
            return (loop.FrameCost, device.DrawCalls);
        }
    }

    private static GraphicsDevice RequireDrawing(JourneyRun run) =>
        run.Game.Setup.Display != DisplayMode.None && GraphicsDevice.Current is { } device
            ? device
            : throw new HarnessException("Measures need every frame drawn: play this journey in a window, or with --real-time.");
}
