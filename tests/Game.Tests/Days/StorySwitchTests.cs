/*
 * Tests that switching stories keeps each one's day and stats apart, runs one switch at a time and
 * changes nothing when it fails. The tests call RuravSelection directly or through the
 * playthrough's SwitchTo, then compare the selection in memory with the stored one. Counters takes
 * a snapshot of the four stats, so that two moments can be compared as plain arrays.
 */
using Engine.Content;
using Engine.Objects;
using Game.Base.Saves;
using Game.Content.Stories;
using Game.Cutscenes;
using Game.DayPlay.Chat;
using Game.DayPlay.Days;
using Game.DayPlay.Runner;
using Game.Shell;
using Game.Tests.Support;

namespace Game.Tests.Days;

public sealed class StorySwitchTests
{
    private static readonly string[] StatKeys = ["HP", "POWER", "CASH", "REPUTATION"];

    private static RuravSelection Stories => ScriptRegistry.Current.ruravSelection;

    [Fact]
    public void The_side_storys_day_and_stats_are_kept_apart_from_the_main_ones()
    {
        using var play = Playthrough.AtHome(4);
        var starting = Counters();
        // Moves the main story's stats away from the starting values; if both stories had the same
        // numbers, a mix-up would go unnoticed.
        ScriptRegistry.Current.HPDisplayer.UpdateUIElement(-19);
        SaveGameManager.Current.SaveVariables();
        var mainCounters = Counters();

        play.SwitchTo(Rurav.DadOravuz);
        Assert.Equal(starting, Counters());
        Assert.DoesNotContain(ScriptRegistry.Current.homeScreenManager.homeScreenButtons, feature => feature.unlocked);
        play.Player.PlayToCard();
        play.Player.GoToNextDay();
        var sideCounters = Counters();
        // The game is killed and not closed, so whatever is compared after the restart must have
        // been saved before this point.
        play.Game.Wait(1);
        play.Game.Restart(kill: true);
        play.Player.ReachHome();

        Assert.Equal(
            (Rurav.DadOravuz, 2, 4), (Stories.selectedRurav, LevelManager.Current.CurrentDay(), Rurav.Marvane.SavedDay()));
        Assert.Equal(sideCounters, Counters());
        play.SwitchTo(Rurav.Marvane);
        Assert.Equal("DAY04(Clone)", LevelManager.Current.Today.Name);
        Assert.Equal(mainCounters, Counters());
        Assert.Equal(1, Selections("dadoravuz", "organic"));
        // The text runs on into the next field of the log line, so the chapter is checked along
        // with the story.
        Assert.Equal(1, Selections("marvane | chapter: level_004", "rurav_switch"));
        Assert.Empty(play.Game.Errors);

        int Selections(string story, string source) => play.Game.Log.Count(line =>
            line.Text.Contains($"rurav_id: {story}", StringComparison.Ordinal)
            && line.Text.EndsWith($"entry_source: {source} | is_replay: false", StringComparison.Ordinal));
    }

    [Fact]
    public void A_second_switch_is_ignored_while_the_first_runs()
    {
        using var play = Playthrough.AtHome(1);
        var changes = 0;
        RuravSelection.OnRuravChange += () => changes++;

        // Started without being awaited. After 0.3 seconds it is still running, so the second
        // request must return at once, leave the flag set and raise no change of its own.
        Stories.OnSelectRurav(Rurav.DadOravuz);
        play.Game.Wait(0.3);
        play.Game.Finish(Stories.SelectRuravAsync(Rurav.Marvane));
        Assert.True(Stories.IsSwitchingRurav);
        play.Player.WaitUntil(() => !Stories.IsSwitchingRurav);

        Assert.Equal((Rurav.DadOravuz, 1), (RuravPlayerPrefs.SelectedRurav, changes));
        Assert.Single(Finder.All<CutSceneEventHandler>(inactive: true));
    }

    [Fact]
    public void Selecting_the_selected_story_only_builds_its_day_again()
    {
        using var play = Playthrough.AtHome(1);
        var (day, reports) = (LevelManager.Current.Today, play.Logged("Event rurav_selected"));
        RuravSelection.OnRuravChange += () => Assert.Fail("The story has not changed.");

        play.SwitchTo(Rurav.Marvane);

        // The old day object must be gone even though the story is the same, which proves that the
        // day was built anew.
        Assert.True(day.IsDestroyed);
        Assert.Equal(reports, play.Logged("Event rurav_selected"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_story_that_is_not_listed_or_does_not_load_is_refused_before_anything_is_stored(bool listed)
    {
        using var play = Playthrough.AtHome(1);
        var table = Assert.IsType<Game.Content.Stories.RuravSelection_SO>(Stories.ruravSelection_SO);
        // The reference is broken in both cases, and the record must be fetched before the next
        // line, which takes it out of the table when listed is false.
        table.GetGameSO(Rurav.LoveRurav).ruravSo?.add_ref_levelsData = new ContentRef<Levels_SO>("data/none");
        table.ruravDatas = [.. table.ruravDatas.Where(record => listed || record.rurav != Rurav.LoveRurav)];

        // ThrowsAny also accepts derived types, so the two cases need not fail with the same
        // exception.
        Assert.ThrowsAny<SystemException>(() => play.Game.Finish(Stories.SelectRuravAsync(Rurav.LoveRurav)));

        Assert.Equal(
            (Rurav.Marvane, Rurav.Marvane, false), (Stories.selectedRurav, RuravPlayerPrefs.SelectedRurav, Stories.IsSwitchingRurav));
    }

    [Fact]
    public void Every_story_of_the_table_can_be_switched_to()
    {
        using var play = Playthrough.AtHome(1);

        // The main story is left out because it is the one already selected, and selecting it
        // again would not be a switch.
        foreach (var story in Enum.GetValues<Rurav>().Where(story => !story.IsMain()))
        {
            play.SwitchTo(story);
            Assert.Equal(story.ToString(), App.Current.gameSO.RuravID, ignoreCase: true);
            Assert.Equal("DAY01(Clone)", LevelManager.Current.Today.Name);
        }

        Assert.Empty(play.Game.Errors);
    }

    /// <summary>
    /// Values come in the order of StatKeys. A stat without an element gives -1 instead of
    /// throwing, so a missing one shows up as a difference.
    /// </summary>
    private static int[] Counters() =>
        [.. StatKeys.Select(id => ScriptRegistry.Current.textGameController.GetVariableUIElement(id)?.currentValue ?? -1)];
}
