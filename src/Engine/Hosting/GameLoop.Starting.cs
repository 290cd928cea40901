using System.Globalization;
using System.Security.Cryptography;
using Engine.Inputs;
using Engine.Sound;
using Engine.Storage;

namespace Engine.Hosting;

// The way to the first frame: the window with its splash, the session, the game's own start.
public sealed partial class GameLoop
{
    private static GameLoop Start(GameSetup setup, GameWindow? window)
    {
        var loop = new GameLoop(setup, window);
        try
        {
            loop.Boot();
            return loop;
        }
        catch
        {
            loop.Close();
            throw;
        }
    }

    /// <summary>Whoever first asks for a hash or reads a date waits for the system's libraries. Let that be a worker.</summary>
    private static void LoadSystemLibraries()
    {
        _ = SHA256.HashData([]);
        _ = DateTime.TryParse("1 May 2000", CultureInfo.InvariantCulture, out _);
    }

    private void Boot()
    {
        // The window and its first picture come before all else.
        var device = _setup.Display == DisplayMode.None ? null : OpenWindow();
        BeginSession();
        if (device is not null)
        {
            Join(device);
        }

        StartGame();
    }

    private void BeginSession()
    {
        _session = Session.Begin(new SessionOptions
        {
            DataFolder = _setup.DataFolder,
            ProfileFolder = _setup.ProfileFolder,
            Assemblies = _setup.Assemblies,
            Seed = _setup.Seed,
            DeviceTime = _setup.DeviceTime,
        });
        _session.Workers.TakeTurns = !_setup.RealTime;
        _session.Workers.Patience = _setup.BackgroundPatience;
        Session.Provide(_setup);
        EngineLog.AddSink(_setup.LogSink ?? (static _ => { }));
        if (_setup.ProfileFolder is { } profile)
        {
            // Before anything in the profile is touched, so that it is also the last to be let go.
            Session.Provide(new ProfileLock(profile));
            EngineLog.AddSink(Session.Provide(new LogFile(profile)).Write);
        }

        FrameLoop.Register(FrameStep.FrameEnd, WatchLoading);
        Session.State<Installation>();
        Session.State<InputState>();
        GameHost.Paused += paused => _pauseIsNew = paused;
        if (_setup.Window is var (width, height))
        {
            Screen.FitInto(width, height);
        }

        if (_setup.OpensAddresses)
        {
            Opener.ReachDesktop();
            DesktopNotices.ReachDesktop();
        }
    }

    private void StartGame()
    {
        // Whatever goes wrong for the workers is met again, and told, by the main thread.
        var isShown = _setup.Display != DisplayMode.None;
        if (isShown)
        {
            _ = BackgroundWork.Run(StartStages.FindHooks);
            _ = BackgroundWork.Run(TypeRegistry.Prepare);
            _ = BackgroundWork.Run(LoadSystemLibraries);
        }

        _setup.Prepare?.Invoke();
        var scene = FindFirstScene();
        if (isShown && scene is not null)
        {
            _ = Assets.PreloadAsync([scene]);
        }

        if (_setup.RunsStartStages)
        {
            StartStages.Run();
        }

        if (scene is not null)
        {
            Scenes.Load(scene);
        }
    }

    private string? FindFirstScene()
    {
        if (LooseScene.At(_setup.Scene) is { } loose)
        {
            Assets.Mount(loose);
            return loose.Address;
        }

        return _setup.Scene is { } name
            ? Scenes.AddressOf(name) ?? throw new AssetException($"There is no scene \"{name}\" to begin with.")
            : null;
    }

    /// <summary>Touches nothing of the session, which may not have begun.</summary>
    private GraphicsDevice OpenWindow()
    {
        _window ??= new GameWindow(_setup.Product.Name, _setup.Window, offscreen: _setup.Display != DisplayMode.Window);
        _windowHeight.TrySetResult(_window.PixelSize.Height);
        _device = new GraphicsDevice(GameWindow.FindGlFunction);
        ShowSplash(_device, _window);
        return _device;
    }

    /// <summary>Makes the window and what draws in it the session's.</summary>
    private GraphicsDevice Join(GraphicsDevice device)
    {
        if (_window is { IsOffscreen: false })
        {
            _events = new WindowEvents(_window);
            Screen.FitInto(_window.PixelSize.Width, _window.PixelSize.Height);
            Clipboard.ShareWithDesktop();
            Mixer.UseSpeakers();
            Microphone.UseDevices();
        }

        Session.Provide(device);
        FrameLoop.Register(FrameStep.Draw, device.BeginFrame, DrawOrder.Clear);
        FrameLoop.Register(FrameStep.Draw, device.EndFrame, DrawOrder.Present);
        return device;
    }

    // Until the first scene is there, the window would show whatever lay in its memory.
    private void ShowSplash(GraphicsDevice device, GameWindow window)
    {
        using var picture = _splash?.GetAwaiter().GetResult();
        _splash = null;
        device.ClearWindow();
        if (picture is not null)
        {
            Splash.Draw(device, picture, window.PixelSize);
        }

        device.ShowFirst(window);
        FirstPictureAt = picture is null ? null : DateTime.UtcNow;
    }
}
