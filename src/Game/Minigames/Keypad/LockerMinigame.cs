namespace Game.Minigames.Keypad;

// Stand-in
/// <summary>No day has a keypad.</summary>
public sealed class LockerMinigame : Component;
