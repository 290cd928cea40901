/*
 * Keeps play time, time since the first launch and the daily streak in Preferences, with the
 * current run's share in session state. Initialize fixes the first launch time, Tick adds seconds
 * in memory, and SavePlayTime moves them into the stored total. The streak is updated separately,
 * by comparing calendar dates.
 */
using System.Globalization;

namespace Game.Analytics;

/// <summary>How long and how regularly this device has played. None of it goes to the cloud.</summary>
public static class GameTimeTracker
{
    private const string FirstLaunchKey = "GTT_FirstLaunchTicks";
    private const string LastOpenKey = "GTT_LastOpenTicks";
    private const string PlayTimeKey = "GTT_TotalPlayTimeSeconds";
    private const string LastOpenDateKey = "LastOpenDate";
    private const string DateFormat = "yyyy-MM-dd";

    /// <summary>Calendar days in a row with a launch, today included.</summary>
    public static int CurrentStreak => Preferences.GetInt(nameof(CurrentStreak));

    /// <summary>The longest streak that has ended; the current one can be longer.</summary>
    public static int BestStreak => Preferences.GetInt(nameof(BestStreak));

    /// <summary>
    /// Before Initialize this is about zero. It follows the device clock, so setting the clock back
    /// shrinks it.
    /// </summary>
    public static TimeSpan TotalRealTime => GameClock.DeviceUtc - (Run.FirstLaunchTime ?? GameClock.DeviceUtc);

    public static TimeSpan TotalPlayTime => TimeSpan.FromSeconds(StoredPlaySeconds + Run.SessionPlayTimeSeconds);

    private static ThisRun Run => Session.State<ThisRun>();

    /// <summary>
    /// Zero, negative, NaN and oversized stored values all count as 0, so a damaged entry can't
    /// spoil the sum.
    /// </summary>
    private static float StoredPlaySeconds => Preferences.GetFloat(PlayTimeKey) is > 0 and < int.MaxValue and var seconds ? seconds : 0;

    public static void Initialize()
    {
        // A second call must stop here, or it would wipe played seconds that aren't saved yet.
        if (Run.FirstLaunchTime is not null)
        {
            return;
        }

        var now = GameClock.DeviceUtc.Ticks;
        // A missing or unreadable text fails to parse, and the range check keeps the DateTime
        // constructor below from throwing. Either way the first launch becomes now.
        if (!long.TryParse(Preferences.GetString(FirstLaunchKey), CultureInfo.InvariantCulture, out var first)
            || first < 0 || first > DateTime.MaxValue.Ticks)
        {
            first = now;
            Preferences.SetString(FirstLaunchKey, Invariant($"{now}"));
        }

        Run.FirstLaunchTime = new DateTime(first, DateTimeKind.Utc);
        Run.SessionPlayTimeSeconds = 0;
        Preferences.SetString(LastOpenKey, Invariant($"{now}"));
        Preferences.Flush();
    }

    public static void Tick(float seconds) => Run.SessionPlayTimeSeconds += seconds;

    public static void SavePlayTime()
    {
        Preferences.SetFloat(PlayTimeKey, StoredPlaySeconds + (float)Run.SessionPlayTimeSeconds);
        Preferences.Flush();
        // The seconds are now in the stored total. Left in place, they would be counted twice by
        // TotalPlayTime and by the next save.
        Run.SessionPlayTimeSeconds = 0;
    }

    /// <summary>Once a launch. A clock that was set back leaves the streak as it is.</summary>
    public static void CheckAndUpdateStreak()
    {
        var today = DateOnly.FromDateTime(GameClock.DeviceLocal);
        var stored = Preferences.GetString(LastOpenDateKey);
        // Null means no readable date: the streak then starts at 1 and the best streak stays
        // untouched.
        int? days = DateOnly.TryParseExact(stored, DateFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out var last)
            ? today.DayNumber - last.DayNumber
            : null;
        if (days == 0)
        {
            return;
        }

        // This has to run before the current streak is overwritten. After five days in a row and
        // one day missed, days is 2: a best streak of 3 becomes 5, and the current one restarts at
        // 1.
        if (days > 1 && BestStreak < CurrentStreak)
        {
            Preferences.SetInt(nameof(BestStreak), CurrentStreak);
        }

        Preferences.SetInt(nameof(CurrentStreak), days switch
        {
            < 0 => CurrentStreak,
            1 => CurrentStreak + 1,
            _ => 1,
        });
        // The date is stored even when the clock went back, so the next launch is compared with
        // the new date.
        Preferences.SetString(LastOpenDateKey, today.ToString(DateFormat, CultureInfo.InvariantCulture));
        Preferences.Flush();
    }

    private sealed class ThisRun
    {
        public DateTime? FirstLaunchTime { get; set; }

        /// <summary>Played, and not yet part of the stored total.</summary>
        public double SessionPlayTimeSeconds { get; set; }
    }
}
