/*
 * Covers when the chat is offered and what surrounds it: story day and remote value, message quota
 * and cool-down, reloads, the music setting, the testers' panel and a panel lent by the game.
 * Tests start either from a Playthrough at home, where the chat is still closed, or from OpenChat.
 * State that must exist beforehand, such as stored preferences or a backend fault, goes into the
 * callback given to either, because it is read on the way to the open chat.
 */
using System.Globalization;
using Engine.Loading;
using Engine.Objects;
using Engine.Runtime;
using Engine.Sound;
using Engine.Storage;
using Game.Base.Back;
using Game.Base.Saves;
using Game.Base.Sound;
using Game.Companion;
using Game.Companion.Gate;
using Game.Shell;
using Game.Tests.Support;
using Game.Tests.Testers;
using Rig.Backend;
using Simulation.Backend;

namespace Game.Tests.Companion;

public sealed class ChatGateTests
{
    /// <summary>
    /// Marvane gets her from day 7, which is also stored as unlocked; DadOravuz gets her on day 1
    /// with nothing stored. ChatBot_Enable set to true wins over an UnlockAt of 9 on day 2, while
    /// cut-off JSON keeps her away even on day 7.
    /// </summary>
    [Theory]
    [InlineData(Rurav.Marvane, 6, null, false, false)]
    [InlineData(Rurav.Marvane, 7, null, true, true)]
    [InlineData(Rurav.DadOravuz, 1, null, true, false)]
    [InlineData(Rurav.Marvane, 7, """{"ChatBot_UnlockAt":1,"rurav":1}""", false, false)]
    [InlineData(Rurav.Marvane, 2, """{"ChatBot_Enable":true,"ChatBot_UnlockAt":9}""", true, false)]
    [InlineData(Rurav.Marvane, 7, """{"ChatBot_Enable":""", false, false)]
    public void She_is_offered_by_story_day_and_remote_value_and_until_then_not_loaded(
        Rurav story, int day, string? remote, bool isOffered, bool isStored)
    {
        using var play = Playthrough.AtHome(day, story, () =>
            Session.Find<LocalBackend>()?.RemoteValues.Set(ChatBotConfig.RemoteKey, remote));
        play.Game.Wait(3);

        Assert.Equal((isOffered, isStored), (Finder.FindActive("OpenChat") != null, Preferences.HasKey(ChatKeys.Unlocked)));
        // Compared with isOffered in both directions: a player without the button must cause
        // neither a companion request nor a loaded companion asset.
        Assert.Equal(isOffered, play.Game.Backend.Requests.Any(request => request.Contains("/aumi/", StringComparison.Ordinal)));
        Assert.Equal(isOffered, Assets.Loaded.Any(asset => asset.Address.Contains("companion/", StringComparison.Ordinal)));
        Assert.Empty(play.Game.Errors);
    }

    [Fact]
    public void The_button_is_away_during_a_day()
    {
        using var play = Playthrough.AtHome(7);
        // Waiting for the button first makes the later null mean that it went away, not that it
        // had yet to appear.
        play.AwaitTappable("OpenChat");

        play.Player.BeginDay();

        Assert.Null(Finder.FindActive("OpenChat"));
    }

    /// <summary>
    /// An end one minute ago gives 10 messages and removes the key. 26 * 60 minutes are 26 hours,
    /// so a second later the countdown reads 25:59 and some seconds. An end under the older key is
    /// moved to the newer one.
    /// </summary>
    [Theory]
    [InlineData(ChatKeys.CoolDownEnd, -1, 10, false)]
    [InlineData(ChatKeys.CoolDownEnd, 26 * 60, 0, true)]
    [InlineData(ChatKeys.OlderCoolDownEnd, 26 * 60, 0, true)]
    public void A_stored_end_is_taken_up_at_the_open(string key, int minutes, int messages, bool waits)
    {
        using var chat = new OpenChat(() => CoolDown(key, minutes));
        chat.Game.Wait(1);

        Assert.Equal((messages, waits), (OpenChat.MessagesLeft, chat.Game.Shows("25:59:")));
        Assert.Equal(waits, Preferences.HasKey(ChatKeys.CoolDownEnd));
        Assert.False(Preferences.HasKey(ChatKeys.OlderCoolDownEnd));
    }

    [Fact]
    public void Without_trusted_time_a_due_cool_down_stands_at_zero_until_the_time_comes()
    {
        using var chat = new OpenChat(() =>
        {
            // The end is five minutes past by the device's clock, but that alone must not refill:
            // with the time route offline the count stays 0 and the countdown stops at zero.
            CoolDown(ChatKeys.CoolDownEnd, -5);
            Session.Find<LocalBackend>()?.Set("time", Fault.Offline);
        });
        chat.Game.Wait(20);
        Assert.Equal((0, true), (OpenChat.MessagesLeft, chat.Game.Shows("00:00:00")));

        chat.Game.Backend.ClearFaults();
        // The time is asked for again without reopening the chat, so the refill arrives within
        // this wait.
        chat.Game.Wait(20);

        Assert.Equal((10, false), (OpenChat.MessagesLeft, chat.Game.Shows("OUT OF MESSAGES")));
    }

    [Fact]
    public void A_video_that_passes_the_end_refills_at_once()
    {
        // Only five minutes remain, so the reward of one video reaches past the end; the
        // completion event must be logged once, not once more by the countdown.
        using var chat = new OpenChat(() => CoolDown(ChatKeys.CoolDownEnd, 5));

        chat.Play.Tap("RV_BTN");
        chat.Game.Wait(3);

        Assert.Equal((10, 1), (OpenChat.MessagesLeft, chat.Play.Logged("Event chatbot_cooldown_complete")));
    }

    [Fact]
    public void A_reload_under_the_open_chat_gives_the_game_back_and_she_welcomes_the_player_back()
    {
        using var chat = new OpenChat();
        chat.Send("Remember me");
        chat.AwaitTurn();

        ScriptRegistry.Current.initializationManager.ResetGame();
        // The reload itself has to close the chat; the test never calls Close here.
        chat.Game.StepUntil(() => !AumiChatManager.IsChatOpen);
        chat.Play.Player.ReachHome();
        // No back-button entry may be left over, and the music must stand at level 0, its normal
        // level, rather than turned down for the chat.
        Assert.Equal((0, 0f), (BackButtonManager.Instance?.OpenCount, Mixer.GetLevel("MusicVolume")));
        chat.Open();

        // The first two bubbles come from the stored history; the third may be any text, as the
        // wording of the welcome varies.
        chat.Game.StepUntil(() => OpenChat.Bubbles is ["Remember me", "Go on.", _]);
        Assert.Equal(19, AumiGameBridge.MessagesRemaining());
        Assert.Empty(chat.Game.Errors);
    }

    [Fact]
    public void The_bare_open_hands_out_the_first_messages_too()
    {
        using var play = Playthrough.AtHome(3);

        AumiChatManager.OpenAumiChat();

        // Read straight after the call, with no step between, so the quota is handed out as part
        // of opening.
        Assert.Equal(20, AumiGameBridge.MessagesRemaining());
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(0, true)]
    public void Her_music_follows_the_players_setting(int isOn, bool isMute)
    {
        using var chat = new OpenChat(() => Preferences.SetInt(SoundManager.MUSIC_ENABLED_KEY, isOn));

        var music = Finder.All<SoundSource>().Single(source => source.Group == "ChatBotVolume");

        // The source plays in both cases and only its mute follows the setting.
        Assert.Equal((true, isMute), (music.IsPlaying, music.Mute));
    }

    [Fact]
    public void The_testers_panel_opens_a_locked_chat_and_takes_messages_and_memories_away()
    {
        using var play = Playthrough.AtHome(3);
        var panel = PanelTest.Fill(new CompanionFoldout());

        // Day 3 is before the unlock day, so this button has to get past the gate.
        PanelTest.Press(panel, "Open the chat, locked or not");
        play.Game.StepUntil(() => AumiChatManager.IsChatOpen, seconds: 40);
        play.Game.StepUntil(() => OpenChat.Bubbles.Length > 0, seconds: 40);
        Assert.Equal(20, AumiGameBridge.MessagesRemaining());
        PanelTest.Press(panel, "Take a message away");
        Assert.Equal(19, AumiGameBridge.MessagesRemaining());

        PanelTest.Press(panel, "Reset quota and cool-down");
        PanelTest.Press(panel, "Wipe history and greetings");
        // After the reset the count reads -1, which differs from 0, a quota that is used up.
        Assert.Equal((-1, false), (OpenChat.MessagesLeft, Preferences.HasKey("aumi_greeted")));
        Assert.Empty(OpenChat.Bubbles);
        Assert.Empty(play.Game.Errors);
    }

    [Fact]
    public void The_games_own_screens_may_lend_her_the_panel_and_get_it_back()
    {
        using var chat = new OpenChat();
        var (panel, returned) = (OpenChat.Panel, 0);
        OpenChat.Manager.Close();
        chat.Game.StepUntil(() => !AumiChatManager.IsChatOpen);
        // Set only after the first close, so the first opening uses the chat's own panel. The
        // provider then lends that same panel, and each close should hand it back once.
        AumiGameBridge.ShowChatPanelProvider = () => panel;
        AumiGameBridge.HideChatPanelProvider = () => returned++;

        chat.Play.Player.ReachHome();
        chat.Open();
        chat.Game.StepUntil(() => AumiChatManager.IsChatOpen);
        Assert.Equal(panel, OpenChat.Panel);

        OpenChat.Manager.Close();
        chat.Game.StepUntil(() => !AumiChatManager.IsChatOpen);
        Assert.Equal(1, returned);
        Assert.Empty(chat.Game.Errors);
    }

    [Theory]
    [InlineData(3, "3 messages left today")]
    [InlineData(-1, "")]
    public void Documents_can_show_the_messages_left_and_hide_her_button(int left, string text)
    {
        using var chat = new OpenChat();

        OpenChat.Panel.SetQuota(left);
        OpenChat.Manager.SetActiveChatbotButton(false);

        Assert.Equal(text, OpenChat.Panel.pQuota?.Text);
        // Inactive objects are searched too: a hidden button passes, and only one still active in
        // the tree fails.
        Assert.DoesNotContain(Finder.Named("OpenChat", inactive: true), button => button.ActiveInTree);
    }

    /// <summary>
    /// Stores a spent quota together with the end of its cool-down; negative minutes put the end in
    /// the past.
    /// </summary>
    private static void CoolDown(string key, int minutesLeft)
    {
        // The newer key holds UTC ticks, the older one local ticks. With the wrong clock the
        // countdown would be off by the time zone, two hours at UTC+2.
        var now = key == ChatKeys.CoolDownEnd ? GameClock.DeviceUtc : GameClock.DeviceLocal;
        Preferences.SetInt(ChatKeys.MessageCount, 0);
        Preferences.SetString(key, now.AddMinutes(minutesLeft).Ticks.ToString(CultureInfo.InvariantCulture));
    }
}
