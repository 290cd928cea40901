using Game.Base.Clock;

namespace Game.Economy.Ads;

/// <summary>
/// The limit of rewarded videos. A session begins with its first video and lasts its minutes from then on, however many follow. It is
/// looked at whenever someone asks, and kept on the device only: it is no part of the cloud save.
/// </summary>
public static partial class RVCountManager
{
    private const string CountKey = "RV_Count";
    private const string SessionIdKey = "RV_SessionId";
    private const string LimitHitKey = "RV_SessionLimitHit";

    /// <summary>A video was counted, or a session has ended.</summary>
    public static event Action? OnRVStateChanged
    {
        add => Session.State<Listeners>().Changed += value;
        remove => Session.State<Listeners>().Changed -= value;
    }

    public static bool IsEnabled => RvCooldownConfig.Current.cooldownenable;

    public static int MaxCount => RvCooldownConfig.Current.rvcount;

    public static int CooldownMinutes => RvCooldownConfig.Current.rvcooldowntime;

    public static int WatchedCount => Preferences.GetInt(CountKey);

    public static int ShownCount => IsEnabled ? WatchedCount : 0;

    public static int RemainingRVs => IsEnabled ? Math.Max(0, MaxCount - CheckedCount()) : int.MaxValue;

    public static bool CanWatchRV => RemainingRVs > 0;

    public static bool IsCoolingDown => !CanWatchRV;

    /// <summary>Empty without a session.</summary>
    public static string SessionId => ShownCount < 1 ? "" : EnsureSessionId();

    public static TimeSpan SessionRemaining => IsEnabled && CheckedCount() > 0 ? WithinASession(SessionEndUtc - Now) : TimeSpan.Zero;

    /// <summary>Empty while a video may be watched.</summary>
    public static string CooldownTimeFormatted => CanWatchRV ? "" : Format(SessionRemaining);

    /// <summary>"2/5", or the countdown at the limit; none without a session.</summary>
    public static string? ButtonLabel =>
        IsCoolingDown ? Format(SessionRemaining) : ShownCount > 0 ? Invariant($"{WatchedCount}/{MaxCount}") : null;

    /// <param name="fallback">The offer's own amount.</param>
    public static long GemsAmount(long fallback) => RvCooldownConfig.Current.gemsamount is >= 1 and var gems ? gems : fallback;

    public static string Format(TimeSpan time) => Invariant($"{(long)time.TotalHours:00}:{time.Minutes:00}:{time.Seconds:00}");

    public static string NewSessionId() =>
        Invariant($"rvs_{(long)(Now - DateTime.UnixEpoch).TotalSeconds}_{Guid.NewGuid().ToString("N")[..6]}");

    /// <summary>Gives the new count; 0 while there is no limit.</summary>
    /// <param name="sessionStarted">This was the session's first video.</param>
    /// <param name="limitReached">True once in a session.</param>
    public static int RecordRVShown(out bool sessionStarted, out bool limitReached)
    {
        sessionStarted = false;
        limitReached = false;
        if (!IsEnabled)
        {
            return 0;
        }

        var count = CheckedCount() + 1;
        FlushPendingReset();
        Preferences.SetInt(CountKey, count);
        sessionStarted = count == 1;
        if (sessionStarted || SessionEndUtc == DateTime.MinValue)
        {
            StartSession();
        }

        limitReached = count >= MaxCount && Preferences.GetInt(LimitHitKey) == 0;
        if (limitReached)
        {
            Preferences.SetInt(LimitHitKey, 1);
        }

        Preferences.Flush();
        var outlook = count < MaxCount ? "session ends in" : "limit reached, FREE again in";
        EngineLog.Info(Invariant(
            $"[RvCooldown] {count}/{MaxCount} rewarded videos shown -- {outlook} {Format(SessionRemaining)}. Session {SessionId}"));
        RaiseChanged();
        return count;
    }

    [RunAtStart(StartStage.BeforeFirstScene)]
    private static void HookAppOpen() => CooldownClock.OnSynced += OnClockSynced;

    private static void OnClockSynced()
    {
        if (IsEnabled)
        {
            EndSessionIfOver();
        }

        FlushPendingReset();
    }

    private static int CheckedCount()
    {
        EndSessionIfOver();
        return WatchedCount;
    }

    private static string EnsureSessionId()
    {
        if (Preferences.GetString(SessionIdKey) is "")
        {
            Preferences.SetString(SessionIdKey, NewSessionId());
        }

        return Preferences.GetString(SessionIdKey);
    }

    private static void RaiseChanged() => EngineLog.GuardEach(Session.State<Listeners>().Changed);

    private sealed class Listeners
    {
        public Action? Changed;
    }
}
