namespace Engine.Timelines;

/// <summary>The second and third pause level of a run. While either holds, time, pose and signals stand.</summary>
public sealed class TimelineRoot
{
    private readonly TimelineRun _run;

    internal TimelineRoot(TimelineRun run) => _run = run;

    /// <summary>On top of the game's time scale. Timelines never run backwards: below 0 counts as 0.</summary>
    public double Speed { get; set; } = 1;

    public bool IsPaused { get; private set; }

    public void Pause() => SetPaused(true);

    public void Play() => SetPaused(false);

    private void SetPaused(bool paused)
    {
        IsPaused = paused;
        _run.NoteState();
    }
}

/// <summary>One playing of a timeline. Its tracks look for what they name in its first frame, not when it is started.</summary>
public sealed class TimelineRun
{
    private const double Tolerance = 1e-5;

    private readonly Staging _stage;
    private TrackMixer?[]? _mixers;
    private int _nextSignal;
    private double _overtime;
    private double _unshown;
    private int _jumps;
    private bool _hasWrapped;
    private bool _wasPlaying = true;

    internal TimelineRun(TimelineDirector director, TimelineAsset asset, double time)
    {
        Director = director;
        Asset = asset;
        Duration = asset.Duration;
        var title = asset.Name is "" ? "The timeline" : $"Timeline \"{asset.Name}\"";
        _stage = new Staging(director, asset, problem => EngineLog.Warning($"{title} on \"{director.Owner.Path}\": {problem}"));
        Root = new TimelineRoot(this);
        JumpTo(time);
    }

    public TimelineDirector Director { get; }

    public TimelineAsset Asset { get; }

    public TimelineRoot Root { get; }

    public double Time { get; private set; }

    public double Duration { get; }

    /// <summary>False once the director has stopped or was given an asset.</summary>
    public bool IsValid { get; private set; } = true;

    /// <summary>The time as it was last set, until it is shown: it may be meant for a longer timeline that is set next.</summary>
    internal double? AskedTime { get; private set; }

    /// <summary>When set, time stops here instead of at the timeline's end, and the director goes on playing.</summary>
    internal double? HoldAt { get; set; }

    private bool IsPlaying => IsValid && Director.State == PlayState.Playing && !Root.IsPaused;

    private bool IsMoving => IsPlaying && Root.Speed > 0;

    private double LoopLength => Asset.Wrap == Wrap.Loop ? Duration - Asset.LoopFrom : 0;

    internal void JumpTo(double time)
    {
        Time = time > Duration && LoopLength > 0 ? Asset.LoopFrom + ((time - Duration) % LoopLength) : Math.Clamp(time, 0, Duration);
        AskedTime = time;
        _overtime = 0;
        _nextSignal = -1;
        _jumps++;
    }

    internal void NoteState()
    {
        var wasPlaying = _wasPlaying;
        _wasPlaying = IsPlaying;
        if (wasPlaying && !IsPlaying)
        {
            Tell(static (TrackMixer mixer, in TimelineFrame _) => mixer.OnPaused());
        }
    }

    internal void Advance()
    {
        if (!IsValid || !Director.IsLive || Director.IsMarked)
        {
            return;
        }

        Tell(static (TrackMixer mixer, in TimelineFrame _) => mixer.Steer());

        // A jump is shown as it is, and even while frozen; time moves again from the frame after.
        var hasJumped = AskedTime is not null;
        if (hasJumped || (IsPlaying && !IsMoving))
        {
            Show();
        }

        if (IsMoving)
        {
            Travel(hasJumped ? 0 : GameClock.Delta * Root.Speed);
        }
    }

    internal void Show()
    {
        if (_mixers is null)
        {
            _mixers = _stage.CreateMixers();
            Array.ForEach(_mixers, mixer => mixer?.Run = this);
            Tell(static (TrackMixer mixer, in TimelineFrame _) => mixer.OnCreated());
        }

        var state = IsPlaying ? PlayState.Playing : PlayState.Paused;
        var frame = new TimelineFrame(Time, (float)_unshown, _overtime, Jumped: AskedTime is not null, _hasWrapped, state);
        _unshown = 0;
        AskedTime = null;
        _hasWrapped = false;
        Tell(static (TrackMixer mixer, in TimelineFrame now) => mixer.Evaluate(now), frame);
        Tell(static (TrackMixer mixer, in TimelineFrame now) => mixer.AfterEvaluate(now), frame);
    }

    internal void End()
    {
        IsValid = false;
        NoteState();
        Tell(static (TrackMixer mixer, in TimelineFrame _) => mixer.OnRunStopped());
        Tell(static (TrackMixer mixer, in TimelineFrame _) => mixer.OnDestroyed());

        // An evaluation that is under way, and has led here, finds nobody left to tell.
        Array.Clear(_mixers ?? []);
    }

    /// <summary>Halts at each signal, so that one which freezes the timeline freezes it at its own time.</summary>
    private void Travel(double seconds)
    {
        var signals = _stage.Signals;
        var jumps = _jumps;
        while (true)
        {
            if (_nextSignal < 0)
            {
                _nextSignal = _stage.FirstSignalFrom(Time - Tolerance);
            }

            var end = HoldAt ?? Duration;
            var halt = _nextSignal < signals.Count ? Math.Min(signals[_nextSignal].Time, end) : end;
            var arrives = Time + seconds >= halt - Tolerance;
            var step = arrives ? Math.Max(0, halt - Time) : seconds;
            Time = arrives ? halt : Time + step;
            seconds = Math.Max(0, seconds - step);
            _unshown += step;
            if (!arrives)
            {
                Show();
                return;
            }

            if (IsSignalDue())
            {
                Show();
                while (IsValid && jumps == _jumps && IsSignalDue())
                {
                    signals[_nextSignal++].Fire();
                }

                if (!IsMoving || jumps != _jumps)
                {
                    return;
                }
            }
            else if (HoldAt is null && LoopLength > Tolerance)
            {
                Time = Asset.LoopFrom;
                _hasWrapped = true;
                _nextSignal = -1;
            }
            else
            {
                Finish(seconds);
                return;
            }
        }
    }

    private bool IsSignalDue() => _nextSignal < _stage.Signals.Count && _stage.Signals[_nextSignal].Time <= Time + Tolerance;

    private void Finish(double secondsOver)
    {
        _overtime += secondsOver;
        _unshown += secondsOver;
        Show();
        if (IsValid && HoldAt is null && Asset.Wrap == Wrap.Stop)
        {
            EngineLog.Guard(Director.Stop);
        }
    }

    private void Tell(Hook hook, in TimelineFrame frame = default)
    {
        for (var i = 0; i < _mixers?.Length; i++)
        {
            try
            {
                if (_mixers[i] is { } mixer)
                {
                    hook(mixer, frame);
                }
            }
            catch (Exception failure)
            {
                EngineLog.Exception(failure);
            }
        }
    }

    private delegate void Hook(TrackMixer mixer, in TimelineFrame frame);
}
