namespace Game.StandIns;

public sealed class PlayerDeliveryController : Component;

public sealed class DeliveryMinigameLoader : Component;

public sealed class LockerMinigame : Component;
