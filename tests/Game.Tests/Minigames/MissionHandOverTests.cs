/*
 * Starts missions from home or from a running day, ends them by their finish, their timeline, an
 * unload or a jump to another day, and checks what the rest of the game shows meanwhile and
 * afterwards. InMarket is the shared start for tests that need a mission already under way. The
 * game is reached through static lookups such as ScriptRegistry.Current, Courier.Course and
 * Finder, so a Playthrough or Ride has to be created before any of them is used. Many endings are
 * called directly on the trigger or loader, which spares the test the whole ride.
 */
using Engine.Collisions;
using Engine.Conversations;
using Engine.Objects;
using Engine.Text;
using Engine.Ui;
using Engine.Ui.Widgets;
using Game.Base.Saves;
using Game.Cutscenes;
using Game.DayPlay.Runner;
using Game.Minigames;
using Game.Minigames.Missions;
using Game.Minigames.Missions.Home;
using Game.Minigames.Missions.Staging;
using Game.Shell;
using Game.Tests.Support;
using Rig.Missions;
using Rig.Playing;

namespace Game.Tests.Minigames;

/// <summary>Where a mini-game takes the screen from the rest of the game, and gives it back.</summary>
public sealed class MissionHandOverTests
{
    /// <summary>
    /// Looked up anew at each use, so it follows the game that the current test has started.
    /// </summary>
    private static ScriptRegistry Registry => ScriptRegistry.Current;

    private static DeliveryMinigameLoader Loader => Registry.deliveryMinigameLoader;

    [Fact]
    public void The_banner_stays_away_through_a_retry_and_is_back_at_home()
    {
        using var play = InMarket();
        // Kept to tell the course of the retry from this one, which may still be found for some
        // steps after Retry.
        var first = Courier.Course;
        Loader.Retry();
        play.Game.StepUntil(() =>
        {
            // Asserted inside the wait, so a banner that flashes up for a single step of the
            // reload fails the test too.
            Assert.False(Registry.BannerAdsUi.ActiveSelf);
            return Courier.Course is { courier.movementTween: not null } second && !ReferenceEquals(first, second);
        });

        Finder.First<EndDeliveryMissionTrigger>()!.EndLevel();
        play.Game.Wait(3);
        Assert.True(play.Game.Shows("Ad"));
    }

    [Fact]
    public void The_chest_and_the_gem_offer_keep_off_a_ride_and_are_back_after_it()
    {
        using var ride = new Ride(day: 11);
        SceneObject[] widgets = [Registry.treasureManager.currentSideUI.Owner, Registry.sideRvs.sidervBtn.Owner];
        // Makes the offer due at once, so that the ride and not its timer is what holds it back.
        Registry.sideRvs.sideRvComeTimer = 0f;
        SlideIn();
        Assert.DoesNotContain(widgets, Player.CanTap);

        Registry.cutSceneManager.EndDelivaryMinigame();
        ride.Game.Wait(2);
        SlideIn();
        Assert.All(widgets, widget => Assert.True(Player.CanTap(widget), widget.Name));

        // Asks for both widgets in the same way during and after the ride. Only the ride differs
        // between the two calls, so it must be the reason they could not be tapped before.
        void SlideIn()
        {
            Registry.treasureManager.ShowSideUI();
            Registry.sideRvs.DisplaySideRv();
            ride.Game.Wait(1);
        }
    }

    [Fact]
    public void The_gem_offer_keeps_off_the_keypad_and_is_back_after_it()
    {
        using var play = Playthrough.AtHome(7);
        play.Player.PlayToChoice();
        var offer = Registry.sideRvs.sidervBtn.Owner;
        Registry.sideRvs.sideRvComeTimer = 0f;
        Registry.sideRvs.DisplaySideRv();
        Registry.lockerMinigame.OpenLockerKeypad();
        play.Game.Wait(1);
        // The offer itself may stay switched on; it is the opacity of its HiddenDuringGames parent
        // that takes it out of sight.
        Assert.Equal(0f, offer.InParents<HiddenDuringGames>()!.Owner.Require<OpacityGroup>().Opacity);

        Registry.lockerMinigame.CloseLockerScreen();
        play.Game.StepUntil(() => Player.CanTap(offer), seconds: 2);
    }

    [Fact]
    public void The_driving_mission_hands_the_bank_day_back_at_the_banks_door()
    {
        using var play = Playthrough.InDay(5);
        play.Player.PlayUntil(() => play.Game.Shows("Pillars, pigeons"));
        var day = LevelManager.Current.currentDay!;
        Registry.cutSceneManager.StartMinigame("Day04DrivingGame");
        play.Game.StepUntil(() => Loader.moveButton.IsLive);
        Finder.First<TimelineManager>()!.ShowNextDialogueEntry();
        Assert.StartsWith("Okay, practise.", Dialogue.CurrentState?.Line.Entry.DialogueText, StringComparison.Ordinal);
        // Hides the day while the mission runs, so that the check on its director below can pass
        // only if the return brings it back.
        day.HideContent();

        var finish = Courier.Course!.Placement.Children.Single(child => child.Name == "HandBack").Owner.Require<DeliveryCompleteTrigger>();
        // The finish carries the place to resume at. Both ids are set before OnEnter, which acts
        // on them when the courier's collider touches it.
        finish.resumeConversationId = 5;
        finish.resumeDialogueEntryId = 306;
        finish.OnEnter(Courier.Course.courier.Owner.Require<Collider>());
        play.Game.StepUntil(() => !Loader.IsBusy);

        Assert.True(day.currentActiveDirector!.Owner.ActiveInTree);
        // The director must stand where the resumed line belongs, at about 7.47 seconds, and not
        // at the start of the day.
        Assert.Equal(7.47, day.currentActiveDirector.Time, 0.1);
        Assert.False(Registry.homeScreenManager.homeScreenOpen);
        play.Player.PlayToChoice();
        Assert.Empty(play.Game.Errors);
    }

    [Fact]
    public void The_keypad_goes_with_its_day()
    {
        using var play = Playthrough.AtHome(7);
        Registry.lockerMinigame.OpenLockerKeypad();
        // Jumps away with the keypad still open, so nothing but the change of day can close it.
        play.Player.JumpToDay(6);
        play.Game.Wait(2);

        Assert.False(Registry.lockerMinigame.LockerScreen.ActiveSelf);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_mission_that_is_ended_without_its_finish_returns_home(bool byItsTimeline)
    {
        using var play = InMarket();
        // Two ways out that pass by the finish trigger: the mission's own timeline, or the loader
        // directly. Both must remove the scene and leave a day that can be played on.
        Action end = byItsTimeline ? Finder.First<TimelineManager>()!.EndMinigame : Loader.UnLoadScene;
        end();
        play.Game.Wait(3);

        Assert.Null(Scenes.Find("DeliveryDay_Replay"));
        play.Player.PlayToChoice();
        Assert.Empty(play.Game.Errors);
    }

    [Fact]
    public void A_missions_clip_stands_while_it_is_paused()
    {
        using var play = InMarket();
        var timelines = Finder.First<TimelineManager>()!;
        timelines.PlayTimelineByName(TimelineClipName.ReturnHome);
        play.Game.Wait(1);
        timelines.Pause();
        var pausedAt = timelines.director.Time;
        play.Game.Wait(1);
        timelines.Unpause();
        play.Game.Wait(1);

        // Of the two seconds since the pause one was spent standing, so the clip is 1 second
        // further and not 2. The tolerance of 0.2 allows for whole steps.
        Assert.Equal(pausedAt + 1, timelines.director.Time, 0.2);
    }

    [Fact]
    public void The_fade_leaves_the_missions_screens_and_the_end_clip_follows_after_two_seconds()
    {
        using var play = InMarket();
        var timelines = Finder.First<TimelineManager>()!;
        timelines.timelines[0].name = TimelineClipName.FinalDelivery_Rain;
        timelines.FadeInImage();
        timelines.PlayEndCutScene();
        // The checks fall at 1.2, 1.7 and 2.2 seconds after the start: the fade is opaque, then
        // its image is gone while the mission's screens are still there, then the end clip is on.
        play.Game.Wait(1.2);
        Assert.True(timelines.fadeInImage.Owner.ActiveInTree);
        Assert.Equal(1f, timelines.fadeInImage.Colour.A, 0.01f);

        play.Game.Wait(0.5);
        Assert.False(timelines.fadeInImage.Owner.ActiveInTree);
        Assert.True(timelines.objectsToDisable[0]!.ActiveInTree);
        Assert.False(timelines.TimeLineMainObject.ActiveSelf);

        play.Game.Wait(0.5);
        Assert.True(timelines.TimeLineMainObject.ActiveSelf);
    }

    [Fact]
    public void Shoppers_who_have_crossed_set_off_again_instead_of_being_copied()
    {
        using var play = InMarket();
        // Gives the shoppers time to appear. The next 20 seconds let them cross, and the list must
        // then hold the same objects in the same order, with none added or replaced.
        play.Game.Wait(15);
        var shoppers = CutSceneManager.instance!.npcTransform.Children.ToList();
        play.Game.Wait(20);

        Assert.NotEmpty(shoppers);
        Assert.Equal(shoppers, CutSceneManager.instance.npcTransform.Children);
        Assert.All(shoppers, shopper => Assert.True(shopper.Owner.ActiveSelf));
    }

    [Fact]
    public void The_mission_list_locks_what_is_done_and_rests_after_it_is_closed()
    {
        using var play = Playthrough.AtHome(7);
        PlayerPrefsTracked.SetInt("DeliveryMission_1", 1);
        var owner = new SceneObject("Missions");
        // Switched off while its fields are filled, so that the list does not start up with its
        // label, panel and missions still missing.
        owner.SetActive(false);
        var list = owner.Add<DeliveryMissionLoader>();
        list.timerText = new SceneObject("Timer").Add<RichLabel>();
        list.panelUI = new SceneObject("Panel");
        list.OpenPanel = new SceneObject("Open").Add<Button>();
        list.allMissions = [Mission(1), Mission(2)];
        owner.SetActive(true);
        list.CloseUI();
        // Closing starts a rest of 30 seconds. After 25.5 about 4.5 remain, hence "04s" or "05s";
        // 5 seconds later, at 30.5, the button is free again.
        play.Game.Wait(25.5);

        Assert.Equal([false, true], list.allMissions.Select(mission => mission.selectMissionButton.Interactable));
        Assert.Matches("^0[45]s$", list.timerText.Text);
        Assert.False(list.OpenPanel.Interactable);
        play.Game.Wait(5);
        Assert.True(list.OpenPanel.Interactable);
        list.OpenPanel.Click.Invoke();
        Assert.True(list.panelUI.ActiveSelf);

        static DeliveryMissionLoader.DeliveryMissionDefinition Mission(int scene) => new()
        {
            missionSceneIndex = scene,
            missionCompleteIcon = new SceneObject("Done"),
            selectMissionButton = new SceneObject("Select").Add<Button>(),
        };
    }

    /// <summary>
    /// Returns a mission that can be played: the move button must be live, and one more second lets
    /// the start settle. The caller owns the Playthrough and disposes of it.
    /// </summary>
    private static Playthrough InMarket()
    {
        var play = Playthrough.AtHome(7);
        Loader.LoadDeliveryMinigameScene();
        play.Game.StepUntil(() => Loader.moveButton.IsLive);
        play.Game.Wait(1);
        return play;
    }
}
