using Engine.Inputs;
using Engine.Ui.Widgets;

namespace Engine.Ui.Interaction;

/// <summary>Escape goes to the first taker: the text edit in progress, then the overlay opened last, else the game's way back.</summary>
public static class EscapeKey
{
    /// <summary>Whether Escape went down in this frame and nothing took it.</summary>
    public static bool GoesBack => Input.KeyDown(Key.Escape) && Session.State<KeyRouting>().EscapeTakenIn != GameClock.FrameNumber;

    /// <summary>Something that is not the game's own lies over it.</summary>
    public static bool HasOverlay => Session.State<KeyRouting>().Overlays.Count > 0;

    /// <summary>Has <paramref name="close"/> take each Escape until it is removed.</summary>
    public static void AddOverlay(Action close)
    {
        RemoveOverlay(close);
        Session.State<KeyRouting>().Overlays.Add(close);
    }

    public static void RemoveOverlay(Action close) => Session.State<KeyRouting>().Overlays.Remove(close);
}

/// <summary>Whatever is being typed into.</summary>
internal interface ITypingTarget
{
    /// <summary>Where on the screen, for an input method's window.</summary>
    Rect Place { get; }

    void Take(in InputEvent happened);
}

/// <summary>Hands keys and text to the edit in progress, Escape to its first taker, and other keys to the buttons that have one.</summary>
internal sealed class KeyRouting
{
    public KeyRouting() => FrameLoop.Register(FrameStep.Input, Route, order: 101);

    public List<Action> Overlays { get; } = [];

    public List<ButtonKey> ButtonKeys { get; } = [];

    public long EscapeTakenIn { get; private set; } = -1;

    public ITypingTarget? Field
    {
        get;
        set
        {
            field = value;
            AskForText();
        }
    }

    public SoftKeyboard? Keyboard
    {
        get;
        set
        {
            field = value;
            AskForText();
        }
    }

    private ITypingTarget? Target => Field ?? Keyboard;

    private void AskForText() => Input.TextEntry = Target?.Place;

    private void Route()
    {
        foreach (var happened in Input.Events)
        {
            var isEscape = happened is { Kind: InputKind.KeyDown, Key: Key.Escape };
            if (happened.Kind < InputKind.KeyDown || (isEscape && happened.IsRepeat))
            {
                continue;
            }

            if (isEscape && (Target is not null || Overlays.Count > 0))
            {
                EscapeTakenIn = GameClock.FrameNumber;
            }

            if (Target is { } target)
            {
                target.Take(happened);
            }
            else if (isEscape && Overlays is [.., var close])
            {
                close();
            }
            else if (happened is { Kind: InputKind.KeyDown, IsRepeat: false })
            {
                ButtonKeys.Find(button => button.Keys.Contains(happened.Key) && button.IsInReach)?.Press();
            }
        }

        if (Target is not null)
        {
            AskForText();
        }
    }
}
