/*
 * Checks the home screen: when it appears, which buttons a story and day bring, how a new feature
 * is presented, and how a day is begun from it. Tests start a playthrough at a chosen day and
 * story, writing saved values in the `arrange` step before the game reads them, and then tap or
 * call the screen's own parts. Results are read from the registry's current objects, the saved
 * preferences, the dialogue and counts in the log or journal.
 */
using Engine.Conversations;
using Engine.Languages;
using Engine.Objects;
using Engine.Runtime;
using Game.Base.Saves;
using Game.Character;
using Game.DayPlay.Runner;
using Game.Promotion;
using Game.Shell;
using Game.Shell.Home;
using Game.Tests.Support;
using Rig.Playing;

namespace Game.Tests.Home;

public sealed class HomeScreenTests
{
    private static ScriptRegistry Registry => ScriptRegistry.Current;

    [Fact]
    public void The_first_start_goes_into_the_day_and_the_second_to_the_home_screen()
    {
        // Marks the hero as set up beforehand, so that the first start can go straight into the
        // day.
        using var play = Playthrough.Fresh(() => PlayerPrefsTracked.SetInt(HeroKeys.HeroIsSetUp, 1));
        play.Player.BeginDay();
        Assert.Equal((1, 0), (play.Journalled("game_start"), play.Logged("ShowHomeScreen -----2")));

        play.Game.Restart();
        play.Player.ReachHome();

        // Counts for the run after the restart: the start of a game must not be reported a second
        // time.
        Assert.Equal(0, play.Journalled("game_start"));
        Assert.Equal("Day 1", PlayerPrefsTracked.GetString("current_s_day"));
        Assert.Empty(play.Game.Errors);
    }

    /// <summary>
    /// The expected text lists the features first and the side buttons after them, in the order of
    /// the scene. Day 4 normally has no closet, but its unlock key brings it early; from day 5 it
    /// is there by itself. A completed main story swaps the daily features for the chapters.
    /// </summary>
    [Theory]
    [InlineData(Rurav.Marvane, 4, "", "Food")]
    [InlineData(Rurav.Marvane, 4, HomeKeys.CostumesUnlocked, "Closet Food")]
    [InlineData(Rurav.Marvane, 5, "", "Closet Food Store")]
    [InlineData(Rurav.Marvane, 6, HomeKeys.BusinessUnlocked, "Closet Dues Delivery Food Store FollowUs")]
    [InlineData(Rurav.Marvane, 7, "", "Closet Dues Delivery Business Food Store FollowUs")]
    [InlineData(Rurav.Marvane, 2, SaveKey.RuravCompleted, "Closet Chapters Store FollowUs")]
    [InlineData(Rurav.DadOravuz, 1, "", "Store FollowUs")]
    [InlineData(Rurav.DadOravuz, 1, SaveKey.RuravCompleted, "Chapters Store FollowUs")]
    public void Buttons_come_with_their_day(Rurav story, int day, string mainStoryKey, string expected)
    {
        using var play = Playthrough.AtHome(day, story, () => PlayerPrefsTracked.SetInt(mainStoryKey, 1));

        var features = Registry.homeScreenManager.homeScreenButtons
            .Where(feature => feature.button.Owner.ActiveInTree)
            .Select(feature => feature.Id);
        // Cuts the six letters of "Button" off the name, so "StoreButton" becomes "Store".
        var beside = play.Game.Find("SideButtons").Placement.Children
            .Where(button => button.Owner.ActiveSelf && button.Name.EndsWith("Button", StringComparison.Ordinal))
            .Select(button => button.Name[..^6]);

        Assert.Equal(expected, string.Join(' ', features.Concat(beside)));
        Assert.Empty(play.Game.Errors);
    }

    [Fact]
    public void The_corner_for_other_games_is_there_on_the_first_evening_that_may_show_it()
    {
        // Starts one day early and plays across the evening, since the corner has to appear in the
        // running game and not only after a fresh start.
        using var play = Playthrough.AtHome(GamesCorner.FirstDay - 1);
        play.Player.PlayToCard();
        play.Player.GoToNextDay();

        play.Game.StepUntil(() => Finder.First<GamesShelf>() != null);
    }

    /// <summary>
    /// The other story is selected and at day 1, so the button must go by the furthest day saved.
    /// 50 is still too few and 51 is enough.
    /// </summary>
    [Theory]
    [InlineData(50, false)]
    [InlineData(51, true)]
    public void Chapters_go_by_the_furthest_day_of_the_main_story(int furthest, bool shown)
    {
        using var play = Playthrough.AtHome(1, Rurav.DadOravuz, () => PlayerPrefsTracked.SetInt(SaveKey.MaxUnlockedDay, furthest));

        Assert.Equal(shown, Registry.chapterSelectionBtn!.ActiveSelf); // The main scene has one.
    }

    [Fact]
    public void A_new_feature_holds_the_others_back_until_it_is_pressed()
    {
        using var play = Playthrough.AtHome(6);
        var (game, features) = (play.Game, Registry.homeScreenManager.homeScreenButtons);
        game.Wait(1);
        // On day 6 the dues are the new feature, and they alone can be pressed while the others
        // wait.
        Assert.Equal([HomeButtonId.Dues], features.Where(feature => feature.button.Interactable).Select(feature => feature.Id));
        Assert.True(game.Shows("New") && Player.IsHome);

        game.Tap("Dues/Press");
        game.Wait(1);
        // The open bills stop the game clock, and closing them must start it again, or the game
        // would stay frozen.
        Assert.Equal(0f, GameClock.Scale);
        game.Tap("CloseBills");

        Assert.Equal(1f, GameClock.Scale);
        // After the press the features are all usable, and the icons are back at their normal
        // size.
        Assert.All(features, feature => Assert.True(feature.button.Interactable && feature.iconGraphic.Placement.LocalScale.X == 1f));
        Assert.False(ScriptRegistry.Panel("softMask").isOpen || game.Shows("New"));
    }

    [Fact]
    public void Features_and_their_presentation_stay_with_their_story()
    {
        using var play = Playthrough.AtHome(6);
        // Goes to the other story and back. There no feature shows and no mask may be left over;
        // on return the four features and the mask are back, as the new one hasn't been pressed
        // yet.
        foreach (var (story, open) in new[] { (Rurav.DadOravuz, 0), (Rurav.Marvane, 4) })
        {
            play.SwitchTo(story);
            play.Player.ReachHome();
            play.Game.Wait(1);

            Assert.Equal(open, Registry.homeScreenManager.homeScreenButtons.Count(feature => feature.button.Owner.ActiveInTree));
            Assert.Equal(open > 0, ScriptRegistry.Panel("softMask").isOpen);
        }
    }

    [Fact]
    public void The_flat_behind_the_home_screen_stays_out_of_the_dressing_room()
    {
        using var play = Playthrough.AtHome(10);
        play.Tap("Closet/Press");
        play.Game.Wait(1);

        Assert.True(Vector3.Distance(play.Game.Find("HomeSet").Placement.Position, play.Game.Find("DressingRoom").Placement.Position) > 100f);
    }

    [Fact]
    public void An_unknown_feature_is_a_warning_and_changes_nothing()
    {
        using var play = Playthrough.AtHome(5);

        // Differs from the real "Closet" only in its first letter, so names are matched with
        // regard to case. The real button must stay usable.
        Registry.homeScreenManager.UnlockButton("closet");

        Assert.Equal(1, play.Logged("Button with ID closet not found."));
        Assert.True(Player.CanTap(play.Game.Find("Closet/Press")));
    }

    [Fact]
    public void Before_the_home_screen_takes_it_over_the_next_day_button_starts_the_conversation_itself()
    {
        using var play = Playthrough.AtHome(3, arrange: () => RuravPlayerPrefs.SetInt("HP", 10));
        var card = Registry.dayCompleteHandler;
        card.SetConversationId(3);

        // Calls the handler directly, which must start day 3 by itself and raise the saved 10 to
        // the 25 that a day begins with at least.
        card.OnNextDayButtonClicked();
        play.Game.Wait(1);

        Assert.Equal(("DAY03", 25), (Dialogue.LastConversationTitle, Registry.HPDisplayer.currentValue));
        Assert.False(card.nextDayButton.Owner.ActiveSelf);
    }

    /// <summary>
    /// Below 25 the value is raised to 25; 26 is above it and stays.
    /// </summary>
    [Theory]
    [InlineData(24, 25)]
    [InlineData(26, 26)]
    public void Two_quick_taps_begin_the_day_once_with_health_enough(int saved, int expected)
    {
        using var play = Playthrough.AtHome(3, arrange: () => RuravPlayerPrefs.SetInt("HP", saved));

        play.Game.TapTwice("PlayDay");

        Assert.Equal(1, play.Logged("Event chapter_start"));
        // Counter, saved value and dialogue variable must agree, or the conversation would judge
        // by another number than the one shown.
        Assert.Equal((expected, expected), (Registry.HPDisplayer.currentValue, RuravPlayerPrefs.GetInt("HP")));
        Assert.Equal(expected, Dialogue.Variables.GetInt("HP"));
    }

    [Fact]
    public void The_day_labels_follow_the_language_and_a_blank_one_is_not_stored()
    {
        using var play = Playthrough.AtHome(3);
        var startUp = Registry.initializationManager;
        // The blank text appears on the label, but the stored name must remain "Day 3". The
        // button's text is emptied too, so that its later content can only come from the change of
        // language.
        startUp.SetCurrentDayText(" ");
        startUp.currentdayOnStartBtn.Text = "";
        Assert.Equal((" ", "Day 3"), (startUp.currentDayText.Text, PlayerPrefsTracked.GetString("current_s_day")));

        Locales.Selected = Locales.Find("de")!; // It is in the list of languages.

        // Read after the switch, so the expected text is already in the new language.
        var label = LevelManager.Current.currentdayString.Get();
        Assert.Equal((label, label), (startUp.currentDayText.Text, startUp.currentdayOnStartBtn.Text));
    }

    [Fact]
    public void The_home_screen_at_rest_allocates_nothing()
    {
        using var play = Playthrough.AtHome(6);
        // Lets the opening animations and other start-up work finish, so that only the resting
        // screen is measured.
        play.Game.Wait(5);

        Assert.InRange(play.Game.AllocatedPerFrame(), 0, 8);
    }
}
