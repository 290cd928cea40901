namespace Engine.Inputs;

public enum InputKind
{
    PointerDown,

    /// <summary>Also while the button is up.</summary>
    PointerMove,
    PointerUp,

    /// <summary>The press ends without the player letting go, as when the window loses focus: a release, but no click.</summary>
    PointerCancel,
    Wheel,
    KeyDown,
    KeyUp,
    Text,

    /// <summary>The unfinished text of an input method has changed.</summary>
    Composition,
}

/// <summary>One thing that the player did. Positions are pixels from the picture's bottom left; finger 0 is the mouse.</summary>
public readonly record struct InputEvent(InputKind Kind)
{
    public Vector2 Position { get; init; }

    public int Finger { get; init; }

    /// <summary>In notches; y is positive away from the player.</summary>
    public Vector2 Wheel { get; init; }

    public Key Key { get; init; }

    /// <summary>A key that is held down comes again and again, for text editing.</summary>
    public bool IsRepeat { get; init; }

    /// <summary>Whether Shift was held at that moment. Filled in on delivery, like <see cref="Control"/>.</summary>
    public bool Shift { get; init; }

    /// <summary>Without Alt: some systems report AltGr, which types letters, as both.</summary>
    public bool Control { get; init; }

    /// <summary>Whether an input method was at work on a text at that moment, so that the key was its own. Filled in likewise.</summary>
    public bool IsComposing { get; init; }

    public string Text { get; init; } = "";

    public static InputEvent PointerDown(Vector2 position, int finger = 0) =>
        new(InputKind.PointerDown) { Position = position, Finger = finger };

    public static InputEvent PointerMove(Vector2 position, int finger = 0) =>
        new(InputKind.PointerMove) { Position = position, Finger = finger };

    public static InputEvent PointerUp(Vector2 position, int finger = 0) =>
        new(InputKind.PointerUp) { Position = position, Finger = finger };

    public static InputEvent Scroll(Vector2 position, Vector2 notches) => new(InputKind.Wheel) { Position = position, Wheel = notches };

    public static InputEvent KeyDown(Key key, bool repeat = false) => new(InputKind.KeyDown) { Key = key, IsRepeat = repeat };

    public static InputEvent KeyUp(Key key) => new(InputKind.KeyUp) { Key = key };

    public static InputEvent Typed(string text) => new(InputKind.Text) { Text = text };

    public static InputEvent Composing(string text) => new(InputKind.Composition) { Text = text };
}
