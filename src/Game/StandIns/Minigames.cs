namespace Game.StandIns;

public sealed class PlayerDeliveryController : Component;

/// <summary>There are no missions: asked for one, it shows the empty board.</summary>
public sealed class DeliveryMinigameLoader : Component
{
    private const int UnlockDay = 5;

    public required UIDialogueElement board;

    public void LoadScene(string sceneName)
    {
        EngineLog.Info($"[Deliveries] No mission '{sceneName}' in this build.");
        board.Show();
    }

    public void UnloadScene() => board.Hide();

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
