/*
 * Lets other code reach two parts of the settings through the registry.
 */
using Game.Shell.Settings;

namespace Game.Shell;

public sealed partial class ScriptRegistry
{
    public required FollowUsScreen followUsScreen;
    public required VoiceToggleButtonUI voiceToggleButtonUI;
}
