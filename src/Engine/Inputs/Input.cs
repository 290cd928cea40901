using System.Runtime.InteropServices;

namespace Engine.Inputs;

/// <summary>
/// What the player does in this frame, in pixels from the picture's bottom left. A key or finger changes at most once a
/// frame and the rest waits its turn, so even the shortest tap is seen as down in one frame and as up in the next.
/// </summary>
public static class Input
{
    /// <summary>This frame's events in their order, from order 0 of <see cref="FrameStep.Input"/> on.</summary>
    public static ReadOnlySpan<InputEvent> Events => CollectionsMarshal.AsSpan(State.Events);

    /// <summary>The mouse is finger 0 while its primary button is down.</summary>
    public static ReadOnlySpan<Touch> Touches => CollectionsMarshal.AsSpan(State.Touches);

    public static Vector2 PointerPosition => State.Pointer;

    public static bool PrimaryDown => State.TouchOf(0) is { Phase: TouchPhase.Began };

    public static bool PrimaryHeld => State.TouchOf(0) is { IsOver: false };

    public static bool PrimaryUp => State.TouchOf(0) is { IsOver: true };

    /// <inheritdoc cref="InputEvent.Wheel"/>
    public static Vector2 Wheel => State.Wheel;

    /// <summary>The unfinished text of an input method, to be shown at the caret.</summary>
    public static string Composition => State.Composition;

    /// <summary>Where on the screen text is being edited. The window sends text only while this is set.</summary>
    public static Rect? TextEntry
    {
        get => State.TextEntry;
        set => State.TextEntry = value;
    }

    /// <summary>Whether posted events still wait for a frame.</summary>
    public static bool HasPending => State.Waiting.Count > 0;

    private static InputState State => Session.State<InputState>();

    public static bool KeyDown(Key key) => KeyHeld(key) && State.KeyChanged[(int)key];

    public static bool KeyHeld(Key key) => State.KeyHeld[(int)key];

    public static bool KeyUp(Key key) => !KeyHeld(key) && State.KeyChanged[(int)key];

    /// <summary>"Horizontal" or "Vertical", from the arrows and WASD: -1 to 1, gliding there in a third of a second.</summary>
    public static float Axis(string name) => Along(State.Glide, name);

    /// <summary>"Jump" is the space bar.</summary>
    public static bool ButtonDown(string name) => KeyDown(KeyOf(name));

    /// <summary>Queues an event for the next frame. The window and the tests come in by this same door.</summary>
    public static void Post(InputEvent happened)
    {
        State.Waiting.Enqueue(happened);
        Hosting.Tempo.Current.Stir();
    }

    private static float Along(Vector2 direction, string axis) => axis switch
    {
        "Horizontal" => direction.X,
        "Vertical" => direction.Y,
        _ => throw new ArgumentException($"There is no input axis \"{axis}\".", nameof(axis)),
    };

    private static Key KeyOf(string button) =>
        button == "Jump" ? Key.Space : throw new ArgumentException($"There is no input button \"{button}\".", nameof(button));
}
