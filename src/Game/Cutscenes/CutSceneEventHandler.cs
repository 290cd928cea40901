using Game.Analytics;
using Game.Base.Saves;
using Game.Content.Environments;
using Game.DayPlay.Chat;
using Game.DayPlay.Runner;
using Game.DayPlay.Stats;
using Game.Economy.Ads;
using Game.Shell;
using Game.Shell.Home;

namespace Game.Cutscenes;

public enum DelivaryMinigameStatus
{
    Start,
    Complete,
}

/// <summary>
/// The director of one day, on the root of that day's scene object. The first child is the content root with the day's sets, cast
/// and camera. This class starts no clip and no conversation: each kind of day does that after the base <see cref="StartDay"/>.
/// </summary>
public partial class CutSceneEventHandler : Component
{
    /// <summary>Whether an interstitial may follow the day. The day runner writes it from the day's record.</summary>
    public bool showInterstitial = true;

    public bool showRv = true;

    /// <summary>The day has a scene of its own for the home screen; without one the hero sleeps in the shared set.</summary>
    public bool hasHomeScreen;

    /// <summary>The day ends at home, so its card shows the hero asleep.</summary>
    public bool endsInBed;

    /// <summary>The story holds the timeline. The treasure button's pause doesn't count.</summary>
    public bool isPaused;

    public required SceneObject levelCamera;

    /// <summary>In a document, the day's director; later, that of the clip played last.</summary>
    public TimelineDirector? currentActiveDirector;

    public CutSceneBaseData cutSceneBaseData = new();

    /// <summary>The day runner starts the first of these three spawners that is set.</summary>
    public EnviromentManager? enviromentManager;

    public ArmyEnviromentManager? ArmyEnviromentManagerReff;
    public BaseEnviromentManager? baseEnviromentManager;

    /// <summary>Raised at the very end of the base <see cref="StartDay"/>. Subscribers outlive the days.</summary>
    public static event Action? OnDayStart
    {
        add => Session.State<Listeners>().DayStarted += value;
        remove => Session.State<Listeners>().DayStarted -= value;
    }

    /// <summary>What ties a handler to a day: the numbers in the class names lag behind.</summary>
    public virtual string ConversationTitle => cutSceneBaseData.conversationID;

    /// <summary>For handlers that keep body variants of their own; called when the player changes the hero's body type.</summary>
    public virtual void GetMainCharcter() { }

    public virtual void StartDay()
    {
        var registry = ScriptRegistry.Current;
        registry.homeScreenManager.isGamePlaying = true;
        registry.currentDayTextParent.SetActive(true);
        registry.statesHaderParent.SetActive(true);
        AnalyticsEvents.instance.OnLevelStart();
        registry.dayCompleteHandler.startConversationId = GetDay();
        registry.voiceToggleButtonUI.Show();
        ReportChapterStart(registry.ruravSelection.selectedRurav);

        PlayScreen.Fade();
        registry.walkingSimulator.Close();
        levelCamera.SetActive(true);
        TextGameUIController.ApplyCameraRectTo(Owner, PlayScreen.UpperHalf);
        PlayScreen.ShowSharedCamera(false);
        EnableSelectedCharacter();
        CloseHomeScreen(registry);

        // A replay starts from these values.
        SaveStats();
        registry.storyFlags.Begin(registry.ruravSelection.selectedRurav, GetDay());
        BabyName.TellDialogue();
        LevelManager.Current.AutoDownloadNextContent().Forget();
        Session.State<Listeners>().DayStarted?.Invoke();
    }

    [ContentHook]
    public virtual void ShowDayCompleteScreen() => ScriptRegistry.Current.dayCompleteHandler.ShowDayCompleteUI();

    public virtual void EnableSelectedCharacter() { }

    /// <summary>Puts the day's scene behind the home screen; overrides then play their home clip.</summary>
    public virtual void HomeScreenCycle()
    {
        levelCamera.SetActive(true);
        PlayScreen.ShowSharedCamera(false);
        ShowContent();
    }

    public int GetDay() => RuravPlayerPrefs.CurrentDay;

    /// <summary>Starts the conversation at that entry, in place of any that runs.</summary>
    public void ContinueConversation(string title, int entryId) => PlayScreen.StartConversation(title, entryId);

    [ContentHook]
    public void ShowNextDialogueEntry() => PlayScreen.ShowNextEntry();

    [ContentHook]
    public void ShowButtonElipsis() => PlayScreen.ShowEllipsis(true);

    [ContentHook]
    public void HideButtonElipsis() => PlayScreen.ShowEllipsis(false);

    [ContentHook]
    public void ShowDrawingArea()
    {
        PlayScreen.OpenDrawingArea();
        PauseCutscene();
    }

    [ContentHook]
    public void HideDrawingArea()
    {
        Unpause();
        PlayScreen.CloseDrawingArea();
    }

    [ContentHook]
    public void SetCameraHalfScreen() => PlayScreen.Chat.SetHalfScreenCameraRect();

    [ContentHook]
    public void ShowMainCamera()
    {
        PlayScreen.ShowSharedCamera(true);
        levelCamera.Alive()?.SetActive(false);
    }

    /// <summary>Plays the day again after a video. The blocker hides itself after a moment, whether one comes or not.</summary>
    public void OnClickRv()
    {
        ScriptRegistry.Panel(AdPanels.VideoBlocker).Show();
        VXSDKAdsManager.instance.ShowRewardAd(OnRVComplete, AdPlacement.PlayAgain);
    }

    public void OnRVComplete()
    {
        EngineLog.Info("<color=green>Rewarded Video Completed</color>");
        ScriptRegistry.Panel(AdPanels.VideoBlocker).Hide();
        LoadStats();
        PlayScreen.ClearForReplay();
        AnalyticsEvents.instance.RuravUniqueEvent(Invariant($"day_{GetDay()}_restarted"));
        StartDay();
    }

    public void DelivaryMinigameEvents(DelivaryMinigameStatus status)
    {
        var text = Invariant($"rurav:{App.Current.gameSO.RuravID}:level_{GetDay():000}:delivery{status}");
        GameAnalyticsController.Miscellaneous.NewDesignEvent(text.ToLowerInvariant());
    }

    protected override void OnWake()
    {
        HideContent();
        cutSceneBaseData.GetMainCharacter();
        SetPlayableDirector();
    }

    private static void CloseHomeScreen(ScriptRegistry registry)
    {
        registry.homeScreenManager.homeScreenOpen = false;
        registry.homeScreenManager.homeScreenButtonParent.SetActive(false);
        PlayerPrefsTracked.SetInt(HomeKeys.HomeScreenOpen, 0);
        PlayScreen.ShowHomeSet(false);
        registry.ruravSelection.HideSelectionButton();
    }

    private void ReportChapterStart(Rurav story)
    {
        var gems = Counters.Find(StatId.Gems).Alive()?.currentValue ?? 0;
        var skipTokens = Counters.Find(StatId.SkipTokens).Alive()?.currentValue ?? 0;
        var analytics = App.Current.GetController<GAAnalyticsController>();
        analytics?.ChapterStart(story.ToString().ToLowerInvariant(), GetDay(), skipTokens, gems);
        analytics?.AppsFlyerEvent(GetDay());
        MvnUAEvents.OnDayStarted(story, GetDay());
    }

    private sealed class Listeners
    {
        public Action? DayStarted;
    }
}
