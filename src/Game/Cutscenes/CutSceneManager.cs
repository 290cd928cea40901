using Game.Base.Panels;
using Game.Base.Saves;
using Game.DayPlay.Chat;
using Game.DayPlay.DayEnd;
using Game.DayPlay.Import;
using Game.DayPlay.Runner;
using Game.Minigames.Missions.Home;
using Game.Minigames.Rides;
using Game.Shell;
using Game.Shell.Home;
using Game.Shell.Rating;

namespace Game.Cutscenes;

/// <summary>Plays the clips that belong to no single day, and holds the hand-overs that outlive a day's scene object.</summary>
public sealed partial class CutSceneManager : Component
{
    private const int DeliveryRestSeconds = 30;
    private const string DefaultBabyName = "john";

    public bool isPaused;

    /// <summary>Handlers that live in the main scene, by conversation day. The day that is built needs no entry.</summary>
    public List<CutSceneEventHandler?> cutSceneEventHandlers = [];

    /// <summary>A day that can be lost replaces its listeners.</summary>
    public required Button gameOverRestartButton;

    public DayCompleteHandler? dayCompleteHandler;

    /// <summary>The shared clips. Each plays on the director of its own record.</summary>
    public List<CutSceneList> cutSceneList = [];

    public List<CutSceneClip> cutSceneClipsCopy = [];

    /// <summary>That of the shared clip played last.</summary>
    public TimelineDirector? currentActiveDirector;

    public required DelivaryMinigameController delivaryMinigameController;
    public required TextInput babyNameInputField;

    /// <summary>The traffic of the rides is made under it.</summary>
    public required Placement npcTransform;

    /// <summary>Hidden during a ride, and shown again after a delivery mission.</summary>
    public List<SceneObject?> objectsToToggle = [];

    /// <summary>Runs once, when the next ride ends.</summary>
    [NotAuthored]
    public Action? completeDelivaryMinigame;

    /// <summary>What follows the wake-up: the walking street, or when false <see cref="lvlScene"/>.</summary>
    public bool isStreetWalkUpScene = true;

    [NotAuthored]
    public Action? lvlScene;

    public bool ratePopupShown;

    public static CutSceneManager? instance => Singleton.Of<CutSceneManager>();

    /// <summary>By conversation day, not by the number in the handler's name.</summary>
    public CutSceneEventHandler? GetCutsceneHandler(int day) =>
        LevelManager.Instance?.currentDay.Alive() is { } today && today.ConversationTitle == DialogueContract.TitleOfDay(day)
            ? today
            : cutSceneEventHandlers.ElementAtOrDefault(day).Alive();

    public void TogglePropNodes(bool setActive) => objectsToToggle.ForEach(item => item.Alive()?.SetActive(setActive));

    public void StartDelivaryMinigame(int index)
    {
        TogglePropNodes(false);
        HideButtonElipsis();
        ScriptRegistry.Panel(PanelId.StartupCover).Hide();
        ScriptRegistry.Panel(ChatPanels.AdvanceButton).Hide();
        ScriptRegistry.Panel(RidePanels.DeliveryMoveButton).Show();
        PlayScreen.Chat.HideTextArea();
        PlayScreen.Chat.SetFullScreenCameraRect();
        PlayScreenFade();
        Unpause();
        delivaryMinigameController.Owner.SetActive(true);
        delivaryMinigameController.StartMiniGame(index);
        ScriptRegistry.Current.voiceToggleButtonUI.Hide();
    }

    public void EndDelivaryMinigame()
    {
        ScriptRegistry.Current.voiceToggleButtonUI.Show();
        RunOnce(ref completeDelivaryMinigame);
        delivaryMinigameController.CompleteMiniGame();
        PlayScreenFade();
        PlayScreen.Chat.ToggleTextArea(false);
        BringChatBack();
        PutRideAway();
    }

    /// <summary>For a day that is taken down in the middle of its ride. Nothing of that day goes on.</summary>
    public void AbandonRide()
    {
        if (!delivaryMinigameController.Owner.ActiveSelf)
        {
            return;
        }

        completeDelivaryMinigame = null;
        delivaryMinigameController.minigameFailedUIScreen.SetActive(false);
        delivaryMinigameController.CompleteMiniGame();
        ScriptRegistry.Panel(ChatPanels.AdvanceButton).Show();
        PutRideAway();
    }

    /// <summary>The way back from a delivery mission into the conversation.</summary>
    public void DeliveryCompleteTrigger_onLevelComplete(int conversationId, int entryId)
    {
        TogglePropNodes(true);
        PlayScreenFade();
        PlayScreen.Chat.ToggleTextArea(false);
        var deliveries = ScriptRegistry.Current.homeScreenManager.GetButton(HomeButtonId.Delivery);
        deliveries.Alive()?.Owner.Get<DeliveriesButton>()?.StartCountdown(DeliveryRestSeconds);
        BringChatBack();
        delivaryMinigameController.CompleteMiniGame();
        ContinueConversation(Dialogue.Master.GetConversation(conversationId)?.Title ?? "", entryId);
    }

    public void StartMinigame(string levelName) => ScriptRegistry.Current.deliveryMinigameLoader.LoadScene(levelName);

    public void FocusOnBabyNameInputField() => BabyName.Ask(babyNameInputField);

    public void SetBabyName()
    {
        EngineLog.Info($"Baby Name - {babyNameInputField.Text}");
        BabyName.Accept(babyNameInputField, DefaultBabyName);
        ShowNextDialogueEntry();
        LevelManager.Current.currentDay.Alive()?.Unpause();
    }

    public void NpcEnable(int index)
    {
        var people = ScriptRegistry.Current.NpcParent.Children;
        foreach (var person in people)
        {
            person.Owner.SetActive(false);
        }

        if (people.ElementAtOrDefault(index) is { } chosen)
        {
            chosen.Owner.SetActive(true);
        }
        else
        {
            EngineLog.Warning(Invariant($"NpcParent has no child {index}."));
        }
    }

    /// <summary>The shared wake-up signals this at its end.</summary>
    public void AfterWalkUpScene()
    {
        if (isStreetWalkUpScene)
        {
            ScriptRegistry.Current.dayCompleteHandler.CheckStartWalkingSimulator();
            return;
        }

        PlayScreen.ShowSharedCamera(false);
        PlayScreen.ShowHomeSet(false);
        isStreetWalkUpScene = true;
        RunOnce(ref lvlScene);
    }

    /// <summary>At most once while the game runs, and no more once the main story is completed.</summary>
    public void ShowRatePopup()
    {
        if (Rurav.Marvane.IsFinished())
        {
            return;
        }

        if (ratePopupShown)
        {
            EngineLog.Info("Rate popup already shown for this day.");
            return;
        }

        RatePrompt.ForceShow(PopupClosedMethod);
        ratePopupShown = true;
    }

    public void PopupClosedMethod(RatePromptResult result, string message) =>
        EngineLog.Info($"Popup Closed-> Result: {result}, Message: {message} -> Resume Game");

    protected override void OnWake()
    {
        if (!Singleton.Claim(this))
        {
            Things.Destroy(Owner);
        }
    }

    /// <summary>A day that was left before its hook came due has no say any more.</summary>
    private static void RunOnce(ref Action? hooks)
    {
        var due = hooks;
        hooks = null;
        foreach (var hook in Delegate.EnumerateInvocationList(due))
        {
            if (hook.Target is not Thing owner || owner != null)
            {
                hook();
            }
        }
    }

    private static void BringChatBack()
    {
        PlayScreen.Chat.ShowTextArea();
        ScriptRegistry.Panel(ChatPanels.TextArea).Show();
        ScriptRegistry.Panel(ChatPanels.AdvanceButton).Show();
    }

    private void PutRideAway()
    {
        ScriptRegistry.Panel(RidePanels.DeliveryMoveButton).Hide();
        delivaryMinigameController.Owner.SetActive(false);
        foreach (var vehicle in npcTransform.Children)
        {
            Things.Destroy(vehicle.Owner);
        }
    }
}
