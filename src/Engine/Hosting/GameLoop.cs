using Engine.Storage;

namespace Engine.Hosting;

/// <summary>
/// One run of the game, for a player or a test: starts the session and the window, turns the frames, and ends in good order.
/// </summary>
public sealed partial class GameLoop : IDisposable
{
    /// <summary>How long frames go on after a pause or a quit while an adapter owes an answer, in seconds.</summary>
    public const double Grace = 2.0;

    // A start that is shorter than this needs no loading bar, and drawing its first frames would make it longer.
    private const double SecondsOfSplash = 1.5;

    private readonly GameSetup _setup;
    private readonly FramePacer _pacer;
    private readonly Housekeeping _housekeeping = new();
    private readonly TaskCompletionSource<int> _windowHeight = new();
    private Session? _session;
    private GameWindow? _window;
    private WindowEvents? _events;
    private GraphicsDevice? _device;
    private Task<SkiaSharp.SKBitmap?>? _splash;
    private bool _isLoading;
    private bool _pauseIsNew;
    private bool _ended;

    private GameLoop(GameSetup setup, GameWindow? window)
    {
        _setup = setup;
        _window = window;
        if (setup.Display != DisplayMode.None)
        {
            NativeHeap.Restrain();
            _splash = Splash.DecodeAsync(setup, _windowHeight.Task);
        }

        _pacer = new FramePacer(setup.RealTime);
    }

    /// <summary>Raised when the window shows a frame, whether or not that looks like the last.</summary>
    public event Action? Presented;

    /// <summary>When the window first showed a picture, the splash or else a frame; by the machine's clock, in UTC.</summary>
    public DateTime? FirstPictureAt { get; private set; }

    /// <summary>How many frames have differed from the one before.</summary>
    public long PicturesShown { get; private set; }

    /// <summary>The seconds that the last frame took to run and draw, without the wait for its turn.</summary>
    public double FrameCost { get; private set; }

    /// <summary>The seconds since the start, with those of a pause that is still going on.</summary>
    public double Elapsed => GameClock.RealNow + _pacer.Pending;

    /// <summary>Frames are not drawn and follow each other at once, in even steps, as in a test.</summary>
    internal bool IsFastForwarding
    {
        get => _pacer.IsFastForwarding;
        set => _pacer.IsFastForwarding = value;
    }

    /// <summary>The first scene, if there is one, is there after the first frame.</summary>
    /// <exception cref="DisplayException">A display is wanted and can't be had.</exception>
    /// <exception cref="AssetException">There is no such scene.</exception>
    /// <exception cref="ProfileInUseException">Another copy of the game runs on the profile.</exception>
    public static GameLoop Start(GameSetup setup) => Start(setup, window: null);

    /// <summary>Ends this run in good order and begins the next in the same window.</summary>
    public GameLoop Restart()
    {
        (var window, _window) = (_window, null);
        Dispose();
        window?.RenewContext();
        return Start(_setup, window);
    }

    /// <summary>Reads the window's events and runs one frame. While the game is paused, only time passes.</summary>
    public void Turn()
    {
        var tempo = Tempo.Current;
        tempo.HasRested = _setup.RealTime && tempo.IsResting && !Ui.ScreenCover.IsRehearsing;
        _pacer.AwaitTurn(_window?.RefreshRate ?? 0, tempo.HasRested, _events);
        _events?.Pump();
        if (GameHost.IsPaused)
        {
            _events?.Await();
        }
        else if (!GameHost.IsQuitting && IsFastForwarding)
        {
            RunFrame(_pacer.TakeElapsed(), draw: false);
        }
        else if (!GameHost.IsQuitting)
        {
            var isSeen = _setup.Display != DisplayMode.None && GameClock.FrameNumber > 0 && !IsSplashEnough();
            RunFrame(_pacer.TakeElapsed(), isSeen);
            HurryBehindCover();
            if (_setup.RealTime && _device is not null)
            {
                _housekeeping.Turn(_device);
            }
        }

        FinishPausing();
    }

    /// <summary>Runs and draws a frame in which no time passes. Starts GL if the run had none so far.</summary>
    public GraphicsDevice DrawStill()
    {
        var device = _device ?? Join(OpenWindow());
        device.ForgetPicture();
        RunFrame(0, draw: true);
        return device;
    }

    /// <summary>Adds seconds to the next frame, as if the machine had slept.</summary>
    public void Skip(double seconds) => _pacer.Skip(seconds);

    public void Resize(int width, int height)
    {
        if (_window is { IsOffscreen: false })
        {
            _window.Resize(width, height);
            (width, height) = _window.PixelSize;
        }

        Screen.FitInto(width, height);
    }

    /// <summary>Quit notices, frames for answers that are owed, destroy hooks, background work, and last whatever the session holds.</summary>
    public void Dispose()
    {
        if (!_ended)
        {
            _ended = true;
            try
            {
                GameHost.Quit();
                RunWhileAnswersAreOwed();
            }
            finally
            {
                Close();
            }
        }
    }

    private void RunFrame(double seconds, bool draw)
    {
        var began = FramePacer.Now;
        Tempo.Current.BeginFrame();
        FrameLoop.RunFrame(seconds, draw);
        var hasNews = draw && _device is { News.Areas: not [] };
        if (hasNews && _device is { IsSoftware: true })
        {
            // The driver's threads draw only now, and what they take belongs to the frame.
            _device.Gl.Finish();
        }

        FrameCost = FramePacer.Now - began;
        if (hasNews)
        {
            _device?.News.Areas.Clear();
            _window?.Swap();
            PicturesShown++;
            FirstPictureAt ??= DateTime.UtcNow;
        }

        if (draw)
        {
            Presented?.Invoke();
        }
    }

    private bool IsSplashEnough() =>
        _setup.RealTime && FirstPictureAt is not null && GameClock.RealNow < SecondsOfSplash && Ui.ScreenCover.IsSplashEnough;

    // Loading goes in steps of a frame each, most of them short. Behind a loading screen they wait neither for the monitor nor, more than
    // that screen's own motion needs, for the drawing.
    private void HurryBehindCover()
    {
        const double SecondsUndrawn = 0.03;
        const double Idle = 0.0005;
        var drawnCost = FrameCost;
        var end = FramePacer.Now + SecondsUndrawn;
        while (_setup.RealTime && FramePacer.Now < end && !GameHost.IsQuitting && Ui.ScreenCover.Hurrying != null)
        {
            RunFrame(_pacer.TakeElapsed(), draw: false);
            if (FrameCost < Idle)
            {
                // Only workers are busy, and they may need this core.
                SDL.SDL3.SDL_DelayNS((ulong)(Idle * 1e9));
            }
        }

        FrameCost = drawnCost;
    }

    private void WatchLoading()
    {
        var wasLoading = _isLoading;
        _isLoading = Ui.ScreenCover.Hurrying != null;
        if (wasLoading && !_isLoading)
        {
            FrameLoop.Unregister(FrameStep.FrameEnd, WatchLoading);
            _setup.Loaded?.Invoke();
        }
    }

    private void FinishPausing()
    {
        if (_pauseIsNew)
        {
            _pauseIsNew = false;
            RunWhileAnswersAreOwed();
        }
    }

    private void RunWhileAnswersAreOwed()
    {
        // An answer wakes its caller a frame later, and that one may ask the next question.
        const int QuietFramesNeeded = 2;
        var end = Elapsed + Grace;
        var quietFrames = GameHost.OwesAnswers ? 0 : QuietFramesNeeded;
        while (quietFrames < QuietFramesNeeded && Elapsed < end)
        {
            _pacer.AwaitTurn();
            RunFrame(_pacer.TakeElapsed(), draw: false);
            quietFrames = GameHost.OwesAnswers ? 0 : quietFrames + 1;
        }
    }

    private void Close()
    {
        // Without a window, the splash would wait for its height for ever.
        _windowHeight.TrySetCanceled();
        _session?.Dispose();
        _device?.Close();
        _window?.Dispose();
    }
}
