namespace Game.StandIns;

public sealed class PlayerDeliveryController : Component;

public sealed class DeliveryMinigameLoader : Component
{
    public void LoadScene(string sceneName) { }

    public void UnloadScene() { }

    public void UnlockDeliveryMinigames() { }
}

public sealed class LockerMinigame : Component;

public sealed class DeliveriesButton : Component
{
    public void StartCountdown(int seconds) { }
}

public sealed class DrawingModeManager : Component
{
    public required UIDialogueElement drawingAreaDialogueCanvas;

    public static DrawingModeManager? instance => Singleton.Of<DrawingModeManager>();

    public void ShowDrawingArea() { }

    public void MinimizeTextArea() { }

    public void SetInstructionText(string text) { }
}
