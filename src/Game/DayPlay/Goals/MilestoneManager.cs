namespace Game.DayPlay.Goals;

public sealed class MilestoneManager : Component
{

    public int GetRemainingCashForLastMilestone() => 0;
}
