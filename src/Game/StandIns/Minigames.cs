namespace Game.StandIns;

public sealed class PlayerDeliveryController : Component;

/// <summary>There are no missions, only the end scene of one: asked for any other, it shows the empty board.</summary>
public sealed class DeliveryMinigameLoader : Component
{
    private const int UnlockDay = 5;
    private const string EndScene = "green-door";

    public required UIDialogueElement board;

    private bool _showsEndScene;

    public void LoadScene(string sceneName)
    {
        if (sceneName != EndScene)
        {
            EngineLog.Info($"[Deliveries] No mission '{sceneName}' in this build.");
            board.Show();
        }
        else if (!_showsEndScene)
        {
            _showsEndScene = true;
            SimpleSceneManager.Instance.LoadSceneAdditive(sceneName, setAsActive: true);
        }
    }

    public void UnloadScene()
    {
        board.Hide();
        if (_showsEndScene)
        {
            _showsEndScene = false;
            SimpleSceneManager.Instance.UnloadScene(EndScene);
        }
    }

    public void UnlockDeliveryMinigames() => ScriptRegistry.Current.homeScreenManager.UnlockButton(HomeButtonId.Delivery);

    /// <summary>Bound to the home screen's build.</summary>
    public void OfferFrom(int day)
    {
        if (day > UnlockDay && ScriptRegistry.Current.homeScreenManager.GetButton(HomeButtonId.Delivery) is { unlocked: false } tile)
        {
            tile.EnableButton();
        }
    }
}

public sealed class LockerMinigame : Component;

public sealed class DeliveriesButton : Component
{
    public void StartCountdown(int seconds) { }
}

/// <summary>Nothing is drawn: a notice asks for a tap instead, and that counts as the right shape.</summary>
public sealed class DrawingModeManager : Component
{
    public required DayNotice notice;

    public static DrawingModeManager? instance => Singleton.Of<DrawingModeManager>();

    public UIDialogueElement drawingAreaDialogueCanvas => notice.Panel;

    public void ShowDrawingArea() => notice.Open();

    /// <summary>The notice lies over the chat and needs no room.</summary>
    public void MinimizeTextArea() { }

    public void SetInstructionText(string text) => EngineLog.Info($"[Drawing] '{text}' is done with a tap in this build.");

    protected override void OnWake() => Singleton.Set(this);
}
