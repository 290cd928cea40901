/*
 * Calls the cutscene manager, a signal relay and a day's handler directly, as a timeline would,
 * and checks what the running game makes of it. A test starts its own playthrough, takes the
 * current objects from the static registry or level manager, calls them, lets game time pass with
 * Wait and then reads director times, panels or the dialogue entry. The playthrough must exist
 * before the static properties here are read, since they look up the current game on each read.
 */
using Engine.Conversations;
using Engine.Objects;
using Game.Base.Saves;
using Game.Cutscenes;
using Game.Cutscenes.Days;
using Game.DayPlay.Runner;
using Game.Minigames.Drawing;
using Game.Shell;
using Game.Tests.Support;

namespace Game.Tests.Cutscenes;

/// <summary>What timelines and documents may call, and no shipped one calls yet.</summary>
public sealed class TimelineSignalTests
{
    private static CutSceneManager Manager => ScriptRegistry.Current.cutSceneManager;

    private static bool ShowsEllipsis => ScriptRegistry.Current.textGameController.advanceButton.IsShowingElipsis();

    private static int? Entry => Dialogue.CurrentState?.Line.Entry.Id;

    [Fact]
    public void A_director_that_was_held_by_name_goes_on_by_name_though_another_is_current()
    {
        using var play = Playthrough.InDay(5);
        // Held before "sleep" becomes the current director; after that the manager's own property
        // no longer leads to this one.
        var days = LevelManager.Current.Today.currentActiveDirector!;
        Manager.PlayClipFromStart("sleep");
        Assert.NotEqual(days, Manager.currentActiveDirector);

        Manager.PausePlayableDirector(days);
        // Read after the pause, so the equality below means that half a second added nothing at
        // all.
        var time = days.Time;
        play.Game.Wait(0.5);
        Assert.Equal((time, true), (days.Time, Manager.isPaused));

        Manager.UnpausePlayableDirector(days);
        play.Game.Wait(0.5);
        Assert.True(days.Time > time);
        Assert.False(Manager.isPaused);
    }

    [Fact]
    public void The_shared_clip_stands_in_slow_motion_and_the_log_knows_which_clips_there_are()
    {
        using var play = Playthrough.AtHome(2);
        Manager.PlayClipFromStart("sleep");
        play.Game.Wait(0.5);
        Manager.PlaySlowMotion();
        var time = Manager.currentActiveDirector!.Time;
        play.Game.Wait(0.5);
        Assert.Equal(time, Manager.currentActiveDirector.Time);

        Manager.CheckCutSceneClipExists("sleep");
        // The lookup heeds case: the same letters with a capital are reported as missing.
        Manager.CheckCutSceneClipExists("Sleep");
        Assert.Equal(1, play.Logged("Cutscene clip with ID 'sleep' exists. HomeSet"));
        Assert.Equal(1, play.Logged("Cutscene clip with ID 'Sleep' does not exist."));
    }

    [Fact]
    public void The_three_dots_go_after_half_a_second_and_the_next_line_comes_after_one()
    {
        using var play = Playthrough.InDay(5);
        play.Game.Wait(2);
        var first = Entry;
        // The three calls count from the same moment. The checks fall at 0.4 s (dots still there),
        // 0.6 s (dots gone, same entry) and 1.2 s (another entry).
        Manager.ShowButtonElipsis();
        Manager.DelayHideElipsis();
        Manager.DelayShowNextDialogueEntry();

        play.Game.Wait(0.4);
        Assert.True(ShowsEllipsis);
        play.Game.Wait(0.2);
        Assert.Equal((false, first), (ShowsEllipsis, Entry));
        play.Game.Wait(0.6);
        Assert.NotEqual(first, Entry);
    }

    [Fact]
    public void A_relay_opens_the_drawing_area_over_a_standing_clip_and_closes_it_again()
    {
        using var play = Playthrough.InDay(5);
        var today = LevelManager.Current.Today;
        var relay = today.Owner.InChildren<SingalCallBack>()!;

        relay.SHOW_Drawing();
        play.Game.Wait(1);
        Assert.Equal((true, true), (ScriptRegistry.Panel(DrawingPanels.DrawingArea).isOpen, today.isPaused));

        relay.HIDE_Drawing();
        play.Game.Wait(1);
        Assert.Equal((false, false), (ScriptRegistry.Panel(DrawingPanels.DrawingArea).isOpen, today.isPaused));
    }

    [Fact]
    public void A_side_storys_day_can_be_tried_from_any_line_and_from_its_start()
    {
        using var play = Playthrough.InDay(1, Rurav.DadOravuz);
        var today = Assert.IsType<PrisonRuravCommonCutSceneEventHandler>(LevelManager.Current.Today);
        var start = today.cutSceneBaseData.startNodeId;
        // The last entry with text that is not the start, so PlayFrom and StartDayDebug must land
        // on different entries and neither can pass for the other.
        today.nodeIdForTest = Dialogue.Master.GetConversation(today.ConversationTitle)!.Entries
            .Last(entry => entry.DialogueText.Length > 0 && entry.Id != start).Id;

        today.PlayFrom();
        Assert.Equal(today.nodeIdForTest, Entry);
        today.StartDayDebug();
        Assert.Equal(start, Entry);
    }
}
