/*
 * Drives single days through their handler and the cutscene manager, and checks the hooks that
 * scenes, buttons and minigames call. A Playthrough puts the game on a day; the test then calls a
 * hook on Today or Manager, lets game time pass, and reads the director, dialogue, cameras, panels
 * and journal. The static properties look up the current objects at each use, so they follow a
 * jump to another day. Day numbers and class names drift apart: day 4 is Day03_02, day 5 is Day04
 * and day 9 is Day07.
 */
using Engine.Animation;
using Engine.Conversations;
using Engine.Documents;
using Engine.Inputs;
using Engine.Objects;
using Engine.Rendering;
using Engine.Timelines;
using Game.Base.Panels;
using Game.Base.Saves;
using Game.Character;
using Game.Cutscenes;
using Game.Cutscenes.Days;
using Game.DayPlay.DayEnd;
using Game.DayPlay.Runner;
using Game.DayPlay.Stats;
using Game.Economy.Ads;
using Game.Shell;
using Game.Tests.Support;
using Rig.Playing;

namespace Game.Tests.Cutscenes;

public sealed class DayHandlerTests
{
    private static CutSceneEventHandler Today => LevelManager.Current.Today;

    private static CutSceneManager Manager => ScriptRegistry.Current.cutSceneManager;

    private static TimelineDirector Director => Today.currentActiveDirector!;

    private static bool ShowsEllipsis => ScriptRegistry.Current.textGameController.advanceButton.IsShowingElipsis();

    /// <summary>
    /// Gives an empty string while no dialogue state exists, so PlayUntil conditions can call
    /// StartsWith on it at any moment.
    /// </summary>
    private static string Line => Dialogue.CurrentState?.Line.Entry.DialogueText ?? "";

    [Fact]
    public void A_pause_holds_the_clip_until_unpause_which_resumes_whichever_clip_is_current_by_then()
    {
        using var play = Playthrough.InDay(1);

        Today.PauseForInput();
        var time = Director.Time;
        play.Game.Wait(1);
        Assert.Equal((time, true, false), (Director.Time, Today.isPaused, ShowsEllipsis));

        // Starting another clip unpaused clears isPaused. PauseByTreasureBtn then brings up the
        // ellipsis but leaves isPaused false, and the clip runs on from 2 to nearly 3 within the
        // second.
        Today.PlayClipFromTime("hospital", 2f, startPaused: false);
        Today.PauseByTreasureBtn();
        Assert.Equal((false, true), (Today.isPaused, ShowsEllipsis));
        play.Game.Wait(1);
        Assert.InRange(Director.Time, 2.9, 3);

        // Clip ids are case-sensitive: "Car" is not found and is logged, and the paused "car" clip
        // stays where it was. The second count shows that PlayClip with an unknown name adds no
        // such message.
        Today.PlayClipFromTime("car", 3f, startPaused: true);
        Today.PlayClipFromStart("Car");
        Today.PlayClip("nothing");
        play.Game.Wait(1);
        Assert.Equal((Today.GetClip("car")!.playableAsset, 3.0), (Director.Asset, Director.Time));
        Assert.Equal((1, 1), (play.Logged("CutSceneClip with id 'Car' not found!"), play.Logged("CutSceneClip with id")));
    }

    /// <summary>
    /// Empty and blank input, and the word "Enter", fall back to "Liam".
    /// </summary>
    [Theory]
    [InlineData("Ada", "Ada")]
    [InlineData("", "Liam")]
    [InlineData("Enter", "Liam")]
    [InlineData("   ", "Liam")]
    public void The_baby_is_named_once_however_quickly_the_player_taps(string typed, string name)
    {
        using var play = Playthrough.InDay(1);
        // Jumps straight to the line that asks for the name. The advance button must be out of
        // reach there, or a tap could skip the question.
        Today.ContinueConversation("DAY01", Dialogue.Master.GetConversation("DAY01")!.Entries.Single(entry =>
            entry.DialogueText.StartsWith("I need a name", StringComparison.Ordinal)).Id);
        Assert.False(Player.CanTap(ScriptRegistry.Current.textGameController.advanceButton.Owner));
        play.Game.Wait(1);
        play.Game.Type(typed);
        play.Game.Find<JustKeyboard>("Keyboard_02").ConfirmBtn_Keyboard();

        // The centre is read before the first tap, so both taps land on the same spot whatever the
        // first one does to the button. Neither the second tap nor the Enter key may move the
        // dialogue past the line that follows the naming.
        var button = play.Game.Find<Engine.Ui.UiRect>("ConfirmName").ScreenRect.Centre;
        play.Game.TapAt(button);
        play.Game.TapAt(button);
        play.Game.Key(Key.Enter);
        play.Game.Wait(2);

        Assert.Equal((name, name), (PlayerPrefsTracked.GetString(HeroKeys.BabyName, ""), Dialogue.Variables.GetText("NAME_BABY")));
        // The entry keeps its <BABY> tags; the name is put in when the text is shown, which is why
        // the line and the screen are checked separately.
        Assert.Equal("<BABY>. The name is <BABY>.", Line);
        Assert.True(play.Game.Shows($"The name is {name}"));
    }

    [Fact]
    public void The_managers_way_to_name_the_baby_has_its_own_default_and_a_later_day_knows_the_name()
    {
        using var play = Playthrough.InDay(2);
        // Nothing has been typed, so the manager stores its own default, "john" and not "Liam".
        // The restart shows that the name comes back from the save, and focusing the field fills
        // it in.
        Manager.SetBabyName();
        play.Game.Restart();
        play.Player.BeginDay();

        Assert.Equal("john", Dialogue.Variables.GetText("NAME_BABY"));
        Manager.FocusOnBabyNameInputField();
        Assert.Equal("john", Manager.babyNameInputField.Text);
    }

    [Fact]
    public void Only_the_speaker_of_the_newest_line_moves_the_mouth_and_not_for_a_text_message()
    {
        using var play = Playthrough.InDay(1);
        play.Player.PlayUntil(() => Line.StartsWith("I'm up!", StringComparison.Ordinal));
        Assert.Empty(Talking());
        play.Player.PlayUntil(() => Line.StartsWith("Is she all right", StringComparison.Ordinal));
        Assert.Equal(["You"], Talking());
        play.Player.PlayUntil(() => Line.StartsWith("I'm Bea.", StringComparison.Ordinal));
        Assert.Equal(["Bea"], Talking());

        // Lists the actors whose face is talking. A Speaker in the scene without a Face below it
        // would make this throw.
        static string[] Talking() =>
            [.. Finder.All<Speaker>().Where(speaker => speaker.Owner.InChildren<Face>()!.IsTalking).Select(speaker => speaker.actor)];
    }

    [Theory]
    [InlineData(8)]
    [InlineData(3)]
    [InlineData(1, Rurav.DadOravuz)]
    public void A_replay_after_a_video_has_its_picture_and_the_stats_of_the_morning(int day, Rurav story = Rurav.Marvane)
    {
        using var play = Playthrough.InDay(day, story);
        // Power and the opening line are read before anything changes, since the replay must bring
        // back exactly these. Power is changed further down so that a replay that left it alone
        // would fail.
        var (power, firstLine) = (Counters.Of(StatId.Power).currentValue, Line);
        play.Game.Wait(7);
        Counters.Of(StatId.Power).UpdateUIElement(7);
        Today.HideContent();

        Today.OnClickRv();
        play.Game.Wait(8);

        Assert.Equal((power, firstLine), (Counters.Of(StatId.Power).currentValue, Line));
        // The replay must leave a single camera, the day's own, with its view starting at half the
        // screen height, and the video blocker must no longer catch input.
        Assert.Equal((Today.levelCamera, 0.5f), (Assert.Single(Cameras.All).Owner, Cameras.Main!.Viewport.Y));
        Assert.False(ScriptRegistry.Panel(AdPanels.VideoBlocker).canvasGroup.BlocksInput);
        Assert.Equal(1, play.Journalled($":day_{day}_restarted"));
        Assert.Empty(play.Game.Errors);
    }

    /// <summary>
    /// The picks lead day 9 and day 10 into their losing branch. The last two values are the
    /// dialogue entry where the day begins again and the number of level_008 failure reports, which
    /// is 0 for day 10.
    /// </summary>
    [Theory]
    [InlineData(9, new[] { 1 }, "No one steals from Razor", 43, 1)]
    [InlineData(10, new[] { 1, 1 }, "You have been caught by the police!", 251, 0)]
    public void A_lost_day_waits_on_its_panel_and_then_starts_again_once(int day, int[] picks, string reason, int firstEntry, int reports)
    {
        using var play = Playthrough.InDay(day);
        Array.ForEach(picks, play.Player.Picks.Enqueue);
        play.Player.PlayUntil(() => play.Game.Shows(reason));
        play.Game.Wait(5);
        // Five seconds on the losing panel must not bring up the card of a completed day.
        Assert.False(ScriptRegistry.Panel(DayEndPanels.DayCompleted).isOpen);

        var button = play.Game.Find<Engine.Ui.UiRect>("TryAgain").ScreenRect.Centre;
        play.Game.TapAt(button);
        play.Game.TapAt(button);
        play.Game.Wait(2);

        Assert.Equal(firstEntry, Dialogue.CurrentState!.Line.Entry.Id);
        // The expected 2 is the first start plus one restart; a second tap that got through would
        // make it 3.
        Assert.Equal((2, reports), (play.Logged("Event chapter_start"), play.Journalled("progression Fail level_008")));
        Assert.False(play.Game.Shows("WASTED!"));
        Assert.Empty(play.Game.Errors);
    }

    [Fact]
    public void Hooks_of_a_day_that_is_gone_are_skipped_and_its_restart_button_starts_the_current_day()
    {
        // Three days follow each other, so hooks left over from day 9 or day 1 could still fire.
        // The delivery hook must do nothing on day 8, and no screen cover may remain two seconds
        // later.
        using var play = Playthrough.InDay(9);
        play.Player.JumpToDay(1);
        play.Player.BeginDay();
        play.Player.JumpToDay(8);
        play.Game.Wait(1);

        Manager.EndDelivaryMinigame();
        Assert.Equal(0, play.Journalled("deliverycomplete"));
        play.Game.Wait(2);
        Assert.Equal(0f, ScriptRegistry.Panel(PanelId.ScreenFade).canvasGroup.Opacity);

        // The button belongs to the manager and outlives the days, so it has to start whichever
        // day is current, here DAY08.
        Manager.gameOverRestartButton.Click.Invoke();
        Assert.Equal("DAY08", Dialogue.LastConversationTitle);
        Assert.Empty(play.Game.Errors);
    }

    [Fact]
    public void The_ride_hook_runs_once_and_brings_the_bank_back_where_the_van_returns()
    {
        using var play = Playthrough.InDay(5);
        Assert.IsType<Day04CutSceneEventHandler>(Manager.GetCutsceneHandler(5));
        // While day 5 is loaded, asking for another day's handler or for a negative number gives
        // null.
        Assert.Equal((null, null), (Manager.GetCutsceneHandler(4), Manager.GetCutsceneHandler(-1)));

        Manager.EndDelivaryMinigame();
        Manager.EndDelivaryMinigame();

        // No time passes between the hook and this check, so the director must stand exactly at
        // the return point in the bank clip. The cast to float lets it match the literal.
        Assert.Equal((Today.GetClip("4-Bank")!.playableAsset, 7.466667f), (Director.Asset, (float)Director.Time));
        Assert.Equal(1, play.Journalled("rurav:marvane:level_005:deliverycomplete"));
    }

    [Fact]
    public void The_wake_up_leads_to_the_days_own_scene_once_and_after_that_to_the_street()
    {
        using var play = Playthrough.InDay(3);
        // At first the main camera shows the wake-up and the street flag is off. Eight seconds
        // cover that scene; then the day's camera and first clip take over and the flag is set.
        Assert.Equal((LevelManager.Current.MainCamera, false), (Assert.Single(Cameras.All).Owner, Manager.isStreetWalkUpScene));

        play.Game.Wait(8);

        Assert.Equal(
            (Today.levelCamera, Today.GetClip("1-Day3.1_Start")!.playableAsset), (Assert.Single(Cameras.All).Owner, Director.Asset));
        Assert.Equal((true, null, false), (Manager.isStreetWalkUpScene, Manager.lvlScene, ShowsEllipsis));
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 0)]
    public void The_rating_prompt_opens_once_and_not_after_the_story(int completed, int prompts)
    {
        using var play = Playthrough.AtHome(2);
        PlayerPrefsTracked.SetInt(SaveKey.RuravCompleted, completed);

        Manager.ShowRatePopup();
        Manager.ShowRatePopup();
        play.Game.Step(2);

        // Both counts are equal because the second call logs the refusal: one prompt and one
        // refusal before the story is completed, neither of them after.
        Assert.Equal((prompts, prompts), (play.Logged("Popup Closed-> Result:"), play.Logged("Rate popup already shown for this day.")));
    }

    [Fact]
    public void The_way_back_from_a_mission_uncovers_the_picture_and_goes_on_at_the_named_entry()
    {
        using var play = Playthrough.InDay(2);
        // The mission has to become the active scene and then unload by itself before the
        // completion hook is called. The wait for its start matters, since a scene not yet loaded
        // would also count as gone.
        Manager.StartMinigame("green-door");
        play.Game.StepUntil(() => Scenes.Active.Name == "green-door");
        play.Game.StepUntil(() => Scenes.Find("green-door") is null);

        Manager.DeliveryCompleteTrigger_onLevelComplete(Dialogue.Master.GetConversation("DAY02")!.Id, 76);
        Assert.Equal(76, Dialogue.CurrentState?.Line.Entry.Id);
        play.Game.Wait(2);

        Assert.Equal(("main", Today.levelCamera), (Scenes.Active.Name, Assert.Single(Cameras.All).Owner));
        // Playing on to the card shows that the day can still be finished after the return.
        play.Player.PlayToCard();
        Assert.Empty(play.Game.Errors);
    }

    [Fact]
    public void After_the_last_day_the_hero_waits_at_home_with_nothing_to_say()
    {
        using var play = Playthrough.Booting(SavedGame.LastDay + 1);
        play.Player.WaitUntil(() => LevelManager.Instance is { isReady: true });

        // One day past the last has its own handler. Its home cycle must have a clip running while
        // no conversation is active.
        Assert.IsType<CommingSoonCutSceneEventHandler>(Today).HomeScreenCycle();
        play.Game.Wait(1);

        Assert.Equal((Today.GetClip("ComingSoon")!.playableAsset, true), (Director.Asset, Director.Time > 0));
        Assert.Equal((Today.levelCamera, false), (Assert.Single(Cameras.All).Owner, Dialogue.IsActive));
        Assert.Empty(play.Game.Errors);
    }

    [Theory]
    [InlineData(1, nameof(Day01CutSceneEventHandler.Dummy), 16)]
    [InlineData(3, nameof(Day03CutSceneEventHandler.StartWareHouse), 200)]
    [InlineData(3, nameof(Day03CutSceneEventHandler.VisitWareHouseEditor), 162)]
    [InlineData(4, nameof(Day03_02CutSceneEventHandler.VisitWareHouseEditor), 162)]
    public void A_hook_that_no_screenplay_calls_goes_on_at_its_line(int day, string hook, int entry)
    {
        using var play = Playthrough.InDay(day);

        // The hook is looked up by name on today's handler, so each day in the rows must match the
        // class named beside it. Days 3 and 4 have separate classes that go on at the same entry,
        // 162.
        Call(hook);
        play.Game.Wait(0.5);

        Assert.Equal(entry, Dialogue.CurrentState?.Line.Entry.Id);
        Assert.Empty(play.Game.Errors);
    }

    [Fact]
    public void Day_1_plays_a_clip_by_name_and_asks_for_the_babys_name_without_the_keyboard()
    {
        using var play = Playthrough.InDay(1);
        var day = Assert.IsType<Day01CutSceneEventHandler>(Today);

        day.PlayClip("hospital");
        day.ShowNameInput();
        play.Game.Wait(0.5);

        Assert.Equal((day.GetClip("hospital")!.playableAsset, true), (Director.Asset, ScriptRegistry.Panel(CutscenePanels.BabyNameInput).isOpen));
        Assert.False(ScriptRegistry.Panel(CutscenePanels.Keyboard).isOpen);
    }

    [Fact]
    public void Day_9_can_be_restarted_and_ended_by_hand()
    {
        using var play = Playthrough.InDay(9);
        var day = Assert.IsType<Day07CutSceneEventHandler>(Today);
        play.Player.PlayToChoice();

        // Restarting by hand goes back to entry 43 and reports a failure for level_009. EndDay
        // must then still lead to the card.
        day.Restart();
        play.Game.Wait(1);
        Assert.Equal((43, 1), (Dialogue.CurrentState?.Line.Entry.Id, play.Journalled("progression Fail level_009")));

        day.EndDay();
        play.Game.StepUntil(() => Player.IsAtCard);
        Assert.Empty(play.Game.Errors);
    }

    [Fact]
    public void The_deliveries_can_be_opened_early_and_the_days_card_put_away()
    {
        using var play = Playthrough.InDay(5);
        Call(nameof(Day04CutSceneEventHandler.TestUnlockDeliveries));
        Assert.True(play.Journalled("deliveries_unlocked") > 0);

        play.Player.JumpToDay(6);
        play.Game.Wait(1);
        ScriptRegistry.Panel(DayEndPanels.DayCompleted).Show();
        // The hook goes to day 6's handler, because Call looks up Today anew after the jump.
        Call(nameof(Day05CutSceneEventHandler.Replay));
        Assert.False(ScriptRegistry.Panel(DayEndPanels.DayCompleted).isOpen);
    }

    [Fact]
    public void The_managers_own_clip_stands_for_a_drawing_and_for_an_answer()
    {
        using var play = Playthrough.InDay(3);
        Manager.PlayClip("wakeUp");
        play.Game.Wait(1);
        // The manager has a director of its own, apart from the one of the day. Checking that its
        // time is above 0 keeps the comparison from passing on a clip that had not started.
        var clip = Manager.currentActiveDirector!;

        Manager.ShowDrawingArea();
        var time = clip.Time;
        play.Game.Wait(1);
        Assert.Equal((true, time), (time > 0, clip.Time));

        Manager.ShowTextArea();
        Manager.Unpause();
        play.Game.Wait(1);
        Assert.True(clip.Time > time && ShowsEllipsis);

        Manager.PauseForInput();
        Assert.False(ShowsEllipsis);
        // The callback brings the ellipsis back without resuming the clip, as the unchanged time
        // shows a second later.
        Today.Owner.Add<SingalCallBack>().CutScene_showEllipsis();
        Assert.True(ShowsEllipsis);

        time = clip.Time;
        play.Game.Wait(1);
        Assert.Equal(time, clip.Time);
    }

    [Fact]
    public void The_manager_uncovers_the_picture_at_once_and_asks_for_the_babys_name()
    {
        using var play = Playthrough.InDay(2);
        Manager.FadeIn(5);
        play.Game.Step();
        // FadeIn starts from a full cover: one step into a five-second fade the opacity is still
        // above 0.9. FadeOut clears it in the same call, with no step needed.
        var cover = ScriptRegistry.Panel(PanelId.ScreenFade).canvasGroup;
        Assert.True(cover.Opacity > 0.9f);

        Manager.FadeOut();
        Assert.Equal(0f, cover.Opacity);

        Manager.FocusOnBabyNameInputField();
        play.Game.Wait(1);
        play.Game.Type("Ada");
        Assert.Equal("Ada", Manager.babyNameInputField.Text);
    }

    /// <summary>
    /// The index counts from 0, so 2 is the third extra. An index past the end hides them all and
    /// does not throw.
    /// </summary>
    [Theory]
    [InlineData(2, "Third")]
    [InlineData(3, "")]
    public void Of_the_extras_only_the_one_asked_for_is_shown(int index, string shown)
    {
        using var play = Playthrough.AtHome(1);
        var extras = ScriptRegistry.Current.NpcParent;
        Array.ForEach(["First", "Second", "Third"], name => new SceneObject(name).Placement.SetParent(extras));

        Manager.NpcEnable(index);

        Assert.Equal(shown, string.Concat(extras.Children.Where(extra => extra.Owner.ActiveSelf).Select(extra => extra.Name)));
    }
    /// <summary>As a document does, by name.</summary>
    private static void Call(string hook) => new BoundCall(ThingRef.To(Today), hook).Invoke();
}
