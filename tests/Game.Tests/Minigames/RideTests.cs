/*
 * Drives a ride through pointer events, jumps along the route and replays, and checks what the
 * rider, the traffic, the parcels and the screens do. Most tests take a Ride, which has already
 * played up to the rider's first frames, and reach the running minigame through Ride.Controller. A
 * replay restarts within the same game, so several tests change something first and then look for
 * what the replay resets or keeps.
 */
using Engine.Conversations;
using Engine.Inputs;
using Engine.Objects;
using Engine.Rendering;
using Engine.Runtime;
using Engine.Ui;
using Game.Base.Saves;
using Game.Base.Sound;
using Game.Character;
using Game.Minigames.Rides;
using Game.Minigames.Rides.Course;
using Game.Minigames.Rides.Traffic;
using Game.Shell;
using Rig.Playing;

namespace Game.Tests.Minigames;

public sealed class RideTests
{
    [Fact]
    public void The_first_finger_rides_and_lifting_it_stops_at_once()
    {
        using var ride = new Ride(day: 11);
        var (game, rider) = (ride.Game, ride.Rider);
        game.Wait(1);

        // Finger 1 goes down before Hold and is lifted during it. Neither event has an effect: the
        // speed stays 0 after the first and 10 after the second.
        game.Send(InputEvent.PointerDown(new(200, 400), finger: 1));
        Assert.Equal((0, "Bicycle_Standing"), (ride.Speed, rider.currentAnim));
        ride.Hold();
        game.Send(InputEvent.PointerUp(new(200, 400), finger: 1));
        Assert.Equal((10, "Bicycle_Slow"), (ride.Speed, rider.currentAnim));

        var reached = rider.Distance;
        ride.Hold(false);
        // Not even the frame that handles the lifting may add distance.
        Assert.Equal((reached, "Bicycle_Standing"), (rider.Distance, rider.currentAnim));

        // stopDistace is a fraction of the route, so it is multiplied by the length to get metres.
        // Just 0.1 metres beyond it, holding gives speed 5 instead of 10.
        ride.JumpTo((rider.stopDistace * rider.Course.route.Length) + 0.1f);
        ride.Hold();
        Assert.Equal(5, ride.Speed);
        // Clearing isMove stops the rider within one frame, although the finger is still down.
        rider.isMove = false;
        game.Step();
        Assert.Equal(0, ride.Speed);
    }

    [Fact]
    public void A_finger_on_a_button_changes_nothing_until_it_is_lifted()
    {
        using var ride = new Ride(day: 11);
        var game = ride.Game;
        game.Wait(1);
        var (gear, street) = (game.Find<UiRect>("settings_button").ScreenRect.Centre, game.Find<UiRect>("RideButton").ScreenRect.Centre);

        // The press begins on the gear, so it does not ride. Sliding to the street starts the
        // ride, and from then on the same finger may return to the gear without stopping it; the
        // cancel does stop it.
        game.Send(InputEvent.PointerMove(gear), InputEvent.PointerDown(gear));
        game.Step(3);
        Assert.Equal(0, ride.Speed);
        game.Send(InputEvent.PointerMove(street));
        Assert.Equal(10, ride.Speed);
        game.Send(InputEvent.PointerMove(gear));
        Assert.Equal(10, ride.Speed);
        game.Send(new InputEvent(InputKind.PointerCancel) { Position = gear });
        Assert.Equal(0, ride.Speed);
    }

    [Fact]
    public void The_hint_comes_in_real_time_despite_an_early_press_and_goes_with_the_next()
    {
        using var ride = new Ride(day: 11);
        // With game time standing still, the hint can appear only if its delay is counted in real
        // time. It is due between 1.2 and 1.6 seconds, and the press made before then does not
        // call it off.
        GameClock.Scale = 0f;
        ride.Hold();
        ride.Game.Wait(1.2);
        Assert.False(Ride.Controller.FTUEObject.ActiveSelf);
        ride.Game.Wait(0.4);
        Assert.True(Ride.Controller.FTUEObject.ActiveSelf);

        ride.Hold(false);
        ride.Hold();
        Assert.False(Ride.Controller.FTUEObject.ActiveSelf);
    }

    [Fact]
    public void A_crash_stops_the_rider_although_his_finger_lies_on_the_failed_screen()
    {
        using var ride = new Ride(day: 11);
        ride.Hold();
        ride.Game.StepUntil(() => Cyclist.HasCrashed);
        var reached = ride.Rider.Distance;
        ride.Game.Wait(2);

        // Establishes that the finger, which was not lifted after the crash, does lie over the
        // interface now. The unchanged distance after two seconds is then a result of the crash
        // and not of a released finger.
        Assert.True(DetectClickOnUI.IsPointerOverUIElement());
        Assert.Equal(reached, ride.Rider.Distance);
        Assert.Contains(ride.Rider.carObstacles, car => car.Speed == 0);
    }

    /// <summary>
    /// Counters 1, 5 and 10 pick rides 0, 2 and 3. Counter 11 has no ride of its own here, so the
    /// replay falls back to ride 1, the one begun on day 2.
    /// </summary>
    [Theory]
    [InlineData(5, 2)]
    [InlineData(1, 0)]
    [InlineData(10, 3)]
    [InlineData(11, 1)]
    public void A_replay_starts_the_ride_of_the_day_or_else_the_last_one(int dayCounter, int expected)
    {
        using var ride = new Ride(day: 2);
        // The crash leaves a distance, a failed screen and a stopped car behind, which gives the
        // replay something to reset.
        Cyclist.Crash(ride.Game);
        RuravPlayerPrefs.SetInt(SaveKey.CurrentDay, dayCounter);

        Ride.Controller.ReplayMinigameBtn();

        Assert.False(Cyclist.HasCrashed);
        Assert.Same(Ride.Controller.delivaryMinigames[expected], Assert.Single(Finder.All<PlayerControllerDelivaryMinigame>()));
        Assert.Equal(0, ride.Rider.Distance);
        Assert.All(ride.Rider.carObstacles, car => Assert.Equal((0, 20), (car.Fraction, car.Speed)));
        // A missing entry yields null, which fails this assert just as an inactive one does.
        Assert.True(Ride.Controller.npcList[expected]?.ActiveInTree);
    }

    [Fact]
    public void Parcels_are_carried_until_a_drop_and_renewed_two_seconds_after_leaving()
    {
        using var ride = new Ride(day: 5);
        var (pickUp, drop) = (ride.All<PackagesBox>()[0], ride.All<DeliveryDropPointParent>()[0]);
        // The delivery is made one metre short of the drop's own mark.
        var (there, delivery) = (pickUp.Owner.Require<OnRoute>().at, drop.Owner.Require<OnRoute>().at - 1f);

        ride.JumpTo(there);
        Assert.Equal((1, false), (ride.Carried, pickUp.floorCanvas.ActiveSelf));
        // Going away and back takes a few frames, far less than the two seconds of renewal, so the
        // second visit adds nothing to the one parcel.
        ride.JumpTo(0);
        ride.JumpTo(there);
        Assert.Equal(1, ride.Carried);

        ride.JumpTo(delivery);
        Assert.Equal((0, false, true), (ride.Carried, drop.currenActiveOrder.ActiveSelf, drop.OrderDelivered.ActiveSelf));
        // The parcel is delivered, but the pick-up is still not renewed, so the hands stay empty.
        ride.JumpTo(there);
        Assert.Equal(0, ride.Carried);

        ride.JumpTo(0);
        ride.Game.Wait(2);
        Assert.True(pickUp.floorCanvas.ActiveSelf);
        // Takes a new parcel right before the replay. Afterwards the count is still 1, while the
        // drop shows its open order again.
        ride.JumpTo(there);
        Ride.Controller.ReplayMinigameBtn();
        Assert.Equal((1, true), (ride.Carried, drop.currenActiveOrder.ActiveSelf));
        Assert.Empty(ride.Game.Errors);
    }

    [Fact]
    public void A_replay_brings_no_second_bag()
    {
        using var ride = new Ride(day: 1);
        var there = ride.All<PackagesBox>()[0].Owner.Require<OnRoute>().at;

        for (var pass = 0; pass < 2; pass++)
        {
            ride.JumpTo(there);
            ride.JumpTo(0);
            // Three seconds exceed the renewal time of two, so the pick-up is ready again before
            // the replay. If bags piled up, two passes would leave more than one.
            ride.Game.Wait(3);
            Ride.Controller.ReplayMinigameBtn();
        }

        Assert.Equal(1, ride.Carried);
    }

    [Theory]
    [InlineData("settings")]
    [InlineData("quit prompt")]
    public void Traffic_stands_under_a_dialog(string dialog)
    {
        using var ride = new Ride(day: 1);
        ride.Game.Wait(2);
        if (dialog is "settings")
        {
            ride.Game.Tap("settings_button");
        }
        else
        {
            ride.Game.Key(Engine.Inputs.Key.Escape);
        }

        // This reading also serves the last assert. Five seconds under the dialog may add at most
        // 0.05 to the game clock, and the one second after closing brings the total to about 1.
        var covered = GameClock.Now;
        ride.Game.Wait(5);
        Assert.InRange(GameClock.Now - covered, 0, 0.05);

        // Escape closes either dialog, though for the quit prompt the same key opened it.
        ride.Game.Key(Engine.Inputs.Key.Escape);
        ride.Game.Wait(1);
        Assert.InRange(GameClock.Now - covered, 0.9, 1.1);
    }

    [Fact]
    public void A_pedestrian_is_knocked_aside_and_stands_again_for_the_replay()
    {
        using var ride = new Ride(day: 2);
        var victim = ride.All<Pedestrian>()[0];
        // Both are taken before riding: the standing position is compared exactly after the
        // replay, and the obstacle has to be inactive until the rider has gone further.
        var (stood, hidden) = (victim.body.Placement.Position, ride.All<DeliveryObsatcles>().Single().obsatcles[0]);

        Cyclist.RideTo(ride.Game, 30);
        ride.Hold(false);
        ride.Game.Wait(2);
        Assert.True(victim.traffic.dead);
        Assert.False(Cyclist.HasCrashed);
        // The push may go to either side, hence the absolute value; the height check keeps the
        // body on the ground.
        Assert.InRange(MathF.Abs(victim.body.Placement.Position.X - stood.X), 1.5f, 4f);
        Assert.Equal(0f, victim.body.Placement.Position.Y, 0.05f);
        // The body lies visible for disableDelay before its owner is switched off.
        ride.Game.Wait(victim.traffic.disableDelay);
        Assert.False(victim.traffic.Owner.ActiveSelf);

        Assert.False(hidden.ActiveSelf);
        Cyclist.RideTo(ride.Game, 150);
        Assert.True(hidden.ActiveSelf);

        Ride.Controller.ReplayMinigameBtn();
        Assert.Equal((false, true, stood), (victim.traffic.dead, victim.traffic.Owner.ActiveInTree, victim.body.Placement.Position));
    }

    [Theory]
    [InlineData("AFRICAN", "Dark")]
    [InlineData("CAUCASIAN", "Pale")]
    public void The_chosen_body_rides(string type, string body)
    {
        // The choice is stored through the arrange step, so it is in place before the ride is
        // reached.
        using var ride = new Ride(day: 11, () => PlayerPrefsTracked.SetString(HeroKeys.SelectedCharacter, type));
        ride.Game.Wait(1);
        ride.Hold();
        var rider = ride.Rider;

        // Single fails both when neither model is active and when both are.
        var shown = Assert.Single([rider.africanCharacter, rider.caucasianCharacter], model => model.ActiveSelf);
        Assert.Equal((body, "Bicycle_Slow"), (shown.Name, shown.Require<Engine.Animation.Animator>().Current));
    }

    [Fact]
    public void The_end_hands_back_once_and_leaves_nothing_of_the_ride()
    {
        // Uses the playthrough directly, because Ride would play on to the ride at once and the
        // day's music has to be noted before that.
        using var play = Support.Playthrough.AtHome(11);
        Assert.Empty(Finder.All<RideCourse>(inactive: true));
        play.Player.PlayToChoice();
        var music = Finder.First<SoundManager>()!.musicSource;
        var dayMusic = music.Clip;
        play.Player.PlayUntil(() => Cyclist.Rider != null);
        Assert.NotSame(dayMusic, music.Clip);
        var endings = 0;
        ScriptRegistry.Current.cutSceneManager.completeDelivaryMinigame += () => endings++;

        Cyclist.RideTo(play.Game);
        // Two more seconds give a second completion the chance to be counted.
        play.Game.Wait(2);

        Assert.Equal(1, endings);
        Assert.Same(dayMusic, music.Clip);
        Assert.Empty(Finder.All<RideCourse>(inactive: true));
        Assert.Equal(0.5f, Assert.Single(Cameras.All).Viewport.Y);
        Assert.StartsWith("The garage.", Dialogue.CurrentState?.Line.Entry.DialogueText, StringComparison.Ordinal);
        Assert.Empty(play.Game.Errors);
    }
}
