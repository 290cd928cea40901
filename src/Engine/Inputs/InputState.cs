/*
 * Turns the queue of raw events into the state of one frame: delivered events, touches, keys,
 * pointer, wheel and a smoothed direction. Advance first resets what holds for one frame only,
 * then takes events from Waiting until one must wait. Apply changes the state and rejects events
 * that mean nothing; Deliver stamps the others with the modifiers as they stand after that change.
 * Losing focus or pausing only queues releases, which take the same path in a later Advance.
 */
namespace Engine.Inputs;

/// <summary>Takes the waiting events at the start of each frame and keeps what follows from them.</summary>
internal sealed class InputState
{
    private const int BeforeAllReaders = -1000;
    private const float GlidePerSecond = 3f;
    /// <summary>
    /// Keys index the arrays by number, so no Key may have a value above F12's.
    /// </summary>
    private const int KeyCount = (int)Key.F12 + 1;

    /// <summary>The Korean syllable that a press of Enter is ending.</summary>
    private string? _endedSyllable;

    public InputState()
    {
        FrameLoop.Register(FrameStep.Input, Advance, BeforeAllReaders);
        GameHost.FocusChanged += focused => LetGoIf(!focused);
        GameHost.Paused += LetGoIf;
    }

    public Queue<InputEvent> Waiting { get; } = new();

    public List<InputEvent> Events { get; } = [];

    public List<Touch> Touches { get; } = [];

    public bool[] KeyHeld { get; } = new bool[KeyCount];

    public bool[] KeyChanged { get; } = new bool[KeyCount];

    public Vector2 Pointer { get; private set; }

    public Vector2 Wheel { get; private set; }

    public Vector2 Glide { get; private set; }

    public string Composition { get; private set; } = "";

    public Rect? TextEntry
    {
        get;
        set
        {
            field = value;
            Composition = value is null ? "" : Composition;
        }
    }

    public Vector2 Direction => new(Pull(Key.Right, Key.D) - Pull(Key.Left, Key.A), Pull(Key.Up, Key.W) - Pull(Key.Down, Key.S));

    public Touch? TouchOf(int finger) => IndexOf(finger) is >= 0 and var index ? Touches[index] : null;

    private static bool IsKorean(string text) => text is [.., (>= '\u3131' and <= '\u318E') or (>= '\uAC00' and <= '\uD7A3')];

    /// <summary>
    /// With a RealDelta of 0.02 a step is at most 0.06: 0.5 falls to 0.44 for goal 0, but goes to
    /// -0.06 for goal -1.
    /// </summary>
    private static float GlideTowards(float value, float goal)
    {
        // Turning round starts from the middle instead of sliding through the old direction.
        var from = value * goal < 0f ? 0f : value;
        var reach = GlidePerSecond * GameClock.RealDelta;
        return from + Math.Clamp(goal - from, -reach, reach);
    }

    private void Advance()
    {
        Events.Clear();
        Array.Clear(KeyChanged);
        Wheel = default;
        // An ended touch stays readable until the next Advance. It must go before new events are
        // applied, or MustWait would hold back the same finger's next press.
        Touches.RemoveAll(static touch => touch.IsOver);
        for (var i = 0; i < Touches.Count; i++)
        {
            Touches[i] = Touches[i] with { Phase = TouchPhase.Stationary, Delta = default };
        }

        // Only a peek: an event that must wait stays in front and holds back all behind it, which
        // keeps the order.
        while (Waiting.TryPeek(out var next) && !MustWait(next))
        {
            Waiting.Dequeue();
            if (Apply(ref next))
            {
                Deliver(next);
                RepeatEnterBehindSyllable(next);
            }
        }

        Glide = new Vector2(GlideTowards(Glide.X, Direction.X), GlideTowards(Glide.Y, Direction.Y));
    }

    private void Deliver(in InputEvent happened) => Events.Add(happened with
    {
        Shift = KeyHeld[(int)Key.Shift],
        Control = KeyHeld[(int)Key.Control] && !KeyHeld[(int)Key.Alt],
        IsComposing = Composition is not "",
    });

    // Korean has nothing to confirm: Enter ends the syllable and means what it always does. But the syllable's text comes behind the key.
    private void RepeatEnterBehindSyllable(in InputEvent happened)
    {
        if (happened.Kind == InputKind.KeyDown)
        {
            _endedSyllable = happened.Key == Key.Enter && IsKorean(Composition) ? Composition : null;
        }
        else if (happened.Kind == InputKind.Text)
        {
            if (happened.Text == _endedSyllable)
            {
                // For a composed "한", Enter is delivered first with IsComposing true; after the
                // text "한" it comes again with IsComposing false, since Apply has emptied
                // Composition. This copy goes into Events only and leaves KeyHeld and KeyChanged
                // alone.
                Deliver(InputEvent.KeyDown(Key.Enter));
            }

            _endedSyllable = null;
        }
    }

    /// <summary>
    /// A press and release of one key that arrive together show as held in one frame and up in the
    /// next; likewise a touch keeps Began for a whole frame, so even its moves wait. The comparison
    /// relies on the pointer kinds standing first in InputKind.
    /// </summary>
    private bool MustWait(in InputEvent next) => next.Kind switch
    {
        InputKind.KeyDown or InputKind.KeyUp => KeyChanged[(int)next.Key],
        <= InputKind.PointerCancel => TouchOf(next.Finger) is { Phase: TouchPhase.Began } or { IsOver: true },
        _ => false,
    };

    /// <summary>False for an event that means nothing, such as the release of what was never pressed.</summary>
    private bool Apply(ref InputEvent next)
    {
        switch (next.Kind)
        {
            case InputKind.KeyDown or InputKind.KeyUp:
                var down = next.Kind == InputKind.KeyDown;
                KeyChanged[(int)next.Key] = KeyHeld[(int)next.Key] != down;
                KeyHeld[(int)next.Key] = down;
                return down || KeyChanged[(int)next.Key];
            case InputKind.Wheel:
                Pointer = next.Position;
                Wheel += next.Wheel;
                return true;
            case InputKind.Text or InputKind.Composition:
                Composition = next.Kind == InputKind.Composition ? next.Text : "";
                return true;
            default:
                return ApplyPointer(ref next);
        }
    }

    private bool ApplyPointer(ref InputEvent next)
    {
        var index = IndexOf(next.Finger);
        if (next.Kind == InputKind.PointerCancel)
        {
            // A cancel from LetGoIf carries no position; without this, one for finger 0 would
            // throw Pointer to the corner.
            next = next with { Position = index < 0 ? Pointer : Touches[index].Position };
        }

        if (next.Finger == 0)
        {
            Pointer = next.Position;
        }

        if (next.Kind == InputKind.PointerDown && index < 0)
        {
            Touches.Add(new Touch(next.Finger, TouchPhase.Began, next.Position, default));
            return true;
        }

        // Left here are a second press, which is dropped, and a finger without a touch, of which
        // only a move passes.
        if (next.Kind == InputKind.PointerDown || index < 0)
        {
            return next.Kind == InputKind.PointerMove;
        }

        var phase = next.Kind switch
        {
            InputKind.PointerUp => TouchPhase.Ended,
            InputKind.PointerCancel => TouchPhase.Cancelled,
            _ => TouchPhase.Moved,
        };
        // Summed, as several moves can come in one frame: x from 10 to 14 to 20 gives a Delta of
        // 10.
        Touches[index] = new Touch(next.Finger, phase, next.Position, Touches[index].Delta + next.Position - Touches[index].Position);
        return true;
    }

    // The releases would go to another window. Presses that still wait are covered too; the spare releases mean nothing.
    private void LetGoIf(bool away)
    {
        if (!away)
        {
            return;
        }

        // The copy is needed because the loop adds to Waiting, which must not change while it is
        // enumerated.
        foreach (var finger in Touches.Select(touch => touch.Finger).Union(Waiting.Select(waiting => waiting.Finger)).ToArray())
        {
            Waiting.Enqueue(new InputEvent(InputKind.PointerCancel) { Finger = finger });
        }

        foreach (var key in Enum.GetValues<Key>())
        {
            Waiting.Enqueue(InputEvent.KeyUp(key));
        }
    }

    private float Pull(Key one, Key other) => KeyHeld[(int)one] || KeyHeld[(int)other] ? 1f : 0f;

    private int IndexOf(int finger)
    {
        var index = Touches.Count - 1;
        while (index >= 0 && Touches[index].Finger != finger)
        {
            index--;
        }

        return index;
    }
}
