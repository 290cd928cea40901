namespace Engine.Tweening;

public enum Loop
{
    Restart,
    BackAndForth,

    /// <summary>Each loop goes on from where the last one ended.</summary>
    Incremental,
}

/// <summary>
/// A change over time. It starts by itself in the next tween step and reads its start value then, after any delay.
/// Settings return the tween, so that they can be strung together.
/// </summary>
public abstract class Tween : IWaitable
{
    public const int Forever = -1;

    private const double Tolerance = 1e-6;

    private Ease _ease = Tweening.Ease.OutQuad;
    private float _overshoot = Eases.UsualOvershoot;
    private int _loops = 1;
    private double _elapsed;
    private double _waited;
    private bool _hasBegun;
    private bool _isKept;
    private object? _id;
    private Thing? _companion;
    private Action? _updated;
    private Action? _looped;
    private Action? _completed;
    private Action? _ended;

    private protected Tween(object? target, float seconds)
    {
        Target = target;
        Duration = Math.Max(0f, seconds);
        Session.State<TweenRunner>().Add(this);
    }

    /// <summary>What is being changed, if known. When it is destroyed, the tween ends quietly.</summary>
    public object? Target { get; }

    /// <summary>Seconds of one loop.</summary>
    public float Duration { get; private protected set; }

    /// <summary>Seconds of all loops, without the delay; infinite for an endless tween.</summary>
    public float FullDuration => _loops < 0 ? float.PositiveInfinity : Duration * _loops;

    /// <summary>Seconds played, loops included.</summary>
    public float Elapsed => (float)_elapsed;

    /// <summary>From 0 to 1 over all loops; 0 for an endless tween.</summary>
    public float ElapsedShare => IsComplete ? 1f : FullDuration > 0f ? Elapsed / FullDuration : 0f;

    public int CompletedLoops { get; private set; }

    /// <summary>The tween's own speed, on top of its clock's.</summary>
    public float TimeScale { get; set; } = 1f;

    /// <summary>False once killed, or completed without <see cref="Keep"/>.</summary>
    public bool IsAlive { get; private set; } = true;

    public bool IsPlaying => IsAlive && !IsPaused && !IsComplete;

    public bool IsComplete { get; private set; }

    public bool IsDone => IsComplete || !IsAlive;

    internal float DelaySeconds { get; private set; }

    /// <summary>Its chain moves it, not the runner.</summary>
    internal bool IsInChain { get; set; }

    private protected Loop LoopKind { get; private set; }

    private ClockKind ClockKind { get; set; }

    private bool IsPaused { get; set; }

    /// <summary>Out-quad unless set. <paramref name="overshoot"/> counts for the back eases only.</summary>
    public Tween Ease(Ease ease, float overshoot = Eases.UsualOvershoot) => With((_ease, _overshoot) = (ease, overshoot));

    /// <summary>Game time unless set.</summary>
    public Tween Clock(ClockKind clock) => With(ClockKind = clock);

    /// <summary>Waits once, before the first loop.</summary>
    public Tween Delay(float seconds) => With(DelaySeconds = Math.Max(0f, seconds));

    /// <summary>Plays so many times in all, or <see cref="Forever"/>. There and back counts as two.</summary>
    public Tween Loops(int count, Loop kind = Loop.Restart) => With((_loops, LoopKind) = (count == 0 ? 1 : count, kind));

    /// <summary>A second handle for <see cref="Tweens.Kill"/>, besides the target.</summary>
    public Tween Id(object id) => With(_id = id);

    /// <summary>Ends the tween quietly when this is destroyed.</summary>
    public Tween LiveWith(Thing thing) => With(_companion = thing);

    /// <summary>Stays alive after its end, so that it can be sent back and played again. Its owner kills it.</summary>
    public Tween Keep() => With(_isKept = true);

    public Tween OnUpdate(Action action) => With(_updated += action);

    /// <summary>At the end of every loop.</summary>
    public Tween OnLoop(Action action) => With(_looped += action);

    /// <summary>At the end of the last loop; never for a tween that was killed.</summary>
    public Tween OnComplete(Action action) => With(_completed += action);

    /// <summary>When the tween stops being alive, for whatever reason.</summary>
    public Tween OnEnd(Action action) => With(_ended += action);

    public Tween Pause() => With(IsPaused = true);

    public Tween Play() => With(IsPaused = false);

    /// <summary>Shows the tween as it is after so many seconds, loops included, and leaves it paused unless asked.</summary>
    public void GoTo(float seconds, bool andPlay = false)
    {
        IsPaused = !andPlay;
        _waited = DelaySeconds;
        Seek(seconds);
    }

    public void Restart() => GoTo(0f, andPlay: true);

    /// <summary>Jumps to the end and completes. An endless tween has none and goes on.</summary>
    public void Complete()
    {
        if (_loops > 0 && !IsComplete)
        {
            Seek(FullDuration);
        }
    }

    /// <summary>Leaves the value where it is.</summary>
    public void Kill()
    {
        if (IsAlive)
        {
            IsAlive = false;
            End();
            EngineLog.GuardEach(_ended);
        }
    }

    /// <summary>True when the tween has completed, false when it was killed first.</summary>
    public Task<bool> EndAsync()
    {
        if (IsDone)
        {
            return Task.FromResult(IsComplete);
        }

        var outcome = new TaskCompletionSource<bool>();
        OnComplete(() => outcome.TrySetResult(true)).OnEnd(() => outcome.TrySetResult(false));
        return outcome.Task;
    }

    internal bool AnswersTo(object handle) => handle.Equals(Target) || handle.Equals(_id);

    internal void Advance()
    {
        if (KillIfOrphaned() || !IsPlaying)
        {
            return;
        }

        double step = GameClock.DeltaOf(ClockKind) * TimeScale;
        if (step <= 0 && Duration + DelaySeconds > 0f)
        {
            return;
        }

        var waiting = Math.Clamp(DelaySeconds - _waited, 0, Math.Max(0, step));
        _waited += waiting;
        if (_waited >= DelaySeconds - Tolerance)
        {
            Seek(_elapsed + step - waiting);
        }
    }

    /// <summary>Goes to a time. Callbacks are raised on the way forward only.</summary>
    internal void Seek(double seconds)
    {
        if (KillIfOrphaned())
        {
            return;
        }

        if (!_hasBegun)
        {
            _hasBegun = true;
            Begin();
        }

        var wasComplete = IsComplete;
        var loopsBefore = CompletedLoops;
        var reachedEnd = seconds >= FullDuration - Tolerance;
        _elapsed = reachedEnd ? FullDuration : Math.Max(0, seconds);
        CompletedLoops = reachedEnd ? _loops : Duration > 0f ? (int)(_elapsed / Duration) : 0;

        var loop = reachedEnd ? _loops - 1 : CompletedLoops;
        var share = reachedEnd || Duration == 0f ? 1f : (float)((_elapsed / Duration) - loop);
        Show(_ease.At(RunsBackwards(loop) ? 1f - share : share, _overshoot), loop);
        if (!IsAlive)
        {
            return;
        }

        IsComplete = reachedEnd;
        EngineLog.GuardEach(_updated);
        for (var i = loopsBefore; i < CompletedLoops && IsAlive; i++)
        {
            EngineLog.GuardEach(_looped);
        }

        if (reachedEnd && !wasComplete && IsAlive)
        {
            EngineLog.GuardEach(_completed);

            // The callback may have restarted it.
            if (IsComplete && !_isKept && !IsInChain)
            {
                Kill();
            }
        }
    }

    private protected bool RunsBackwards(int loop) => LoopKind == Loop.BackAndForth && loop % 2 == 1;

    /// <summary>Reads the start values.</summary>
    private protected abstract void Begin();

    /// <summary>Writes the value at an eased share of the way.</summary>
    private protected abstract void Show(float progress, int loop);

    /// <summary>It has just stopped being alive; its listeners hear of it next.</summary>
    private protected virtual void End()
    {
    }

    private bool KillIfOrphaned()
    {
        if (Target is Thing { IsDestroyed: true } || _companion is { IsDestroyed: true })
        {
            Kill();
        }

        return !IsAlive;
    }

    private Tween With<T>(T _) => this;
}
