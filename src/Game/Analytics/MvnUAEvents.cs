/*
 * Turns play, spending, videos and registration into attribution events. Callers report what
 * happened; the methods here decide whether it reaches a milestone, and SendOnce checks and sets a
 * stored key before queueing the event. Counted milestones first add to a running total in
 * Preferences. The install time, on which the active days rest, is worked out on first use and
 * then kept for the session.
 */
using System.Globalization;
using Game.Base.Saves;

namespace Game.Analytics;

/// <summary>
/// The milestones that attribution hears of, each once for each install. Its keys stay on the device: a cloud save doesn't bring them.
/// </summary>
public static class MvnUAEvents
{
    private const string FirstSeenKey = "mvn_ua.first_seen_utc";
    private const int LastReportedDay = 122;
    private const int LastRewardDay = 7;

    /// <summary>The day of the install is day 1.</summary>
    private static readonly int[] ActiveDays = [2, 3, 7];
    private static readonly int[] DiamondsSpentMilestones = [25, 100];
    private static readonly int[] RewardedVideoMilestones = [5, 20];

    /// <summary>Whole calendar days, by the device's clock.</summary>
    public static int DaysSinceInstall => Math.Max(0, (GameClock.DeviceLocal.Date - InstallTimeUtc.ToLocalTime().Date).Days);

    /// <summary>
    /// The device's answer is preferred. Only when it gives none does the stored first-seen time
    /// count, and asking for that creates it if needed.
    /// </summary>
    public static DateTime InstallTimeUtc => Session.State<Install>().TimeUtc ??= AskDevice() ?? FirstSeen();

    public static bool IsSideRurav(Rurav rurav) => !rurav.IsMain();

    public static void OnDayStarted(Rurav rurav, int day)
    {
        // Calendar days count, not 24-hour spans: installed at 23:50 and played at 00:10, this is
        // already 2. An active day is reported only if a story day starts on it; starting on days
        // 2 and 4 leaves out 3.
        var activeDay = DaysSinceInstall + 1;
        if (ActiveDays.Contains(activeDay))
        {
            SendOnce(Invariant($"mvn_active_day_{activeDay}"), rurav, day);
        }

        if (IsSideRurav(rurav))
        {
            SendOnce("mvn_side_rurav_started", rurav, day);
        }
    }

    public static void OnDayCompleted(Rurav rurav, int day, bool ruravEnded)
    {
        if (day < 1)
        {
            return;
        }

        if (!IsSideRurav(rurav))
        {
            // The event name is the same for every day, so the key carries the day:
            // "af_level_achieved.5" lets day 5 be sent once without blocking day 6. Days after the
            // last reported one still send this event, only not the one below.
            SendOnce("af_level_achieved", rurav, day, ("af_level", Invariant($"{day}")), Invariant($"af_level_achieved.{day}"));
            if (day <= LastReportedDay)
            {
                SendOnce(Invariant($"mvn_day_{day}_complete"), rurav, day);
            }
        }
        else if (ruravEnded)
        {
            // The key holds no story name, so only the first side story to end on this install is
            // reported.
            SendOnce("mvn_side_rurav_complete", rurav, day);
        }
    }

    public static void OnCooldownCleared() => SendOnce("mvn_first_cooldown_cleared");

    public static void OnPremiumChoice() => SendOnce("mvn_first_premium_choice");

    public static void OnDiamondsSpent(int amount) => Count("diamonds_spent", amount, DiamondsSpentMilestones);

    public static void OnRewardedVideoCompleted(string placement) => Count("rv_watched", 1, RewardedVideoMilestones);

    public static void OnDailyRewardClaimed(int rewardDay)
    {
        if (rewardDay == LastRewardDay)
        {
            SendOnce("mvn_daily_reward_day_7");
        }
    }

    public static void OnRegistrationComplete(string? method) =>
        SendOnce("af_complete_registration", ("af_registration_method", string.IsNullOrEmpty(method) ? "unknown" : method));

    private static void Count(string counter, int amount, int[] milestones)
    {
        // Zero and negative amounts are ignored, so a total never goes down.
        if (amount < 1)
        {
            return;
        }

        var key = "mvn_ua.count." + counter;
        // Adding as long and then saturating keeps a huge total at int.MaxValue. A wrapped,
        // negative total would fall below every milestone.
        var total = int.CreateSaturating((long)Preferences.GetInt(key) + amount);
        Preferences.SetInt(key, total);
        // All milestones reached so far are tried, as one amount can pass several: 20 diamonds and
        // then 90 make 110, which sends both 25 and 100. Those sent earlier are stopped by their
        // keys.
        foreach (var milestone in milestones.Where(milestone => milestone <= total))
        {
            SendOnce(Invariant($"mvn_{counter}_{milestone}"));
        }
    }

    /// <summary>
    /// For milestones whose caller knows no story or day: the selected story and its saved day are
    /// reported instead.
    /// </summary>
    private static void SendOnce(string eventName, (string Key, string Value)? extra = null) =>
        SendOnce(eventName, GAAnalyticsController.CurrentRurav, RuravPlayerPrefs.SelectedRurav.SavedDay(), extra);

    // The key is stored first: an event may be lost, but is never sent twice.
    private static void SendOnce(string eventName, Rurav rurav, int day, (string Key, string Value)? extra = null, string? onceKey = null)
    {
        // Without a onceKey the event name itself is the key, so renaming an event lets it be sent
        // again on installs that already had it.
        var key = "mvn_ua.sent." + (onceKey ?? eventName);
        if (Preferences.GetInt(key) == 1)
        {
            return;
        }

        Preferences.SetInt(key, 1);
        Preferences.Flush();
        Dictionary<string, string> parameters = new()
        {
            ["rurav"] = rurav.ToString(),
            ["day"] = Invariant($"{day}"),
            ["days_since_install"] = Invariant($"{DaysSinceInstall}"),
        };
        // Skipped when there is no extra. An extra named like one of the three common parameters
        // would replace it.
        if (extra is var (name, value))
        {
            parameters[name] = value;
        }

        Session.State<AttributionQueue>().Send(eventName, parameters);
    }

    private static DateTime? AskDevice()
    {
        try
        {
            // A time at or before the Unix epoch is taken as unknown, and null sends the caller on
            // to FirstSeen.
            return AppInfo.InstallTime > DateTime.UnixEpoch ? AppInfo.InstallTime : null;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning("[UA] Could not read the install time: " + failure.Message);
            return null;
        }
    }

    private static DateTime FirstSeen()
    {
        var stored = Preferences.GetString(FirstSeenKey);
        // RoundtripKind matches the "o" format written below, so the time comes back as UTC. A
        // missing or unreadable text is replaced by the present time, from which the install days
        // then count.
        if (!DateTime.TryParse(stored, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var time))
        {
            time = GameClock.DeviceUtc;
            Preferences.SetString(FirstSeenKey, time.ToString("o", CultureInfo.InvariantCulture));
            Preferences.Flush();
        }

        return time;
    }

    private sealed class Install
    {
        public DateTime? TimeUtc { get; set; }
    }
}
