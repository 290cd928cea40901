/*
 * Resets chosen from the settings menu are tried out in a running game: reloading, starting one
 * story or all stories over, and erasing. Every test boots a Playthrough, brings it to a telling
 * moment (mid-day, at the day's card, during a wait), goes through the menu with Choose and then
 * checks what was kept and what was cleared. Choose taps through QuickTaps.TapTwice, so a hasty
 * double tap is part of every reset here. State is compared in up to three places, the saved
 * preferences, the live counters and the dialogue variables, because a reset has to bring them
 * into line.
 */
using Engine.Conversations;
using Engine.Inputs;
using Engine.Objects;
using Engine.Testing;
using Game.Base.Back;
using Game.Base.Saves;
using Game.Base.Sound;
using Game.Content.Stories;
using Game.DayPlay.AutoPlay;
using Game.DayPlay.Stats;
using Game.Economy.Waits;
using Game.Shell;
using Game.Shell.Home;
using Game.Tests.Support;

namespace Game.Tests.Home;

public sealed class ResetTests
{
    /// <summary>
    /// Reload keeps the day and the cash that were set up (3 and 999), while the other two rows
    /// fall back to day 1 with 300.
    /// </summary>
    [Theory]
    [InlineData("Reload", "ConfirmReload", 3, 999)]
    [InlineData("EveryStory", "ConfirmEverything", 1, 300)]
    [InlineData("Erase", "ConfirmErase", 1, 300)]
    public void A_reset_in_the_middle_of_a_day_is_followed_by_a_playable_day(string choice, string confirmation, int day, int cash)
    {
        using var play = Playthrough.AtHome(3, arrange: () => RuravPlayerPrefs.SetInt(StatId.Cash, 999));
        play.Player.PlayToChoice();
        // Both objects are remembered from before the reset, so that the checks below can tell a
        // rebuilt registry and scene manager from the old ones.
        var before = ScriptRegistry.Current;
        var scenes = SimpleSceneManager.Instance;
        AutoPlaySettings.SetEnabled(true);
        // The reset happens with auto play switched on but paused; it is switched off again before
        // BeginDay, so that the test's own player plays the day.
        AutoPlaySettings.SetPaused(true);

        Choose(play, choice, confirmation);
        // Only after an erase does the game ask for the hero again, and no day can begin until
        // those two screens are answered.
        if (choice is "Erase")
        {
            SetUpHero(play.Game);
        }

        // The pattern turns down a null registry, which a bare comparison with the old one would
        // let through while the scene is being rebuilt.
        play.Player.WaitUntil(() => ScriptRegistry.Instance is { } registry && !ReferenceEquals(registry, before));
        AutoPlaySettings.SetEnabled(false);
        play.Player.BeginDay();

        Assert.Equal((day, cash), (RuravPlayerPrefs.CurrentDay, Counters.Of(StatId.Cash).currentValue));
        Assert.Single(Finder.All<ScriptRegistry>());
        // The old scene manager must be gone and a new one in its place; comparing just the
        // current instance would not show that the old one was destroyed.
        Assert.True(scenes.IsDestroyed && SimpleSceneManager.Instance.loadingProgress != null);
        play.Game.Key(Key.Escape);
        Assert.True(BackButtonManager.Instance?.QuitGamePanel?.ActiveSelf, "The back key still belongs to a screen of before the reset.");
        play.Game.Key(Key.Escape);
        play.Player.PlayToCard();
        play.Player.GoToNextDay();
        // The saved day moves on by one from the row's day, 3 to 4 or 1 to 2, which shows that the
        // day after a reset can be finished too.
        Assert.Equal(day + 1, RuravPlayerPrefs.CurrentDay);
        Assert.Empty(play.Game.Errors);
    }

    [Fact]
    public void Resets_are_counted_lead_to_the_main_storys_home_screen_and_switch_no_music_on()
    {
        // It starts in another story than Marvane's, so that the check of the selected story below
        // can fail if the reset leaves the selection alone.
        using var play = Playthrough.AtHome(1, Rurav.DadOravuz);
        SoundManager.Instance?.ToggleMusic();
        for (var count = 1; count <= 2; count++)
        {
            Choose(play, "EveryStory", "ConfirmEverything");
            play.Player.ReachHome();

            // Both counters have to survive a reset that clears every story, and go up by one a
            // round although the confirmation is tapped twice: 1 and 1, then 2 and 2.
            Assert.Equal((count, count), (PlayerPrefsTracked.GetInt("RESET_COUNT"), PlayerPrefsTracked.GetInt("COMPLETED")));
            Assert.Equal(Rurav.Marvane, RuravPlayerPrefs.SelectedRurav);
        }

        // The fallback of 1 makes a missing key fail as well: only a stored 0 shows that the
        // player's choice outlived both resets.
        Assert.Equal(0, PlayerPrefsTracked.GetInt(SoundManager.MUSIC_ENABLED_KEY, 1));
        Assert.Empty(play.Game.Errors);
    }

    [Fact]
    public void A_story_restarted_from_the_card_leaves_neither_card_nor_dialogs_behind()
    {
        using var play = Playthrough.AtHome(2);
        play.Player.PlayToCard();

        Choose(play, "ThisStory", "ConfirmStory");
        play.Player.WaitUntil(() => Dialogue.IsActive);
        // Two more seconds of play let anything that closes late, or comes back late, show itself
        // before the texts are looked for.
        play.Game.Wait(2);

        Assert.False(play.Game.Shows("Day complete") || play.Game.Shows("Start over") || play.Game.Shows("/ $"));
        play.Player.PlayToCard();
        play.Player.GoToNextDay();
        Assert.Equal(2, RuravPlayerPrefs.CurrentDay);
        Assert.Empty(play.Game.Errors);
    }

    [Fact]
    public void A_story_restarted_during_a_wait_keeps_neither_the_wait_nor_the_closet()
    {
        // The day's served mark is deleted before the boot, so that day 8 opens with its wait
        // running.
        using var play = Playthrough.Booting(day: 8, arrange: () => RuravPlayerPrefs.DeleteKey(WaitKeys.ServedDay));
        play.Player.WaitUntil(() => ScriptRegistry.Instance is { premiumScreenManager.isTimerRunning: true });
        play.Game.Wait(3);

        Choose(play, "ThisStory", "ConfirmStory");
        play.Game.StepUntil(() => Dialogue.IsActive);

        Assert.False(ScriptRegistry.Current.premiumScreenManager.premiumscreen.ActiveSelf);
        play.Player.PlayToCard();
        play.Player.GoToNextDay();
        // Assert.False fails on null too, so the closet button has to exist and be locked.
        Assert.False(ScriptRegistry.Current.homeScreenManager.GetButton(HomeButtonId.Closet)?.unlocked);
        Assert.Empty(play.Game.Errors);
    }

    [Fact]
    public void A_story_restarted_in_the_middle_of_a_day_starts_from_the_stats_of_its_morning()
    {
        using var play = Playthrough.AtHome(3, arrange: () => RuravPlayerPrefs.SetInt(StatId.Cash, 999));
        play.Player.BeginDay();
        // The cash changes only after the day has begun, so a restart that kept the live counter
        // would not come back to 999.
        Counters.Of(StatId.Cash).UpdateUIElement(500);

        Choose(play, "ThisStory", "ConfirmStory");
        // Day 3 already has a dialogue on screen, so an active dialogue alone could end the wait
        // before the restart is through; the day must have gone back to 1 as well.
        play.Player.WaitUntil(() => Dialogue.IsActive && RuravPlayerPrefs.CurrentDay == 1);

        Assert.Equal((999, 999), (Counters.Of(StatId.Cash).currentValue, RuravPlayerPrefs.GetInt(StatId.Cash)));
        Assert.Equal(999, Dialogue.Variables.GetInt(StatId.Cash));
    }

    [Fact]
    public void A_story_restarted_from_the_card_keeps_what_the_finished_day_has_brought()
    {
        using var play = Playthrough.AtHome(2);
        play.Player.PlayToCard();
        Counters.Of(StatId.Cash).UpdateUIElement(500);
        // The sum is read back rather than written out, since the day played before has an effect
        // on the cash too.
        var earned = Counters.Of(StatId.Cash).currentValue;

        Choose(play, "ThisStory", "ConfirmStory");
        play.Player.WaitUntil(() => Dialogue.IsActive);

        Assert.Equal((1, earned, earned), (
            RuravPlayerPrefs.CurrentDay, Counters.Of(StatId.Cash).currentValue, RuravPlayerPrefs.GetInt(StatId.Cash)));
    }

    [Fact]
    public void A_reset_leaves_all_sound_as_the_player_has_set_it()
    {
        using var play = Playthrough.AtHome(3);
        // This reference is still used after the reset, which holds only because the same manager
        // lives on; Assert.Same below checks that first.
        var sound = SoundManager.Instance!;
        sound.ToggleMusic();
        sound.ToggleSFX();
        sound.ToggleVibration();

        Choose(play, "EveryStory", "ConfirmEverything");
        play.Player.ReachHome();

        Assert.Same(sound, SoundManager.Instance);
        // Three switches read false after one toggle each, so all of them began as on; the
        // source's mute shows that the music setting is also in force and not just stored.
        Assert.Equal((false, false, false, true), (
            sound.IsMusicEnabled, sound.IsSFXEnabled, sound.IsVibrationEnabled, sound.musicSource.Mute));
    }

    /// <summary>
    /// Answers the two screens after an erase in their order. Each button is waited for and then
    /// given another 1.5 seconds before the tap.
    /// </summary>
    private static void SetUpHero(GameHarness game)
    {
        foreach (var button in new[] { "Confirm", "Start day 1" })
        {
            game.StepUntil(() => game.Shows(button));
            game.Wait(1.5);
            game.TapText(button);
        }
    }

    /// <summary>
    /// Goes from the settings to the list of resets, picks one and confirms it. The settings button
    /// must be within reach when it is called. Both the choice and the Yes are tapped twice on one
    /// spot, so the second tap falls on whatever the first has brought there, and must neither
    /// confirm by itself nor reset again.
    /// </summary>
    private static void Choose(Playthrough play, string choice, string confirmation)
    {
        play.Game.Tap("settings_button");
        play.Game.Wait(0.5);
        play.Game.Tap("OpenStartOver");
        play.Game.Wait(0.5);
        play.Game.TapTwice("StartOver/Panel/" + choice);
        play.Game.Wait(0.5);
        play.Game.TapTwice(confirmation + "/Panel/Yes");
    }
}
