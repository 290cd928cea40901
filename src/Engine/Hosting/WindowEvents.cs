/*
 * Drains SDL's event queue and passes each event on: pointer, wheel, key and text events are
 * posted to Input, window states go to GameHost as pause, focus, memory or quit reports, and a new
 * pixel size goes to Screen. Each Pump first brings SDL's text input into line with
 * Input.TextEntry, then polls until the queue is empty. Between events the class remembers the
 * last pointer position, which wheel and second-finger events reuse, and two visibility flags that
 * together decide the pause. Positions are turned from SDL's window coordinates into picture
 * pixels from the bottom left, and back again for the text area.
 */
using Engine.Inputs;
using SDL;
using static SDL.SDL3;

namespace Engine.Hosting;

/// <summary>Turns what happens to a window on the desktop into input and notices.</summary>
internal sealed unsafe class WindowEvents(GameWindow window)
{
    // Held down, this key lays a second finger where the pointer is.
    private const Key SecondFingerKey = Key.F2;

    /// <summary>
    /// In picture pixels, as Locate last worked it out. Wheel and second-finger events are posted
    /// at this place.
    /// </summary>
    private Vector2 _pointer;
    /// <summary>
    /// The area last handed to SDL, or null while text input is off; FollowTextEntry compares
    /// against it.
    /// </summary>
    private Rect? _textArea;
    /// <summary>
    /// Kept apart from _isOccluded because either one alone pauses the game, and the end of one
    /// must not hide the other.
    /// </summary>
    private bool _isMinimised;
    private bool _isOccluded;

    public void Pump()
    {
        FollowTextEntry();
        SDL_Event happened;
        while (SDL_PollEvent(&happened))
        {
            // The desktop may have lost the window's picture.
            if (happened.Type is >= SDL_EventType.SDL_EVENT_WINDOW_FIRST and <= SDL_EventType.SDL_EVENT_WINDOW_LAST)
            {
                // This runs for the whole range of window events, including those that Handle has
                // no case for.
                GraphicsDevice.Current?.ShowAnew();
            }

            Handle(happened);
        }
    }

    /// <summary>Sleeps until something happens, and says whether it has. Never so long that a signal to quit would go unnoticed.</summary>
    public bool Await(double seconds = 0.1) => SDL_WaitEventTimeout(null, (int)(seconds * 1000));

    /// <summary>
    /// The range arms count on Key listing its letters, digits and function keys in SDL's order:
    /// SDLK_C lies 2 after SDLK_A and so becomes Key.A + 2. Keypad 0 has an arm of its own because
    /// SDL places it after keypad 9, not before keypad 1.
    /// </summary>
    private static Key KeyOf(SDL_KeyboardEvent press) => press.key switch
    {
        >= SDL_Keycode.SDLK_A and <= SDL_Keycode.SDLK_Z => Key.A + (int)(press.key - SDL_Keycode.SDLK_A),
        >= SDL_Keycode.SDLK_0 and <= SDL_Keycode.SDLK_9 => Key.Digit0 + (int)(press.key - SDL_Keycode.SDLK_0),
        >= SDL_Keycode.SDLK_KP_1 and <= SDL_Keycode.SDLK_KP_9 => Key.Digit1 + (int)(press.key - SDL_Keycode.SDLK_KP_1),
        SDL_Keycode.SDLK_KP_0 => Key.Digit0,
        >= SDL_Keycode.SDLK_F1 and <= SDL_Keycode.SDLK_F12 => Key.F1 + (int)(press.key - SDL_Keycode.SDLK_F1),
        SDL_Keycode.SDLK_ESCAPE or SDL_Keycode.SDLK_AC_BACK => Key.Escape,
        SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER => Key.Enter,
        SDL_Keycode.SDLK_SPACE => Key.Space,
        SDL_Keycode.SDLK_TAB => Key.Tab,
        SDL_Keycode.SDLK_BACKSPACE => Key.Backspace,
        SDL_Keycode.SDLK_DELETE => Key.Delete,
        SDL_Keycode.SDLK_LEFT => Key.Left,
        SDL_Keycode.SDLK_RIGHT => Key.Right,
        SDL_Keycode.SDLK_UP => Key.Up,
        SDL_Keycode.SDLK_DOWN => Key.Down,
        SDL_Keycode.SDLK_HOME => Key.Home,
        SDL_Keycode.SDLK_END => Key.End,
        SDL_Keycode.SDLK_PAGEUP => Key.PageUp,
        SDL_Keycode.SDLK_PAGEDOWN => Key.PageDown,
        SDL_Keycode.SDLK_LSHIFT or SDL_Keycode.SDLK_RSHIFT => Key.Shift,
        SDL_Keycode.SDLK_LCTRL or SDL_Keycode.SDLK_RCTRL or SDL_Keycode.SDLK_LGUI or SDL_Keycode.SDLK_RGUI => Key.Control,
        SDL_Keycode.SDLK_LALT or SDL_Keycode.SDLK_RALT => Key.Alt,
        _ => Key.None,
    };

    internal void Handle(in SDL_Event happened)
    {
        switch (happened.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT or SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
                GameHost.Quit();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED or SDL_EventType.SDL_EVENT_WINDOW_HIDDEN:
                ReportSight(isMinimised: true, _isOccluded);
                break;
            // Clears both flags, so a window that was occluded and then minimised resumes at once,
            // without waiting for an exposed event.
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED or SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED
                or SDL_EventType.SDL_EVENT_WINDOW_SHOWN:
                ReportSight(isMinimised: false, isOccluded: false);
                break;

            // Some desktops say no more than this of a minimised window.
            case SDL_EventType.SDL_EVENT_WINDOW_OCCLUDED:
                ReportSight(_isMinimised, isOccluded: true);
                break;
            // Exposed events also come for plain redraws, so they count only as the end of an
            // occlusion. A window that is still minimised stays paused.
            case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED when _isOccluded:
                ReportSight(_isMinimised, isOccluded: false);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED or SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                GameHost.ReportFocus(happened.Type == SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED);
                break;
            case SDL_EventType.SDL_EVENT_LOW_MEMORY:
                GameHost.ReportLowMemory();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
                // Also moves Screen.Origin, so pointer events later in the same queue are already
                // placed by the new layout.
                Screen.FitInto(happened.window.data1, happened.window.data2);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                Input.Post(InputEvent.PointerMove(Locate(happened.motion.x, happened.motion.y)));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when happened.button.button == SDL_BUTTON_LEFT:
                Input.Post(InputEvent.PointerDown(Locate(happened.button.x, happened.button.y)));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when happened.button.button == SDL_BUTTON_LEFT:
                Input.Post(InputEvent.PointerUp(Locate(happened.button.x, happened.button.y)));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                Input.Post(InputEvent.Scroll(_pointer, new Vector2(happened.wheel.x, happened.wheel.y)));
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN or SDL_EventType.SDL_EVENT_KEY_UP:
                HandleKey(happened.key);
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                Input.Post(InputEvent.Typed(happened.text.GetText() ?? ""));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                Input.Post(InputEvent.Composing(happened.edit.GetText() ?? ""));
                break;
        }
    }

    private void ReportSight(bool isMinimised, bool isOccluded)
    {
        _isMinimised = isMinimised;
        _isOccluded = isOccluded;
        // Reported on every call, even when the outcome is the same as before.
        GameHost.ReportPause(isMinimised || isOccluded);
    }

    private void HandleKey(SDL_KeyboardEvent press)
    {
        var key = KeyOf(press);
        if (key == SecondFingerKey)
        {
            // The key goes out as finger 1 and not as a key event. The finger lifts wherever the
            // pointer is at release, which may not be where it landed.
            Input.Post(press.down ? InputEvent.PointerDown(_pointer, finger: 1) : InputEvent.PointerUp(_pointer, finger: 1));
        }
        else if (key != Key.None)
        {
            Input.Post(press.down ? InputEvent.KeyDown(key, press.repeat) : InputEvent.KeyUp(key));
        }
    }

    private Vector2 Locate(float x, float y)
    {
        var density = SDL_GetWindowPixelDensity(window.Handle);
        // Scales to pixels, flips y and takes off the picture's origin. In a 2000x1200 pixel
        // window the picture is 900 wide with its origin at (550, 0); at density 2, an event at
        // (400, 100) becomes (800 - 550, 1200 - 200) = (250, 1000). Nothing is clamped, so places
        // beside the picture can be negative or exceed its size.
        return _pointer = new Vector2((x * density) - Screen.Origin.X, window.PixelSize.Height - (y * density) - Screen.Origin.Y);
    }

    private void FollowTextEntry()
    {
        // Pump comes here every time, so SDL is called only when the area has changed, appeared or
        // gone.
        if (Input.TextEntry == _textArea)
        {
            return;
        }

        _textArea = Input.TextEntry;
        if (_textArea is not { } area)
        {
            SDL_StopTextInput(window.Handle);
            return;
        }

        var density = SDL_GetWindowPixelDensity(window.Handle);
        // The reverse of Locate. SDL wants the top edge, hence Max.Y: in that same window, an area
        // at x 50 reaching from y 200 to 260 gets x = 600 / 2 = 300, y = (1200 - 260) / 2 = 470
        // and a height of 30.
        var place = new SDL_Rect
        {
            x = (int)((area.X + Screen.Origin.X) / density),
            y = (int)((window.PixelSize.Height - area.Max.Y - Screen.Origin.Y) / density),
            w = (int)(area.Width / density),
            h = (int)(area.Height / density),
        };
        SDL_SetTextInputArea(window.Handle, &place, 0);
        SDL_StartTextInput(window.Handle);
    }
}
