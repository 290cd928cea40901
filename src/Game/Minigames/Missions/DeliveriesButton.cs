namespace Game.Minigames.Missions;

// Stand-in
/// <summary>It counts nothing down.</summary>
public sealed class DeliveriesButton : Component
{
    public void StartCountdown(int seconds) { }
}
