/*
 * Adds the treasure meter's manager to the registry's required references.
 */
using Game.Economy.Treasure;

namespace Game.Shell;

public sealed partial class ScriptRegistry
{
    public required TreasureManager treasureManager;
}
