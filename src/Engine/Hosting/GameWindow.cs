using SDL;
using static SDL.SDL3;

namespace Engine.Hosting;

/// <summary>The native window with its GL context, on the desktop or off the screen.</summary>
public sealed unsafe class GameWindow : IDisposable
{
    private const int SmallestWidth = 180;
    private const int SmallestHeight = 320;

    private readonly SDL_Window* _window;
    private SDL_GLContextState* _context;
    private bool _followsMonitor;

    /// <param name="size">None: the usual size at the display's scale, or less where the monitor is too low for it.</param>
    /// <exception cref="DisplayException">There is no desktop or no usable GL.</exception>
    public GameWindow(string title, (int Width, int Height)? size, bool offscreen)
    {
        IsOffscreen = offscreen;
        StartVideo(offscreen);
        var (width, height) = size ?? UsualSize();
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_ALPHA_SIZE, 0);
        _window = SDL_CreateWindow(title, width, height,
            SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY);
        if (_window is null || !TryMakeContext())
        {
            var failure = DisplayException.NoOpenGl(SDL_GetError() ?? "no reason given");
            Dispose();
            throw failure;
        }

        SDL_SetWindowMinimumSize(_window, Math.Min(width, SmallestWidth), Math.Min(height, SmallestHeight));
    }

    public bool IsOffscreen { get; }

    public (int Width, int Height) PixelSize
    {
        get
        {
            int width, height;
            SDL_GetWindowSizeInPixels(_window, &width, &height);
            return (width, height);
        }
    }

    /// <summary>How often a second the window's monitor refreshes; 0 when swaps don't wait for it, or it doesn't say.</summary>
    public double RefreshRate
    {
        get
        {
            var mode = _followsMonitor ? SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(_window)) : null;
            return mode is null ? 0 : mode->refresh_rate;
        }
    }

    internal SDL_Window* Handle => _window;

    public static nint FindGlFunction(string name) => SDL_GL_GetProcAddress(name);

    public void Swap() => SDL_GL_SwapWindow(_window);

    public void Resize(int width, int height)
    {
        SDL_SetWindowSize(_window, width, height);
        SDL_SyncWindow(_window);
    }

    /// <summary>Drops the GL context with everything in it, and makes a new one.</summary>
    public void RenewContext()
    {
        SDL_GL_DestroyContext(_context);
        if (!TryMakeContext())
        {
            throw DisplayException.NoOpenGl(SDL_GetError() ?? "no reason given");
        }
    }

    public void Dispose()
    {
        if (_context is not null)
        {
            SDL_GL_DestroyContext(_context);
        }

        if (_window is not null)
        {
            SDL_DestroyWindow(_window);
        }

        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    private static void StartVideo(bool offscreen)
    {
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
        if (offscreen)
        {
            SDL_SetHintWithPriority(SDL_HINT_VIDEO_DRIVER, "offscreen", SDL_HintPriority.SDL_HINT_OVERRIDE);
        }
        else if (OperatingSystem.IsLinux() && Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") is null or "")
        {
            // Wayland can't be reached without that folder, and its library prints an error when it is tried.
            SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "x11");
        }

        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO))
        {
            throw DisplayException.NoDesktop(SDL_GetError() ?? "no reason given");
        }

        // Left alone, SDL falls back to a driver without a screen, and the game would run unseen.
        if (!offscreen && SDL_GetCurrentVideoDriver() is "offscreen" or "dummy")
        {
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
            throw DisplayException.NoDesktop("neither X11 nor Wayland answers");
        }
    }

    private bool TryMakeContext()
    {
        _context = SDL_GL_CreateContext(_window);

        // A driver that can't follow the monitor is no failure: the frame cap then sets the pace.
        _followsMonitor = SDL_GL_SetSwapInterval(IsOffscreen ? 0 : 1) && !IsOffscreen;
        return _context is not null;
    }

    private (int, int) UsualSize()
    {
        var display = SDL_GetPrimaryDisplay();
        SDL_Rect room;

        // A desktop that counts windows in points, and scales them itself, reports a scale of 1.
        return !IsOffscreen && SDL_GetDisplayUsableBounds(display, &room)
            ? WindowSize.Usual(Math.Max(1f, SDL_GetDisplayContentScale(display)), room.h)
            : (Screen.DefaultWidth, Screen.DefaultHeight);
    }
}
