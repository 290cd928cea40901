/*
 * Runs cutscene and character components in small scenes and checks what can be seen of them:
 * poses, positions, which bodies are switched on and what is logged. Start stores the selected
 * body before the scene begins, since the components read it while starting up, and Named also
 * finds objects that are switched off. The tests then drive a component through its public methods
 * or simply let time pass. State such as the stored preferences, the dialogue variables and the
 * hero's instance is static, so a test sets up what it needs itself.
 */
using Engine.Animation;
using Engine.Conversations;
using Engine.Objects;
using Engine.Rendering;
using Engine.Testing;
using Game.Base.Saves;
using Game.Character;
using Game.Character.SetUp;
using Game.Cutscenes;
using Game.Cutscenes.Days;
using Simulation;
using SkiaSharp;

namespace Game.Tests.Cutscenes;

public sealed class SceneComponentTests
{
    /// <summary>
    /// Both bodies are in the scene, and the stored choice decides which one shows. The porch's
    /// trigger reaches from x = 2 to 4 and the hero's sphere adds 0.3 on either side, so he touches
    /// it between about 1.7 and 4.3 on his way along X.
    /// </summary>
    private const string Walker = """
        <object name="Choice"><CharacterSelectionHandler/></object>
        <object name="Walker" tag="Player">
          <PlayerCharacterController africanCharacter="#Dark" caucasianCharacter="#Pale" moveOnStart="true"/>
          <Body/><SphereCollider isTrigger="true" radius="0.3"/>
          <object name="Pale" from="art/people/hero_coat_pale_light"/>
          <object name="Dark" from="art/people/hero_coat_dark_light"/>
        </object>
        <object name="Porch" position="3 0 0">
          <BoxCollider isTrigger="true" size="2 2 2"/><DoorOpenTrigger doorTransform="#Leaf" openRoatation="0 80 0"/>
          <object name="Leaf"/>
        </object>
        """;

    [Fact]
    public void The_dog_trots_with_diagonal_legs_together_and_stands_straight_when_he_has_arrived()
    {
        using var game = Start("", """<object name="Dog" from="cast/dog-walking"/>""");
        var dog = game.Find("Dog").Placement;
        // The height of a leg's forward direction is the sine of its swing: 0 is straight down,
        // and 0.3 to 0.6 is about 17 to 37 degrees.
        float Swing(string leg) => dog.FindBelow(leg)!.Forward.Y;
        for (var frame = 0; frame < 10; frame++)
        {
            // Only the dog's position is changed, so the gait has to follow from the distance
            // covered, without any call to start it.
            dog.Position += new Vector3(0f, 0f, 0.014f);
            game.Step();
        }

        Assert.InRange(MathF.Abs(Swing("LegFrontLeft")), 0.3f, 0.6f);
        Assert.Equal(Swing("LegFrontLeft"), Swing("LegBackRight"), 0.001f);
        Assert.Equal(Swing("LegFrontLeft"), -Swing("LegFrontRight"), 0.001f);

        // With no more movement the legs must swing back to rest within a second.
        game.Wait(1);
        Assert.Equal(0f, Swing("LegFrontLeft"), 0.001f);
    }

    [Fact]
    public void Who_goes_up_and_down_turns_round_instead_of_starting_over()
    {
        using var game = Start("", """<object name="Nurse"><GoingBy way="0 0 4" seconds="4" returns="true"/></object>""");
        var nurse = game.Find("Nurse").Placement;
        var before = nurse.Position;
        for (var frame = 0; frame < 10 * 60; frame++)
        {
            game.Step();
            // One unit a second is about 0.017 a frame. A jump from the far end back to the start
            // would be 4 units and fail here, at whichever frame it came.
            Assert.InRange(Vector3.Distance(before, nurse.Position), 0f, 0.02f);
            before = nurse.Position;
        }

        // Ten seconds are 4 units out, 4 back and 2 out again, so the nurse is at z = 2 and faces
        // +Z once more.
        Assert.Equal(2f, nurse.Position.Z, 0.1f);
        Assert.Equal(1f, nurse.Forward.Z, 0.01f);
    }

    [Theory]
    [InlineData("AFRICAN", false, true)]
    [InlineData("CAUCASIAN", true, false)]
    [InlineData("", true, true)]
    public void A_day_shows_the_stored_body_and_without_one_changes_nothing(string stored, bool white, bool black)
    {
        using var game = Start(stored, """
            <object name="Day">
              <MainRuravCommonCutSceneEventHandler levelCamera="#Content" currentActiveDirector="#Content">
                <cutSceneBaseData whiteCharacters="#White" blackCharacters="#Black"/>
              </MainRuravCommonCutSceneEventHandler>
              <object name="Content"><TimelineDirector/><object name="White"/><object name="Black"/></object>
            </object>
            """);

        // The handler switches the content off as it starts, so the bodies are judged by their own
        // switch: ActiveInTree would be false for both in every case.
        Assert.Equal((false, white, black), (Named("Content").ActiveSelf, Named("White").ActiveSelf, Named("Black").ActiveSelf));
    }

    [Fact]
    public void A_thing_that_depends_on_an_answer_comes_and_goes_with_its_flag()
    {
        using var game = Start("", """<object name="Hat"><ShownIf flag="colander"/><object name="Colander"/></object>""");
        Assert.False(Named("Colander").ActiveSelf);

        // The component sits on the parent and switches the child, so it keeps running while the
        // child is hidden and can bring it back when the flag changes.
        foreach (var value in new[] { 1, 0 })
        {
            Dialogue.Variables.Set("colander", value);
            game.Step();
            Assert.Equal(value == 1, Named("Colander").ActiveSelf);
        }
    }

    [Theory]
    [InlineData("Gangster_Trans", true)]
    [InlineData("Jack_Trans", true)]
    [InlineData("Somebody_Else", false)]
    public void A_prison_day_finds_the_prisoners_bodies_under_either_name_and_switches_them_later(string holder, bool finds)
    {
        using var game = Start("AFRICAN", $"""
            <object name="Day">
              <PrisonRuravCommonCutSceneEventHandler levelCamera="#Content" currentActiveDirector="#Content"/>
              <object name="Content">
                <TimelineDirector/>
                <object name="Characters"><object name="{holder}"><object name="Gangster_Prisoner"><object name="character">
                  <object name="White"/><object name="Black"/>
                </object></object></object></object>
              </object>
            </object>
            """);
        var day = game.Find<PrisonRuravCommonCutSceneEventHandler>("Day");

        // Finding the bodies and switching them are two steps. After the first, White is still on;
        // GetMainCharacter, in spite of its name, is the call that turns off the body that was not
        // chosen.
        day.FindCharacterAndAssign();
        Assert.True(Named("White").ActiveSelf);
        day.cutSceneBaseData.GetMainCharacter();

        // Under an unknown holder name nothing is switched, so White stays on and an error is
        // logged. Black was on from the start and remains so in each case.
        Assert.Equal((!finds, true, finds), (Named("White").ActiveSelf, Named("Black").ActiveSelf, game.Errors is []));
    }

    [Fact]
    public void A_missions_end_plays_without_the_main_scene_and_stands_still_for_the_knock()
    {
        using var game = GameHarness.Start(WholeGame.Setup with { Scene = "green-door" });
        game.Wait(1);
        var end = game.Find<Day02EndCutSceneEventHandler>("GreenDoor");
        Assert.Equal((false, true), (Named("Finish").ActiveSelf, Named("Courier").ActiveInTree));

        // From here on the timeline must stand still while the drawing area is shown, with the
        // camera's view moved up to a quarter of the screen's height.
        end.SetDrawingAreaCameraRect();
        end.ShowDrawingArea();
        var time = end.playableDirector.Time;
        game.Wait(1);
        // No conversation is running in this scene, so asking for the next entry may only leave a
        // line in the log, and unloading the level must not raise an error.
        end.ShowNextDialogueEntry();
        end.UnloadLevel();

        // The check that time is above 0 gives the comparison its worth: a timeline that had never
        // run would also show the same time twice.
        Assert.Equal((true, time, 0.25f), (time > 0, end.playableDirector.Time, end.cutsceneCamera.Viewport.Y));
        Assert.Single(game.Log, line => line.Text == "No active conversation to continue.");
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_signal_fades_a_person_to_a_state()
    {
        using var game = Start("", "<object name='Pim' from='art/people/mrs_pim'><PlayAnimation animator='#'/></object>");

        game.Find<PlayAnimation>("Pim").PlayAnim("M_Wave");
        game.Wait(0.2);

        Assert.Equal("M_Wave", game.Find<Animator>("Pim").Current);
    }

    [Fact]
    public void A_relay_looks_for_its_handler_once_also_from_a_hidden_branch()
    {
        using var game = Start("", """
            <object name="Day">
              <CutSceneEventHandler levelCamera="#Content" currentActiveDirector="#Content"/>
              <object name="Content"><TimelineDirector/><object name="Inside"><SingalCallBack/></object></object>
            </object>
            <object name="Outside"><SingalCallBack/></object>
            """);
        var (inside, outside) = (Named("Inside").Require<SingalCallBack>(), Named("Outside").Require<SingalCallBack>());

        // Two signals reach a relay without a handler, yet the log below may hold just one message
        // about it.
        outside.PauseForInput();
        outside.AdvanceConversation();

        // Handler is read twice for the same reason: the search up the tree and its message must
        // not be repeated. Reading it also comes before the log is compared, which is why the line
        // for Inside is expected second.
        Assert.Equal((Named("Day"), Named("Day")), (inside.Handler!.Owner, inside.Handler!.Owner));
        Assert.Equal(
            [
                "[SingalCallBack] 'Outside' has no cutscene handler and none was found above it -- timeline signals are ignored.",
                "[SingalCallBack] 'Inside' had no cutscene handler assigned -- using the one on 'Day'.",
            ],
            game.Log.Select(line => line.Text).Where(text => text.StartsWith("[SingalCallBack]", StringComparison.Ordinal)));
    }

    [Fact]
    public void A_change_of_body_in_mid_run_swaps_the_model_and_keeps_the_stride()
    {
        using var game = Start("CAUCASIAN", Walker);
        var hero = PlayerCharacterController.instance!;
        hero.Run();
        // The hero has been moving since the scene began, so he is put back to 0 to make the
        // distance after one second measurable.
        hero.Placement.Position = Vector3.Zero;

        game.Find<CharacterSelectionHandler>("Choice").SelectBodyType(BodyType.AFRICAN);
        game.Wait(1);

        Assert.Equal((false, "root|M_Run"), (Named("Pale").ActiveSelf, game.Find<Animator>("Dark").Current));
        // Running covers 6 units a second, or 0.1 a frame, so the tolerance allows for one frame
        // more or less. A swap that stopped him would leave him short.
        Assert.Equal(6f, hero.Placement.Position.X, 0.11f);
    }

    [Fact]
    public void A_door_is_open_while_the_hero_passes()
    {
        using var game = Start("AFRICAN", Walker);
        var leaf = Named("Leaf").Placement;

        // After 3 seconds he is in the doorway and the leaf is fully open; 2.5 seconds later he
        // has left the trigger and it has closed again.
        game.Wait(3);
        Assert.Equal(80f, leaf.LocalEuler.Y, 0.1f);
        game.Wait(2.5);
        Assert.Equal(0f, leaf.LocalEuler.Y, 0.1f);
    }

    [Fact]
    public void Sent_to_a_place_the_hero_turns_and_walks_there_at_his_own_height()
    {
        using var game = Start("AFRICAN", Walker + "<object name='Goal' position='0 5 -4'/>");
        var hero = PlayerCharacterController.instance!;
        // He sets off by himself in this scene, so that walk is ended before he is placed and sent
        // elsewhere.
        hero.StopMoving(faceCamera: false);
        hero.Placement.Position = Vector3.Zero;

        hero.MoveToPosition(Named("Goal").Placement, out _, faceCamera: false);
        game.Wait(3.4);

        // The goal lies at y = 5, but he keeps y = 0 and takes on only its x and z. The comparison
        // is exact, so he must land on the spot and not just near it. He still faces 180 degrees,
        // the way he walked towards -Z.
        Assert.Equal((new Vector3(0f, 0f, -4f), "root|M_Walk normal"), (hero.Placement.Position, hero.animator!.Current));
        Assert.Equal(180f, hero.Placement.Euler.Y, 0.1f);
    }

    [Theory]
    [InlineData("<NameSign/>", HeroKeys.BabyName, "Jo")]
    [InlineData("<NameSign/>", HeroKeys.BabyName, "Maximiliane-Josephine")]
    [InlineData("<NameSign/>", HeroKeys.BabyName, "さくら")]
    [InlineData("""<NameSign isScratched="true"/>""", HeroKeys.HeroName, "Robin")]
    public void The_nurserys_wall_and_the_heros_bowl_have_their_whole_name_on_them(string component, string key, string name)
    {
        using var game = GameHarness.StartScene(
            $"""<scene><object name="Sign"><SpriteRenderer/>{component}</object></scene>""",
            WholeGame.Setup.Then(() => PlayerPrefsTracked.SetString(key, name)));

        using var sign = SKBitmap.FromImage(game.Find("Sign").Require<SpriteRenderer>().Sprite!.Image);
        // A column has ink if any pixel in it is not fully transparent.
        bool HasInk(int x) => Enumerable.Range(0, sign.Height).Any(y => sign.GetPixel(x, y).Alpha > 0);
        // The exact middle can fall into the gap between two letters, so a column 12 pixels
        // further on counts as well. Empty outer columns show that even the long name was fitted
        // in and not cut off.
        Assert.True(HasInk(sign.Width / 2) || HasInk((sign.Width / 2) + 12));
        Assert.False(HasInk(0) || HasInk(sign.Width - 1));
    }

    /// <summary>
    /// First throws if there is no such object, so a misspelt name fails at once.
    /// </summary>
    private static SceneObject Named(string name) => Finder.Named(name, inactive: true).First();

    private static GameHarness Start(string body, string objects) =>
        GameHarness.StartScene(
            $"<scene>{objects}</scene>", WholeGame.Setup.Then(() => PlayerPrefsTracked.SetString(HeroKeys.SelectedCharacter, body)));
}
