namespace Game.Analytics;

// Stand-in
/// <summary>The streak of daily starts is not kept.</summary>
public static class GameTimeTracker
{
    public static void CheckAndUpdateStreak() => Reports.Note([]);
}
