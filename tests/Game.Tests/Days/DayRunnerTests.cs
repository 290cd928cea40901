/*
 * Tests how LevelManager downloads, builds, replaces and gives up days, mostly by breaking one
 * thing and checking what the player is left with. A test starts a Playthrough, either already at
 * home or still booting when the start itself is to go wrong, and breaks content through a mounted
 * text, a backend fault or a changed day record. What has to be wrong from the start is set in the
 * arrange callback; records are changed afterwards, once they are loaded. The outcome is read from
 * the runner, the stored preferences, the log and the journal.
 */
using Engine.Content;
using Engine.Conversations;
using Engine.Loading;
using Engine.Objects;
using Engine.Runtime;
using Game.Base.Saves;
using Game.Base.Sound;
using Game.Cutscenes;
using Game.DayPlay.Runner;
using Game.Shell;
using Game.Tests.Support;
using Rig.Backend;
using Rig.Playing;
using Rig.Stories;
using Simulation.Backend;

namespace Game.Tests.Days;

public sealed class DayRunnerTests
{
    private static LevelManager Runner => LevelManager.Current;

    [Fact]
    public void A_tester_can_hold_the_day_counter()
    {
        using var play = Playthrough.AtHome(3);
        // The game starts on day 3; with DebugMode on, both the runner and the saved day must
        // report the 9 that was set by hand.
        Runner.DayNumber = 9;
        Runner.DebugMode = true;

        Assert.Equal((9, 9), (Runner.CurrentDay(), Rurav.Marvane.SavedDay()));
    }

    /// <summary>
    /// In the first three cases the stored story is of no use but the day is kept, so 3 gives DAY03
    /// of the main story. In the last two the story is good and the day lies outside its range, so
    /// 999 and 0 both give DAY01.
    /// </summary>
    [Theory]
    [InlineData("", 3, "DAY03")]
    [InlineData("None", 3, "DAY03")]
    [InlineData("NoSuchStory", 3, "DAY03")]
    [InlineData("Marvane", 999, "DAY01")]
    [InlineData("Marvane", 0, "DAY01")]
    public void A_save_that_names_no_story_or_no_day_still_starts(string story, int day, string built)
    {
        using var play = Playthrough.AtHome(day, arrange: () => PlayerPrefsTracked.SetString(SaveKey.SelectedRurav, story));

        Assert.Equal(Rurav.Marvane, ScriptRegistry.Current.ruravSelection.selectedRurav);
        Assert.Equal($"{built}(Clone)", Runner.Today.Name);

        // The remote waits are for another story then, and are left out.
        Assert.All(play.Game.Errors, error => Assert.Contains("Rurav has no value \"NoSuchStory\"", error.Text, StringComparison.Ordinal));
    }

    [Fact]
    public void A_story_whose_data_does_not_load_waits_for_Retry_instead_of_hanging()
    {
        // The mounted text has an unclosed tag and takes the place of the real data, so the first
        // attempt and each later one fail in the same way.
        using var play = Playthrough.Booting(1, arrange: () =>
            Assets.Mount(AssetSource.FromTexts([("data/stories/Marvane/days.xml", "<torn")])));

        play.Tap("Retry");
        // Retry can be tapped again only after the second attempt has failed, so this wait must
        // come before the log is read.
        play.AwaitTappable("Retry");

        Assert.Equal(1, play.Logged("Rurav data failed to load (attempt 2)"));
        Assert.False(Runner.isReady);
    }

    /// <summary>
    /// The third case has the main story selected: damage in a side story's file must not reach a
    /// player who is not even playing it.
    /// </summary>
    [Theory]
    [InlineData(Rurav.DadOravuz, "days")]
    [InlineData(Rurav.DadOravuz, "story")]
    [InlineData(Rurav.Marvane, "story")]
    public void A_side_story_whose_data_does_not_load_leaves_the_main_one_playable(Rurav selected, string file)
    {
        using var play = Playthrough.AtHome(1, selected, () =>
            Assets.Mount(AssetSource.FromTexts([($"data/stories/DadOravuz/{file}.xml", "<torn")])));

        play.Player.BeginDay();

        Assert.Equal(Rurav.Marvane, RuravPlayerPrefs.SelectedRurav);
    }

    [Fact]
    public void A_side_storys_download_can_be_left_before_it_begins()
    {
        using var play = Playthrough.Booting(2, Rurav.DadOravuz);

        // Declining changes the selected story but not the side story's own progress, which stays
        // at day 2 for another time.
        play.Tap("NotNow");
        play.Player.WaitUntil(() => Runner.isReady);

        Assert.Equal((Rurav.Marvane, 2), (RuravPlayerPrefs.SelectedRurav, Rurav.DadOravuz.SavedDay()));
        Assert.Empty(play.Game.Errors);
    }

    [Fact]
    public void A_day_asked_for_in_the_middle_of_a_download_is_the_one_that_stands_at_the_end()
    {
        // Slows the bundle of day 5 alone, so the first request is still under way when day 8 is
        // asked for. The IsCompleted check below makes sure of that overlap; without it the test
        // would prove nothing.
        using var play = Playthrough.AtHome(1, arrange: () =>
            Session.Find<LocalBackend>()?.Set("bundles", Fault.Parse("slow 3"), only: "Marvane-DAY05"));
        RuravPlayerPrefs.SetInt(SaveKey.CurrentDay, 5);
        var first = Runner.DownloadNextContentAndCreateDay();
        play.Tap("DownloadButton");
        play.Game.Wait(1);
        Assert.False(first.IsCompleted);

        play.Player.JumpToDay(8);

        // Inactive objects are counted as well, so a day 5 that arrived late and was built beside
        // day 8 would be found.
        Assert.Equal("DAY08(Clone)", Assert.Single(Finder.All<CutSceneEventHandler>(inactive: true)).Name);
        Assert.Same(Runner.levels_SO.GetChapterMusicByIndex(8), SoundManager.Instance?.musicSource.Clip);
        Assert.False(Runner.IsLoadingScreenUp);
        Assert.Empty(play.Game.Errors);
    }

    [Fact]
    public void Two_builds_asked_for_at_once_take_turns_and_leave_one_day()
    {
        using var play = Playthrough.AtHome(1);
        var first = Runner.currentDatabase;

        // None of the three requests waits for another here, so the runner has to put them in a
        // row itself. Together with the build made while reaching home they give the four database
        // assignments expected below, which shows that none was dropped.
        play.Game.Finish(
            Task.WhenAll(Runner.DownloadNextContentAndCreateDay(), Runner.CreateDay(), Runner.CreateDayWithRetryAsync(canLeave: false)));
        play.Game.Step();

        Assert.Same(Runner.Today, Assert.Single(Finder.All<CutSceneEventHandler>(inactive: true)));
        Assert.Equal(4, play.Logged("Database Change Status = AssignSuccess"));
        // Each build brings its own database. The first must be destroyed and only the current one
        // may stay registered, or old days would pile up in the master database.
        Assert.True(first is { IsDestroyed: true });
        Assert.Same(Runner.currentDatabase,
            Assert.Single(Dialogue.Master.Databases, database => database.Name.StartsWith("DAY", StringComparison.Ordinal)));
        Assert.Empty(play.Game.Errors);
    }

    [Theory]
    [InlineData("404")]
    [InlineData("500")]
    [InlineData("broken")]
    public void A_day_whose_file_does_not_come_plays_as_packaged(string fault)
    {
        using var play = Playthrough.AtHome(8, arrange: () => Session.Find<LocalBackend>()?.Set("dialogue", Fault.Parse(fault)));

        Assert.Equal(1, play.Logged("Database path :https://story.marvane.invalid/story/Marvane/DAY08.json"));
        // The failed fetch has to be reported as an error, yet the packaged dialogue must still
        // carry the day to its card.
        Assert.NotEmpty(play.Game.Errors);
        play.Player.PlayToCard();
    }

    [Fact]
    public void A_day_record_may_hold_its_dialogue_itself_and_is_then_reported()
    {
        using var play = Playthrough.AtHome(1);
        // The first record is day 1. It is given the loaded database and an empty reference, so
        // the runner can only use the object held directly.
        var record = Runner.levels_SO.levels[0].Level;
        record.dialogueDatabase = Assets.Require<DialogueDatabase>(record.dialogueDatabaseRef.Address);
        record.dialogueDatabaseRef = new ContentRef<DialogueDatabase>();

        play.Game.Finish(Runner.CreateDay());

        Assert.Equal(1, play.Logged("[Memory] Day 1 still hard-references its dialogue database"));
        // The record still points at this object, so destroying it would leave the day without
        // dialogue.
        Assert.False(record.dialogueDatabase.IsDestroyed);
        play.Player.PlayToCard();
    }

    [Fact]
    public void A_day_that_does_not_build_waits_for_Retry_each_time()
    {
        using var play = Playthrough.AtHome(1);
        var record = Runner.levels_SO.levels[0].Level;
        var template = record.addressablePrefab;
        // This address leads to no content, so the build fails until the kept template is put
        // back. The record is changed in place, which is why the old value is saved first.
        record.addressablePrefab = new ContentRef<SceneObject>("days/none");

        var building = Runner.DownloadNextContentAndCreateDay();
        play.Tap("Retry");
        play.Game.StepUntil(() => play.Logged("Day 1 failed to load (attempt 2)") == 1);
        // Time alone must not start another attempt: after five more seconds there are still just
        // two failures in the journal. A day that was not built must not have left a save stamp
        // either.
        play.Game.Wait(5);
        Assert.Equal(2, play.Journalled("strory:marvane:dayload:failed:day1"));
        Assert.False(PlayerPrefsTracked.HasKey(SaveKey.SaveStamp));

        record.addressablePrefab = template;
        play.Tap("Retry");
        // The task from the first request lives through all the failed attempts and ends with the
        // one that succeeds.
        play.Game.Finish(building);

        Assert.False(Runner.IsLoadingScreenUp);
        // The stamp has the round-trip form, with seven decimals and an offset from UTC.
        Assert.Matches(@"^2027-03-0\dT\d\d:\d\d:\d\d\.\d{7}[+-]\d\d:\d\d$", PlayerPrefsTracked.GetString(SaveKey.SaveStamp));
    }

    [Fact]
    public void Giving_up_the_next_days_download_skips_no_day_and_leaves_a_way_on()
    {
        // Only day 9 is missing, so day 8 plays normally and the trouble begins at NextDay.
        using var play =
            Playthrough.AtHome(8, arrange: () => Session.Find<LocalBackend>()?.Set("bundles", Fault.Parse("404"), only: "Marvane-DAY09"));
        play.Player.PlayToCard();

        play.Tap("NextDay");
        play.Tap("DownloadButton");
        play.AwaitTappable("Retry");
        play.Game.Key(Engine.Inputs.Key.Escape);
        play.AwaitTappable("Card Marvane/Go");
        Assert.Equal(1, play.Journalled("strory:marvane:addressable:leftforlifechapters:day9"));
        Assert.False(PlayerPrefsTracked.HasKey(SaveKey.SaveStamp));

        // With the bundle available again, picking the same story must build day 9: the step from
        // day 8 was neither lost nor taken twice.
        play.Game.Backend.Set("bundles", Fault.Parse("none"), only: "Marvane-DAY09");
        HubCommands.PickStory(play.Game, Rurav.Marvane);
        play.Player.ReachHome();

        Assert.Equal("DAY09(Clone)", Runner.Today.Name);
    }

    [Fact]
    public void A_side_story_that_cannot_be_downloaded_at_the_start_gives_way_to_the_main_one()
    {
        using var play = Playthrough.Booting(2, Rurav.DadOravuz, () =>
            Session.Find<LocalBackend>()?.Set("bundles", Fault.Parse("404"), only: "DadOravuz-DAY02"));

        play.Tap("DownloadButton");
        play.AwaitTappable("Retry");
        play.Game.Key(Engine.Inputs.Key.Escape);
        play.AwaitTappable("Card Marvane/Go");

        Assert.True(Runner.isReady);
        // The runner now counts the main story's day 1, while the side story keeps its day 2.
        Assert.Equal((Rurav.Marvane, 1, 2), (RuravPlayerPrefs.SelectedRurav, Runner.CurrentDay(), Rurav.DadOravuz.SavedDay()));
        Assert.Equal(1, play.Journalled("strory:dadoravuz:addressable:leftforlifechapters:day2"));
    }

    [Fact]
    public void Starting_over_survives_a_failed_build_and_begins_day_one_without_the_home_screen()
    {
        // A saved day one past the last is what makes the game offer StartOver at boot.
        using var play = Playthrough.Booting(SavedGame.LastDay + 1);
        play.Tap("StartOver");
        var record = Runner.levels_SO.levels[0].Level;
        var template = record.addressablePrefab;
        record.addressablePrefab = new ContentRef<SceneObject>("days/none");

        play.Tap("ConfirmStartOver");
        play.AwaitTappable("Retry");
        record.addressablePrefab = template;
        play.Tap("Retry");
        // No button is pressed between Retry and the dialogue, so the wish to skip the home screen
        // must have outlived the failed build.
        play.Game.StepUntil(() => Dialogue.IsActive);
        play.Player.PlayToChoice();

        Assert.Equal(("DAY01", 1), (Dialogue.LastConversationTitle, Runner.CurrentDay()));
        Assert.False(Player.IsHome);
    }

    [Fact]
    public void A_storys_end_is_reported_once_and_counts_as_a_finished_run_until_it_is_replayed()
    {
        using var play = Playthrough.AtHome(2, Rurav.DadOravuz);
        // Makes the last listed level the story's end and keeps its number for the jumps.
        var end = Runner.levels_SO.ruravEndLevel = Runner.levels_SO.GetTotalLevelsCount();

        play.Player.JumpToDay(end);
        // The second jump reaches the end again, and the event must still have been logged only
        // once.
        play.Player.JumpToDay(end);
        Assert.Equal(1, play.Logged("Event rurav_completed | boot_count: 1 | rurav_id: dadoravuz"));
        Assert.True(LevelManager.IsRuravRunFinished(Rurav.DadOravuz));
        Assert.False(LevelManager.IsRuravFinished(Rurav.Marvane));

        // Going back to day 2 ends the finished state of the run, but the story still counts as
        // finished, because it has been completed once.
        play.Player.JumpToDay(2);
        Assert.True(LevelManager.IsRuravFinished(Rurav.DadOravuz));
        Assert.False(LevelManager.IsRuravRunFinished(Rurav.DadOravuz));
    }

    [Fact]
    public void A_new_day_stops_the_conversation_that_still_runs()
    {
        using var play = Playthrough.AtHome(8);
        // Stopping at a choice leaves the conversation running, which the next jump has to stop.
        play.Player.PlayToChoice();

        play.Player.JumpToDay(9);
        Assert.False(Dialogue.IsActive);
        play.Player.ReachHome();
        play.Player.PlayToChoice();

        Assert.Equal("DAY09", Dialogue.LastConversationTitle);
        Assert.Empty(play.Game.Errors);
    }

    [Fact]
    public void Twenty_day_switches_leave_nothing_behind()
    {
        // 1 << 20 is 1,048,576, the heap growth that is put up with over twenty switches.
        const long Noise = 1 << 20;
        using var play = Playthrough.AtHome(1);
        // The baseline is taken after eleven switches and not from a fresh start, so things that
        // are loaded once and kept do not count as growth.
        var heap = play.Player.HeapAfterSwitches(11);
        var (objects, bundles) = (Finder.Objects(inactive: true).Count(), ContentSystem.LoadedBundles.Count);

        var growth = play.Player.HeapAfterSwitches(20) - heap;

        Assert.Equal((objects, bundles), (Finder.Objects(inactive: true).Count(), ContentSystem.LoadedBundles.Count));
        Assert.InRange(growth, long.MinValue, Noise);
        Assert.Empty(play.Game.Errors);
    }
}
