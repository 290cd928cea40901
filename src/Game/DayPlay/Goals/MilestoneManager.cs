namespace Game.DayPlay.Goals;

public sealed class MilestoneManager : Component
{
}
