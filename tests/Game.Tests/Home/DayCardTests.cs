/*
 * Checks the card shown at the end of a day: its Next and Replay buttons, what is saved when it is
 * left in various ways, and what may appear after it. Most tests get there through `AtCardOf`,
 * which starts at home on a given day, begins that day and cuts it short, with the download of the
 * following day arranged to work or fail. They then tap, restart or switch story, and compare the
 * stored day, the stat counters, the dialogue variables and the count of certain log lines. The
 * card and counters are read through the current registry.
 */
using Engine.Conversations;
using Engine.Hosting;
using Engine.Runtime;
using Engine.Ui;
using Game.Base.Saves;
using Game.DayPlay.DayEnd;
using Game.DayPlay.Goals;
using Game.DayPlay.Runner;
using Game.DayPlay.Stats;
using Game.Shell;
using Game.Tests.Support;
using Rig.Playing;
using Simulation.Backend;

namespace Game.Tests.Home;

public sealed class DayCardTests
{
    /// <summary>
    /// Looked up on each use rather than kept, so that it follows the registry's current card.
    /// </summary>
    private static DayCompleteHandler Card => ScriptRegistry.Current.dayCompleteHandler;

    private static int StoredDay => RuravPlayerPrefs.CurrentDay;

    /// <summary>
    /// The order matters: index 3 is the reputation, which the replay test picks out. Each read
    /// builds a new array, so a stored one remains a snapshot.
    /// </summary>
    private static int[] Stats =>
        [.. new[] { StatId.Hp, StatId.Power, StatId.Cash, StatId.Reputation }.Select(id => Counters.Of(id).currentValue)];

    /// <summary>
    /// The expected day follows the first tap alone: Next leads from day 3 to 4, Replay stays at 3.
    /// </summary>
    [Theory]
    [InlineData("NextDay", "NextDay", 4)]
    [InlineData("NextDay", "Replay", 4)]
    [InlineData("Replay", "Replay", 3)]
    [InlineData("Replay", "NextDay", 3)]
    public void Of_two_quick_taps_on_the_card_only_the_first_counts(string first, string second, int day)
    {
        using var play = AtCardOf(3);
        Assert.Equal(("Day 3", "Day 4"), (Card.currentDayText.Text, Card.nextDayText.Text));

        play.Game.TapTwice("dayCompleted/" + first, "dayCompleted/" + second);
        play.Player.BeginDay();

        Assert.Equal((day, $"DAY0{day}"), (StoredDay, Dialogue.LastConversationTitle));
        // One day is created despite two taps. `day - 3` is 1 after Next and 0 after Replay, so
        // completing day 3 is reported only when the player moves on.
        Assert.Equal((1, day - 3), (play.Logged("===> Creating Day <==="), play.Logged("mvn_day_3_complete")));
        Assert.Empty(play.Game.Errors);
    }

    [Fact]
    public void Leaving_the_next_days_download_never_skips_a_day()
    {
        using var play = AtCardOf(3, failNextDay: true);
        // Goes round twice, because a day counted again on each failed attempt would show up as 5
        // or more.
        for (var tries = 0; tries < 2; tries++)
        {
            LeaveTheDownload(play);
            ScriptRegistry.Current.ruravSelection.DisableRuravSelectionUI();
            play.Game.StepUntil(() => Player.IsAtCard);
            Assert.False(Card.replayLevelButton.Interactable);
        }

        Card.ShowDayCompleteUI();
        SetDownloadOf(4, "none");
        play.Player.GoToNextDay();

        // Three presses of Next in all have moved the day from 3 to 4 and reported its completion
        // just once.
        Assert.Equal((4, 1), (StoredDay, play.Logged("mvn_day_3_complete")));
        Assert.True(play.Game.Shows("Day 4"));
    }

    [Fact]
    public void A_card_that_was_left_for_another_story_goes_away()
    {
        using var play = AtCardOf(3, failNextDay: true);
        LeaveTheDownload(play);
        SetDownloadOf(4, "none");

        ScriptRegistry.Current.ruravSelection.OnSelectRurav(Rurav.DadOravuz);
        play.Player.ReachHome();

        Assert.False(play.Game.Shows("Day complete"));
        // The stored day is that of the story now selected, which is at its first. The story left
        // behind keeps day 4, although its download failed.
        Assert.Equal((1, 4), (StoredDay, Rurav.Marvane.SavedDay()));
    }

    [Fact]
    public void A_replay_earns_nothing_twice()
    {
        using var play = Playthrough.AtHome(2);
        var morning = Stats;
        // The same seed is used for the replay below, so that both runs make the same choices and
        // their gains can be compared.
        new Player(play.Game, seed: 5).PlayToCard();
        play.Game.Wait(3);
        var evening = Stats;
        // Guards the test itself: without any gain, the comparisons below would prove nothing.
        Assert.NotEqual(morning, evening);

        play.Game.Tap("dayCompleted/Replay");
        play.Game.StepUntil(() => ScriptRegistry.Current.homeScreenManager.isGamePlaying);
        Assert.Equal(morning, Stats);
        Assert.Equal(morning[3], Dialogue.Variables.GetInt(StatId.Reputation));
        new Player(play.Game, seed: 5).PlayToCard();
        play.Player.GoToNextDay();

        // Gains kept from the first run would be added a second time here, and the values would
        // differ.
        Assert.Equal(evening, Stats);
        Assert.Empty(play.Game.Errors);
    }

    [Fact]
    public void A_day_begins_with_the_flags_that_the_days_before_it_left()
    {
        using var play = AtCardOf(3);
        // Set after day 3 has ended, so it belongs to what day 4 starts with. "dry_box" is set at
        // the end of day 4, and a replay of that day must drop it.
        Dialogue.Variables.Set("yesterday", 1);
        play.Player.GoToNextDay();
        EndDayAtItsFirstLine(play);
        Dialogue.Variables.Set("dry_box", 1);

        play.Game.Tap("dayCompleted/Replay");
        play.Game.StepUntil(() => ScriptRegistry.Current.homeScreenManager.isGamePlaying);
        Assert.Equal((true, false), (Dialogue.Variables.Has("yesterday"), Dialogue.Variables.Has("dry_box")));

        LevelManager.Current.RestartGame();
        play.Player.WaitUntil(() => Dialogue.LastConversationTitle == "DAY01");
        Assert.False(Dialogue.Variables.Has("yesterday"));
        Assert.All(ScriptRegistry.Current.homeScreenManager.homeScreenButtons, feature => Assert.False(feature.unlocked));
    }

    /// <summary>
    /// "next" taps the button and is killed, "reload" resets the game without a tap and is killed,
    /// and "quit" leaves the card untouched and exits in an orderly way.
    /// </summary>
    [Theory]
    [InlineData("next")]
    [InlineData("quit")]
    [InlineData("reload")]
    public void However_the_card_is_left_the_day_its_gains_and_its_goal_are_kept(string way)
    {
        using var play = AtCardOf(6);
        // Adds a gain and moves the goal on, so that there is something to lose if one of them
        // isn't saved.
        Counters.Of(StatId.Cash).UpdateUIElement(77);
        ScriptRegistry.Current.milestoneManager.JumpToNextMilestone();
        var evening = Stats;

        if (way is "next")
        {
            play.Game.Tap("dayCompleted/NextDay");
        }
        else if (way is "reload")
        {
            ScriptRegistry.Current.initializationManager.ResetGame();
        }

        play.Game.Wait(1.1);
        play.Game.Restart(kill: way is not "quit");
        play.Player.ReachHome();

        Assert.True(MilestoneSave.TryLoad(out var goal));
        // Day 7 is expected even where Next was never tapped: reaching the card of day 6 is
        // enough.
        Assert.Equal((7, 1), (StoredDay, goal.currentIndex));
        Assert.Equal(evening, Stats);
    }

    [Fact]
    public void A_kill_behind_the_next_button_keeps_the_day_and_its_gains_together()
    {
        using var play = AtCardOf(3);
        Counters.Of(StatId.Cash).UpdateUIElement(77);
        var evening = Stats;

        play.Game.Tap("dayCompleted/NextDay");
        play.Game.Wait(1.1);
        play.Game.Restart(kill: true);
        play.Player.ReachHome();

        // The two must be saved as one. The new day without its gains would lose the 77, and the
        // gains without the day would let it be earned again.
        Assert.Equal(4, StoredDay);
        Assert.Equal(evening, Stats);
    }

    /// <summary>
    /// The rating is due after day 4 and the follow after day 5, but neither once the story is
    /// completed.
    /// </summary>
    [Theory]
    [InlineData(3, false, false, false)]
    [InlineData(4, false, true, false)]
    [InlineData(5, false, false, true)]
    [InlineData(4, true, false, false)]
    [InlineData(5, true, false, false)]
    public void Some_mornings_ask_for_a_rating_or_a_follow(int finished, bool storyCompleted, bool rating, bool follow)
    {
        using var play = AtCardOf(finished);
        PlayerPrefsTracked.SetInt(SaveKey.RuravCompleted, storyCompleted ? 1 : 0);

        play.Game.Tap("dayCompleted/NextDay");
        play.Player.WaitUntil(() => play.Logged("day end 2:") == 1);
        // Gives a pop-up time to appear, so that the cases expecting none don't pass too early.
        play.Game.Wait(2);

        Assert.Equal((rating, follow), (ScriptRegistry.Current.cutSceneManager.ratePopupShown, play.Game.Shows("show up there first")));
    }

    [Fact]
    public void The_banner_is_asked_for_once_and_lifts_the_next_button_once()
    {
        using var play = Playthrough.InDay(6);
        var button = Card.nextButton.Owner.Require<UiRect>();
        button.AnchoredPosition = button.AnchoredPosition with { Y = 40 };

        Card.ShowDayCompleteUI();
        play.Game.Wait(0.4);
        Card.ShowDayCompleteUI();
        play.Game.Wait(4);
        // After two calls to show the card, this is one more chance to lift the button; a lift
        // that added up would fail the height check.
        Card.KeepNextButtonClearOfBanner();
        play.Game.Step();

        Assert.Equal(1, play.Logged("banner showdayend"));
        // The height scales with the screen density: 106 pixels at 160 dpi, 212 at 320.
        Assert.Equal(106 * Screen.Dpi / 160, button.ScreenRect.Y, 0.5);
        Assert.Equal(288.25f, DayCompleteHandler.BannerZoneTop(dpi: 0, safeAreaBottom: 10));
    }

    /// <summary>
    /// The fault is set during arrangement and concerns only the day after `day`, so the day itself
    /// still loads.
    /// </summary>
    private static Playthrough AtCardOf(int day, bool failNextDay = false)
    {
        var play = Playthrough.AtHome(day, arrange: () => SetDownloadOf(day + 1, failNextDay ? "404" : "none"));
        EndDayAtItsFirstLine(play);
        return play;
    }

    /// <summary>
    /// Stops the conversation and calls up the card directly, so the day ends without any choice
    /// being played. The waits let the day start and the card settle.
    /// </summary>
    private static void EndDayAtItsFirstLine(Playthrough play)
    {
        play.Player.BeginDay();
        play.Game.Wait(1.5);
        Dialogue.StopAll();
        Card.ShowDayCompleteUI();
        play.Game.Wait(1.5);
    }

    /// <summary>
    /// The name is built with a fixed zero, so it fits days of one digit only. Without a running
    /// backend the call does nothing.
    /// </summary>
    private static void SetDownloadOf(int day, string fault) =>
        Session.Find<LocalBackend>()?.Set("bundles", Fault.Parse(fault), only: $"Marvane-DAY0{day}");

    /// <summary>
    /// Needs the next day's download to fail, since it waits for Retry to show before it taps its
    /// way out.
    /// </summary>
    private static void LeaveTheDownload(Playthrough play)
    {
        play.Game.Tap("dayCompleted/NextDay");
        play.Player.WaitUntil(() => play.Game.Shows("Retry"));
        play.Game.Wait(1);
        play.Game.Tap("Ruvo Rodidido Image");
        play.Game.Wait(1);
    }
}
