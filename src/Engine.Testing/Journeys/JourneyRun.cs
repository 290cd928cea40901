using System.Globalization;
using Engine.Hosting;

namespace Engine.Testing.Journeys;

/// <summary>A journey while it is played: what its commands work with. It may see the game start and end several times.</summary>
public sealed class JourneyRun : IDisposable
{
    private readonly string _pictureFolder;
    private readonly CancellationToken _stop;
    private readonly List<LogLine> _log = [];
    private readonly Queue<LogLine> _uncheckedErrors = [];
    private GameHarness? _game;
    private Action? _beforeStart;
    private bool _hasStarted;

    internal JourneyRun(GameSetup setup, string name, TextWriter output, CancellationToken stop)
    {
        Setup = setup with { LogSink = setup.LogSink + Record };
        Output = output;
        _stop = stop;
        _pictureFolder = Path.Combine(ProjectFolders.Pictures, name);
        File.Delete(Directory.CreateDirectory(_pictureFolder).FullName + "/failed.png");
    }

    /// <summary>What the next start uses.</summary>
    public GameSetup Setup { get; private set; }

    /// <summary>The running game. Asking for it starts it.</summary>
    public GameHarness Game => _game ??= Start();

    public bool IsRunning => _game is not null;

    /// <summary>How many seconds of the game's unscaled clock a wait may take.</summary>
    public double Patience { get; set; } = 20;

    public TextWriter Output { get; }

    /// <summary>How long the journey's own file held up the start, which no player waits for.</summary>
    internal TimeSpan Reading { get; init; }

    /// <summary>Parts of the error lines that don't fail the journey.</summary>
    internal List<string> AllowedErrors { get; } = [];

    /// <summary>Changes how the game starts; refused while it runs.</summary>
    public void Configure(Func<GameSetup, GameSetup> change) =>
        Setup = IsRunning ? throw new HarnessException("This line must stand before the game starts, or after a \"quit\".") : change(Setup);

    /// <summary>Acts at once on a running game; else at its next start, before any of its own code.</summary>
    public void Arrange(Action action)
    {
        if (IsRunning)
        {
            action();
        }
        else
        {
            _beforeStart += action;
        }
    }

    /// <summary>Runs frames until nothing is in the way.</summary>
    /// <param name="obstacle">A sentence on what is still wrong, or none.</param>
    public void Await(Func<string?> obstacle)
    {
        string? last = null;
        bool IsClear()
        {
            CheckLog();
            last = obstacle();
            if (last is not null)
            {
                CheckAlive();
            }

            return last is null;
        }

        if (!Game.TryStepUntil(IsClear, Patience))
        {
            throw new HarnessException(string.Create(CultureInfo.InvariantCulture, $"{last} (Waited {Patience} s.)"));
        }
    }

    public void Wait(double seconds) => Game.TryStepUntil(
        () =>
        {
            CheckAlive();
            return false;
        },
        seconds);

    /// <summary>Ends the game, if it runs. The device clock goes on from here at the next start.</summary>
    public void Stop(bool kill = false)
    {
        if (_game is not { } game)
        {
            return;
        }

        _game = null;
        Setup = Setup with { DeviceTime = GameClock.DeviceUtc };
        if (kill)
        {
            game.Kill();
        }
        else
        {
            game.Dispose();
        }
    }

    /// <summary>Saves a picture in this journey's folder and gives its place.</summary>
    public string Picture(string name) => Game.Screenshot(Path.Combine(_pictureFolder, name));

    public void Dispose() => Stop();

    internal bool HasLogged(string part)
    {
        lock (_log)
        {
            return _log.Exists(line => line.Text.Contains(part, StringComparison.Ordinal));
        }
    }

    internal void ForgetLog()
    {
        lock (_log)
        {
            _log.Clear();
        }
    }

    internal void CheckLog()
    {
        lock (_log)
        {
            while (_uncheckedErrors.TryDequeue(out var line))
            {
                if (!AllowedErrors.Exists(part => line.Text.Contains(part, StringComparison.Ordinal)))
                {
                    throw new HarnessException($"The game logged an error that the journey does not allow.\n{line}");
                }
            }
        }
    }

    internal void Finish()
    {
        if (!_hasStarted || _beforeStart is not null)
        {
            Game.Step();
        }

        Stop();
    }

    internal string? TryFailurePicture()
    {
        try
        {
            return IsRunning ? Picture("failed") : null;
        }
        catch (DisplayException)
        {
            return null;
        }
    }

    private GameHarness Start()
    {
        var arranged = _beforeStart;
        _beforeStart = null;
        _hasStarted = true;
        return GameHarness.Start(Setup with { Prepare = Setup.Prepare + arranged });
    }

    private void CheckAlive()
    {
        if (_stop.IsCancellationRequested || GameHost.IsQuitting)
        {
            throw new HarnessException(GameHost.IsQuitting ? "The game quit before the journey was over." : "The journey was interrupted.");
        }
    }

    private void Record(LogLine line)
    {
        lock (_log)
        {
            _log.Add(line);
            if (line.IsFault)
            {
                _uncheckedErrors.Enqueue(line);
            }
        }
    }
}
