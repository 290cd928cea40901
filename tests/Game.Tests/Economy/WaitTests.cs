/*
 * Tests the wait that stands before a new day: how gems, videos and tokens shorten or end it, and
 * which clock it follows. Boot arranges a player on day 3 with 50 gems, two skip tokens and a wait
 * of thirty minutes, and Waiting goes on until that wait is on screen. Time is then skipped, the
 * device clock shifted or the time service taken offline, and the minutes left show what was
 * counted. After a restart a test has to call AwaitWait again before it uses the screen.
 */
using Engine.Runtime;
using Game.Base.Clock;
using Game.Base.Saves;
using Game.DayPlay.Stats;
using Game.Economy.Waits;
using Game.Shell;
using Game.Tests.Support;
using Rig.Backend;
using Rig.Playing;
using Simulation.Backend;

namespace Game.Tests.Economy;

public sealed class WaitTests
{
    /// <summary>
    /// The level matches the day that Boot starts on. Gems take 15 of the 30 minutes for a price of
    /// 20, and a video takes 10.
    /// </summary>
    private const string HalfAnHour =
        """{"values":[{"cooldownLevel":3,"cooldownTime":30,"gemsCost":20,"timerReduceByGems":15,"timerReduceByRv":10}]}""";

    private static PremiumScreenManager Waits => ScriptRegistry.Current.premiumScreenManager;

    /// <summary>
    /// The pattern is false as long as there is no registry or screen, so this can be polled while
    /// the game is still starting.
    /// </summary>
    private static bool IsWaiting => ScriptRegistry.Instance is { premiumScreenManager.premiumscreen.ActiveSelf: true };

    private static double MinutesLeft => Waits.GetCooldownRemaining(out _).TotalMinutes;

    [Fact]
    public void The_shipped_waits_are_kind_and_have_titles()
    {
        using var play = Playthrough.AtHome(2);
        var waits = App.Current.gameSO.SubscriptionDataInfo.premiumDayData;

        Assert.True(waits[0] is { subscriptionDay: >= 4, premium_timer_value: <= 2 });
        Assert.All(waits, wait => Assert.True(wait.premium_timer_value <= 30 && wait.titleText_localized.TryGet(out _)));
        Assert.All(waits, wait => Assert.Equal(wait.subscriptionDay + 1, wait.subscriptionResetDays));
        // Two waits lie at least five days apart.
        Assert.All(waits.Zip(waits.Skip(1)), pair => Assert.True(pair.Second.subscriptionDay - pair.First.subscriptionDay >= 5));
    }

    [Fact]
    public void A_double_tap_buys_once_and_a_kill_keeps_price_and_goods_together()
    {
        using var play = Waiting();
        play.Tap("WaitByGems");
        // The second tap follows while the first purchase is still running. One purchase leaves 50
        // - 20 = 30 gems and 30 - 15 = 15 minutes; two would leave 10 gems and no wait. The kill
        // soon after must not separate the price from the shorter wait.
        play.Game.Tap("WaitByGems");
        play.Game.Wait(1.1);

        Restart(play, kill: true);
        AwaitWait(play);

        Assert.Equal(30, Counters.Of(StatId.Gems).currentValue);
        Assert.InRange(MinutesLeft, 14.5, 15);
    }

    /// <summary>
    /// A video of 40 seconds lies within its reward, so 30 - 10 leaves 20 minutes and not 19.3. Of
    /// eight minutes only five are absorbed and the other three count as waiting: 30 - 10 - 3 = 17.
    /// </summary>
    [Theory]
    [InlineData(40, 20)]
    [InlineData(8 * 60, 17)]
    public void The_time_that_a_video_took_is_part_of_its_reward_up_to_five_minutes(int seconds, double minutesLeft)
    {
        using var play = Waiting();
        Waits.OnRewardedVideoWatched();
        play.Game.Loop.Skip(seconds);
        play.Game.Wait(2);

        Assert.InRange(MinutesLeft, minutesLeft - 0.3, minutesLeft);
    }

    [Theory]
    [InlineData(6)]
    [InlineData(-6)]
    public void The_devices_clock_moves_nothing(int hours)
    {
        // Six hours forward would end the wait and six hours back would lengthen it if the device
        // were believed.
        using var play = Waiting();
        GameClock.DeviceOffset = TimeSpan.FromHours(hours);
        play.Game.Wait(1);

        Assert.InRange(MinutesLeft, 29.7, 30);
    }

    [Fact]
    public void A_wait_that_only_the_device_calls_over_takes_no_gems_and_ends_with_the_next_sync()
    {
        using var play = Waiting();
        // An hour away is longer than the wait, but with the time service offline only the device
        // can say so. The display stands at zero, the wait stays up, and a tap on the gem button
        // must not sell what is already over.
        Restart(play, afterSeconds: 3600);
        play.Game.Backend.Set("time", Fault.Offline);
        AwaitWait(play);
        play.Tap("WaitByGems");
        Assert.True(play.Game.Shows("00:00:00") && IsWaiting);
        Assert.Equal(50, Counters.Of(StatId.Gems).currentValue);

        play.Game.Backend.Set("time", Fault.None);

        play.Game.StepUntil(() => !IsWaiting);
    }

    [Fact]
    public void Documents_can_press_the_waits_notify_button()
    {
        using var play = Waiting();

        Waits.OnClickNotifyMe();
        play.Game.Wait(0.5);

        Assert.Equal(1, play.Journalled("notification:notify_clicked"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_wait_begun_offline_counts_running_time_only(bool comesOnline)
    {
        // Twelve minutes pass in the running game and an hour while it is closed. Only the first
        // are counted, which leaves 30 - 12 = 18, and going online later does not add the hour.
        using var play = Waiting(offline: true);
        play.Game.Loop.Skip(12 * 60);
        // Gives the game a frame in which to notice the skipped minutes before it is closed.
        play.Game.Step();
        Restart(play, afterSeconds: 3600);
        play.Game.Backend.Set("time", comesOnline ? Fault.None : Fault.Offline);
        AwaitWait(play);

        Assert.InRange(MinutesLeft, 17.5, 18);
        Assert.Equal(comesOnline, CooldownClock.IsTrusted);
        // The key marks a wait that is measured without a trusted time and must be gone once the
        // time has been synchronised.
        Assert.Equal(!comesOnline, PlayerPrefsTracked.HasKey(WaitKeys.UnverifiedTotal));
        play.Game.Loop.Skip(18 * 60);
        play.Game.StepUntil(() => !IsWaiting, seconds: 1);
    }

    [Fact]
    public void A_skipped_wait_does_not_come_back_after_a_visit_to_another_story()
    {
        using var play = Waiting();
        play.Tap("WaitByToken");
        Waits.OnPlayWithZirivPass();
        play.SwitchTo(Rurav.DadOravuz);
        play.SwitchTo(Rurav.Marvane);

        // The log line appears once for each wait that is loaded, so a count of one shows that the
        // return to the story did not start it again. One of the two tokens has been spent.
        Assert.Equal((1, 1), (play.Logged("CoolDown timer Load HasKey"), PlayerPrefsTracked.GetInt(StatId.SkipTokens)));
        play.Game.StepUntil(() => Player.IsHome);
    }

    [Theory]
    [InlineData(SaveKey.MaxUnlockedDay, 4)]
    [InlineData(SaveKey.RuravCompleted, 1)]
    public void A_day_that_was_reached_before_has_no_wait(string key, int value)
    {
        using var play = Boot(() => PlayerPrefsTracked.SetInt(key, value));
        play.Player.ReachHome();

        Assert.Equal(0, play.Logged("CoolDown timer Load HasKey"));
    }

    [Fact]
    public void A_damaged_end_holds_nobody_up()
    {
        // An end that cannot be read counts as a wait that is over: it is loaded once, marked as
        // completed and lets the player through.
        using var play = Boot(() => PlayerPrefsTracked.SetString(WaitKeys.WaitEnd, "soon"));
        play.Player.ReachHome();

        Assert.Equal((1, 1), (play.Logged("CoolDown timer Load HasKey"), PlayerPrefsTracked.GetInt(WaitKeys.Completed)));
    }

    private static Playthrough Boot(Action arrange) => Playthrough.Booting(3, arrange: () =>
    {
        Session.Find<LocalBackend>()?.RemoteValues.Set("cool_down_config", HalfAnHour);
        // A day recorded as served would have no wait to test.
        PlayerPrefsTracked.DeleteKey(WaitKeys.ServedDay);
        PlayerPrefsTracked.SetInt(GemBalance.DIAMOND_PREFS_KEY, 50);
        PlayerPrefsTracked.SetInt(StatId.SkipTokens, 2);
        // Runs last, so that a test can replace the values set above.
        arrange();
    });

    private static Playthrough Waiting(bool offline = false)
    {
        var play = Boot(() => Session.Find<LocalBackend>()?.Set("time", offline ? Fault.Offline : Fault.None));
        AwaitWait(play);
        return play;
    }

    private static void Restart(Playthrough play, bool kill = false, double afterSeconds = 0)
    {
        play.Game.Restart(kill, afterSeconds);
        // The settings are given again so that the restarted game also finds a wait of thirty
        // minutes and not the shipped one.
        play.Game.Backend.RemoteValues.Set("cool_down_config", HalfAnHour);
    }

    private static void AwaitWait(Playthrough play)
    {
        play.Player.WaitUntil(() => IsWaiting, "the wait");
        play.AwaitTappable("WaitByGems");
    }
}
