/*
 * Plays the delivery missions and the stacking yard, by steered input or by calling their triggers
 * directly, and checks orders, crashes, pay, pausing and what is left behind. In loads a scene
 * from home on day 7 and waits until it can be played; Finish then rides to the way out, carefully
 * or not. Loader, Course, Agent and Cash look up the running game at each use, so after a retry
 * they give the new mission and not the old one. The last test needs no mission and checks the
 * daylight by itself.
 */
using Engine.Collisions;
using Engine.Inputs;
using Engine.Objects;
using Game.Character;
using Game.Cutscenes;
using Game.Cutscenes.Daylight;
using Game.DayPlay.Stats;
using Game.Minigames.Missions;
using Game.Minigames.Missions.Parcels;
using Game.Minigames.Missions.Road;
using Game.Minigames.Missions.Yard;
using Game.Shell;
using Game.Shell.Restart;
using Game.Tests.Support;
using Rig.Missions;
using Rig.Playing;

namespace Game.Tests.Minigames;

public sealed class MissionTests
{
    private static DeliveryMinigameLoader Loader => ScriptRegistry.Current.deliveryMinigameLoader;

    /// <summary>
    /// Throws when no mission is running, so a test that asks too early or too late fails with that
    /// reason instead of a null reference.
    /// </summary>
    private static MissionCourse Course => Courier.Course ?? throw new InvalidOperationException("No mission is running.");

    private static DeliveryAgent Agent => Course.courier.Owner.Require<DeliveryAgent>();

    private static int Cash => ScriptRegistry.Current.textGameController.GetVariableUIElement(StatId.Cash)!.currentValue;

    [Theory]
    [InlineData("DeliveryDay_Replay")]
    [InlineData("DeliveryDay_Replay_1")]
    [InlineData("DeliveryDay_Replay_2")]
    [InlineData("Day04DrivingGame")]
    public void Care_meets_every_order_within_the_minute_and_holding_on_does_not_go_unpunished(string scene)
    {
        using var play = In(scene);
        var began = play.Game.Loop.Elapsed;
        Finish(play, isCareful: true);
        // Measured in the game's own time, so the speed of the machine does not count.
        Assert.InRange(play.Game.Loop.Elapsed - began, 20, 65);
        Assert.All(Course.Drops, drop => Assert.True(drop.IsSatisfied));

        Loader.Retry();
        // The old course has its courier near the end of the path, so a completion below 0.1
        // together with a live tween marks the new one.
        play.Game.StepUntil(() => Courier.Course is { courier.pathCompletion: < 0.1f, courier.movementTween: not null });
        play.Game.Wait(1);
        Finish(play, isCareful: false);
        // Either a crash or an unmet order is punishment enough here, as the scenes differ in what
        // they put in the way.
        Assert.True(Agent.Crashes > 0 || Course.Drops.Any(drop => !drop.IsSatisfied));
        Assert.Empty(play.Game.Errors);
    }

    /// <summary>
    /// The drop wants 3: of 5 carried 2 are left, while 1 falls short and is taken all the same.
    /// The pay of 10 comes in each case, even for empty hands.
    /// </summary>
    [Theory]
    [InlineData(5, 2, true)]
    [InlineData(1, 0, false)]
    [InlineData(0, 0, false)]
    public void A_drop_takes_what_it_wants_from_the_top_and_pays_once(int carried, int left, bool isSatisfied)
    {
        using var play = In("DeliveryDay_Replay");
        var (drop, cash) = (Course.Drops[0], Cash);
        Agent.currentItems = carried;
        // The count and the visible boxes are kept apart in the agent, so both have to be set for
        // the load to be consistent.
        Agent.GetDeliveryBoxes.Take(carried).ToList().ForEach(slot => Agent.SetBoxVisual(slot, BoxVisual.Box));

        Agent.OnEnter(drop.Owner.Require<Collider>());
        // Enters the same drop again: it may neither take more boxes nor pay another 10.
        Agent.OnEnter(drop.Owner.Require<Collider>());

        Assert.Equal((left, isSatisfied, cash + 10), (Agent.currentItems, drop.winCondition!.ActiveSelf, Cash));
        // Counts boxes from the first slot up to the first gap. With 5 carried and 2 left, the
        // first two slots must still show a box, so the boxes were taken from the far end.
        Assert.Equal(left, Agent.GetDeliveryBoxes.TakeWhile(slot => slot.currentVisual == BoxVisual.Box).Count());
    }

    [Fact]
    public void A_crash_ignores_presses_and_second_hits_and_sets_the_courier_back_a_twentieth()
    {
        using var play = In("DeliveryDay_Replay_1");
        Cyclist.Hold(play.Game, down: true);
        // Rides far enough along the path for there to be a twentieth to lose.
        play.Game.Wait(4);
        Agent.KillPlayer();
        play.Game.Wait(0.5);
        // Read while the courier is down and before he is set back, so the loss can be measured
        // from here. The second hit and the press that follow must not change it.
        var lying = Course.courier.pathCompletion;
        Agent.KillPlayer();
        Course.courier.OnMovementButtonDown();
        play.Game.Wait(2);

        Assert.Equal(1, Agent.Crashes);
        Assert.Equal(lying - 0.05f, Course.courier.pathCompletion, 0.001f);
    }

    /// <summary>
    /// Stricter than the careless ride in the test of care: in these two scenes it must cost both
    /// an order and a crash.
    /// </summary>
    [Theory]
    [InlineData("DeliveryDay_Replay")]
    [InlineData("DeliveryDay_Replay_1")]
    public void Who_never_brakes_for_people_or_barrels_arrives_short_and_is_told_of_the_crashes(string scene)
    {
        using var play = In(scene);
        Finish(play, isCareful: false);

        Assert.Contains(Course.Drops, drop => !drop.IsSatisfied);
        Assert.True(Agent.Crashes > 0);
    }

    [Fact]
    public void A_scene_with_whole_heroes_shows_the_one_of_the_body_type_and_leaves_the_records_alone()
    {
        using var play = In("DeliveryDay_Replay");
        var courier = Course.courier;
        // The record's animator is remembered first, to show later that choosing a hero did not
        // overwrite it.
        var (pale, dark, record) = (new SceneObject("Pale"), new SceneObject("Dark"), courier.currentPlayerModel.animator);
        courier.usingNewMinigamePrefab = true;
        courier.minigamePrefab_White = pale;
        courier.minigamePrefab_Black = dark;

        foreach (var (body, shown) in new[] { (BodyType.AFRICAN, dark), (BodyType.CAUCASIAN, pale) })
        {
            courier.SetPlayerModel(body);
            // Single fails if both heroes are shown as well as if neither is, so the switch from
            // dark to pale must also hide the dark one.
            Assert.Same(shown, Assert.Single([pale, dark], hero => hero.ActiveSelf));
            Assert.Same(record, courier.currentPlayerModel.animator);
        }
    }

    [Fact]
    public void A_clumsy_newcomer_clears_the_yard_on_most_first_tries_but_not_on_all()
    {
        using var play = In("StackingYard");
        var wins = 0;
        for (var seed = 0; seed < 20; seed++)
        {
            // Looked up for each seed, as Retry destroys the yard and loads another.
            var yard = Finder.First<YardShift>()!;
            wins += new ClumsyCarrier(play.Game, yard, seed).Clears() ? 1 : 0;
            Loader.Retry();
            // Waits for the old yard to be gone and not merely for the button, or the next round
            // could find the yard that was just played.
            play.Game.StepUntil(() => yard.IsDestroyed && Loader.moveButton.IsLive);
            play.Game.Wait(1);
        }

        // From 13 to 19 wins out of 20: fewer would make the yard too hard for a newcomer, and 20
        // would mean that he cannot lose.
        Assert.InRange(wins, 13, 19);
    }

    [Fact]
    public void The_yard_stacks_one_kind_up_to_one_over_its_capacity_and_the_hatch_takes_the_top_first()
    {
        using var play = In("StackingYard");
        var yard = Finder.First<YardShift>()!;
        var items = yard.litter.Children.ToLookup(item => item.Owner.Tag, item => item.Owner.Require<Collider>());
        var pizzas = items[MissionTags.Pizza].ToList();

        yard.stack.OnEnter(pizzas[0]);
        // The first pizza has settled the kind, so this piece must be refused and leave no gap in
        // the stack.
        yard.stack.OnEnter(items[MissionTags.Trash].First());
        pizzas[1..].ForEach(yard.stack.OnEnter);
        // All the other pizzas were offered, yet the stack ends at three, in the order in which
        // they came.
        Assert.Equal(pizzas[..3].Select(pizza => pizza.Placement), yard.stack.stackedObjectsParentTransform.Children);

        yard.walker.Placement.Position = yard.hatch.Placement.Position;
        play.Game.StepUntil(() => yard.hatch.Received == 1);
        // The third pizza, the last one stacked, is the one handed over; the lower two keep their
        // places.
        Assert.Equal(pizzas[..2].Select(pizza => pizza.Placement), yard.stack.stackedObjectsParentTransform.Children);

        // Uses a pizza that the stack had refused, to check by itself that an item is switched off
        // once it has shrunk.
        yard.hatch.ScaleAndDisable(pizzas[4].Owner);
        play.Game.Wait(1.1);
        Assert.False(pizzas[4].Owner.ActiveSelf);
    }

    [Fact]
    public void Courier_and_traffic_stand_under_a_dialog()
    {
        using var play = In("DeliveryDay_Replay_2");
        play.Game.Wait(3);
        Course.courier.OnMovementButtonDown();
        play.Game.Key(Key.Escape);
        // Leaves time for the dialog to open and movement to stop before the positions are noted.
        // They are compared exactly two seconds later, so even a slow drift fails.
        play.Game.Wait(0.5);
        var car = CutSceneManager.instance!.npcTransform.Children[0];
        var before = (Course.courier.pathCompletion, car.Position);
        play.Game.Wait(2);

        Assert.Equal(before, (Course.courier.pathCompletion, car.Position));
    }

    [Fact]
    public void Double_taps_start_one_mission_and_pay_once()
    {
        using var play = Playthrough.AtHome(7);
        var cash = Cash;
        Loader.LoadDeliveryMinigameScene();
        Loader.LoadDeliveryMinigameScene();
        play.Game.StepUntil(() => Loader.moveButton.IsLive);
        var end = Finder.First<EndDeliveryMissionTrigger>()!;
        end.EndLevel();
        end.EndLevel();
        play.Player.ReachHome();

        // One pay of 120 and one step of the level index, although both the load and the end were
        // asked for twice.
        Assert.Equal((cash + 120, 1), (Cash, Loader.currentLevelIndex));
        Assert.Empty(play.Game.Errors);
    }

    /// <summary>
    /// Leaves soon after the load was requested, at 0.1 and 0.33 seconds, and again after 6. The
    /// restart is tried at the last of these moments.
    /// </summary>
    [Theory]
    [InlineData(0.1, false)]
    [InlineData(0.33, false)]
    [InlineData(6, false)]
    [InlineData(6, true)]
    public void Another_day_or_a_restart_leaves_nothing_of_a_mission(double seconds, bool restarts)
    {
        using var play = Playthrough.AtHome(7);
        Loader.LoadDeliveryMinigameScene();
        play.Game.Wait(seconds);
        if (restarts)
        {
            GameRestart.Reload(GameRestart.MainScene);
            play.Game.Wait(1);
        }
        else
        {
            play.Player.JumpToDay(6);
        }

        play.Player.ReachHome();
        // Waits on at home, so that a load or a shopper that turns up late is still caught by the
        // checks below.
        play.Game.Wait(4);
        Assert.Null(Scenes.Find("DeliveryDay_Replay"));
        Assert.False(Loader.IsBusy);
        Assert.Empty(CutSceneManager.instance!.npcTransform.Children);
        play.Player.PlayToChoice();
        Assert.Empty(play.Game.Errors);
    }

    /// <summary>
    /// A time of 0.5 is kept as it is and gives a night light of 0.45; 1.7 is cut to 1, where the
    /// light is 0.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 0.5f, 0.45f)]
    [InlineData(1.7f, 1f, 0f)]
    public void Daylight_eases_to_its_time_and_a_day_without_progress_changes_nothing(float asked, float time, float nightLight)
    {
        using var play = Playthrough.AtHome(7);
        var lighting = new SceneObject("Daylight").Add<LightingManager>();
        // Starts at 5, far from either expected value, so a material that was never touched is
        // noticed.
        var material = new Engine.Rendering.Material { Numbers = { [LightingManager.NightLightProperty] = 5f } };
        // The empty entry comes first: it must be skipped without keeping the material behind it
        // from being lit.
        lighting.buildingMaterials = [null, material];
        play.Game.Step(2);

        lighting.SetTimeOfDay(asked);
        // Called straight after the new time was set; neither the saved time nor the easing
        // towards it may be lost by it.
        lighting.Reset();
        play.Game.Wait(1.1);

        Assert.Equal(time, Game.Base.Saves.PlayerPrefsTracked.GetFloat("LightingManager_TimeOfDay"));
        Assert.Equal(nightLight, material.Numbers[LightingManager.NightLightProperty], 0.001f);
        lighting.DeleteSavedSettings();
        Assert.False(Game.Base.Saves.PlayerPrefsTracked.HasKey("LightingManager_TimeOfDay"));
    }

    private static Playthrough In(string scene)
    {
        var play = Playthrough.AtHome(7);
        Loader.LoadScene(scene);
        play.Game.StepUntil(() => Loader.moveButton.IsLive);
        play.Game.Wait(1);
        return play;
    }

    private static void Finish(Playthrough play, bool isCareful)
    {
        // Steers at each step before asking for the way out, and gives up after 150 seconds of
        // game time. The hold is released afterwards, so that the next ride does not begin with
        // the button down.
        play.Game.StepUntil(() =>
        {
            Courier.Move(play.Game, isCareful);
            return Courier.WayOut != null;
        }, 150);
        Cyclist.Hold(play.Game, down: false);
    }
}
