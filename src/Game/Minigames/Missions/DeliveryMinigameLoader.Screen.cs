/*
 * Switches the play screen between chat and mission as mission scenes load, finish and unload. The
 * shared _phase steers it: OnSceneLoaded turns Loading into Running, the two completion handlers
 * ask for the unload, and OnSceneUnloaded returns to Idle before it retries, stops or restores the
 * screen. The cameras gathered before the load are switched off once the scene is there, and
 * WakeCameras turns them on again.
 */
using Game.Analytics;
using Game.Base.Panels;
using Game.Base.Saves;
using Game.Content.Stories;
using Game.Cutscenes;
using Game.Cutscenes.Days;
using Game.DayPlay.Chat;
using Game.DayPlay.Runner;
using Game.Minigames.Missions.Home;
using Game.Minigames.Rides;
using Game.Shell;
using Game.Shell.Home;
using Game.Shell.Restart;

namespace Game.Minigames.Missions;

// What happens to the play screen when a mission's scene comes and goes.
public sealed partial class DeliveryMinigameLoader
{
    private const string ResetScene = "reset";
    private const string DrivingScene = "Day04DrivingGame";
    private const int DrivingDay = 5;
    private const int RestSeconds = 30;
    private const float FadeSeconds = 1f;

    /// <summary>Those of the main scene: they would draw a picture that nobody sees.</summary>
    private readonly List<Component> _restingCameras = [];

    private static void HideTextArea()
    {
        // At home it is the dock, which doesn't slide away.
        if (Registry.homeScreenManager.homeScreenOpen)
        {
            ScriptRegistry.Panel(ChatPanels.TextArea).Hide();
        }

        if (!PlayScreen.Chat.isTextAreaHidden)
        {
            PlayScreen.Chat.HideTextArea();
        }
    }

    private static void ShowChatButtons()
    {
        ScriptRegistry.Panel(ChatPanels.AdvanceButton).Show();
        ScriptRegistry.Panel(RidePanels.DeliveryMoveButton).Hide();
    }

    private void OnSceneLoaded(string name)
    {
        // A mission abandoned while its scene was already loading still arrives here, and is
        // unloaded before it can change the screen.
        if (_phase == Phase.Abandoned)
        {
            SimpleSceneManager.Instance.UnloadScene(name);
            return;
        }

        ToggleGameObjects(false);
        Registry.voiceToggleButtonUI.Hide();
        PlayScreen.ShowEllipsis(false);
        ScriptRegistry.Panel(PanelId.StartupCover).Hide();
        ScriptRegistry.Panel(ChatPanels.AdvanceButton).Hide();
        ScriptRegistry.Panel(RidePanels.DeliveryMoveButton).Show();
        HideTextArea();
        PlayScreen.Chat.SetFullScreenCameraRect();
        Registry.cutSceneManager.FadeIn(FadeSeconds);
        LevelManager.Instance?.currentDay.Alive()?.Unpause();
        // Only a load that this loader asked for starts a mission; after any other, the phase and
        // the cameras stay as they are.
        if (_phase == Phase.Loading)
        {
            _phase = Phase.Running;
            moveButton.Owner.SetActive(true);
            _restingCameras.ForEach(static camera => camera.Alive()?.On = false);
        }

        if (name != ResetScene)
        {
            Report(name, "minigame_start");
        }

        if (!IsReplay(name))
        {
            // The controller is read when the second is over, not now, and skipped if it is gone
            // by then.
            CallAfter(FadeSeconds, () => deliveryController.Alive()?.advanceButton = PlayScreen.Chat.advanceButton);
        }
    }

    private void OnLevelComplete(int conversationId, int entryId)
    {
        // UnloadScene below moves the phase to Ending, so touching the finish again does not
        // continue the conversation twice.
        if (_phase != Phase.Running)
        {
            return;
        }

        Registry.screenFade.FadeIn();
        // The main scene's cameras must be on before the conversation continues. The later call in
        // OnSceneUnloaded then finds an empty list.
        WakeCameras();
        PlayScreen.Chat.SetHalfScreenCameraRect();
        ShowChatButtons();
        PlayScreen.Chat.ToggleTextArea(false);
        Registry.cutSceneManager.ContinueConversation(Dialogue.Master.GetConversation(conversationId)?.Title ?? "", entryId);
        UnloadScene();
    }

    private void OnMissionPaid()
    {
        PlayScreen.Fade(FadeSeconds);
        UnloadScene();
    }

    private void OnSceneUnloaded(string name)
    {
        // The phase is kept in a local and reset first, because LoadScene refuses to start while
        // the loader is busy.
        var ended = _phase;
        _phase = Phase.Idle;
        // Takes the old controller's listeners off the shared move button before a retry can hook
        // up a new one.
        _releaseButton?.Invoke();
        _releaseButton = null;
        // A retry returns before the main scene is shown again, so its objects stay hidden between
        // the two loads.
        if (ended == Phase.Retrying)
        {
            LoadScene();
            return;
        }

        WakeCameras();
        ToggleGameObjects(true);
        moveButton.Owner.SetActive(false);
        // Abandon has already brought the chat back, so nothing more is restored or reported.
        if (ended == Phase.Abandoned)
        {
            return;
        }

        Registry.voiceToggleButtonUI.Show();
        ScriptRegistry.Panel(PanelId.StartupCover).Hide();
        // Idle means that no mission was under way when the scene went, so the chat is left alone.
        if (ended != Phase.Idle)
        {
            BringChatBack();
            PlayScreen.Fade(FadeSeconds);
        }

        if (name == DrivingScene && Registry.cutSceneManager.GetCutsceneHandler(DrivingDay).Alive() is Day04CutSceneEventHandler bankDay)
        {
            bankDay.OnCompleteDrivingMinigame();
        }

        if (IsReplay(name))
        {
            ReturnHome();
        }

        Report(name, "minigame_end");
    }

    private static void BringChatBack()
    {
        PlayScreen.Chat.ShowTextArea();
        ShowChatButtons();
        ScriptRegistry.Panel(ChatPanels.TextArea).Show();
    }

    private static void ReturnHome()
    {
        // The home screen reloads the stats of the day's start, and what was earned at home belongs to them.
        Cash.Alive()?.SaveData();
        PlayerPrefsTracked.Save();
        Registry.homeScreenManager.GetButton(HomeButtonId.Delivery).Alive()?.Owner.Get<DeliveriesButton>()?.StartCountdown(RestSeconds);
        Registry.dayCompleteHandler.nextDayButton.Owner.SetActive(true);
        Registry.initializationManager.ShowHomeScreen();
        Registry.homeScreenManager.OnSideScreenClosed();
        ScriptRegistry.Panel(ChatPanels.ChatContent).Show();
    }

    private void WakeCameras()
    {
        _restingCameras.ForEach(static camera => camera.Alive()?.On = true);
        _restingCameras.Clear();
    }

    /// <summary>
    /// A replay is reported without a day, as in "minigame_start:deliveryday_replay_1". Otherwise
    /// the day comes first: if CountedOn gives 3, the driving scene ends with
    /// "day:3:minigame_end:day04drivinggame".
    /// </summary>
    private void Report(string name, string what)
    {
        var day = ResetGame.CountedOn(RuravPlayerPrefs.CurrentDay);
        var mission = sceneName.ToLowerInvariant();
        AnalyticsEvents.instance.RuravUniqueEvent(IsReplay(name) ? $"{what}:{mission}" : Invariant($"day:{day}:{what}:{mission}"));
    }
}
