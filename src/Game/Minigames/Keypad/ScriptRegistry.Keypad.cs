/*
 * Adds the keypad to the registry, where HiddenDuringGames finds it.
 */
using Game.Minigames.Keypad;

namespace Game.Shell;

public sealed partial class ScriptRegistry
{
    public required LockerMinigame lockerMinigame;
}
