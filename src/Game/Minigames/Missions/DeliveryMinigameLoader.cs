using System.Collections;
using Game.Analytics;
using Game.Base.Panels;
using Game.Content.Stories;
using Game.DayPlay.Chat;
using Game.DayPlay.Stats;
using Game.Minigames.Missions.Courier;
using Game.Shell;
using Game.Shell.Home;

namespace Game.Minigames.Missions;

/// <summary>Loads a mission's scene over the main scene, for a day or from the home screen, and hands back to whichever it was.</summary>
public sealed partial class DeliveryMinigameLoader : Component
{
    private const int UnlockDay = 5;

    /// <summary>A lens of the day or the home set with this priority or more would take the mission's camera for itself.</summary>
    private const int MissionLensPriority = 11;

    private const float LoadDelay = 0.3f;
    private const float UnloadDelay = 0.6f;

    private Phase _phase;
    private Routine? _waiting;
    private Action? _releaseButton;
    private int _cashAtStart;

    /// <summary>The mission that was loaded last.</summary>
    public string sceneName = "Delivery MiniGame 1- final part 1";

    /// <summary>What the home screen offers, in turn.</summary>
    public string[] minigamelevels = ["DeliveryDay_Replay", "DeliveryDay_Replay_1", "DeliveryDay_Replay_2"];

    [NotAuthored]
    public int currentLevelIndex;

    /// <summary>Its object is on only during a mission.</summary>
    public required Button moveButton;

    /// <summary>Of the latest mission that had one, even after its end.</summary>
    [NotAuthored]
    public PlayerDeliveryController? deliveryController;

    public required Camera mainCamera;

    /// <summary>Hidden during a mission, and all shown after it.</summary>
    public List<SceneObject?> objectsToToggle = [];

    private enum Phase
    {
        Idle,
        Loading,
        Running,
        Ending,
        Retrying,
        Abandoned,
    }

    /// <summary>From the request for a mission until its scene is gone.</summary>
    public bool IsBusy => _phase != Phase.Idle;

    private static ScriptRegistry Registry => ScriptRegistry.Current;

    private static VariableUIElement? Cash => Registry.textGameController.GetVariableUIElement(StatId.Cash);

    /// <summary>Ignored while another mission is loading or running.</summary>
    public void LoadScene(string name)
    {
        if (!IsBusy)
        {
            sceneName = name;
            ScriptRegistry.Panel(PanelId.LoadingBar).Show();
            LoadScene();
        }
    }

    public void LoadScene()
    {
        if (!IsBusy)
        {
            _phase = Phase.Loading;
            _cashAtStart = Cash.Alive()?.currentValue ?? 0;
            ScriptRegistry.Panel(PanelId.StartupCover).Show();
            _waiting = StartRoutine(Load());
        }
    }

    public void LoadDeliveryMinigameScene()
    {
        if (IsBusy)
        {
            return;
        }

        ScriptRegistry.Panel(MissionPanels.DeliveriesPopup).Hide();
        ScriptRegistry.Panel(ChatPanels.TextArea).Hide();
        Registry.dayCompleteHandler.nextDayButton.Owner.SetActive(false);
        HideTextArea();
        mainCamera.Viewport = new Rect(0f, 0f, 1f, 1f);
        LoadScene(minigamelevels[currentLevelIndex]);
        currentLevelIndex = (currentLevelIndex + 1) % minigamelevels.Length;
    }

    public void UnloadScene() => Leave(Phase.Ending);

    /// <summary>Behind the covers.</summary>
    public void UnLoadScene()
    {
        ScriptRegistry.Panel(PanelId.LoadingBar).Show();
        ScriptRegistry.Panel(PanelId.StartupCover).Show();
        CallAfter(UnloadDelay, () =>
        {
            EngineLog.Info($"UNLOAD SCENE: {sceneName}");
            ScriptRegistry.Panel(PanelId.LoadingBar).Hide();
            UnloadScene();
        });
    }

    /// <summary>The running mission from its start. What its doors have paid is taken back, since they will pay again.</summary>
    public void Retry()
    {
        if (_phase == Phase.Running)
        {
            ScriptRegistry.Panel(PanelId.StartupCover).Show();
            Cash.Alive()?.UpdateUIElementDirect(_cashAtStart);
            Leave(Phase.Retrying);
        }
    }

    /// <summary>For a day that is taken down under its mission. Nothing is handed back.</summary>
    public void Abandon()
    {
        if (!IsBusy)
        {
            return;
        }

        var wasRunning = _phase == Phase.Running;
        _phase = _waiting is null ? Phase.Abandoned : Phase.Idle;
        StopRoutine(_waiting);
        _waiting = null;
        WakeCameras();
        ToggleGameObjects(true);
        ScriptRegistry.Panel(PanelId.LoadingBar).Hide();
        BringChatBack();
        if (wasRunning)
        {
            SimpleSceneManager.Instance.UnloadScene(sceneName);
        }
    }

    public void UnlockDeliveryMinigames()
    {
        Registry.homeScreenManager.DisableButtonsFTUE();
        Registry.homeScreenManager.UnlockButton(HomeButtonId.Delivery);
        AnalyticsEvents.instance.RuravUniqueEvent("deliveries_unlocked");
    }

    /// <summary>Bound to the home screen's build.</summary>
    public void OfferFrom(int day)
    {
        if (day > UnlockDay && Registry.homeScreenManager.GetButton(HomeButtonId.Delivery) is { unlocked: false } tile)
        {
            tile.EnableButton();
        }
    }

    public void ToggleGameObjects(bool active) => objectsToToggle.ForEach(item => item.Alive()?.SetActive(active));

    protected override void OnEnabled()
    {
        ScriptRegistry.onControllerAssigned += OnControllerAssigned;
        SimpleSceneManager.OnSceneLoaded += OnSceneLoaded;
        SimpleSceneManager.OnSceneUnloaded += OnSceneUnloaded;
        DeliveryCompleteTrigger.onLevelComplete += OnLevelComplete;
        EndDeliveryMissionTrigger.OnMinigameMissionComplete += OnMissionPaid;
    }

    protected override void OnDisabled()
    {
        ScriptRegistry.onControllerAssigned -= OnControllerAssigned;
        SimpleSceneManager.OnSceneLoaded -= OnSceneLoaded;
        SimpleSceneManager.OnSceneUnloaded -= OnSceneUnloaded;
        DeliveryCompleteTrigger.onLevelComplete -= OnLevelComplete;
        EndDeliveryMissionTrigger.OnMinigameMissionComplete -= OnMissionPaid;
    }

    private bool IsReplay(string name) => minigamelevels.Contains(name);

    private IEnumerator Load()
    {
        yield return Wait.Seconds(LoadDelay);
        _waiting = null;
        _restingCameras.AddRange(Cameras.All.Where(camera => camera.Target is null));
        _restingCameras.AddRange(Finder.All<VirtualCamera>().Where(lens => lens.IsLive && lens.Priority >= MissionLensPriority));
        SimpleSceneManager.Instance.LoadSceneAdditive(sceneName, setAsActive: true);
    }

    private void Leave(Phase how)
    {
        if (_phase is Phase.Idle or Phase.Running)
        {
            _phase = IsBusy ? how : Phase.Idle;
            SimpleSceneManager.Instance.UnloadScene(sceneName);
        }
    }

    private void OnControllerAssigned(PlayerDeliveryController controller)
    {
        controller.Initialize(moveButton);
        _releaseButton = controller.RemoveButtonEvents;
    }
}
