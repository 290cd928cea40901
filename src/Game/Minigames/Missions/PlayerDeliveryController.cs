namespace Game.Minigames.Missions;

// Stand-in
/// <summary>No mission has a rider.</summary>
public sealed class PlayerDeliveryController : Component;
