/*
 * Follows whole turns of the chat, from sending a message to the reply, its charge and its place
 * in the history, including failures, slow answers and closing midway. Each test opens the chat
 * with OpenChat, sets a fault or an answer on the simulated backend, sends, and waits with
 * AwaitTurn before reading bubbles, quota and recorded requests. The fault must be set before
 * sending, since it shapes the request that follows. The last test closes the chat at many moments
 * and checks that the game is as it was before.
 */
using Engine.Inputs;
using Engine.Objects;
using Engine.Runtime;
using Engine.Sound;
using Engine.Storage;
using Engine.Tweening;
using Engine.Ui.Interaction;
using Engine.Ui.Widgets;
using Game.Base.Back;
using Game.Companion;
using Rig.Backend;
using Simulation.Backend;

namespace Game.Tests.Companion;

public sealed class ChatTurnTests
{
    /// <summary>
    /// Her line after a failed turn; it appears as a bubble but must never be sent back as history.
    /// </summary>
    private const string Lost = "I… lost the connection for a moment. Can you say that again?";

    [Fact]
    public void A_failed_turn_charges_nothing_keeps_the_text_and_can_be_sent_again()
    {
        const string Good = """{"reply":"Go on."}""";
        (string Fault, string Answer)[] failures =
        [
            ("offline", Good), ("stalled", Good), ("500", Good), ("broken", Good),
            ("none", ""), ("none", "<html>Oops</html>"), ("none", """{"reply":""}"""), ("none", """{"reply":"Hm.","error":"quota"}"""),
        ];
        using var chat = new OpenChat();
        chat.Play.Tap("InputRow/Input");
        // Typed only once: every later round sends what the failed turn left in the input.
        chat.Game.Type("Are you there?");

        foreach (var (fault, answer) in failures)
        {
            chat.Game.Backend.Set("chat", Fault.Parse(fault));
            chat.Answer = answer;
            chat.Play.Tap("InputRow/Send");
            chat.AwaitTurn();

            Assert.Equal(["Are you there?", Lost], OpenChat.Bubbles[^2..]);
            // Fault and answer stand on both sides only so that a failing assertion names the
            // case.
            Assert.Equal((fault, answer, 20, "Are you there?"), (fault, answer, OpenChat.MessagesLeft, OpenChat.Panel.pInput.Text));
        }

        chat.Answer = """{"reply":"I am <b>here</b>.","audio_b64":"bm8gbXVzaWM="}""";
        chat.Play.Tap("InputRow/Send");
        chat.AwaitTurn();

        // 20 - 1 = 19: eight failures cost nothing and the success costs one. The markup is gone
        // from the bubble, and the input is emptied only now.
        Assert.Equal(("I am here.", 19, ""), (OpenChat.Bubbles[^1], OpenChat.MessagesLeft, OpenChat.Panel.pInput.Text));
        // Failed attempts leave no user turn in the history; the text travels as the message
        // alone.
        Assert.DoesNotContain(chat.Requests[^1].History, turn => turn.Role == "user" || turn.Text == Lost);
        Assert.Empty(chat.Game.Errors);
    }

    [Fact]
    public void A_slow_answer_is_announced_twice_and_the_request_tells_of_the_last_three_days()
    {
        using var chat = new OpenChat(day: 10);
        // The answer takes 20 seconds, so the looks at 14 and 16 seconds fall on either side of
        // the change of status.
        chat.Game.Backend.Set("chat", Fault.Slow(20));

        chat.Send("Well?");
        chat.Game.Wait(14);
        Assert.Equal("Rivir is typing a reply…", OpenChat.Panel.Status);
        chat.Game.Wait(2);
        Assert.Equal("Still typing… almost there", OpenChat.Panel.Status);
        chat.AwaitTurn();

        Assert.Equal(("", 10), (OpenChat.Panel.Status, chat.Requests[0].Chapter));
        // On day 10 these are the three days before it; the current day is not included.
        Assert.Equal(["Day 7:", "Day 8:", "Day 9:"], chat.Requests[0].RuravSoFar.Split('\n').Select(line => line[..6]));
    }

    [Fact]
    public void A_reply_that_comes_after_closing_is_charged_shown_at_the_next_open_and_remembered_once()
    {
        using var chat = new OpenChat();
        chat.Game.Backend.Set("chat", Fault.Slow(3));
        chat.Send("Late");
        OpenChat.Manager.Close();
        // The turn runs on with the chat closed, and its reply is charged and stored all the same.
        chat.AwaitTurn();

        chat.Open();
        chat.Game.Wait(2);
        Assert.True(chat.Game.Shows("Chapter 7"));
        chat.Send("Again");
        chat.AwaitTurn();

        // Exactly two entries: the late reply is in the history once, not a second time through
        // being shown at the reopening.
        Assert.Equal(["Late", "Go on."], chat.Requests[1].History.Select(turn => turn.Text));
        Assert.Equal(["Late", "Go on."], OpenChat.Bubbles[..2]);
        Assert.Equal(18, OpenChat.MessagesLeft);
    }

    [Fact]
    public void A_quick_close_and_reopen_goes_on_with_the_message_that_is_still_being_answered()
    {
        using var chat = new OpenChat();
        chat.Game.Wait(1);
        // Eight seconds outlast the second spent closed and the three after reopening, so the
        // status is read while the answer is still pending.
        chat.Game.Backend.Set("chat", Fault.Slow(8));
        chat.Send("Well?");
        OpenChat.Manager.Close();
        chat.Game.Wait(1);

        chat.Open();
        chat.Game.Wait(3);
        Assert.Equal(("Well?", "Rivir is typing a reply…"), (OpenChat.Bubbles[0], OpenChat.Panel.Status));
        chat.AwaitTurn();

        // The whole list is compared, so a repeated message or an extra greeting would fail.
        Assert.Equal(["Well?", "Go on."], OpenChat.Bubbles);
    }

    [Fact]
    public void Without_a_connection_neither_she_nor_the_way_out_of_the_chat_is_held_up()
    {
        using var chat = new OpenChat();
        chat.Game.Wait(7);
        chat.Game.Backend.Set(LocalBackend.AllRoutes, Fault.Offline);
        chat.Game.Wait(3);
        var now = GameClock.Now;
        chat.Game.Wait(1);
        // The game's clock must go on while the connection is gone.
        Assert.True(GameClock.Now > now);

        chat.Game.Key(Key.Escape);
        chat.Play.Tap("Yes");

        // Checked before any further waiting: the chat closes at once, and the notice about the
        // connection is only awaited afterwards.
        Assert.False(AumiChatManager.IsChatOpen);
        chat.Game.StepUntil(() => chat.Game.Shows("No connection"));
    }

    [Fact]
    public void A_phones_keyboard_that_goes_away_takes_no_syllable_along()
    {
        using var chat = new OpenChat();
        SoftKeyboard.IsSupported = true;
        chat.Play.Tap("InputRow/Input");
        chat.Game.Type("안");
        // This syllable is still being composed, not yet committed, when the keyboard goes;
        // closing must keep it in the text.
        chat.Game.Send(InputEvent.Composing("녕"));

        SoftKeyboard.Current?.Close();
        chat.Game.Wait(0.1);

        Assert.Equal((false, "안녕"), (OpenChat.Panel.pInput.IsEditing, OpenChat.Panel.pInput.Text));
    }

    [Fact]
    public void She_is_told_the_last_forty_turns()
    {
        // Thirty messages, because the 22 sent here are more than the usual 20.
        using var chat = new OpenChat(() => Preferences.SetInt(ChatKeys.MessageCount, 30));

        for (var i = 1; i <= 22; i++)
        {
            chat.Send($"M{i}");
            chat.AwaitTurn();
        }

        // Before M22 there are 21 exchanges, or 42 turns; keeping 40 drops M1 and its answer. M22
        // itself is the message, not part of the history.
        Assert.Equal((40, "M2", "M22"), (chat.Requests[^1].History.Length, chat.Requests[^1].History[0].Text, chat.Requests[^1].Message));
    }

    [Fact]
    public void A_ready_made_message_that_came_too_late_is_sent_when_more_are_granted()
    {
        using var chat = new OpenChat(() => Preferences.SetInt(ChatKeys.MessageCount, 1));
        chat.Send("The last");
        chat.AwaitTurn();
        OpenChat.Panel.pChipsContent!.Owner.AllInChildren<Button>().First().Click.Invoke(); // The page has them.
        chat.Game.Wait(1);
        // The quota is spent, so the tapped chip causes no request yet; its message is held back.
        Assert.Single(chat.Requests);

        AumiGameBridge.MessagesRemainingProvider = () => 5;
        AumiChatManager.NotifyMessagesGranted();
        // Granted twice on purpose: the held message must go out once, giving two requests in all.
        AumiChatManager.NotifyMessagesGranted();
        chat.AwaitTurn();

        Assert.Equal(2, chat.Requests.Count);
    }

    [Fact]
    public void Closing_at_any_moment_leaves_nothing_behind()
    {
        using var chat = new OpenChat();
        chat.Game.Wait(1);
        chat.Send("Warm up");
        chat.AwaitTurn();
        // This first round goes through the closing question too, so that things made once and
        // kept already exist when the objects are counted.
        OpenChat.Manager.RequestClose();
        chat.Play.Tap("Yes");
        chat.Game.Wait(2);
        // One second of silence, 16,000 samples at 16,000 a second, takes the place of a real
        // recording.
        Microphone.StandIn = new Clip(new float[16000], channels: 1, 16000);
        var objects = Objects();
        // Each entry brings a freshly opened chat to the point where it is cut off, from before
        // the first step to an open question or a running recording.
        Action[] moments =
        [
            () => { },
            () => chat.Game.Step(3),
            () => chat.Game.StepUntil(() => OpenChat.Bubbles.Length > 0 && Sounding().Count > 0),
            () => SendUnder(Fault.Slow(2), then: 0.5),
            () => SendUnder(Fault.ServerError, then: 0.3),
            () => SendUnder(Fault.None, then: 0.3),
            () => OpenChat.Manager.RequestClose(),
            () =>
            {
                chat.Play.Tap("Mic");
                chat.Game.StepUntil(() => chat.Game.Shows("Allow"));
                chat.Play.Tap("Yes");
                chat.Game.StepUntil(() => Microphone.IsRecording);
            },
        ];

        foreach (var reach in moments)
        {
            // Half speed, unlike the chat's own 1, shows whether closing restores the former value
            // or merely sets 1.
            GameClock.Scale = 0.5f;
            chat.Open();
            Assert.Equal(1f, GameClock.Scale);
            reach();
            OpenChat.Manager.Close();
            // Long enough for the answer delayed by two seconds to arrive after the close, when it
            // must not start a sound or a picture.
            chat.Game.Wait(8);

            Assert.Equal((false, 0.5f, 0), (AumiChatManager.IsChatOpen, GameClock.Scale, BackButtonManager.Instance?.OpenCount));
            Assert.Empty(Sounding());
            // Level 0 is the music playing normally; the chat's own group must be silent again.
            Assert.Equal((0f, Mixer.Silent), (Mixer.GetLevel("MusicVolume"), Mixer.GetLevel("ChatBotVolume")));
            Assert.False(Microphone.IsRecording);
            Assert.Empty(OpenChat.Manager.Owner.AllInChildren<Engine.Ui.Painting.Graphic>());
            Assert.True(OpenChat.Panel.pInput.Interactable);
            Assert.False(Tweens.IsTweening(OpenChat.Panel.pScroll));
            Assert.Null(Finder.FindActive("AumiAvatarRoot"));
        }

        // Compared after all eight rounds, so even one object left behind by a single round shows.
        Assert.Equal(objects, Objects());
        Assert.Equal(chat.Play.Logged("Event chatbot_open"), chat.Play.Logged("Event chatbot_close"));
        Assert.Empty(chat.Game.Errors);

        // Sends under the given fault and stops a moment into the turn; with a delay of 2 and a
        // wait of 0.5 the close comes before the answer.
        void SendUnder(Fault fault, double then)
        {
            chat.Game.Backend.Set("chat", fault);
            chat.Send("Hello");
            chat.Game.Wait(then);
        }

        // The question about the microphone is made on first use, and kept.
        static int Objects() => Finder.Objects(inactive: true).Count(it => !it.Path.Contains("ChatPopup", StringComparison.Ordinal));

        static List<SoundSource> Sounding() =>
            OpenChat.Manager.Owner.AllInChildren<SoundSource>(inactive: true).FindAll(it => it.IsPlaying);
    }
}
