/*
 * Covers the figures kept across launches: the daily streak, play time, real time and the
 * milestones sent for attribution. Days pass by shifting GameClock.DeviceOffset, and time away by
 * pausing or restarting the game. The milestone tests use ServicesRun, where nothing is sent until
 * Settle has run.
 */
using Engine.Runtime;
using Engine.Storage;
using Game.Analytics;
using Game.Base.Saves;
using Game.Shell.Restart;
using Game.Tests.RemoteConfig;
using Game.Tests.Support;

namespace Game.Tests.Analytics;

public sealed class EngagementTests
{
    /// <summary>
    /// The best streak is written only when a streak ends, so three days in a row leave it at 0. A
    /// clock set back doesn't end the streak, but it moves the last day back: after 0, 1, 0 day 2
    /// is a gap, which leaves 1 and a best of 2.
    /// </summary>
    [Theory]
    [InlineData(new[] { 0, 0 }, 1, 0)]
    [InlineData(new[] { 0, 1, 2 }, 3, 0)]
    [InlineData(new[] { 0, 1, 3, 4, 9 }, 1, 2)]
    [InlineData(new[] { 0, 1, 0 }, 2, 0)]
    [InlineData(new[] { 0, 1, 0, 2 }, 1, 2)]
    public void The_streak_counts_days_in_a_row_and_the_best_one_is_known_when_it_ends(int[] launchDays, int streak, int best)
    {
        using var run = new ServicesRun();

        foreach (var day in launchDays)
        {
            GameClock.DeviceOffset = TimeSpan.FromDays(day);
            GameTimeTracker.CheckAndUpdateStreak();
        }

        Assert.Equal((streak, best), (GameTimeTracker.CurrentStreak, GameTimeTracker.BestStreak));
    }

    [Fact]
    public void Play_time_grows_only_while_frames_run_and_a_crash_loses_at_most_half_a_minute()
    {
        using var play = Playthrough.AtHome(3);
        // Brings the launch to 40 seconds in total, including the way to the home screen. The kill
        // then loses the 10 seconds since the save at 30.
        play.Game.Wait(40 - GameClock.RealNow);
        play.Game.Restart(kill: true, afterSeconds: 7200);
        Assert.Equal(30, Preferences.GetFloat("GTT_TotalPlayTimeSeconds"), tolerance: 0.5);

        play.Game.Wait(10);
        play.Game.Pause();
        play.Game.Resume(afterSeconds: 3600);
        play.Game.Wait(5);
        play.Game.Restart();
        play.Game.Step(2);

        // 30 saved seconds plus 10 and 5 of play; the hour paused and the two hours closed add
        // nothing.
        Assert.Equal(45, GameTimeTracker.TotalPlayTime.TotalSeconds, tolerance: 1);
        // Real time does include them, two hours and one, and the two restarts make this the third
        // boot.
        Assert.Equal((3, 3), (Math.Round(GameTimeTracker.TotalRealTime.TotalHours, 1), FirebaseEventClass.GetBootCount()));
    }

    [Fact]
    public void A_player_who_starts_over_and_chooses_a_hero_again_plays_no_double_time()
    {
        using var play = Playthrough.AtHome(3);
        GameRestart.WipeProgress();
        GameRestart.Reload(GameRestart.BootScene);
        play.Game.Wait(0.5);
        var played = GameTimeTracker.TotalPlayTime;

        play.Game.Wait(0.5);

        // A second tracker left running after the reload would make this a whole second.
        Assert.Equal(0.5, (GameTimeTracker.TotalPlayTime - played).TotalSeconds, tolerance: 0.05);
    }

    [Fact]
    public void Milestones_wait_for_attribution_in_their_order()
    {
        using var run = new ServicesRun();

        MvnUAEvents.OnPremiumChoice();
        MvnUAEvents.OnCooldownCleared();
        Assert.Equal(0, run.Journalled("mvn_"));

        // Lines without the marker have no second part and give null, which OfType drops below.
        var recorded = run.Settle().Game.Journal.Select(line => line.Split("Attribution records event ").ElementAtOrDefault(1));
        Assert.Equal(["mvn_first_premium_choice", "mvn_first_cooldown_cleared"], recorded.OfType<string>());
    }

    [Fact]
    public void Each_milestone_is_sent_once_for_each_install()
    {
        // The steps build on one another and must run in this order; an empty text means that
        // nothing is sent. Day 2 completed again is silent, while day 123 sends only the general
        // level event. Spending int.MaxValue on top of 30 must reach the 100 mark rather than wrap
        // round to a negative sum.
        using var run = new ServicesRun().Settle();
        (Action Happen, string Sent)[] steps =
        [
            (() => MvnUAEvents.OnDayStarted(Rurav.Marvane, 1), ""),
            (() => StartDayAfter(days: -3), ""),
            (() => StartDayAfter(days: 1), "mvn_active_day_2"),
            (() => StartDayAfter(days: 3), ""),
            (() => MvnUAEvents.OnDayStarted(Rurav.DadOravuz, 1), "mvn_side_rurav_started"),
            (() => MvnUAEvents.OnDayCompleted(Rurav.Marvane, 2, false), "af_level_achieved mvn_day_2_complete"),
            (() => MvnUAEvents.OnDayCompleted(Rurav.Marvane, 2, false), ""),
            (() => MvnUAEvents.OnDayCompleted(Rurav.Marvane, 123, true), "af_level_achieved"),
            (() => MvnUAEvents.OnDayCompleted(Rurav.DadOravuz, 1, false), ""),
            (() => MvnUAEvents.OnDayCompleted(Rurav.DadOravuz, 2, true), "mvn_side_rurav_complete"),
            (() => MvnUAEvents.OnDiamondsSpent(30), "mvn_diamonds_spent_25"),
            (() => MvnUAEvents.OnDiamondsSpent(int.MaxValue), "mvn_diamonds_spent_100"),
            (() => MvnUAEvents.OnDailyRewardClaimed(6), ""),
            (() => MvnUAEvents.OnRegistrationComplete(""), "af_complete_registration"),
            (() => MvnUAEvents.OnRegistrationComplete("android"), ""),
        ];

        foreach (var (happen, sent) in steps)
        {
            var before = run.Game.Log.Count;
            happen();
            // Takes one name from a line, so a line that repeats its event name is not counted
            // twice.
            var names = run.Game.Log.Skip(before)
                .SelectMany(line => System.Text.RegularExpressions.Regex.Matches(line.Text, @"\b(mvn|af)_\w+").Take(1));
            Assert.Equal(sent, string.Join(' ', names));
        }

        static void StartDayAfter(int days)
        {
            // Counted from the real present, not from the step before, so -3 is a day before the
            // install.
            GameClock.DeviceOffset = TimeSpan.FromDays(days);
            MvnUAEvents.OnDayStarted(Rurav.Marvane, 1);
        }
    }
}
