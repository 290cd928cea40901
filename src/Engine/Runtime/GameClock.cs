namespace Engine.Runtime;

public enum ClockKind
{
    /// <summary>Follows <see cref="GameClock.Scale"/> and stands still at 0.</summary>
    Game,

    /// <summary>Never scaled.</summary>
    Real,
}

/// <summary>All time that the game knows, in seconds. It moves once a frame.</summary>
public static class GameClock
{
    public const float FixedStep = 0.02f;

    /// <summary>A longer frame counts as this long in game time, so that a hitch doesn't make the world jump.</summary>
    public const float LongestDelta = 1f / 3f;

    /// <summary>How fast game time runs; 0 and up, and 0 for what is no finite number. Takes effect with the next frame.</summary>
    public static float Scale
    {
        get => Clock.Scale;
        set => Clock.Scale = float.IsFinite(value) ? Math.Max(0f, value) : 0f;
    }

    /// <summary>Game time doesn't pass: its scale is 0, or somebody holds it.</summary>
    public static bool Stands => Clock.Scale == 0f || Clock.Holders.Count > 0;

    public static float Delta => Clock.Delta;

    public static float RealDelta => Clock.RealDelta;

    public static double Now => Clock.Now;

    public static double RealNow => Clock.RealNow;

    public static long FrameNumber => Clock.FrameNumber;

    /// <summary>The device's wall clock, which the player can set. Any thread.</summary>
    public static DateTime DeviceUtc => Clock.GetUtcNow().UtcDateTime;

    public static DateTime DeviceLocal => DeviceUtc.ToLocalTime();

    /// <summary>How far a tester has set the device's clock ahead, for this run.</summary>
    public static TimeSpan DeviceOffset
    {
        get => Clock.DeviceOffset;
        set => Clock.DeviceOffset = value;
    }

    /// <summary>
    /// What the device's clock showed at the start, plus the time that has really passed since, the machine's sleep included.
    /// It is the time of the simulated servers; the game has to ask them for it. Any thread.
    /// </summary>
    public static DateTimeOffset SteadyUtc => Clock.SteadyUtc;

    /// <summary>Real time for the standard library's delays. Any thread; its timers fire on the main thread.</summary>
    public static TimeProvider Provider => Clock;

    /// <summary>
    /// The same for time limits. A window that was minimised or a computer that slept doesn't use them up: whatever was under way
    /// had no frames to end in, or has ended and only not been heard.
    /// </summary>
    public static TimeProvider Waking => Clock.Waking;

    private static FrameTime Clock => Session.State<FrameTime>();

    /// <summary>Game time stands until every holder has let go. <see cref="Scale"/> stays with those who set it.</summary>
    public static void Hold(object holder, bool holds)
    {
        if (holds)
        {
            Clock.Holders.Add(holder);
        }
        else
        {
            Clock.Holders.Remove(holder);
        }
    }

    public static float DeltaOf(ClockKind kind) => kind == ClockKind.Game ? Delta : RealDelta;

    public static double NowOf(ClockKind kind) => kind == ClockKind.Game ? Now : RealNow;

    /// <summary>Whether a clock has come to a moment. A sum of frames that misses it by rounding alone has.</summary>
    public static bool HasReached(ClockKind kind, double moment) => NowOf(kind) >= moment - FrameTime.Tolerance;
}
