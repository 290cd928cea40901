/*
 * Runs the game from the command line, either for a player or through a journey. Options and
 * content are checked first, then recording for the start profile begins, and one shared setup is
 * built that both ways adapt. Play turns the loop until the game quits or a signal cancels the
 * shared token. The exit code is 2 for a wrong option and 1 for missing content, a profile in use,
 * or a display or asset failure; a journey gives its own.
 */
using System.Globalization;
using System.Runtime.InteropServices;
using Desktop;
using Engine.Hosting;
using Engine.Loading;
using Engine.Runtime;
using Engine.Storage;
using Simulation;
using Simulation.Accounts;

// Until Start is called, disposing this does nothing, so the early returns below leave the records
// alone.
using var startProfile = new StartProfile();
CommandLine options;
try
{
    options = CommandLine.Parse(args);
}
catch (FormatException mistake)
{
    Console.Error.WriteLine($"{mistake.Message} See ./play --help.");
    return 2;
}

if (options.Help)
{
    Console.Write(CommandLine.Usage);
    return 0;
}

if (!BuiltContent.Nearest.Exists)
{
    Console.Error.WriteLine($"The game's content is missing: \"{BuiltContent.Nearest.Folder}\" should hold the folders data and server.");
    return 1;
}

startProfile.Start();

// The first signal quits in good order; a second one ends the process, for when that hangs.
using var stop = new CancellationTokenSource();
// Disposal runs in reverse order, so the handlers are unregistered before the token source that
// they cancel is gone.
using var onTerminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, AskToQuit);
using var onInterrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, AskToQuit);
using var onHangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, AskToQuit);

var setup = WholeGame.Setup with
{
    Scene = options.Scene ?? WholeGame.Setup.Scene,
    Window = options.Window,
    ProfileFolder = options.Profile,
    Display = options.Offscreen ? DisplayMode.Offscreen : DisplayMode.Window,
    RealTime = true,
    LogSink = Print,
    Loaded = startProfile.PassLoading,
};

try
{
    if (options.Journey is { } journey)
    {
        // With --offscreen alone, a journey gets no display and no real time; --real-time beside
        // it keeps both as set above.
        var watched = !options.Offscreen || options.RealTime;
        setup = options.Cloud is { } cloud ? WithCloud(cloud) : setup;
        return TestRig.PlayJourney(journey, watched ? setup : setup with { Display = DisplayMode.None, RealTime = false }, stop.Token);
    }

    Play();
    return 0;
}
catch (ProfileInUseException failure)
{
    Console.Error.WriteLine(failure.Message);
    if (!options.Offscreen)
    {
        SayAlreadyRunning();
    }

    return 1;
}
catch (Exception failure) when (failure is DisplayException or AssetException)
{
    Console.Error.WriteLine(failure.Message);
    return 1;
}

void Play()
{
    // DoNotVerify gives the path even where the folder doesn't exist yet.
    var dataHome = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);
    using var watcher = options.Watch ? ContentWatcher.For(options.Scene) : null;
    var profile = options.Profile ?? Path.Combine(dataHome, setup.Product.Name);
    // Without --cloud, the cloud folder lies beside the profile: for /a/b it is in /a.
    var loop = GameLoop.Start(WithCloud(options.Cloud ?? Path.GetFullPath(Path.Combine(profile, "..", CloudFolder.UsualName))) with
    {
        ProfileFolder = profile,
        Seed = null,
        DeviceTime = null,
        SystemLanguage = CultureInfo.CurrentUICulture,
        BackgroundPatience = TimeSpan.FromSeconds(3),
        HasPlayer = true,
        ReachesNetwork = true,
        OpensAddresses = !options.Offscreen,
    });
    EngineLog.Info($"{AppInfo.Product} {AppInfo.Version} on {AppInfo.OperatingSystem}, drawn by {AppInfo.GraphicsName}.");
    while (!GameHost.IsQuitting && !stop.IsCancellationRequested)
    {
        loop.Turn();
        if (options.FirstPicture && loop.FirstPictureAt is { } shown)
        {
            TestRig.PrintFirstPicture(shown);
            break;
        }

        if (watcher?.TakeNewContent() == true)
        {
            // The restarted loop must replace the variable, since the next turn and the final
            // Dispose go to it.
            loop = loop.Restart();
        }
    }

    EngineLog.Info("The game quits.");
    loop.Dispose();
}

GameSetup WithCloud(string folder) => setup.Then(() => CloudFolder.Current.Location = folder);

// Whoever started the game from an icon sees no terminal.
void SayAlreadyRunning()
{
    try
    {
        // No profile is named, because another process holds the one just tried.
        using var loop = GameLoop.Start(setup with
        {
            Scene = "already-running",
            ProfileFolder = null,
            SystemLanguage = CultureInfo.CurrentUICulture,
            RunsStartStages = false,
            Prepare = null,
        });
        while (!GameHost.IsQuitting && !stop.IsCancellationRequested)
        {
            loop.Turn();
        }
    }
    catch (DisplayException)
    {
        // Without a desktop, the terminal is all there is.
    }
}

void AskToQuit(PosixSignalContext signal)
{
    // Must be read before the cancelling below: the first signal finds false and suppresses the
    // default ending, the second finds true and lets it happen.
    signal.Cancel = !stop.IsCancellationRequested;
    stop.Cancel();
}

void Print(LogLine line)
{
    if (options.Verbose || (line.Kind != LogKind.Log && !line.IsRoutine))
    {
        Console.Error.WriteLine(line);
    }
}
