/*
 * Checks what a single line does as it arrives: its bubble, its charges, the day's progress, the
 * continue button, effects and recorded speech. Most tests write lines with special fields, start
 * them with Talk and step on, by Continue where only the line matters and by taps where the button
 * does. The chat remembers which lines it has shown, and several tests rest on that memory: it
 * stops double charges, and must be emptied when a day starts over.
 */
using Engine.Conversations;
using Engine.Languages;
using Engine.Sound;
using Engine.Ui;
using Game.Base.Sound;
using Game.DayPlay.Chat;
using Game.Minigames.Combat;

namespace Game.Tests.DayPlay.Chat;

public sealed class LineTests : ChatTest
{
    /// <summary>
    /// Null while the chat's object has no sound source, so waiting for speech has to allow for
    /// that.
    /// </summary>
    private static SoundSource? Voice => Chat.Owner.Get<SoundSource>();

    private static float Music => SoundManager.Instance!.musicSource.Volume;

    [Fact]
    public void A_line_is_there_in_the_frame_of_its_tap_and_hasty_taps_add_nothing()
    {
        Talk(Chatter(4));
        Game.Tap("Continue");
        Assert.Equal((2, 2), (CurrentEntry, Bubbles));

        // Four taps within about a third of a second, well inside ButtonRest, so none of them may
        // bring a line.
        for (var i = 0; i < 4; i++)
        {
            Game.TapAt(CentreOf(Button));
            Game.Wait(0.08);
        }

        Assert.Equal(2, Bubbles);
        Game.Wait(ButtonRest);
        Game.Tap("Continue");
        Assert.Equal(3, Bubbles);
    }

    [Fact]
    public void A_line_that_comes_twice_is_charged_once_but_the_same_id_in_another_conversation_counts()
    {
        var cash = Stat("CASH");
        Talk(Say("Rent.", "CASH=-10"));
        // Hands the same line to the chat again, past the dialogue system; neither a bubble nor a
        // charge may follow.
        Chat.OnConversationLine(Dialogue.CurrentState!.Line);
        Assert.Equal((1, cash - 10), (Bubbles, Stat("CASH")));

        // Entry 1 once more, but of conversation 9002, so both ids together decide whether a line
        // is new.
        Talk(Say("More rent.", "CASH=-10"));
        Assert.Equal((2, cash - 20), (Bubbles, Stat("CASH")));
    }

    [Fact]
    public void A_day_that_starts_over_at_its_first_line_shows_it_again()
    {
        var title = Talk(Chatter(2));
        // Must also forget that entry 1 was shown; otherwise the restarted line would pass for a
        // repeat and no bubble would appear.
        Chat.ClearPrevousDayTextUIElements();
        Dialogue.Start(title, entryId: 1);
        Assert.Equal(1, Bubbles);
    }

    [Fact]
    public void Only_text_bubbles_move_the_day()
    {
        List<string> heard = [];
        TextGameUIController.OnDayProgress += points => heard.Add($"+{points}");
        TextGameUIController.OnDayChange += day => heard.Add($"day {day}");

        // "Day" holds points and "DAY" the number of the day. The points are powers of two, so a
        // sum tells which lines went into it: 63 is all six, while only 1 and 32 are reported as
        // progress. DAY=0 announces no new day, so the day stays 7.
        Talk(
            Say("Morning.", "Day=1", "DAY=7"),
            new Line(Stage, "A step", "Day=2", "DAY=8"),
            Say("", "Day=4"),
            Say("Reputation:", "Day=8", "REPUTATION=0"),
            Say("Look.", "Day=16", "DAY=9", "IMG=no such picture"),
            Say("Evening.", "Day=32", "DAY=0"));
        Continue(5);

        Assert.Equal(["+1", "day 7", "+32"], heard);
        Assert.Equal((3, 7, 63), (Bubbles, Chat._currentDay, Chat.GetDayMaxProgression()));
    }

    [Fact]
    public void The_waiting_button_takes_no_tap()
    {
        Talk(Chatter(2));
        Button.ToggleShowElipsis(true);
        Game.Step();
        Game.TapAt(CentreOf(Button));
        Assert.Equal(1, CurrentEntry);
        Assert.False(Game.Shows("Continue"));

        // Ends the waiting look, as the tap on "Continue" right after it shows.
        CharacterCombatInteractionTrigger.ReportEnter();
        Game.Tap("Continue");
        Assert.Equal(2, CurrentEntry);
    }

    [Fact]
    public void The_continue_button_can_be_taken_away_and_come_back_with_another_name()
    {
        Talk(Chatter(2));
        Button.ToggleButton(false);
        // Set while the button is away; the name must still be there when it returns.
        Button.SetText("Onwards");
        Game.Step();
        Game.TapAt(CentreOf(Button));
        Assert.Equal(1, CurrentEntry);

        Button.ToggleButton(true);
        Game.TapText("Onwards");
        Assert.Equal(2, CurrentEntry);
    }

    [Fact]
    public void A_background_sets_off_the_effect_of_its_name_except_on_the_opening_entry()
    {
        var note = new Line(Narrator, "Back soon.", "ENTRY-BG=note");
        var effect = Button.effects.Single().fx;
        // The same note is entry 1 and entry 3. The first must leave the effect still, also after
        // the step to entry 2; the second sets it off.
        Talk(note, Say("Hm."), note);
        Continue();
        Assert.False(effect.IsPlaying);
        Continue();
        Assert.True(effect.IsPlaying);
    }

    [Fact]
    public void A_recorded_line_is_heard_over_lowered_music_and_plays_on_under_the_next()
    {
        Talk(Say("Spoken.", "VOKey=VO/DAY01/24"), Say("Silent."));
        // The recording need not start in the frame of its line, so the test steps until it is
        // heard.
        Game.StepUntil(() => Voice is { IsPlaying: true });
        Continue();
        Assert.True(Voice!.IsPlaying);
        Assert.Equal(0.3f, Music);

        // The clip is already under way, so its full length and a little more is sure to pass its
        // end, when the music rises from 0.3 to 0.5.
        Game.Wait(Voice.Clip!.Length + 0.1);
        Assert.Equal((false, 0.5f), (Voice.IsPlaying, Music));
    }

    [Theory]
    [InlineData("overtaken")]
    [InlineData("muted")]
    [InlineData("German")]
    [InlineData("unknown")]
    public void A_recording_stays_silent_when_it_is(string reason)
    {
        // Silences what the day itself may have been saying, which would otherwise be taken for
        // the line's recording.
        Voice?.Stop();
        VoiceOverAudio.SetMuted(reason == "muted");
        Locales.Selected = Locales.Find(reason == "German" ? "de" : "en")!;

        Talk(Say("Spoken.", reason == "unknown" ? "VOKey=vo/none" : "VOKey=vo/DAY01/24"), Say("Next."));
        if (reason == "overtaken")
        {
            // Moves on before any frame has passed, so the recording is overtaken before it can
            // start.
            Dialogue.Continue();
        }

        Assert.False(Game.TryStepUntil(() => Voice is { IsPlaying: true }, 1));
        // Only a key without a clip is worth a message; the other reasons stay silent in the log
        // too.
        Assert.Equal(reason == "unknown" ? 1 : 0, Logged("[VoiceOver] No clip for key 'vo/none' (entry 1)."));
    }

    [Fact]
    public void Four_hundred_bubbles_cost_no_memory_at_rest_or_while_they_glide()
    {
        Talk([.. Chatter(400), Answer("Yes"), Answer("No")]);
        Continue(399);
        // Lets the list settle first, so that what is measured next is a chat at rest.
        Game.Wait(15);

        Assert.Equal(400, Bubbles);
        Assert.InRange(Chat.textDialogueUIElements[^1].Owner.Require<UiRect>().ScreenRect.Centre.Y, 0, Engine.Hosting.Screen.Height / 4);
        Assert.Equal(0, Game.AllocatedPerFrame());

        Chat.scrollRect.view.Velocity = new Vector2(0, -9000);
        Game.Step(5);
        Assert.Equal(0, Game.AllocatedPerFrame());
        // Proves that the list really was gliding, away from its end, and that the second
        // measurement was not one of a chat at rest.
        Assert.True(Chat.scrollRect.DistanceToBottom > 1000);
    }
}
