/*
 * Checks how a conversation moves on without the player: through a signal sent by a timeline,
 * which may come before its line, and through the watch that opens the menu of a question left
 * stranded. Strand sets up such a question, and the log shows which path was taken.
 */
using Engine.Conversations;
using Engine.Runtime;
using Engine.Timelines;
using Game.DayPlay.AutoPlay;
using Game.DayPlay.Chat;
using Game.DayPlay.Runner;

namespace Game.Tests.DayPlay.Chat;

public sealed class RelayTests : ChatTest
{
    [Fact]
    public void A_signal_continues_a_waiting_line_and_no_other()
    {
        DialogueContinueRelay.SendFromTimeline();
        Assert.Equal(1, Logged("No active conversation to continue."));

        Talk(Chatter(3));
        DialogueContinueRelay.SendFromTimeline();
        Game.Wait(1);
        Assert.Equal(2, CurrentEntry);
    }

    [Theory]
    [InlineData("in time", 3)]
    [InlineData("too late", 2)]
    [InlineData("in another conversation", 1)]
    public void An_early_signal_is_kept_for_the_line_that_comes(string how, int entry)
    {
        // The second line's own script sends the signal, so it arrives before that line waits and
        // has to be held. In time, it carries entry 2 on to 3; after 7 seconds away it has lapsed;
        // a new conversation does not inherit it and stays at entry 1.
        Lua.Register("Signal", DialogueContinueRelay.SendFromTimeline);
        Talk(Chatter(4));
        Dialogue.CurrentState!.Next!.Script = "Signal()";
        Dialogue.Continue();
        Assert.Equal((2, 1), (CurrentEntry, Logged("holding it for the next line")));

        if (how == "too late")
        {
            Game.Pause();
            Game.Resume(afterSeconds: 7);
        }
        else if (how == "in another conversation")
        {
            Talk(Chatter(3));
        }

        Game.Wait(1);
        Assert.Equal(entry, CurrentEntry);
    }

    [Theory]
    [InlineData(false, 3)]
    [InlineData(true, 20)]
    public void A_stranded_question_opens_its_own_menu(bool timelineRuns, double seconds)
    {
        var director = Chat.Owner.Add<TimelineDirector>();
        LevelManager.Current.Today.currentActiveDirector = director;
        if (timelineRuns)
        {
            // A length of 100 keeps the timeline running well past the 20 seconds expected.
            director.Play(new TimelineAsset { Length = 100 });
        }

        Strand();
        Assert.Equal(seconds, SecondsUntil(() => Dialogue.IsMenuOpen), 0.1);
        Assert.Equal(1, Logged($"Prompt entry 1 stranded for {seconds}s"));
    }

    /// <summary>
    /// Each wait of 25 exceeds even the longer limit of 20, so a watch that ignored the obstacle
    /// would have opened the menu. Once the hold ends nearly the full 3 seconds must pass, so held
    /// time is not counted.
    /// </summary>
    [Fact]
    public void The_watch_leaves_a_question_that_the_player_can_open_or_has_paused_or_that_a_notice_holds()
    {
        LevelManager.Current.Today.currentActiveDirector = null;
        Strand();
        Button.ToggleShowElipsis(false);
        Game.Wait(25);
        Button.ToggleShowElipsis(true);
        AutoPlaySettings.SetEnabled(true);
        AutoPlaySettings.SetPaused(true);
        Game.Wait(25);
        AutoPlaySettings.SetPaused(false);
        GameClock.Hold(this, true);
        Game.Wait(25);
        Assert.False(Dialogue.IsMenuOpen);

        GameClock.Hold(this, false);
        Assert.InRange(SecondsUntil(() => Dialogue.IsMenuOpen), 2.4, 3.1);
    }

    private void Strand()
    {
        Button.ToggleShowElipsis(true);
        Talk(Say("Well?"), Answer("One"), Answer("Two"));
    }
}
