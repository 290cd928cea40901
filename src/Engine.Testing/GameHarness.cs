using System.Globalization;
using System.Runtime.CompilerServices;
using Engine.Hosting;
using SkiaSharp;

namespace Engine.Testing;

/// <summary>The game did not do what a test or a journey expected of it.</summary>
public sealed class HarnessException(string message) : Exception(message);

/// <summary>
/// Drives a run of the game frame by frame from the calling thread, which becomes the main thread. Don't await while it
/// runs: start the task and hand it to <see cref="Finish(Task, double)"/>.
/// </summary>
public sealed partial class GameHarness : IDisposable
{
    private readonly List<LogLine> _log = [];

    private GameHarness(GameSetup setup)
    {
        Setup = setup with { LogSink = setup.LogSink + Record };
        Loop = GameLoop.Start(Setup);
    }

    public GameSetup Setup { get; }

    public GameLoop Loop { get; private set; }

    /// <summary>Every line so far, from every thread and across restarts.</summary>
    public IReadOnlyList<LogLine> Log
    {
        get
        {
            lock (_log)
            {
                return [.. _log];
            }
        }
    }

    public IReadOnlyList<LogLine> Errors => [.. Log.Where(line => line.IsFault)];

    /// <summary>For a test that weighs the heap, to which the kept lines would count.</summary>
    public void ForgetLog()
    {
        lock (_log)
        {
            _log.Clear();
        }
    }

    /// <summary>What the simulated SDKs were asked and have answered since the last start.</summary>
    public IReadOnlyList<string> Journal => Plugins.Journal.Lines;

    /// <summary>On return the first scene, if the setup names one, has woken, had its first frame and been laid out.</summary>
    public static GameHarness Start(GameSetup? setup = null)
    {
        var game = new GameHarness(setup ?? new GameSetup());
        game.OpenFirstScene();
        return game;
    }

    /// <summary>Starts with a scene document given as text. The other files, each with its extension, lie over the packaged ones.</summary>
    public static GameHarness StartScene(string scene, GameSetup? setup = null, params (string Path, string Text)[] files) =>
        Start(((setup ?? new GameSetup()) with { Scene = "test" })
            .Then(() => Assets.Mount(AssetSource.FromTexts([("scenes/test.xml", scene), .. files]))));

    /// <summary>Whole frames of 1/60 s. Before each, running background work is waited for.</summary>
    public void Step(int frames = 1)
    {
        for (var i = 0; i < frames; i++)
        {
            Loop.Turn();
        }
    }

    /// <summary>Frames in which no time passes, so that changed texts are laid out while all else stands still.</summary>
    public static void StepStill(int frames = 1)
    {
        for (var i = 0; i < frames; i++)
        {
            FrameLoop.RunFrame(0, draw: false);
        }
    }

    /// <summary>Frames for so many seconds of the unscaled clock.</summary>
    public void Wait(double seconds)
    {
        var end = Loop.Elapsed + seconds - FrameTime.Tolerance;
        while (Loop.Elapsed < end)
        {
            Step();
        }
    }

    /// <summary>Frames until the condition holds; fails when that takes more than so many seconds of the unscaled clock.</summary>
    public void StepUntil(Func<bool> condition, double seconds = 30, [CallerArgumentExpression(nameof(condition))] string what = "")
    {
        if (!TryStepUntil(condition, seconds))
        {
            var errors = string.Concat(Errors.Take(3).Select(line => $"\nLogged meanwhile: {line}"));
            throw new HarnessException(string.Create(CultureInfo.InvariantCulture, $"Waited {seconds} s in vain for {what}.{errors}"));
        }
    }

    public bool TryStepUntil(Func<bool> condition, double seconds)
    {
        var end = Loop.Elapsed + seconds - FrameTime.Tolerance;
        while (!condition())
        {
            if (Loop.Elapsed >= end)
            {
                return false;
            }

            Step();
        }

        return true;
    }

    /// <summary>Frames until the task has ended; throws what it threw.</summary>
    public void Finish(Task task, double seconds = 30)
    {
        StepUntil(() => task.IsCompleted, seconds, "a task to end");
        task.GetAwaiter().GetResult();
    }

    /// <inheritdoc cref="Finish(Task, double)"/>
    public T Finish<T>(Task<T> task, double seconds = 30)
    {
        Finish((Task)task, seconds);
        return task.GetAwaiter().GetResult();
    }

    /// <summary>The one active object with this name, or at the end of this path.</summary>
    public SceneObject Find(string path) => Finder.Named(path, inactive: false).Take(2).ToArray() switch
    {
        [var only] => only,
        [] when Finder.Named(path, inactive: true).Any() => throw new HarnessException($"\"{path}\" is not active."),
        [] => throw new HarnessException($"There is no object \"{path}\"."),
        _ => throw new HarnessException($"More than one active object is called \"{path}\"; put a parent's name before it."),
    };

    public T Find<T>(string path) where T : class =>
        Find(path).Get<T>() ?? throw new HarnessException($"\"{path}\" has no {typeof(T).Name}.");

    /// <summary>As minimising the window does. Steps then only let time pass.</summary>
    public void Pause()
    {
        GameHost.ReportFocus(false);
        GameHost.ReportPause(true);
        Step();
    }

    /// <summary>Comes back after so many more seconds away, which cost no time here.</summary>
    public void Resume(double afterSeconds = 0)
    {
        Loop.Skip(afterSeconds);
        GameHost.ReportPause(false);
        GameHost.ReportFocus(true);
        Step();
    }

    public void Resize(int width, int height)
    {
        Loop.Resize(width, height);
        Step();
    }

    /// <summary>Quits, and starts again on the same profile with the device clock so many seconds later.</summary>
    /// <param name="kill">Nothing that was not on disk before the call survives, as after a crash.</param>
    public void Restart(bool kill = false, double afterSeconds = 0)
    {
        var deviceTime = Setup.DeviceTime is null && afterSeconds == 0 ? (DateTime?)null : GameClock.DeviceUtc.AddSeconds(afterSeconds);
        if (kill)
        {
            Kill();
        }
        else
        {
            Dispose();
        }

        Loop = GameLoop.Start(Setup with { DeviceTime = deviceTime ?? Setup.DeviceTime });
        OpenFirstScene();
    }

    /// <summary>Ends the run and leaves the profile as a crash at this moment would.</summary>
    public void Kill()
    {
        BackgroundWork.WaitUntilIdle();
        var onDisk = Setup.ProfileFolder is { } profile ? new FolderSnapshot(profile) : null;
        Loop.Dispose();
        onDisk?.Restore();
    }

    /// <summary>Draws the game as it is now, in a frame in which no time passes. The first call starts GL.</summary>
    public SKBitmap Screenshot()
    {
        BackgroundWork.WaitUntilIdle();
        return Loop.DrawStill().ReadPicture();
    }

    /// <summary>Saves a screenshot as a PNG file, under artifacts/pictures unless the path is a full one, and gives its place.</summary>
    public string Screenshot(string path)
    {
        var file =
            new FileInfo(Path.Combine(ProjectFolders.Pictures, path.EndsWith(".png", StringComparison.Ordinal) ? path : path + ".png"));
        file.Directory?.Create();
        using var picture = Screenshot();
        using var encoded = picture.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(file.FullName, encoded.AsSpan());
        return file.FullName;
    }

    /// <summary>
    /// The bytes that the main thread allocates in a frame, on average over so many. The runtime takes a few bytes now and then
    /// for itself, so a result above zero is measured once more: what the frames allocate shows both times.
    /// </summary>
    public double AllocatedPerFrame(int frames = 60, bool draw = false) =>
        MeasureAllocation(frames, draw) is > 0 and var first ? Math.Min(first, MeasureAllocation(frames, draw)) : 0;

    public void Dispose() => Loop.Dispose();

    // A scene loads at the end of one frame, and has its first run in the next.
    private void OpenFirstScene() => Step(Setup.Scene is null ? 0 : 2);

    private double MeasureAllocation(int frames, bool draw)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < frames; i++)
        {
            Loop.Turn();
            if (draw)
            {
                Loop.DrawStill();
            }
        }

        return (GC.GetAllocatedBytesForCurrentThread() - before) / (double)frames;
    }

    private void Record(LogLine line)
    {
        lock (_log)
        {
            _log.Add(line);
        }
    }
}
