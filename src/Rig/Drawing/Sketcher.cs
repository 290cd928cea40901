/*
 * Draws the shape that the drawing minigame asks for, as a pointer stroke of press, moves and
 * release. OpenPrompt decides whether a drawing can be made now; the player's move and the journey
 * command both rely on it and end in Draw. The move takes the shape's name from the prompt, while
 * the command may name any shape in the library, a wrong one too.
 */
using System.Numerics;
using Engine.Inputs;
using Engine.Testing;
using Engine.Testing.Journeys;
using Engine.Ui;
using Engine.Ui.Strokes;
using Game.Minigames.Drawing;
using Rig.Playing;

namespace Rig.Drawing;

/// <summary>The player's drawing hand.</summary>
public static class Sketcher
{
    /// <summary>
    /// Moves per stroke; they divide the outline into equal parts.
    /// </summary>
    private const int Steps = 24;
    /// <summary>
    /// Scales the outline's coordinates to the pad's: a point 0.5 from the middle lands 100 units
    /// from the pad's centre.
    /// </summary>
    private const float Reach = 200f;

    /// <summary>
    /// Asking is not enough: the pad must also be open to a tap, or the stroke would not reach it.
    /// </summary>
    private static DrawingModeManager? OpenPrompt =>
        DrawingModeManager.instance is { IsAsking: true } prompt && Player.CanTap(prompt.drawDetector.Owner) ? prompt : null;

    /// <returns>Whether a shape was asked for.</returns>
    [PlayerMove]
    public static bool DrawWhatIsAsked(GameHarness game)
    {
        var shape = OpenPrompt?.currentRefrenceShape?.name;
        if (shape is not null)
        {
            Draw(game, shape);
        }

        return shape is not null;
    }

    public static void Draw(GameHarness game, string shape)
    {
        var detector = (OpenPrompt ?? throw new HarnessException("No shape is asked for.")).drawDetector;
        var outline = (detector.Library.Find(shape) ?? throw new HarnessException($"There is no shape \"{shape}\".")).Outline();
        var pad = detector.Owner.Require<UiRect>();
        // The pointer is brought to the start before it is pressed, so the stroke has no stray
        // line leading in.
        game.Send(InputEvent.PointerMove(At(0)), InputEvent.PointerDown(At(0)));
        for (var step = 1; step <= Steps; step++)
        {
            game.Send(InputEvent.PointerMove(At(step)));
        }

        game.Send(InputEvent.PointerUp(At(Steps)));

        // The cast matters: step 6 of 24 gives 0.25, where whole numbers would give 0 up to the
        // last step.
        Vector2 At(int step) => pad.PointToScreen(pad.Box.Centre + (Polyline.At(outline, (float)step / Steps) * Reach));
    }

    [JourneyCommand("draw a {shape}")]
    private static void DrawCommand(JourneyRun run, string shape)
    {
        // Draw throws at once when no prompt is open, so the wait comes first.
        run.Await(() => OpenPrompt == null ? "No shape is asked for." : null);
        Draw(run.Game, shape);
    }
}
