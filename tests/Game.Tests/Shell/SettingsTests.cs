/*
 * Plays the settings dialog and the screens that share the back key with it: support mail,
 * language list, side screens, alert and video blocker. Each test drives a whole game by taps and
 * keys, then checks BackButtonManager.OpenCount, the time scale or Player.IsHome to see that a
 * closed screen leaves nothing behind.
 */
using Engine.Hosting;
using Engine.Inputs;
using Engine.Languages;
using Engine.Objects;
using Engine.Runtime;
using Game.Accounts;
using Game.Base.Back;
using Game.Base.Panels;
using Game.Base.Sound;
using Game.Character.Food;
using Game.Economy.Ads;
using Game.Shell;
using Game.Shell.Settings;
using Game.Tests.Support;
using Rig.Playing;

namespace Game.Tests.Shell;

public sealed class SettingsTests
{
    private static BackButtonManager Back => BackButtonManager.Instance ?? throw new InvalidOperationException("No back key.");

    [Theory]
    [InlineData("Marvane - SUPPORT", "Marvane%20-%20SUPPORT")]
    [InlineData("Day: 3\n", "Day%3a%203%0a")]
    [InlineData("a+b&cc=x?", "a%2bb%26cc%3dx%3f")]
    [InlineData("(ü)*._~", "(%c3%bc)*._~")]
    public void Mail_text_is_escaped_byte_by_byte(string text, string escaped) =>
        Assert.Equal(escaped, SendMailCrossPlatform.MyEscapeURL(text));

    [Fact]
    public void The_support_mail_names_the_game_and_only_a_signed_in_player()
    {
        using var play = Playthrough.AtHome(4);

        SoundManager.Instance?.OnFeedbackButtonPressed();
        // Exactly one address must have been opened. Its body is unescaped to compare plain lines.
        var body = Uri.UnescapeDataString(Assert.Single(Opener.Opened).Split("&body=")[1]);

        Assert.Contains($"\nVersion: v{AppInfo.Version}\nRurav: Marvane\nDay: 4\n", body, StringComparison.Ordinal);
        Assert.Matches("\nID: [0-9a-f]{32}\n-{42}\nDescribe your issue below:\n$", body);
        Assert.DoesNotContain("Userid", body, StringComparison.Ordinal);

        // The user id appears only once a login is marked, so the mail above must lack it.
        LoginHandler.Instance?.isAppleLogin = true;
        Assert.Contains("\nUserid: ", SoundManager.GetGameData(), StringComparison.Ordinal);
    }

    [Fact]
    public void Impatient_presses_leave_the_back_key_with_one_entry_for_the_dialog()
    {
        using var play = Playthrough.AtHome(4);

        play.Game.Tap("settings_button");
        // Escape falls into the opening of the dialog. A second later the back key must hold
        // exactly one entry, neither none nor two.
        play.Game.Key(Key.Escape);
        play.Game.Wait(1);
        Assert.Equal(1, Back.OpenCount);

        var others = 0;
        // Swaps the dialog's entry for a counter. If the two close taps removed whatever entry is
        // last, the counter would be gone and the Escape below would not reach it.
        Back.UnRegisterLastItem();
        Back.Register(() => others++);
        play.Game.Tap("Settings/Panel/Head/Close");
        play.Game.Tap("Settings/Panel/Head/Close");
        play.Game.Wait(1);
        play.Game.Key(Key.Escape);

        Assert.Equal(1, others);
        Assert.True(ScriptRegistry.Current.homeScreenManager.homeScreenButtonParent.ActiveSelf);
    }

    [Fact]
    public void A_hidden_language_shows_as_the_caption_and_can_be_left_for_the_first_option()
    {
        using var play = Playthrough.AtHome(4, arrange: () =>
        {
            Locales.Selected = Locale.Parse("ja");
            // The selected language is no longer among the options, so no row of the list stands
            // for it. The caption must name it all the same, and picking the first option must
            // still count as a change.
            SupportedLocalesSO.Active!.locales.RemoveAll(locale => locale.Code == "ja");
        });
        play.Game.Tap("settings_button");
        play.Game.Wait(0.5f);
        Assert.True(play.Game.Shows("日本語"));

        play.Game.Tap("Row/Language");
        play.Game.Tap("Content/English");

        Assert.Equal("en", Locales.Selected.Code);
    }

    [Fact]
    public void A_side_screen_closed_while_it_fades_in_lets_time_run_again()
    {
        using var play = Playthrough.AtHome(8);

        play.Game.Tap("Features/Meals/Press");
        Assert.Equal(0f, GameClock.Scale);
        // Escape comes while the screen is still fading in and time is stopped. Closing must set
        // the scale back to 1 and clear the back key's entry; the day that begins afterwards shows
        // that the game can go on.
        play.Game.Key(Key.Escape);
        play.Game.Wait(1);

        Assert.Equal((1f, 0, false), (GameClock.Scale, Back.OpenCount, ScriptRegistry.Panel(FoodPanels.Food).isOpen));
        play.Player.BeginDay();
    }

    [Fact]
    public void The_alert_covers_the_game_until_it_is_dismissed_and_the_video_blocker_lifts_by_itself()
    {
        using var play = Playthrough.AtHome(4);
        var alert = Finder.First<GenericPopUp>() ?? throw new InvalidOperationException("No alert.");

        alert.ShowPopUp(PopUpType.Alert, "No video just now.", "Fine");
        play.Game.Wait(0.5f);
        // IsHome is false as long as something covers the home screen, which is how both halves of
        // this test tell that the cover is really up.
        Assert.False(Player.IsHome);
        play.Game.Screenshot("alert");
        play.Game.Tap("AlertContent/Panel/Dismiss");
        Assert.Equal((false, 0), (alert.IsOpen, Back.OpenCount));

        ScriptRegistry.Panel(AdPanels.VideoBlocker).Show();
        play.Game.Wait(0.6f);
        Assert.False(Player.IsHome);
        play.Game.Screenshot("video-blocker");
        // No input is given here: 0.6 seconds after Show the blocker still covers the game, and by
        // 1.6 it must have gone by itself.
        play.Game.Wait(1);
        Assert.True(Player.IsHome);
    }
}
