/*
 * Compares the current day, the gems spent and the outfits owned with thresholds, and unlocks the
 * matching entries in PlayGamesManager. The game reports progress through the three
 * UnlockAchievement methods, and ResyncAchievements repeats all the checks a moment after a
 * restore completes. Gems and outfits share UnlockReached, while days use their own table.
 */
using Game.Accounts.Store;
using Game.Base.Saves;
using Game.Character.Outfits;
using Game.DayPlay.Runner;

namespace Game.Accounts;

/// <summary>When the ten achievements are earned. All follow from the save, so a restore on another device earns them again.</summary>
public sealed class AchievementsController : Component
{
    private const string SpentGemsKey = "spentgems";
    private const float ResyncDelaySeconds = 1f;

    /// <summary>The thresholds; only the first two of each list have an achievement.</summary>
    public List<int> AchievementSpentGems = [];

    /// <inheritdoc cref="AchievementSpentGems"/>
    public List<int> AchievementOutfits = [];

    public static AchievementsController? Instance => Singleton.Of<AchievementsController>();

    /// <summary>Earned once the current day is beyond that day. The index is a place in the store's list of ids.</summary>
    public static IReadOnlyList<(int Day, int Index)> DayAchievements { get; } = [(1, 0), (5, 2), (10, 3), (20, 5), (50, 8), (100, 9)];

    private static PlayGamesManager? Store => PlayGamesManager.Instance;

    public void UnlockAchievement_Day()
    {
        var day = LevelManager.Current.CurrentDay();
        // The comparison is strict: on day 5 only the entry for day 1 is earned, and on day 6 the
        // one for day 5 joins it, which makes indices 0 and 2.
        foreach (var earned in DayAchievements.Where(achievement => achievement.Day < day))
        {
            Store?.UnlockAchievementIfLocked(earned.Index);
        }
    }

    /// <summary>Adds the size of the change to the total.</summary>
    public void UnlockAchievement_SpendGems(int SpentCount)
    {
        // Both -30 and 30 add 30. The sum is made in long, so even int.MinValue has an absolute
        // value and nothing wraps; the result stops at int.MaxValue.
        var total = (int)Math.Min(int.MaxValue, PlayerPrefsTracked.GetInt(SpentGemsKey) + Math.Abs((long)SpentCount));
        // Saved whether or not there is a store, so gems spent while signed out still count at the
        // next resync.
        PlayerPrefsTracked.SetInt(SpentGemsKey, total);
        UnlockReached(AchievementSpentGems, total, [1, 6], position => Invariant($"Unlock Achievement GemsSpent : {position}"));
    }

    public void UnlockAchievement_Outfit()
    {
        // Null entries aren't counted, and a missing manager or list counts as no outfits.
        var owned = CharacterCustomizerManager.Instance?.clothPurchaseSaveData.uploadClothDetails?.Count(item => item?.isPurchased == true);
        UnlockReached(AchievementOutfits, owned ?? 0, [4, 7], _ => Invariant($"Unlock Achievement Outfit : {owned}"));
    }

    public void ResyncAchievements()
    {
        if (Store is not { } store || !store.IsSignedIn())
        {
            EngineLog.Info("[Achievements] Resync skipped — not signed in.");
            return;
        }

        var day = RuravPlayerPrefs.CurrentDay;
        var isCompleted = Rurav.Marvane.IsFinished();
        // A finished story earns every day achievement, whatever the current day is.
        foreach (var earned in DayAchievements.Where(achievement => isCompleted || achievement.Day < day))
        {
            store.UnlockAchievement(earned.Index);
        }

        // Adding zero leaves the total as it is and only checks it against the thresholds again.
        UnlockAchievement_SpendGems(0);
        UnlockAchievement_Outfit();
        EngineLog.Info(Invariant($"[Achievements] Resync done (day {day}, spent gems {PlayerPrefsTracked.GetInt(SpentGemsKey)})."));
    }

    protected override void OnWake() => Singleton.Set(this);

    protected override void OnFirstFrame() => PlayFabRestoreManager.Instance.OnRestoreComplete += ResyncSoon;

    protected override void OnDestroyed() => PlayFabRestoreManager.Instance.OnRestoreComplete -= ResyncSoon;

    private static void UnlockReached(List<int> thresholds, int reached, ReadOnlySpan<int> indices, Func<int, string> logLine)
    {
        for (var position = 0; position < thresholds.Count; position++)
        {
            // Goes on to the next threshold instead of stopping, so the list needn't be sorted.
            if (reached < thresholds[position])
            {
                continue;
            }

            EngineLog.Routine(LogKind.Error, logLine(position));
            // With two indices, a third threshold that is reached is logged but unlocks nothing.
            if (position < indices.Length)
            {
                Store?.UnlockAchievement(indices[position]);
            }
        }
    }

    private void ResyncSoon() => Tweens.After(ResyncDelaySeconds, ResyncAchievements).LiveWith(this);
}
