/*
 * Tests the first-start set-up, in which the player picks a hero by swipe or click, confirms,
 * types a name and starts day 1, and also the switch that changes the hero later. Most tests begin
 * at the hero choice through the helper at the end, then read the selected body type, the
 * preferences or the log. The pauses matter: the turntable and the step to the name take time, and
 * input during them is treated differently.
 */
using Engine.Animation;
using Engine.Inputs;
using Engine.Loading;
using Engine.Objects;
using Engine.Storage;
using Engine.Ui;
using Game.Base.Back;
using Game.Character;
using Game.Character.SetUp;
using Game.Tests.Support;

namespace Game.Tests.Character;

public sealed class HeroSetUpTests
{
    [Fact]
    public void Each_accepted_swipe_turns_the_table_by_half_and_changes_the_hero_once()
    {
        using var play = AtSetUp();
        (BodyType, int, bool) After(params float[] swipes)
        {
            // The swipes follow one another without a pause, so the second of a pair falls into
            // the turn that the first began. The wait comes only after the last.
            Array.ForEach(swipes, way => play.Game.Drag(new Vector2(225, 600), new Vector2(225 + way, 600), seconds: 0.1));
            play.Game.Wait(0.6);
            // The remainder makes a full turn of 360 equal to 0.
            var turn = (int)MathF.Round(play.Game.Find("Turntable").Placement.LocalEuler.Y) % 360;
            return (CharacterSelectionHandler.SelectedBodyType, turn, play.Game.Find<Animator>("African").GetFlag("crossHands"));
        }

        // A swipe of 45 is too short to count. Of two quick swipes of 80 only one is accepted,
        // otherwise the table would be back at 0. A swipe to the left turns it as well, and after
        // Confirm a swipe changes nothing.
        Assert.Equal((BodyType.CAUCASIAN, 0, false), After(45));
        Assert.Equal((BodyType.AFRICAN, 180, true), After(80, 80));
        Assert.Equal((BodyType.CAUCASIAN, 0, false), After(80));
        Assert.Equal((BodyType.AFRICAN, 180, true), After(-80));
        play.Game.TapText("Confirm");
        Assert.Equal((BodyType.AFRICAN, 180, true), After(80));
    }

    /// <summary>
    /// An empty name, blanks alone and the field's own prompt all give Jack; other names lose the
    /// blanks around them.
    /// </summary>
    [Theory]
    [InlineData("", "Jack")]
    [InlineData("   ", "Jack")]
    [InlineData("Enter Name", "Jack")]
    [InlineData(" Zoë ", "Zoë")]
    public void The_typed_name_is_kept_and_the_set_up_never_shows_again(string typed, string name)
    {
        using var play = AtSetUp();
        play.Game.TapText("Confirm");
        play.Game.Wait(0.6);
        play.Game.Type(typed);

        play.Game.TapText("Start day 1");
        play.Game.Step(3);
        // The kill comes three frames after the start, so name and hero must be stored by then.
        play.Game.Restart(kill: true);
        play.Game.StepUntil(() => play.Logged("boot complete in") > 0);

        Assert.Equal((name, "CAUCASIAN"), (Preferences.GetString("NAME_CHARACTER"), Preferences.GetString(HeroKeys.SelectedCharacter)));
        // The log reaches back over the restart, so a count of one means that the choice was not
        // shown a second time.
        Assert.Equal(1, play.Logged("char_selection_start"));
    }

    [Fact]
    public void Enter_after_the_name_starts_the_first_day()
    {
        using var play = AtSetUp();
        play.Game.TapText("Confirm");
        play.Game.Wait(0.6);
        play.Game.Type("Zoë");
        // Enter takes the place of the tap on the start button, which this test never touches.
        play.Game.Key(Key.Enter);
        play.Game.StepUntil(() => play.Logged("boot complete in") > 0);

        Assert.Equal("Zoë", Preferences.GetString("NAME_CHARACTER"));
    }

    [Fact]
    public void The_first_click_on_the_hero_who_is_chosen_already_leaves_him_chosen()
    {
        using var play = AtSetUp();
        var chosen = Finder.All<ChangeCharacterButton>().Single(button => button.isSelected);

        play.Game.TapAt(chosen.Owner.Require<UiRect>().ScreenRect.Centre);
        Assert.True(chosen.isSelected);

        play.Game.TapAt(chosen.Owner.Require<UiRect>().ScreenRect.Centre);
        // Only the second click takes the mark off the button, and even then the selected body
        // type stays.
        Assert.Equal((false, chosen.bodyType), (chosen.isSelected, CharacterSelectionHandler.SelectedBodyType));
    }

    [Fact]
    public void The_stage_of_the_set_up_can_be_cleared()
    {
        using var play = AtSetUp();
        // Looked up while he is still visible, to be checked after the hiding.
        var hero = play.Game.Find("African");

        Finder.First<CharacterSelectionHandler>()?.GetCharacterSelection()?.HideSelectionCharacters();

        Assert.False(hero.ActiveInTree);
    }

    [Fact]
    public void Escape_leads_back_from_the_name_and_leaves_nothing_on_the_back_stack()
    {
        using var play = AtSetUp();
        play.Game.TapText("Confirm");
        // A short wait, after which a single Escape is enough; after a full second the caret is in
        // the field and two are needed.
        play.Game.Wait(0.3);
        play.Game.Key(Key.Escape);
        play.Game.Wait(1);
        Assert.Equal((true, false), (play.Game.Shows("Choose your hero"), play.Game.Shows("And your name?")));

        // While the caret is in the field, the first Escape is the field's.
        play.Game.TapText("Confirm");
        play.Game.Wait(1);
        play.Game.Key(Key.Escape);
        play.Game.Key(Key.Escape);
        play.Game.Wait(1);
        Assert.Equal((true, false), (play.Game.Shows("Choose your hero"), play.Game.Shows("And your name?")));

        play.Game.TapText("Confirm");
        play.Game.Wait(0.3);
        play.Game.TapText("Start day 1");
        // Completes the set-up a second time right after the tap. The finish must still be
        // reported once, and the back stack must be empty.
        play.Game.Find<CharacterSelectionHandler>("Screen(Clone)").CompleteCharacterSelection();
        Assert.Equal(0, BackButtonManager.Instance?.OpenCount);
        Assert.Equal(1, play.Logged("char_selection_finish"));
    }

    [Fact]
    public void The_switch_changes_every_hero_of_the_running_game()
    {
        using var play = Playthrough.AtHome(day: 1);
        var heroes = Finder.All<CharacterEnabler>().ToList();
        var template = Assets.Require<SceneObject>("ui/hero-switch");
        // The screen is cloned by hand under the game's canvas, and opens with the present hero's
        // side showing.
        var screen = Things.Clone(template, play.Game.Find("GAME_CANVAS").Placement).Require<CharacterSwitchUI>();
        Assert.True(screen.BlackUI.ActiveSelf);

        screen.WhiteBtn.Click.Invoke();
        play.Game.Step();

        Assert.Equal(
            (BodyType.CAUCASIAN, true, false),
            (CharacterSelectionHandler.SelectedBodyType, screen.WhiteUI.ActiveSelf, screen.BlackUI.ActiveSelf));
        // A check of all members passes on an empty list, so the list is first shown to have some.
        Assert.NotEmpty(heroes);
        Assert.All(heroes, hero => Assert.True(hero.caucasian.Alive()?.ActiveSelf));
    }

    private static Playthrough AtSetUp()
    {
        var play = Playthrough.Fresh();
        play.Game.StepUntil(() => play.Game.Shows("Choose your hero"));
        // Gives the screen half a second after its title appears, before a test sends input.
        play.Game.Wait(0.5);
        return play;
    }
}
