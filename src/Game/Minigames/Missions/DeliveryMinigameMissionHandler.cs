namespace Game.Minigames.Missions;

/// <summary>Marks the root of a mission's scene.</summary>
public sealed class DeliveryMinigameMissionHandler : Component;
