namespace Game.DayPlay.Goals;

/// <summary>The installments that the hero pays off, in their order.</summary>
public sealed class MilestoneSet_SO : DataAsset
{
    [Items]
    public List<Milestone> milestones = [];
}

/// <summary>One installment.</summary>
public sealed class Milestone
{
    /// <summary>A key of the goal panel's string table.</summary>
    public string title = "Milestone";

    /// <summary>The cash to reach.</summary>
    public float target = 1000f;
}
