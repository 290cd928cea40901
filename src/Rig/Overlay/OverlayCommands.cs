/*
 * Opens, closes and loads the testers' overlay as a tester would, for journeys and the bench.
 * Opening waits for the launcher service, drags the pointer through the configured corners and
 * waits until the overlay reports itself visible. The other steps fill its console with sample
 * lines and scroll it. Conditions given to Await return null when met, and otherwise the message
 * to fail with.
 */
using System.Numerics;
using Engine.Hosting;
using Engine.Inputs;
using Engine.Runtime;
using Engine.Testing;
using Engine.Testing.Journeys;
using Engine.Ui.Elements.Controls;
using Kestrum;
using Kestrum.TesterGui;

namespace Rig.Overlay;

/// <summary>The testers' overlay and its console.</summary>
internal static class OverlayCommands
{
    [JourneyCommand("open the overlay")]
    private static void Open(JourneyRun run)
    {
        run.Await(() => Core.GetService<TesterGUILauncherService>()?.IsInstalled == true ? null : "The corner gesture is not installed.");
        DragThroughCorners(run);
        run.Await(() => Core.GetService<ITesterGUIService>()?.IsVisible == true ? null : "The overlay did not open.");
    }

    [JourneyCommand("close the overlay")]
    private static void Close(JourneyRun run) => run.Game.Tap(UIObjectNames.CloseButtonName);

    [JourneyCommand("drag through the corners")]
    private static void DragThroughCorners(JourneyRun run)
    {
        var game = run.Game;
        // The configured sequence must name at least one corner, because the press goes down on
        // the first.
        var points = (TesterGUIConfigNode.Current.launcherConfiguration.sequence ?? []).ConvertAll(PointIn);
        game.Send(InputEvent.PointerMove(points[0]), InputEvent.PointerDown(points[0]));
        game.Step();
        points.ForEach(point => game.Send(InputEvent.PointerMove(point)));

        // Let go elsewhere, or it would be a tap on what lies in the first corner.
        game.Send(InputEvent.PointerMove(Screen.Size / 2f), InputEvent.PointerUp(Screen.Size / 2f));
    }

    /// <summary>Numbered lines of all lengths; every seventh is a warning.</summary>
    [JourneyCommand("log {count} lines")]
    private static void LogLines(JourneyRun run, int count)
    {
        run.Game.Step();
        for (var number = 1; number <= count; number++)
        {
            var text = $"[Sample] line {number}.{string.Concat(Enumerable.Repeat(" Some words fill it up.", number % 5))}";
            Core.GetService<TesterGUIService>()?.Console.HandleLog(text, "", number % 7 == 0 ? LogKind.Warning : LogKind.Log);
        }
    }

    /// <summary>For the bench: upwards at a brisk pace, from now on.</summary>
    [JourneyCommand("keep scrolling the console")]
    private static void KeepScrolling(JourneyRun run)
    {
        const float UnitsAFrame = 15f;
        var list = TesterGUIDocumentHandler.Instance.Doc?.Root?.Find<ListViewElement>() ?? throw new HarnessException("No console shows.");
        // The schedule outlives this step, so the list keeps moving while later steps measure.
        list.Schedule(() => list.ScrollBy(-UnitsAFrame)).Every(0);
    }

    /// <summary>
    /// Points lie one per cent inside the edges, with y growing upwards: on a 450 by 975 screen,
    /// the top left is (4.5, 965.25).
    /// </summary>
    private static Vector2 PointIn(ScreenCorner corner) => Screen.Size * new Vector2(
        corner is ScreenCorner.TopLeft or ScreenCorner.BottomLeft ? 0.01f : 0.99f,
        corner is ScreenCorner.TopLeft or ScreenCorner.TopRight ? 0.99f : 0.01f);
}
