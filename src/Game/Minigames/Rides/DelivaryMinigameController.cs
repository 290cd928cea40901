namespace Game.Minigames.Rides;

public sealed class DelivaryMinigameController : Component
{
    public void StartMiniGame(int index) => CallAfter(1, ScriptRegistry.Current.cutSceneManager.EndDelivaryMinigame);

    public void CompleteMiniGame() { }
}
