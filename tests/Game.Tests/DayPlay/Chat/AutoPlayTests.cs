/*
 * Checks how auto play moves a conversation on, and how it shares the game clock with pauses,
 * menus, popups and hidden panels. Tests feed in a conversation with Talk, switch auto play by its
 * buttons or through AutoPlaySettings, let time pass, and compare the current entry with
 * GameClock.Scale and the mixer. The scale is the state they share: 0 while paused, the chosen
 * speed while running, and 1 when auto play has no hold on it.
 */
using System.Globalization;
using Engine.Conversations;
using Engine.Inputs;
using Engine.Languages;
using Engine.Runtime;
using Engine.Sound;
using Game.Accounts;
using Game.Base.Saves;
using Game.DayPlay.AutoPlay;
using Game.DayPlay.Chat;
using Game.Shell;

namespace Game.Tests.DayPlay.Chat;

public sealed class AutoPlayTests : ChatTest
{
    /// <summary>
    /// The expected times follow 24 letters a second: 48 take 2 s and 120 take 5 s. The three of
    /// "No." would give 0.125 s but stay 0.65 s, so short lines have a least time. Each line gets
    /// 0.3 s more, and the sum is divided by the speed: 2.3 s at 1.5× is about 1.53 s.
    /// </summary>
    [Theory]
    [InlineData(0, "1×", 1f)]
    [InlineData(1, "1.5×", 1.5f)]
    [InlineData(2, "2×", 2f)]
    public void Lines_stay_for_as_long_as_they_take_to_read_at_the_chosen_speed(int faster, string label, float speed)
    {
        Game.Tap("AutoToggle");
        for (var i = 0; i < faster; i++)
        {
            Game.Tap("Faster");
        }

        Talk(Say(new string('a', 48)), Say("No."), Say(new string('a', 120)), Say("Bye."));
        Assert.Equal((2 + 0.3) / speed, SecondsUntil(() => CurrentEntry == 2), 0.07);
        Assert.Equal((0.65 + 0.3) / speed, SecondsUntil(() => CurrentEntry == 3), 0.07);
        Assert.Equal((5 + 0.3) / speed, SecondsUntil(() => CurrentEntry == 4), 0.07);
        Assert.Equal((speed, true, false), (GameClock.Scale, Game.Shows(label), Game.Shows("Continue")));
        // What is stored is the step from 0 to 2, not the factor.
        Assert.Equal(faster, PlayerPrefsTracked.GetInt(AutoPlaySettings.SpeedKey));
    }

    [Fact]
    public void The_speed_is_written_as_in_the_games_language_whatever_the_devices()
    {
        var usual = CultureInfo.CurrentCulture;
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("de");
        Talk(Chatter(5));
        Game.Tap("AutoToggle");
        Game.Tap("Faster");
        // Kept in a variable so that the device's culture is put back before anything is asserted.
        var inEnglish = Game.Shows("1.5×");
        CultureInfo.CurrentCulture = usual;

        Locales.Selected = Locale.Parse("de");
        Game.Step();

        Assert.Equal((true, true), (inEnglish, Game.Shows("1,5×")));
    }

    [Fact]
    public void A_pause_stops_time_sound_and_lines_until_play_or_off()
    {
        Talk(Chatter(5));
        Game.Tap("AutoToggle");
        Game.Tap("Faster");
        Game.Tap("Pause");
        var entry = CurrentEntry;
        // Far longer than a short line would stay, so an unchanged entry means that the pause held
        // it.
        Game.Wait(10);
        Assert.Equal((entry, 0f, true, true), (CurrentEntry, GameClock.Scale, Mixer.Paused, Game.Shows("Paused")));

        Game.Tap("Resume");
        Assert.Equal((1.5f, false), (GameClock.Scale, Mixer.Paused));
        Game.StepUntil(() => CurrentEntry > entry);

        // Switched off in the middle of a pause, it must leave the clock at 1, neither stopped nor
        // at the 1.5 chosen before.
        Game.Tap("Pause");
        Game.Tap("AutoToggle");
        Assert.Equal((1f, false, true), (GameClock.Scale, Mixer.Paused, Game.Shows("Continue")));
    }

    [Fact]
    public void It_waits_at_a_menu_and_at_the_waiting_look()
    {
        AutoPlaySettings.SetEnabled(true);
        Talk(Say("Well?"), Answer("One"), Answer("Two"), Say("Good."), Say("Bye."));
        Game.Wait(10);
        Assert.True(Dialogue.IsMenuOpen);
        Assert.False(Game.Shows("1×"));

        // "Two" is entry 3, and both answers lead on to entry 4.
        Game.TapText("Two");
        Game.StepUntil(() => CurrentEntry == 4);
        Button.ToggleShowElipsis(true);
        Game.Wait(10);
        Assert.Equal(4, CurrentEntry);
        Button.ToggleShowElipsis(false);
        Game.StepUntil(() => CurrentEntry == 5, 1);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_settings_hold_it_and_give_its_speed_back(bool paused)
    {
        Talk(Chatter(9));
        AutoPlaySettings.SetEnabled(true);
        AutoPlaySettings.ChangeSpeed(2);
        AutoPlaySettings.SetPaused(paused);
        Game.Tap("settings_button");
        Game.Wait(1);
        // Read a second after the tap, when the popup is up; the five seconds that follow must
        // neither change the entry nor log the hold again.
        var entry = CurrentEntry;
        Game.Wait(5);
        Assert.Equal((entry, 1, true), (CurrentEntry, Logged("[AutoPlay] Holding: '"), Game.Shows("Music")));

        Game.Key(Key.Escape);
        Game.Wait(3);
        // Closing the popup gives back the state from before it: a paused game stays at 0 on the
        // same entry, a running one returns to 2 and has moved on.
        Assert.Equal((paused ? 0f : 2f, paused), (GameClock.Scale, CurrentEntry == entry));
        Assert.Equal(1, Logged("[AutoPlay] Popup closed"));
    }

    [Fact]
    public void A_pause_ends_when_its_button_leaves_the_screen()
    {
        AutoPlaySettings.SetEnabled(true);
        AutoPlaySettings.SetPaused(true);
        // This takes the pause button away too. If the pause outlived it, time would stand still
        // with nothing on screen to resume it.
        Chat.HideTextArea();
        Game.Wait(0.6);
        Assert.Equal((1f, false), (GameClock.Scale, Mixer.Paused));
    }

    /// <summary>
    /// Hiding either panel is enough to drop the clock to 1. The chosen speed is kept meanwhile, as
    /// it returns without being set again.
    /// </summary>
    [Theory]
    [InlineData(ChatPanels.ChatContent)]
    [InlineData(ChatPanels.AdvanceButton)]
    public void Home_and_rides_run_at_their_own_speed(string panel)
    {
        AutoPlaySettings.SetEnabled(true);
        AutoPlaySettings.ChangeSpeed(2);
        ScriptRegistry.Panel(panel).Hide();
        Game.Wait(0.5);
        Assert.Equal(1f, GameClock.Scale);

        ScriptRegistry.Panel(panel).Show();
        Game.Wait(0.5);
        Assert.Equal(2f, GameClock.Scale);
    }

    [Fact]
    public void A_speed_that_someone_else_has_set_is_left_alone()
    {
        AutoPlaySettings.SetEnabled(true);
        AutoPlaySettings.ChangeSpeed(1);
        // Not a speed of auto play, so switching off must not mistake it for its own and reset it
        // to 1.
        GameClock.Scale = 0.5f;
        Game.Step();
        AutoPlaySettings.SetEnabled(false);
        Assert.Equal(0.5f, GameClock.Scale);
    }

    /// <summary>
    /// A step of 7 is cut to the highest (2×) and -1 raised to the lowest (1×). Only an enabled
    /// value of exactly 1 counts as on, so 2 leaves auto play off.
    /// </summary>
    [Theory]
    [InlineData(1, 7, 2f)]
    [InlineData(1, -1, 1f)]
    [InlineData(2, 1, 1f)]
    public void A_restored_save_takes_effect_whatever_it_holds(int enabled, int speed, float scale)
    {
        PlayerPrefsTracked.SetInt(AutoPlaySettings.EnabledKey, enabled);
        PlayerPrefsTracked.SetInt(AutoPlaySettings.SpeedKey, speed);
        // The values went straight into the preferences; this call alone must apply them, as no
        // frame passes before the check.
        PlayFabRestoreManager.Instance.NotifyRestoreComplete();
        Assert.Equal((enabled == 1, scale), (AutoPlaySettings.IsEnabled, GameClock.Scale));
    }
}
