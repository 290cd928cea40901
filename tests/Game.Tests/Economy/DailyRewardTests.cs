/*
 * Covers the fourteen-day reward board: when a day can be claimed, what it pays, and when the
 * board opens or only its mark shows. What counts is the stored date of the last claim against
 * today's date from the synchronised clock, so the tests write that date before the start and then
 * move time on, fake a device offset or take the time service offline. The stored reward day is
 * the next one to claim and moves on by one with each claim.
 */
using Engine.Inputs;
using Engine.Runtime;
using Game.Base.Clock;
using Game.Base.Saves;
using Game.Character.Outfits;
using Game.Companion;
using Game.DayPlay.Stats;
using Game.Economy.DailyRewards;
using Game.Tests.Support;
using Simulation.Backend;

namespace Game.Tests.Economy;

public sealed class DailyRewardTests
{
    private const double OneDay = 24 * 3600;

    private static DailyRewardsUI Streak => DailyRewardsUI.Instance ?? throw new InvalidOperationException("There is no board.");

    private static int Gems => PlayerPrefsTracked.GetInt(GemBalance.DIAMOND_PREFS_KEY);

    [Fact]
    public void Fourteen_days_of_a_returning_player_give_each_reward_once()
    {
        // Starting from no gems makes the total at the end the sum of the rewards alone.
        using var play = Playthrough.AtHome(2, arrange: () => PlayerPrefsTracked.SetInt(GemBalance.DIAMOND_PREFS_KEY, 0));
        var game = play.Game;
        Assert.False(Streak.HasClaimableReward());

        for (var day = 1; day <= 14; day++)
        {
            game.Pause();
            // Before day 5 the player stays away for three days. The board must still offer day 5,
            // so a gap neither skips a reward nor starts the row again.
            game.Resume(afterSeconds: day == 5 ? 3 * OneDay : OneDay);
            game.Wait(1);
            // The board may have opened by itself after the return, and the button is needed only
            // if it has not.
            if (!Streak.DailyRewards_UI.ActiveSelf)
            {
                play.Tap("RewardsButton");
            }

            game.StepUntil(() => game.Shows($"CLAIM DAY {day} REWARD"), what: $"the offer of day {day}");
            // The board has two pages: up to day 7 it previews the prize of day 14, and from then
            // on it shows the second week.
            Assert.Equal((day <= 7, day > 7), (game.Shows("Day 14: 100 Gems + 2 skip"), game.Shows("DAY 8")));
            play.Tap("Claim");
            // A second claim on the same day must pay nothing; if it did, the totals after the
            // loop would be too high.
            Streak.ClaimReward();
            // Days 7 and 14 pay through the wheel, so Collect can be tapped only after a spin.
            if (day % 7 == 0)
            {
                play.Tap("WheelPage/Spin");
            }

            play.Tap("Collect");
            game.StepUntil(() => !Streak.DailyRewards_UI.ActiveSelf);
            Assert.Equal((day + 1, false), (Streak.rewardDay, Streak.HasClaimableReward()));
        }

        Assert.Equal((236, 10), (Gems, PlayerPrefsTracked.GetInt(StatId.SkipTokens)));
        Assert.Equal((75, 25), (RuravPlayerPrefs.GetInt(StatId.Power), RuravPlayerPrefs.GetInt(StatId.Reputation)));
        Assert.True(CharacterCustomizerManager.Instance!.clothPurchaseSaveData.IsPurchased(8));
        Assert.Equal(8, WornClothes.IndexOf(ClothType.Outfit));
        play.Tap("RewardsButton");
        game.StepUntil(() => game.Shows("ALL REWARDS COLLECTED") && game.Shows("14 of 14"));
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData("2027-02-28", true)]
    [InlineData("02/28/2027 23:00:00", true)]
    [InlineData("last tuesday", true)]
    [InlineData("2027-03-01", false)]
    [InlineData("2031-01-01", false)]
    public void The_last_claims_date_decides_and_the_devices_clock_does_not(string last, bool claimable)
    {
        // An earlier date in either format, or one that cannot be read, leaves the gift open and
        // the stored text untouched. A date in the future counts as claimed today and is written
        // back as today, so that it cannot block the board for years. The device runs three days
        // ahead and would open the gift in the last two cases if it were asked.
        using var play = Playthrough.AtHome(2, arrange: () => PlayerPrefsTracked.SetString(DailyRewardsUI.lastClaimKey, last));
        GameClock.DeviceOffset = TimeSpan.FromDays(3);

        Assert.Equal(claimable, Streak.HasClaimableReward());
        Assert.Equal(claimable ? last : "2027-03-01", PlayerPrefsTracked.GetString(DailyRewardsUI.lastClaimKey));
    }

    [Fact]
    public void Midnight_marks_the_gift_of_a_player_who_is_still_up()
    {
        using var play = Playthrough.AtHome(2, arrange: () => PlayerPrefsTracked.SetString(DailyRewardsUI.lastClaimKey, "2027-03-01"));
        // Stops two seconds before the next local midnight. The first wait ends one second short
        // of it and the second goes well past it.
        play.Game.Loop.Skip((DailyRewardsUI.Today.AddDays(1) - CooldownClock.UtcNow.ToLocalTime()).TotalSeconds - 2);
        play.Game.Wait(1);
        Assert.False(Streak.claimableMark.ActiveSelf);

        play.Game.Wait(4);
        Assert.True(Streak.claimableMark.ActiveSelf);
    }

    [Fact]
    public void A_board_that_falls_due_during_a_chat_waits_until_the_player_is_back_at_home()
    {
        using var play = Playthrough.AtHome(7, arrange: () => PlayerPrefsTracked.SetString(DailyRewardsUI.lastClaimKey, "2027-03-01"));
        play.Tap("OpenChat");
        play.Game.StepUntil(() => AumiChatManager.IsChatOpen);
        play.Game.Loop.Skip(OneDay);
        play.Game.Wait(1);

        // The sync makes the new day known while the chat is open. The mark may appear at once,
        // but the board has to hold back until the chat has been left.
        CooldownClock.Sync(force: true);
        play.Game.Wait(2);
        Assert.Equal((true, false), (Streak.claimableMark.ActiveSelf, Streak.DailyRewards_UI.ActiveSelf));

        play.Game.Key(Key.Escape);
        play.Tap("Yes");
        play.Game.StepUntil(() => Streak.DailyRewards_UI.ActiveSelf, seconds: 1);
    }

    [Fact]
    public void Nothing_is_offered_before_the_server_has_told_the_time()
    {
        using var play = Playthrough.AtHome(2, arrange: () =>
        {
            // The fault is set before the game starts, so that not even the first request for the
            // time succeeds. The old claim date would otherwise make a reward due at once.
            Session.Find<LocalBackend>()?.Set("time", Fault.Offline);
            PlayerPrefsTracked.SetString(DailyRewardsUI.lastClaimKey, "2020-01-01");
        });
        Assert.False(Streak.HasClaimableReward());

        Session.Find<LocalBackend>()?.Set("time", Fault.None);
        play.Game.Pause();
        play.Game.Resume();

        play.Game.StepUntil(() => Streak.DailyRewards_UI.ActiveSelf);
    }

    /// <summary>
    /// Two seconds after the spin nothing has been saved, so day 7 can be claimed again and no gems
    /// are there. After six seconds both the 50 gems and the step to day 8 are kept. A state with
    /// only one of the two would lose the reward or pay it twice.
    /// </summary>
    [Theory]
    [InlineData(2, 7, 0)]
    [InlineData(6, 8, 50)]
    public void A_kill_at_the_wheel_leaves_the_day_either_open_or_paid(double secondsAfterSpin, int nextDay, int gems)
    {
        using var play = Playthrough.AtHome(2, arrange: () =>
        {
            PlayerPrefsTracked.SetInt(GemBalance.DIAMOND_PREFS_KEY, 0);
            PlayerPrefsTracked.SetInt(DailyRewardsUI.rewardDayKey, 7);
            PlayerPrefsTracked.SetString(DailyRewardsUI.lastClaimKey, "2020-01-01");
        });
        play.Tap("RewardsButton");
        play.Tap("Claim");
        play.Tap("WheelPage/Spin");
        play.Game.Wait(secondsAfterSpin);

        play.Game.Restart(kill: true);
        play.Player.ReachHome();

        Assert.Equal((nextDay, gems, gems == 0), (Streak.rewardDay, Gems, Streak.HasClaimableReward()));
    }
}
