/*
 * Checks the points where a day's script and scene markup reach into the game: scene events, Lua
 * functions, name fields, the plain closing card and calls restored from a day file. Tests that
 * need a real day use a Playthrough; the others put a few objects on an otherwise empty Stage and
 * find them by name. Results are read both where the player sees them and where they are stored,
 * since the two could drift apart.
 */
using Engine.Conversations;
using Engine.Documents;
using Engine.Languages;
using Engine.Objects;
using Engine.Testing;
using Engine.Text;
using Engine.Ui;
using Engine.Ui.Widgets;
using Game.Base.Saves;
using Game.Base.Sound;
using Game.Character;
using Game.DayPlay.Hooks;
using Game.DayPlay.Import;
using Game.DayPlay.Runner;
using Game.Shell;
using Game.Tests.Support;
using Simulation;

namespace Game.Tests.Days;

public sealed class HookTests
{
    /// <summary>
    /// With a price of 5, a balance of 9 leaves 4 and a balance of 5 leaves 0. A balance of 3 is
    /// too small and stays 3: nothing is taken in part and it never goes below zero.
    /// </summary>
    [Theory]
    [InlineData(0, 9, 9)]
    [InlineData(5, 3, 3)]
    [InlineData(5, 9, 4)]
    [InlineData(5, 5, 0)]
    public void A_scene_event_takes_gems_only_when_there_are_enough(int price, int balance, int left)
    {
        using var play = Playthrough.AtHome(1, arrange: () => PlayerPrefsTracked.SetInt("PlayerDiamond", balance));

        LevelManager.Current.sceneEvents.ByeBike(price);

        Assert.Equal(
            (left, left), (ScriptRegistry.Current.diamondCurrencyDisplayer.currentValue, PlayerPrefsTracked.GetInt("PlayerDiamond")));
    }

    [Fact]
    public void The_timeline_functions_exist_only_while_their_component_is_on()
    {
        using var game = Stage("""<object name="Bindings"><LuaBindingsSingals/></object>""");
        string[] names = ["Unpause", "Pause", "PlayClip", "DayEnd"];

        // The second true shows that the functions come back after they have been removed, not
        // only that they are there at first.
        foreach (var on in new[] { true, false, true })
        {
            game.Find<LuaBindingsSingals>("Bindings").On = on;
            Assert.All(names, name => Assert.Equal(on, Lua.IsRegistered(name)));
        }
    }

    /// <summary>
    /// The name for 2.5 carries its own style tag, which must come through into the finished text
    /// unchanged.
    /// </summary>
    [Theory]
    [InlineData("2.5", "en", "<style=\"actor\">Rico</style>")]
    [InlineData("3", "zh-Hans", "夏洛克")]
    [InlineData("3", "fil-PH", "Sherlock")]
    [InlineData("3.5", "en", "Biscuit")]
    [InlineData("0.4", "ru", "Бискит")]
    public void The_dog_is_called_what_the_script_chose_in_the_players_language(string id, string language, string name)
    {
        using var game = Stage("");
        var locale = Assert.IsType<Locale>(Locales.Find(language));

        // This stage fetches no fonts; a language that asks for no letters counts as readable.
        locale.Name = language;
        locale.Telltale = "";
        Locales.Selected = locale;

        Lua.Run($"SetDogName({id})");

        // The placeholder stands twice in the text, so replacing only the first one would fail.
        Assert.Equal($"{name}, {name}!", DogNameManager.Resolve("<DOGNAME>, <DOGNAME>!"));
    }

    /// <summary>
    /// Two characters are required. "A" is too short and locks the button, "Ann" is stored as
    /// typed, and an empty field may be confirmed because "Jimmy" takes its place.
    /// </summary>
    [Theory]
    [InlineData("A", false, null)]
    [InlineData("Ann", true, "Ann")]
    [InlineData("", true, "Jimmy")]
    public void A_name_field_confirms_a_long_enough_name_or_its_default(string typed, bool confirms, string? stored)
    {
        using var game = Stage("""
            <object name="Screen"><Canvas/>
              <InputFieldSetDialogueVariable inputField="#Field" button="#Confirm" variableName="NAME_BABY" requiredCharacterCount="2"/>
              <object name="Field" from="ui/kit/text-input"/>
              <object name="Confirm" from="ui/kit/button"/>
            </object>
            """);
        var (field, button) = (game.Find<TextInput>("Field"), game.Find<Button>("Confirm"));

        // A valid text goes in first, so that each case is a real change, the empty one included,
        // and "A" has to lock a button that was already open.
        field.Text = "first";
        field.Text = typed;

        Assert.Equal(confirms, button.Interactable);
        if (confirms)
        {
            button.Click.Invoke();
            Assert.Equal((stored, stored), (Dialogue.Variables.GetText("NAME_BABY"), PlayerPrefsTracked.GetString(HeroKeys.BabyName)));
        }
    }

    [Fact]
    public void The_plain_closing_card_shows_the_cash_after_its_pause()
    {
        using var game = Stage("""
            <object name="Screen"><Canvas/>
              <DayEndHandler startOnPlay="true" currentCashText="#Cash" cashTextPrefix="$" cashTextSufffix=" left" elipsis="#Dots" continueButtonCanvasGroup="#Go"/>
              <object name="Cash"><RichLabel/></object>
              <object name="Dots"><UiRect/></object>
              <object name="Go"><OpacityGroup/></object>
            </object>
            """);
        // The fraction is cut off, not rounded: 41.9 is shown as $41.
        Dialogue.Variables.Set("CASH", 41.9);

        // The two checks, at 2.8 and 3.2 seconds, close in on the pause: before it ends neither
        // cash nor button may show, and after it both must, with the dots gone.
        game.Wait(2.8);
        Assert.Equal((0f, ""), (game.Find<OpacityGroup>("Go").Opacity, game.Find<Label>("Cash").Text));
        game.Wait(0.4);

        Assert.Equal((1f, "$41 left"), (game.Find<OpacityGroup>("Go").Opacity, game.Find<Label>("Cash").Text));
        Assert.Null(Finder.FindActive("Dots"));
    }

    [Fact]
    public void A_day_file_changes_the_music_by_name_and_may_still_make_a_call_that_does_nothing()
    {
        using var play = Playthrough.AtHome(1);
        var calls = new BoundEvent();

        DialogueHelper.RestorePersistentCalls(calls, [Call("SetconvertionID", "3", ""), Call("PlayMusic", "5", "battle")]);
        calls.Invoke();
        // This second list is restored but not invoked, so the clip must still be "battle". An
        // unknown piece of music must get through the restoring without an error or a skipped
        // call.
        DialogueHelper.RestorePersistentCalls(calls, [Call("PlayMusic", "5", "no-such-piece")]);

        Assert.EndsWith("battle", SoundManager.Instance?.musicSource.Clip?.Name);
        Assert.Empty(play.Game.Errors);
        Assert.Equal(0, play.Logged("was skipped"));

        static ExportedPersistentCall Call(string method, string mode, string text) => new()
        {
            targetType = "SceneEvents_SO", targetName = "SceneEvents", methodName = method, argumentMode = mode, argumentString = text,
        };
    }

    private static GameHarness Stage(string objects) => GameHarness.StartScene($"<scene>{objects}</scene>", WholeGame.Setup);
}
