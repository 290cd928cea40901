/*
 * Gives the registry the goals' manager, which scene hooks reach through it.
 */
using Game.DayPlay.Goals;

namespace Game.Shell;

public sealed partial class ScriptRegistry
{
    public required MilestoneManager milestoneManager;
}
