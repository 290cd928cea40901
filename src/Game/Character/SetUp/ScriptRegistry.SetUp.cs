/*
 * Gives the shared registry a slot for the selection handler, which may be null.
 */
using Game.Character.SetUp;

namespace Game.Shell;

public sealed partial class ScriptRegistry
{
    public CharacterSelectionHandler? characterSelectionHandler;
}
