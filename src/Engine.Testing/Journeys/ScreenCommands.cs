/*
 * Carries out journey lines that act as a player's pointer and keyboard, or that check what shows.
 * Commands that act on a named target get their pixel position from Aim, which polls until the
 * target is reachable and still. Those given bare coordinates, a direction or keys have nothing to
 * aim at and don't wait.
 */
using Engine.Hosting;
using Engine.Inputs;

namespace Engine.Testing.Journeys;

/// <summary>What a player sees and does. Like a player, each waits until its target can be reached and has come to rest.</summary>
internal static class ScreenCommands
{
    /// <summary>
    /// Of the screen's width, for vertical swipes too: on a screen 1000 pixels wide, each swipe
    /// covers 600.
    /// </summary>
    private const float SwipeShare = 0.6f;
    private const double SwipeSeconds = 0.2;

    internal enum Direction
    {
        Left,
        Right,
        Up,
        Down,
    }

    /// <summary>
    /// A tap is a hold of 0 seconds, which the default supplies when the line names no time.
    /// </summary>
    [JourneyCommand("tap {target}")]
    [JourneyCommand("hold {target} for {seconds}")]
    private static void Hold(JourneyRun run, Target target, double seconds = 0) => run.Game.HoldAt(Aim(run, target), seconds);

    /// <summary>
    /// Takes shares of the screen, not pixels: 0.5 0.5 is its middle.
    /// </summary>
    [JourneyCommand("tap at {x} {y}")]
    private static void TapAt(JourneyRun run, double x, double y) => run.Game.TapAt(new Vector2((float)x, (float)y) * Screen.Size);

    /// <summary>
    /// The distance is in shares of the screen as well: 0.25 0 on a width of 800 drags 200 pixels
    /// to the right.
    /// </summary>
    [JourneyCommand("drag {target} by {x} {y}")]
    private static void DragBy(JourneyRun run, Target target, double x, double y)
    {
        var from = Aim(run, target);
        run.Game.Drag(from, from + (new Vector2((float)x, (float)y) * Screen.Size), seconds: 0.5, rest: true);
    }

    /// <summary>
    /// The other target only has to show; it may be covered, and the first match is taken. Its
    /// place is read after aiming.
    /// </summary>
    [JourneyCommand("drag {target} to {other}")]
    private static void DragTo(JourneyRun run, Target target, Target other)
    {
        WaitUntilShown(run, other);
        run.Game.Drag(Aim(run, target), other.Shown().First().Centre, seconds: 0.5, rest: true);
    }

    /// <summary>
    /// Centred on the screen: half the way lies before the middle and half after it, whereas a
    /// swipe on a target starts at the target.
    /// </summary>
    [JourneyCommand("swipe {direction}")]
    private static void Swipe(JourneyRun run, Direction direction)
    {
        run.Game.Step();
        var half = Way(direction) / 2f;
        run.Game.Drag((Screen.Size / 2f) - half, (Screen.Size / 2f) + half, SwipeSeconds);
    }

    [JourneyCommand("swipe {direction} on {target}")]
    private static void SwipeOn(JourneyRun run, Direction direction, Target target)
    {
        var from = Aim(run, target);
        run.Game.Drag(from, from + Way(direction), SwipeSeconds);
    }

    [JourneyCommand("key {keys}")]
    [JourneyCommand("key {keys} for {seconds}")]
    private static void Press(JourneyRun run, Key[] keys, double seconds = 0) => run.Game.HoldKeys(seconds, keys);

    [JourneyCommand("type {text}")]
    private static void Type(JourneyRun run, string text)
    {
        // Typing needs a text entry, which may open only some frames after the tap that asks for
        // it.
        run.Await(() => Input.TextEntry is null ? "No text is being edited, so there is nowhere to type." : null);
        run.Game.Type(text);
    }

    [JourneyCommand("wait until {target} shows")]
    private static void WaitUntilShown(JourneyRun run, Target target) =>
        run.Await(() => target.Shown().Any() ? null : target.WhyNotShown());

    /// <summary>
    /// A target that is merely covered still counts as showing.
    /// </summary>
    [JourneyCommand("wait until {target} is gone")]
    private static void WaitUntilGone(JourneyRun run, Target target) =>
        run.Await(() => target.Shown().Any() ? $"{target} still shows." : null);

    /// <summary>
    /// Judges after one step, without giving the target time to leave.
    /// </summary>
    [JourneyCommand("expect no {target}")]
    private static void ExpectNotShown(JourneyRun run, Target target)
    {
        run.Game.Step();
        if (target.Shown().Any())
        {
            throw new HarnessException($"{target} shows.");
        }
    }

    /// <summary>
    /// Ends on two successive looks without an obstacle, at most 1.5 pixels apart. With x at 100,
    /// 104 and 105, the second look moved 4 and fails; the third moved 1, so 105 is returned.
    /// </summary>
    internal static Vector2 Aim(JourneyRun run, Target target)
    {
        const float RestingPixelsAFrame = 1.5f;
        Vector2? before = null;
        var point = Vector2.Zero;
        run.Await(() =>
        {
            var obstacle = target.Aim(out point);
            var rests = before is { } earlier && Vector2.Distance(earlier, point) <= RestingPixelsAFrame;
            // An obstacle forgets the earlier point, so that rest is measured afresh once the
            // target is reachable.
            before = obstacle is null ? point : null;
            return obstacle ?? (rests ? null : $"{target} does not come to rest.");
        });
        return point;
    }

    /// <summary>
    /// The switch binds tighter than the multiplication, so it picks a unit vector that is then
    /// scaled to pixels. Y grows upwards.
    /// </summary>
    private static Vector2 Way(Direction direction) => Screen.Width * SwipeShare * direction switch
    {
        Direction.Left => -Vector2.UnitX,
        Direction.Right => Vector2.UnitX,
        Direction.Up => Vector2.UnitY,
        _ => -Vector2.UnitY,
    };
}
