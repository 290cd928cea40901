namespace Game.Minigames.Rides;

public sealed class DelivaryMinigameController : Component
{
    public void StartMiniGame(int index) { }

    public void CompleteMiniGame() { }
}
