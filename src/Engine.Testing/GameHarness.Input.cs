using Engine.Inputs;

namespace Engine.Testing;

// The player's hands. Each call returns when the game has had a frame for all that it did. Points are pixels from the bottom left.
public sealed partial class GameHarness
{
    /// <summary>Taps an object by name or path, through the pointer's router: one that is hidden, covered or disabled fails.</summary>
    public void Tap(string path) => Hold(path, 0);

    /// <summary>Taps the label that shows this text, and so the button that it stands on.</summary>
    public void TapText(string text) => TapAt(Aim(new Target(text, IsText: true)));

    public void Hold(string path, double seconds) => HoldAt(Aim(new Target(path, IsText: false)), seconds);

    /// <summary>Whether a label on the screen contains this text, whatever its tags and case.</summary>
    public bool Shows(string text) => new Target(text, IsText: true).Shown().Any();

    public void TapAt(Vector2 point) => HoldAt(point, 0);

    public void HoldAt(Vector2 point, double seconds)
    {
        Send(InputEvent.PointerMove(point), InputEvent.PointerDown(point));
        Wait(seconds);
        Send(InputEvent.PointerUp(point));
    }

    /// <summary>
    /// Presses, moves in a straight line at an even speed, and lets go: while still moving, or after a rest that leaves no swing.
    /// </summary>
    public void Drag(Vector2 from, Vector2 to, double seconds = 0.3, bool rest = false)
    {
        Send(InputEvent.PointerMove(from), InputEvent.PointerDown(from));
        var began = Loop.Elapsed;
        for (var share = 0f; share < 1f;)
        {
            share = (float)Math.Min(1, (Loop.Elapsed - began + Hosting.FramePacer.Step + FrameTime.Tolerance) / seconds);
            Send(InputEvent.PointerMove(Vector2.Lerp(from, to, share)));
        }

        Wait(rest ? 0.3 : 0);
        Send(InputEvent.PointerUp(to));
    }

    /// <summary>Presses the keys in order, holds them, and lets go: <c>Key(Key.Control, Key.A)</c>.</summary>
    public void Key(params Key[] keys) => HoldKeys(0, keys);

    public void HoldKeys(double seconds, params Key[] keys)
    {
        Send([.. keys.Select(key => InputEvent.KeyDown(key))]);
        Wait(seconds);
        Send([.. Enumerable.Reverse(keys).Select(InputEvent.KeyUp)]);
    }

    /// <summary>Fails unless a text is being edited, since a real window would send nothing then.</summary>
    public void Type(string text)
    {
        if (Input.TextEntry is null)
        {
            throw new HarnessException("No text is being edited, so there is nowhere to type.");
        }

        Send([.. text.EnumerateRunes().Select(letter => InputEvent.Typed(letter.ToString()))]);
    }

    public void Send(params ReadOnlySpan<InputEvent> events)
    {
        if (GameHost.IsPaused || GameHost.IsQuitting)
        {
            throw new HarnessException($"The game {(GameHost.IsQuitting ? "has quit" : "is paused")} and takes no input.");
        }

        foreach (var happened in events)
        {
            Input.Post(happened);
        }

        do
        {
            Step();
        }
        while (Input.HasPending && !GameHost.IsPaused && !GameHost.IsQuitting);
    }

    private static Vector2 Aim(Target target)
    {
        Ui.Canvas.LayoutNow();
        return target.Aim(out var point) is { } obstacle ? throw new HarnessException(obstacle) : point;
    }
}
