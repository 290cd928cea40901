namespace Engine.Runtime;

/// <summary>
/// Work that a routine can yield, such as a content handle or a web request. The routine goes on in the frame in which it ends.
/// </summary>
public interface IWaitable
{
    bool IsDone { get; }
}

/// <summary>A kind of wait that a routine yields. It is asked once a frame, from the next frame on.</summary>
public abstract class WaitRule
{
    public abstract bool KeepWaiting { get; }

    /// <summary>Called each time the rule is yielded, so that one instance can serve a loop.</summary>
    protected internal virtual void Begin()
    {
    }
}

/// <summary>What routines yield besides null (the next frame), other routines, tasks and <see cref="IWaitable"/> work.</summary>
public static class Wait
{
    /// <summary>After the frame is drawn; yielded at a frame's end, at the end of the next.</summary>
    public static object FrameEnd { get; } = new();

    public static WaitRule Seconds(double seconds) => new Timed(seconds, ClockKind.Game);

    public static WaitRule RealSeconds(double seconds) => new Timed(seconds, ClockKind.Real);

    public static WaitRule Until(Func<bool> condition) => new Conditional(condition);

    private sealed class Timed(double seconds, ClockKind clock) : WaitRule
    {
        private double _end;

        public override bool KeepWaiting => !GameClock.HasReached(clock, _end);

        protected internal override void Begin() => _end = GameClock.NowOf(clock) + seconds;
    }

    private sealed class Conditional(Func<bool> condition) : WaitRule
    {
        public override bool KeepWaiting => !condition();
    }
}
