/*
 * Lets other code reach the priced-answer panel through the registry.
 */
using Game.DayPlay.Choices;

namespace Game.Shell;

public sealed partial class ScriptRegistry
{
    public required RewardedVideoPanel rewardedVideoPanel;
}
