/*
 * Keeps game, real and waking time, which move only when Advance is called at the start of a
 * frame. The frame loop then calls TakeFixedStep until it returns false, and FireTimers later, in
 * the Waits step. Timers on real and on waking time share one list, guarded by its lock, and
 * differ only in the clock they read.
 */
namespace Engine.Runtime;

/// <summary>The session's clocks, and timers that follow them instead of the machine's.</summary>
internal sealed class FrameTime : TimeProvider
{
    public const double Tolerance = 1e-6;

    private const double LongestFrame = 1;

    private readonly DateTimeOffset? _deviceStart = Session.Current.Options.DeviceTime;
    private readonly DateTimeOffset _machineStart = System.GetUtcNow();
    private readonly double _uptimeAtStart = Uptime.Seconds;
    private readonly List<FrameTimer> _timers = [];
    private double _unstepped;

    public FrameTime() => Waking = new WakingTime(this);

    public float Scale { get; set; } = 1f;

    /// <summary>Those who keep game time standing, whatever the scale.</summary>
    public HashSet<object> Holders { get; } = [];

    /// <summary>Real time without that in which no frames ran: the window was minimised, or the computer asleep.</summary>
    public TimeProvider Waking { get; }

    public float Delta { get; private set; }

    public float RealDelta { get; private set; }

    public double Now { get; private set; }

    public double RealNow { get; private set; }

    public double WakingNow { get; private set; }

    public long FrameNumber { get; private set; }

    public TimeSpan DeviceOffset { get; set; }

    /// <summary>
    /// Leaves out DeviceOffset, and counts on from the start by Uptime, so setting the machine's
    /// clock doesn't move it.
    /// </summary>
    public DateTimeOffset SteadyUtc => ByFrames ?? _machineStart.AddSeconds(Uptime.Seconds - _uptimeAtStart);

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    /// <summary>
    /// Null unless the session was given a device time; then the date moves with the frames alone.
    /// </summary>
    private DateTimeOffset? ByFrames => _deviceStart?.ToUniversalTime().AddSeconds(RealNow);

    public void Advance(double realDelta)
    {
        // The cap comes before the scale and touches game time only. After a frame of 5 s, RealNow
        // has grown by 5 and WakingNow by 1.
        var delta = Holders.Count > 0 ? 0 : Math.Min(realDelta, GameClock.LongestDelta) * Scale;
        RealDelta = (float)realDelta;
        Delta = (float)delta;
        RealNow += realDelta;
        WakingNow += Math.Min(realDelta, LongestFrame);
        Now += delta;
        _unstepped += delta;
        FrameNumber++;
    }

    public bool TakeFixedStep()
    {
        // What is left over carries to the next frame: 0.05 s gives two steps of 0.02 and keeps
        // 0.01. Without the tolerance, a sum rounded to just under a step would come a frame late.
        if (_unstepped < GameClock.FixedStep - Tolerance)
        {
            return false;
        }

        _unstepped -= GameClock.FixedStep;
        return true;
    }

    public void FireTimers()
    {
        // Each timer is fired outside the lock and the list searched afresh, so a callback may
        // start, change or dispose timers.
        while (TakeDueTimer() is { } timer)
        {
            EngineLog.Guard(timer.Fire);
        }
    }

    public override DateTimeOffset GetUtcNow() => (ByFrames ?? System.GetUtcNow()) + DeviceOffset;

    public override long GetTimestamp() => (long)(RealNow * TimeSpan.TicksPerSecond);

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period) =>
        Start(new FrameTimer(this, () => RealNow, () => callback(state)), dueTime, period);

    private static FrameTimer Start(FrameTimer timer, TimeSpan dueTime, TimeSpan period)
    {
        timer.Change(dueTime, period);
        return timer;
    }

    private FrameTimer? TakeDueTimer()
    {
        lock (_timers)
        {
            foreach (var timer in _timers)
            {
                // A timer set in this frame waits for the next one. This also ends the loop in
                // FireTimers, as a short period fires once a frame at most.
                if (timer.IsDue && timer.SetInFrame < FrameNumber)
                {
                    // Rearmed from now, without catching up: a period of 0.5 s, due at 1.00 but
                    // fired at 1.03, is next due at 1.53. A one-shot leaves the list. Changing the
                    // list inside the foreach works only because the method returns at once.
                    timer.Change(timer.Period > TimeSpan.Zero ? timer.Period : Timeout.InfiniteTimeSpan, timer.Period);
                    return timer;
                }
            }
        }

        return null;
    }

    private sealed class WakingTime(FrameTime time) : TimeProvider
    {
        public override long TimestampFrequency => TimeSpan.TicksPerSecond;

        public override DateTimeOffset GetUtcNow() => time.GetUtcNow();

        public override long GetTimestamp() => (long)(time.WakingNow * TimeSpan.TicksPerSecond);

        public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period) =>
            Start(new FrameTimer(time, () => time.WakingNow, () => callback(state)), dueTime, period);
    }

    private sealed class FrameTimer(FrameTime time, Func<double> now, Action fire) : ITimer
    {
        private double _due;

        public Action Fire { get; } = fire;

        public bool IsDue => now() >= _due - Tolerance;

        public TimeSpan Period { get; private set; }

        public long SetInFrame { get; private set; }

        /// <summary>
        /// Removing first keeps a timer from being listed twice. An infinite due time leaves it off
        /// the list, which is how Dispose stops it.
        /// </summary>
        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            lock (time._timers)
            {
                time._timers.Remove(this);
                _due = now() + dueTime.TotalSeconds;
                Period = period;
                SetInFrame = time.FrameNumber;
                if (dueTime != Timeout.InfiniteTimeSpan)
                {
                    time._timers.Add(this);
                }
            }

            return true;
        }

        public void Dispose() => Change(Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);

        public ValueTask DisposeAsync()
        {
            Dispose();
            return ValueTask.CompletedTask;
        }
    }
}
