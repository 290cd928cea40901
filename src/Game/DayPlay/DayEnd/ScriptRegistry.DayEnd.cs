/*
 * Gives the registry the day-complete handler, whose card state GoalDock reads to place itself.
 */
using Game.DayPlay.DayEnd;

namespace Game.Shell;

public sealed partial class ScriptRegistry
{
    public required DayCompleteHandler dayCompleteHandler;
}
