/*
 * Tests the hub where the player picks a story: card labels, card sizes, the detail panel,
 * replays, the flags kept for each story, Hindi text and the button on the home screen. Save
 * writes a story's day and completion straight into its own keys, and OpenHub starts at home on
 * day 2 of Marvane and waits until the cards can be tapped. Tests that change saves while the hub
 * is open must call Refresh before they look.
 */
using Engine.Conversations;
using Engine.Inputs;
using Engine.Objects;
using Engine.Text;
using Engine.Ui;
using Engine.Ui.Painting;
using Engine.Ui.Widgets;
using Game.Base.Saves;
using Game.Content.Hub;
using Game.DayPlay.Runner;
using Game.Shell;
using Game.Tests.Support;
using Rig.Stories;

namespace Game.Tests.Stories;

public sealed class HubTests
{
    private const string HubButton = "StoriesButton";

    [Fact]
    public void A_cards_button_says_where_the_player_stands()
    {
        using var play = OpenHub();
        (Rurav Story, int Day, bool Completed, string Label, bool CanBePressed)[] cases =
        [
            (Rurav.Marvane, 1, false, "START STORY", true),
            (Rurav.Marvane, 23, false, "CONTINUE • S2 - DAY 12", true),
            (Rurav.RoredeZuzuroVove, 1, false, "COMING SOON", false),
            (Rurav.Marvane, 1, true, "REPLAY", true),
            (Rurav.Marvane, 5, true, "CONTINUE • S1 - DAY 5", true),
            (Rurav.Marvane, 121, true, "REPLAY", true),
            (Rurav.RoredeZuzuroVove, 1, false, "START STORY", true),
            (Rurav.RizuVazud, 1, false, "PLAY", true),
            (Rurav.RizuVazud, 3, false, "NEW DAYS SOON", false),
            (Rurav.LoveRurav, 4, true, "REPLAY", true),
            (Rurav.LoveRurav, 2, true, "CONTINUE • S1 - DAY 2", true),
        ];
        foreach (var row in cases)
        {
            Save(row.Story, row.Day, row.Completed);
            ScriptRegistry.Current.ruravSelection.ruravSelectionHomeScreenV2.Refresh();
            play.Game.Step();

            var card = play.Game.Find<LifeChapterCard>($"Card {row.Story}");
            // Copying the row with what the card really shows lets one comparison cover both
            // values, and a failure prints the story and day too.
            var shown = row with { Label = card.buttonText!.Text, CanBePressed = card.button!.Interactable }; // Every template has both.
            Assert.Equal(row, shown);
        }
    }

    [Fact]
    public void Without_a_card_of_fixed_proportions_side_cards_are_as_high_as_their_pictures()
    {
        using var play = OpenHub();
        var list = ScriptRegistry.Current.ruravSelection.ruravSelectionHomeScreenV2;

        // Takes away the template with fixed proportions, so the cards built by Refresh must get
        // their height from the picture.
        list.sideCardOpenPrefab = null;
        list.Refresh();
        play.Game.Wait(0.5);
        play.Game.Screenshot("compact-cards");

        var art = play.Game.Find<Picture>($"Card {Rurav.RizuVazud}/Art");
        var size = art.Sprite!.Size; // The card has set it.
        // The picture keeps its proportions: box width times picture height over picture width.
        // The slice scale must follow the same shrinking, and the card may not stick out of its
        // parent.
        Assert.Equal(art.Rect.Box.Width * size.Y / size.X, art.Rect.Box.Height, tolerance: 1);
        Assert.Equal(size.X / art.Rect.Box.Width, art.SlicePixelsPerUnit, tolerance: 0.01f);
        Assert.InRange(art.Rect.Box.Height, 1, art.Placement.Parent!.Owner.Require<UiRect>().Box.Height);
        Assert.Empty(play.Game.Errors);
    }

    [Theory]
    [InlineData(Rurav.RizuVazud, 1, false, "Play", 0f)]
    [InlineData(Rurav.DadOravuz, 2, false, "Resume", 0.4f)]
    [InlineData(Rurav.DadOravuz, 5, false, "MoreDays", 1f)]
    [InlineData(Rurav.LoveRurav, 4, true, "PlayAgain", 1f)]
    [InlineData(Rurav.LoveRurav, 5, true, "Resume", 1.25f)]
    public void The_detail_panel_offers_one_way_on(Rurav story, int day, bool completed, string offer, float progress)
    {
        using var play = OpenHub(() => Save(story, day, completed));

        HubCommands.PressCard(play.Game, story, "About");

        var panel = play.Game.Find<RuravDetailV2>("StoryDetail");
        Assert.Equal(["Close", offer], panel.Owner.AllInChildren<Button>().Select(button => button.Name));
        // A hidden bar counts as 0, whatever fill its image still carries.
        Assert.Equal(progress, panel.fillBarObj.ActiveSelf ? panel.progressImage.FillAmount : 0f, 0.001f);
    }

    [Fact]
    public void A_replay_lowers_the_day_only_when_it_is_confirmed()
    {
        using var play = OpenHub(() => Save(Rurav.LoveRurav, 4, completed: true));

        HubCommands.PressCard(play.Game, Rurav.LoveRurav);
        play.AwaitTappable("ContinueStory");
        // The panel already offers day 1, but nothing may be saved before the player accepts.
        Assert.Equal("Day 1", play.Game.Find<Label>("StoryInfo/Panel/Body/Next/Day").Text);
        play.Game.Wait(2);
        // Killing the game between offer and consent must leave Marvane selected and LoveRurav at
        // day 4.
        play.Game.Restart(kill: true);
        play.Player.ReachHome();
        Assert.Equal((Rurav.Marvane, 4), (RuravPlayerPrefs.SelectedRurav, Rurav.LoveRurav.SavedDay()));

        // A newer version, from which the save may come, can have stories that this one lacks.
        PlayerPrefsTracked.SetString("LAST_CHOSEN_RURAV", "ALaterStory");
        play.Tap(HubButton);
        HubCommands.PickStory(play.Game, Rurav.LoveRurav);
        play.Game.Key(Key.Escape);
        play.Player.ReachHome();
        // Now the replay was confirmed, so the day is 1 and the story is selected. Its completion
        // stays, and so does Marvane's day.
        Assert.Equal((Rurav.LoveRurav, 1), (RuravPlayerPrefs.SelectedRurav, LevelManager.Current.CurrentDay()));
        Assert.Equal(2, Rurav.Marvane.SavedDay());
        Assert.True(LevelManager.IsRuravFinished(Rurav.LoveRurav));
        Assert.Empty(play.Game.Errors);
    }

    [Fact]
    public void Flags_outlast_a_kill_stay_in_their_story_and_follow_the_last_run_of_their_day()
    {
        using var play = Playthrough.AtHome(1, Rurav.LoveRurav);
        FinishDay(setsFlag: true);
        play.Game.Wait(2);
        play.Game.Restart(kill: true);
        // A flag set during day 1 counts from the start of day 2. It must not show at the start of
        // day 1, nor in another story.
        Assert.Equal(1, FlagOf(Rurav.LoveRurav, 2));
        Assert.Equal(0, FlagOf(Rurav.Marvane, 2));
        Assert.Equal(0, FlagOf(Rurav.LoveRurav, 1));

        // Playing day 1 again without setting the flag must replace what the first run left for
        // day 2.
        play.Player.JumpToDay(1);
        FinishDay(setsFlag: false);
        Assert.Equal(0, FlagOf(Rurav.LoveRurav, 2));

        void FinishDay(bool setsFlag)
        {
            play.Player.PlayToCard();
            if (setsFlag)
            {
                Dialogue.Variables.Set("kept_a_stroke", 1);
            }

            play.Player.GoToNextDay();
        }

        int FlagOf(Rurav story, int day)
        {
            play.Player.ReachHome();
            // Begin puts the variables in the state in which that day of that story starts, so the
            // value read next is the saved one and not a leftover of the last play.
            ScriptRegistry.Current.storyFlags.Begin(story, day);
            return Dialogue.Variables.GetInt("kept_a_stroke");
        }
    }

    [Theory]
    [InlineData("\u0915\u093F", "\u093F\u0915")]
    [InlineData("\u0915\u094D\u0937\u093F", "\u093F\u0915\u094D\u0937")]
    [InlineData("\u0915\u093C\u093F", "\u093F\u0915\u093C")]
    [InlineData("\u093F\u0915 a\u093F", "\u093F\u0915 a\u093F")]
    [InlineData("\u093C\u094D\u0937\u093F", "\u093C\u094D\u093F\u0937")]
    public void The_short_i_moves_before_its_cluster(string logical, string shown) =>
        Assert.Equal(shown, LifeChapterText.HindiForDisplay(logical));

    [Fact]
    public void The_home_screens_button_is_made_as_soon_as_there_is_a_place_for_it()
    {
        using var play = Playthrough.AtHome(2);
        var (stories, place) = (ScriptRegistry.Current.ruravSelection, play.Game.Find("HeaderBtn-----"));
        Things.Destroy(play.Game.Find(HubButton));
        place.Name = "Elsewhere";
        // The frame lets the removal of the button take effect before the check looks for it.
        play.Game.Step();

        stories.CheckForButtonShow(2);
        Assert.Equal(1, play.Logged("'HeaderBtn-----' not found -- rurav button not spawned yet."));

        place.Name = "HeaderBtn-----";
        stories.CheckForButtonShow(2);
        // The second call must find the button already there, or the place would have two
        // children.
        stories.CheckForButtonShow(2);
        Assert.Single(place.Placement.Children);
        play.Tap(HubButton);
        play.AwaitTappable("Card Marvane/Go");
    }

    private static void Save(Rurav story, int day, bool completed)
    {
        // The key is made for the given story, so a save can be prepared without selecting that
        // story.
        PlayerPrefsTracked.SetInt(RuravPlayerPrefs.GetRuravSpecificKey(SaveKey.CurrentDay, story), day);
        PlayerPrefsTracked.SetInt(RuravPlayerPrefs.GetRuravSpecificKey(SaveKey.RuravCompleted, story), completed ? 1 : 0);
    }

    private static Playthrough OpenHub(Action? arrange = null)
    {
        var play = Playthrough.AtHome(2, arrange: arrange);
        play.Tap(HubButton);
        play.AwaitTappable("Card Marvane/Go");
        return play;
    }
}
