namespace Game.Accounts;

// Stand-in
/// <summary>Nothing is unlocked.</summary>
public sealed class AchievementsController
{
    public static AchievementsController Instance => Session.State<AchievementsController>();

    public void UnlockAchievement_SpendGems(int SpentCount) => EngineLog.Info(Invariant($"[Achievements] SpendGems({SpentCount})"));

    public void UnlockAchievement_Outfit() => EngineLog.Info("[Achievements] Outfit()");

    public void UnlockAchievement_Day() => EngineLog.Info("[Achievements] Day()");
}
