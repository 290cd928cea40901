/*
 * Keeps the end of a rewarded-video session in Preferences and decides when it is over.
 * StartSession writes the end, EndSessionIfOver checks it whenever the remaining videos are asked
 * for, and EndSession clears the keys and stores a report that FlushPendingReset hands to
 * analytics. An end set on an untrusted clock is flagged, and CorrectEnd moves it to the trusted
 * clock before the two are compared.
 */
using System.Globalization;
using Game.Base.Clock;

namespace Game.Economy.Ads;

// When a session ends. One may begin on the device's clock, but only the trusted clock can end it.
public static partial class RVCountManager
{
    /// <summary>
    /// UTC ticks, kept as text because they are too large for an int.
    /// </summary>
    private const string ResetTimeKey = "RV_ResetTime";
    private const string UnverifiedKey = "RV_ResetUnverified";

    /// <summary>"id|count" of a finished session that analytics haven't heard of yet.</summary>
    private const string PendingResetKey = "RV_PendingReset";

    public static DateTime Now => CooldownClock.UtcNow;

    /// <summary>The earliest date when none is stored.</summary>
    public static DateTime SessionEndUtc =>
        long.TryParse(Preferences.GetString(ResetTimeKey), CultureInfo.InvariantCulture, out var ticks)
        && ticks > 0 && ticks <= DateTime.MaxValue.Ticks
            ? new DateTime(ticks, DateTimeKind.Utc)
            : DateTime.MinValue;

    /// <summary>
    /// Follows the present config, so fewer minutes also shorten a running session, through
    /// CorrectEnd.
    /// </summary>
    private static TimeSpan SessionLength => TimeSpan.FromMinutes(CooldownMinutes);

    public static void SetSessionEnd(DateTime utc) => Preferences.SetString(ResetTimeKey, Invariant($"{utc.Ticks}"));

    public static void StartSession()
    {
        EnsureSessionId();
        SetSessionEnd(Now + SessionLength);
        if (CooldownClock.IsTrusted)
        {
            Preferences.DeleteKey(UnverifiedKey);
        }
        else
        {
            Preferences.SetInt(UnverifiedKey, 1);
            CooldownClock.Sync(force: true);
        }
    }

    public static void EndSessionIfOver()
    {
        if (WatchedCount < 1)
        {
            FlushPendingReset();
            return;
        }

        // Read once, before the sync: while it is false the session can't end here, and
        // OnClockSynced checks again after a sync.
        var isTrusted = CooldownClock.IsTrusted;
        if (!isTrusted)
        {
            CooldownClock.Sync();
        }

        // Videos were counted but the end is missing or unreadable, so a full session starts now
        // and the count is kept.
        if (SessionEndUtc == DateTime.MinValue)
        {
            StartSession();
            Preferences.Flush();
        }
        else if (isTrusted)
        {
            CorrectEnd();
            if (Now >= SessionEndUtc)
            {
                EndSession();
            }
        }
    }

    /// <summary>Kept for a later try while analytics aren't up.</summary>
    public static void FlushPendingReset()
    {
        if (Preferences.GetString(PendingResetKey) is not { Length: > 0 } report)
        {
            return;
        }

        if (report.Split('|') is not [var session, var number] || !int.TryParse(number, CultureInfo.InvariantCulture, out var count))
        {
            Preferences.DeleteKey(PendingResetKey);
        }
        else if (AdReports.Analytics is { } analytics)
        {
            // Deleted and flushed before sending, so that the same report can't go out twice.
            Preferences.DeleteKey(PendingResetKey);
            Preferences.Flush();
            analytics.RvSessionReset_FirebaseEvent(session, purchased: 0, count);
        }
    }

    private static TimeSpan WithinASession(TimeSpan time) => TimeSpan.FromTicks(Math.Clamp(time.Ticks, 0, SessionLength.Ticks));

    /// <summary>Carries an end over from the device's clock, and pulls in one that lies more than a session ahead.</summary>
    private static void CorrectEnd()
    {
        var isUnverified = Preferences.GetInt(UnverifiedKey) == 1;
        // The end is measured on the clock that set it. Set for 20:00 with the device at 17:00, it
        // has 3 hours left, and at a trusted 12:00 it becomes 15:00; an end already past becomes
        // now.
        var left = SessionEndUtc - (isUnverified ? GameClock.DeviceUtc : Now);
        if (isUnverified || left > SessionLength)
        {
            SetSessionEnd(Now + WithinASession(left));
            Preferences.DeleteKey(UnverifiedKey);
            Preferences.Flush();
        }
    }

    private static void EndSession()
    {
        // Id and count are read before their keys are cleared, because the report needs both.
        var session = EnsureSessionId();
        var count = WatchedCount;
        Preferences.SetString(PendingResetKey, Invariant($"{session}|{count}"));
        Preferences.SetInt(CountKey, 0);
        Array.ForEach([ResetTimeKey, UnverifiedKey, SessionIdKey, LimitHitKey], Preferences.DeleteKey);
        Preferences.Flush();
        EngineLog.Info(Invariant($"[RvCooldown] Session {session} is over after {count}/{MaxCount} rewarded videos."));
        FlushPendingReset();
        RaiseChanged();
    }
}
