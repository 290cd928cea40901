namespace Engine.Timelines;

public enum PlayState
{
    Stopped,
    Paused,
    Playing,
}

/// <summary>Plays one timeline at a time, on game time. Switching it off stops it.</summary>
public sealed class TimelineDirector : Component
{
    private TimelineAsset? _asset;
    private double _time;

    public event Action<TimelineDirector>? Played;

    /// <summary>Raised by <see cref="Stop"/> and by a timeline that stops at its end, but not by a change of asset.</summary>
    public event Action<TimelineDirector>? Stopped;

    /// <summary>Setting it, even to the same one, ends the run and keeps <see cref="Time"/>; the next play starts fresh.</summary>
    public TimelineAsset? Asset
    {
        get => _asset;
        set
        {
            EndRun();
            _asset = value;
        }
    }

    public bool PlayOnEnable { get; set; }

    /// <summary>
    /// What its timelines name is made at run time, or lies in another document, so the content build does not look for it.
    /// </summary>
    public bool BindsLate { get; set; }

    /// <summary>Names that stand for particular objects or components. They win over the objects that have those names.</summary>
    public Dictionary<string, Thing> Bindings { get; set; } = [];

    /// <summary>Setting it jumps: signals on the way are passed over.</summary>
    [NotAuthored]
    public double Time
    {
        get => Run?.Time ?? _time;
        set
        {
            _time = value;
            Run?.JumpTo(value);
        }
    }

    public double Duration => Run?.Duration ?? _asset.Alive()?.Duration ?? 0;

    /// <summary>The first pause level. It stays Playing while only the run's root is frozen.</summary>
    public PlayState State { get; private set; }

    /// <summary>There from play to stop.</summary>
    public new TimelineRun? Run { get; private set; }

    /// <summary>Where each timeline first found what it moves, so that it plays the same way a second time.</summary>
    internal Dictionary<(TimelineAsset, Placement), (Vector3, Quaternion)> Homes { get; } = [];

    /// <summary>
    /// Starts a run at <see cref="Time"/>, or lets a paused one go on. On an inactive object it waits for that to be shown.
    /// </summary>
    public void Play()
    {
        if (_asset == null || State == PlayState.Playing)
        {
            return;
        }

        State = PlayState.Playing;
        if (Run is null)
        {
            Run = new TimelineRun(this, _asset, _time);
            Session.State<Running>().Runs.Add(Run);
        }

        Run.NoteState();
        Played?.Invoke(this);
    }

    /// <summary>Starts a timeline fresh at a time.</summary>
    public void Play(TimelineAsset asset, double time = 0)
    {
        Asset = asset;
        Time = time;
        Play();
    }

    public void Pause()
    {
        if (State == PlayState.Playing)
        {
            State = PlayState.Paused;
            Run?.NoteState();
        }
    }

    public void Resume()
    {
        if (State == PlayState.Paused)
        {
            Play();
        }
    }

    /// <summary>Ends the run and puts the time back to 0.</summary>
    public void Stop()
    {
        if (Run is not null)
        {
            EndRun();
            _time = 0;
            Stopped?.Invoke(this);
        }
    }

    /// <summary>Shows the run's present time now, instead of in the next timeline step. Fires no signals.</summary>
    public void Evaluate() => Run?.Show();

    /// <summary>What a timeline names that this director can't find, as sentences for its author. Nothing is played.</summary>
    public IReadOnlyList<string> Check(TimelineAsset asset)
    {
        var problems = new List<string>();
        new Staging(this, asset, problems.Add).CreateMixers();
        return problems;
    }

    protected internal override void OnEnabled()
    {
        if (PlayOnEnable)
        {
            Play();
        }
    }

    protected internal override void OnDisabled() => Stop();

    protected internal override void OnDestroyed() => EndRun();

    private void EndRun()
    {
        if (Run is { } run)
        {
            _time = run.AskedTime ?? run.Time;
            Run = null;
            State = PlayState.Stopped;
            run.End();
        }
    }

    private sealed class Running
    {
        /// <summary>Signals may start timelines that start timelines; beyond this many they wait for the next frame.</summary>
        private const int MostStartsInFrame = 16;

        public Running() => FrameLoop.Register(FrameStep.Timelines, Advance);

        public List<TimelineRun> Runs { get; } = [];

        private void Advance()
        {
            for (int i = 0, limit = Runs.Count + MostStartsInFrame; i < Math.Min(Runs.Count, limit); i++)
            {
                Runs[i].Advance();
            }

            Runs.RemoveAll(static run => !run.IsValid);
        }
    }
}
