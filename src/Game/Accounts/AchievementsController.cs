using Game.Analytics;

namespace Game.Accounts;

// Stand-in
/// <summary>Nothing is unlocked.</summary>
public sealed class AchievementsController
{
    public static AchievementsController Instance => Session.State<AchievementsController>();

    public void UnlockAchievement_SpendGems(int SpentCount) => Reports.Note([SpentCount]);

    public void UnlockAchievement_Day() => Reports.Note([]);
}
