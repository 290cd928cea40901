/*
 * Lets chat code reach the play screen through the registry.
 */
using Game.DayPlay.Chat;

namespace Game.Shell;

public sealed partial class ScriptRegistry
{
    public required TextGameUIController textGameController;
}
