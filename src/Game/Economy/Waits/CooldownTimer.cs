/*
 * Keeps one wait in the player prefs: an end time, plus a total and an elapsed count while it is
 * unverified. Start writes these, Shorten lowers what is left, and GetCooldownRemaining picks the
 * clock to measure by and says whether the wait may finish. Only the start of the current stretch
 * lives in memory, so PersistUnverifiedElapsed has to run for that stretch to outlast the session.
 */
using System.Globalization;
using Game.Base.Clock;
using Game.Base.Saves;

namespace Game.Economy.Waits;

/// <summary>
/// The stored wait. It ends on the server's clock. One that begins before that clock is known is "unverified": it counts the game's own
/// running time, and moves over at the first sync. The device's clock ends neither.
/// </summary>
internal sealed class CooldownTimer
{
    /// <summary>The real time at which the running stretch of unverified counting began.</summary>
    private double unverifiedSegmentStart = GameClock.RealNow;

    public static bool IsSet => PlayerPrefsTracked.HasKey(WaitKeys.WaitEnd);

    public static DateTime CooldownNow => CooldownClock.UtcNow;

    public static bool IsUnverifiedTimer => IsSet && PlayerPrefsTracked.HasKey(WaitKeys.UnverifiedTotal);

    public double UnverifiedElapsedSeconds =>
        GameClock.RealNow - unverifiedSegmentStart + PlayerPrefsTracked.GetFloat(WaitKeys.UnverifiedElapsed);

    /// <summary>
    /// With a total of 300 seconds, 40 saved and 25 in this stretch, 235 are left; the result goes
    /// below zero once the wait is over.
    /// </summary>
    private double UnverifiedSecondsLeft => PlayerPrefsTracked.GetFloat(WaitKeys.UnverifiedTotal) - UnverifiedElapsedSeconds;

    /// <summary>An end that can't be read counts as reached.</summary>
    public static DateTime ReadCooldownEnd()
    {
        const DateTimeStyles AsUtc = DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal;
        var text = PlayerPrefsTracked.GetString(WaitKeys.WaitEnd);
        return DateTime.TryParse(text, CultureInfo.InvariantCulture, AsUtc, out var end) ? end : CooldownNow;
    }

    /// <summary>
    /// SpecifyKind only labels the value as UTC without shifting it, so the text ends in Z and
    /// reads back as the same moment.
    /// </summary>
    public static void WriteCooldownEnd(DateTime end) =>
        PlayerPrefsTracked.SetString(WaitKeys.WaitEnd, Invariant($"{DateTime.SpecifyKind(end, DateTimeKind.Utc):o}"));

    public static void ClearUnverifiedTimer()
    {
        PlayerPrefsTracked.DeleteKey(WaitKeys.UnverifiedTotal);
        PlayerPrefsTracked.DeleteKey(WaitKeys.UnverifiedElapsed);
    }

    public static void Delete()
    {
        PlayerPrefsTracked.DeleteKey(WaitKeys.WaitEnd);
        ClearUnverifiedTimer();
    }

    public static void Shorten(TimeSpan reduction)
    {
        if (IsUnverifiedTimer)
        {
            var total = PlayerPrefsTracked.GetFloat(WaitKeys.UnverifiedTotal);
            // The unverified count doesn't use the stored end, so its total has to shrink as well.
            PlayerPrefsTracked.SetFloat(WaitKeys.UnverifiedTotal, total - (float)reduction.TotalSeconds);
        }

        WriteCooldownEnd(ReadCooldownEnd() - reduction);
        PlayerPrefsTracked.Save();
    }

    public void Start(TimeSpan length)
    {
        ClearUnverifiedTimer();
        WriteCooldownEnd(CooldownNow + length);
        if (!CooldownClock.IsTrusted)
        {
            PlayerPrefsTracked.SetFloat(WaitKeys.UnverifiedTotal, (float)length.TotalSeconds);
            PlayerPrefsTracked.SetFloat(WaitKeys.UnverifiedElapsed, 0f);
            unverifiedSegmentStart = GameClock.RealNow;
            CooldownClock.Sync(force: true);
        }

        PlayerPrefsTracked.Save();
    }

    /// <param name="mayFinish">False while only the device's clock says how much is left.</param>
    public TimeSpan GetCooldownRemaining(out bool mayFinish)
    {
        if (IsUnverifiedTimer && !CooldownClock.IsTrusted)
        {
            mayFinish = true;
            return TimeSpan.FromSeconds(UnverifiedSecondsLeft);
        }

        if (IsUnverifiedTimer)
        {
            MoveToServerTime();
        }

        // Without a trusted clock, a wait that isn't unverified still gives its time left but may
        // not finish.
        mayFinish = CooldownClock.IsTrusted;
        return ReadCooldownEnd() - CooldownNow;
    }

    public void PersistUnverifiedElapsed()
    {
        if (IsUnverifiedTimer)
        {
            PlayerPrefsTracked.SetFloat(WaitKeys.UnverifiedElapsed, (float)UnverifiedElapsedSeconds);
            // Restarts the stretch, because the saved value now includes it: 40 saved plus 25
            // gives 65, and without this the 25 would count twice.
            unverifiedSegmentStart = GameClock.RealNow;
            PlayerPrefsTracked.Save();
        }
    }

    private void MoveToServerTime()
    {
        // Read before the keys are cleared, and held at zero so that an overdue wait ends now
        // rather than in the past.
        var seconds = Math.Max(0, UnverifiedSecondsLeft);
        WriteCooldownEnd(CooldownNow.AddSeconds(seconds));
        ClearUnverifiedTimer();
        PlayerPrefsTracked.Save();
        EngineLog.Info(Invariant($"[Cooldown] Server time verified -- {seconds:0}s left, timer now on server time."));
    }
}
