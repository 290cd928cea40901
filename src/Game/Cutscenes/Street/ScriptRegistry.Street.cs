/*
 * Adds the walking hero and his street to the registry, both required.
 */
using Buildings;
using Game.Character;

namespace Game.Shell;

public sealed partial class ScriptRegistry
{
    public required PlayerCharacterController player;
    public required WalkingSimulator walkingSimulator;
}
