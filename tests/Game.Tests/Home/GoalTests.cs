/*
 * Checks the money goals that a player pays off from the cash counter: how they are shown, paid
 * out, saved and restored, separately for each story. The cash is a counter of its own, and
 * `AddMoney` only tells the goals about a gain, so tests change the two separately. A reached goal
 * is paid out over some seconds of game time, which is why checks wait before they read the panel
 * or the cash. Progress is kept as a JSON record in the saved preferences.
 */
using Engine.Conversations;
using Game.Base.Saves;
using Game.DayPlay.Goals;
using Game.DayPlay.Stats;
using Game.Shell;
using Game.Tests.Support;

namespace Game.Tests.Home;

public sealed class GoalTests
{
    private static MilestoneManager Goals => ScriptRegistry.Current.milestoneManager;

    private static VariableUIElement Cash => Counters.Of(StatId.Cash);

    [Fact]
    public void Installments_are_paid_out_of_the_cash_one_after_the_other()
    {
        using var play = Playthrough.AtHome(2, arrange: () => RuravPlayerPrefs.SetInt(StatId.Cash, 300));
        var game = play.Game;
        Assert.False(game.Shows("/ $"));
        Goals.Init();
        // A negative amount must not lower what is shown: the panel stays at 300 of 500.
        Goals.AddMoney(-50);
        game.Wait(1);
        Assert.True(game.Shows("Hospital deposit") && game.Shows("300 / $500"));
        // Zero here, because the first goal isn't the last one. On the last goal it gives what is
        // missing: 1200 - 40 = 1160 further down.
        Assert.Equal(0, Goals.GetRemainingCashForLastMilestone());

        // The cash becomes 300 + 240 = 540. The goal is then full and shows 500, not 540, until
        // the pay-out takes 500 and leaves 40.
        Cash.UpdateUIElement(240);
        Goals.AddMoney(240);
        Goals.AddMoney(10);
        game.Wait(2);
        Assert.True(game.Shows("Paid in full") && game.Shows("500 / $500") && Cash.currentValue == 540);
        game.Wait(3);
        Assert.True(game.Shows("$500 paid to the hospital") && Cash.currentValue == 40);
        game.Wait(3);
        Assert.Equal((40, false), (Cash.currentValue, game.Shows("Paid in full")));

        Goals.JumpToNextMilestone();
        // 40 and 0.8 make 40.8, which the panel shows rounded as 41.
        Goals.AddMoney(0.8f);
        game.Wait(1);
        Assert.True(game.Shows("41 / $1200"));
        Assert.Equal(1160, Goals.GetRemainingCashForLastMilestone());

        // Only 40 is there for a goal of 1200, so the cash must stop at 0 and not go negative. The
        // jump after it finds no further goal, and the record stays at index 1.
        Goals.PayLastInstallment();
        Goals.JumpToNextMilestone();
        game.Wait(8);
        Assert.Equal((0, false), (Cash.currentValue, Cash.isVisible));
        Goals.Save();
        Assert.Equal(
            """{"currentIndex":1,"currentTarget":1200,"isCurrentComplete":true}""", PlayerPrefsTracked.GetString(MilestoneSave.Key));
    }

    [Fact]
    public void A_record_is_restored_within_the_list_and_a_damaged_one_begins_anew()
    {
        // With 320 in cash: a target of 450 in the record wins over the list's own; index 9 falls
        // back to the last goal, 1200; a goal whose target is already met, or a completed last
        // one, shows nothing; and a record that breaks off starts again at the first goal, 500.
        using var play = Playthrough.AtHome(3, arrange: () => RuravPlayerPrefs.SetInt(StatId.Cash, 320));
        (string Record, string? Shown)[] cases =
        [
            ("""{"currentIndex":0,"currentTarget":450.0,"isCurrentComplete":false}""", "320 / $450"),
            ("""{"currentIndex":9,"currentTarget":0,"isCurrentComplete":false}""", "320 / $1200"),
            ("""{"currentIndex":0,"currentTarget":320,"isCurrentComplete":false}""", null),
            ("""{"currentIndex":1,"currentTarget":1200,"isCurrentComplete":true}""", null),
            ("""{"currentIndex":1,"curr""", "320 / $500"),
        ];
        RuravPlayerPrefs.SetInt("IsMileStoneInit", 1);

        foreach (var (record, shown) in cases)
        {
            RuravPlayerPrefs.SetString(MilestoneSave.Key, record);
            Goals.RestoreFromSave();
            play.Game.Wait(0.5);

            // Where nothing should show, it looks for any goal text and expects not to find it.
            // The record is passed along so that a failure names its case.
            Assert.True(play.Game.Shows(shown ?? "/ $") == (shown is not null), record);
        }
    }

    [Fact]
    public void A_restore_calls_off_a_pay_out_and_brings_a_claimed_panel_back()
    {
        using var play = Playthrough.AtHome(2, arrange: () => RuravPlayerPrefs.SetInt(StatId.Cash, 300));
        Goals.Init();
        // After 0.3 the pay-out hasn't happened yet, and the restore must call it off, leaving
        // 300. After 4.0 the 500 has been taken from 300, which stops at 0. The panel must come
        // back with 300 of 500 both times.
        foreach (var (wait, cashAfterwards) in new[] { (0.3, 300), (4.0, 0) })
        {
            Goals.AddMoney(200);
            play.Game.Wait(wait);
            Goals.RestoreFromSave();
            play.Game.Wait(4);

            Assert.Equal((cashAfterwards, true), (Cash.currentValue, play.Game.Shows("300 / $500")));
        }
    }

    [Fact]
    public void A_replay_shows_the_first_goal_only_when_the_story_brings_it_up()
    {
        using var play = Playthrough.AtHome(2);
        play.Player.PlayToCard();
        play.Game.Tap("dayCompleted/Replay");
        play.Game.StepUntil(() => Dialogue.IsActive && ScriptRegistry.Current.homeScreenManager.isGamePlaying);
        play.Game.Wait(1);
        // The goal was known in the first run, but the replay has to hide it until the dialogue
        // reaches the point that introduces it.
        Assert.False(play.Game.Shows("/ $"));

        play.Player.PlayToChoice();
        Assert.True(play.Game.Shows("/ $500"));
    }

    [Fact]
    public void The_last_installment_takes_its_money_from_a_player_who_has_it_already()
    {
        using var play = Playthrough.AtHome(20, arrange: () => RuravPlayerPrefs.SetInt(StatId.Cash, 90));
        // 90 + 1200 makes 1290, so paying the last goal of 1200 must leave exactly the 90.
        Cash.UpdateUIElement(1200);
        Goals.CountCash();
        Goals.PayLastInstallment();
        play.Game.Wait(4);
        Assert.Equal(90, Cash.currentValue);
    }

    [Fact]
    public void The_home_screen_counts_whatever_the_day_has_left()
    {
        using var play = Playthrough.AtHome(8, arrange: () => RuravPlayerPrefs.SetInt(StatId.Cash, 300));
        play.Player.BeginDay();
        // Moves the counter away from the saved 300, so a panel that still showed the old amount
        // would be caught. The expected text reads the counter, as the choices of the day change
        // it too.
        Cash.UpdateUIElement(-77);
        play.Player.PlayToCard();
        play.Player.GoToNextDay();
        Assert.True(play.Game.Shows($"{Cash.currentValue} / $1200"));
    }

    [Fact]
    public void Each_story_keeps_its_own_goals()
    {
        using var play = Playthrough.AtHome(2, arrange: () => RuravPlayerPrefs.SetInt(StatId.Cash, 300));
        Goals.Init();
        var record = PlayerPrefsTracked.GetString(MilestoneSave.Key);

        SwitchTo(Rurav.DadOravuz);
        Assert.False(play.Game.Shows("/ $"));
        Goals.Init();
        // Takes the other story through to its last goal and saves. With a shared record, the
        // first story would come back changed or as fully paid.
        Goals.JumpToNextMilestone();
        Goals.PayLastInstallment();
        Goals.Save();
        SwitchTo(Rurav.Marvane);

        Assert.Equal(record, PlayerPrefsTracked.GetString(MilestoneSave.Key));
        Assert.True(play.Game.Shows("300 / $500") && !MilestoneManager.IsAllPaid);

        void SwitchTo(Rurav story)
        {
            play.SwitchTo(story);
            play.Player.ReachHome();
        }
    }
}
