using Game.Base.Saves;
using Game.Base.Sound;

namespace Game.Economy.DailyRewards;

public sealed partial class DailyRewardsUI
{
    /// <summary>Asked each time, since a tester may make a running game a development build.</summary>
    public bool enableTestButton => AppInfo.IsDebugBuild;

    /// <summary>Opens the board whether or not there is something to claim, in every build.</summary>
    public void TestOpenBoard()
    {
        ShowBoard();
        EngineLog.Info(Invariant($"[DailyReward][TEST] Board opened from the test button (streak day {rewardDay} of {maxDays})."));
    }

    /// <summary>Makes the last claim yesterday's, in development builds.</summary>
    public void TestUnlockNextDay()
    {
        if (!enableTestButton)
        {
            return;
        }

        if (rewardDay > maxDays)
        {
            EngineLog.Info("[DailyReward][TEST] All 14 days are already claimed.");
            return;
        }

        SaveClaimDate(Today.AddDays(-1));
        PlayerPrefsTracked.Save();
        EngineLog.Info(Invariant($"[DailyReward][TEST] Day {rewardDay} unlocked without waiting for tomorrow."));
        SoundManager.Instance?.PlaySFX(SoundManager.ClickEffect);
        RefreshBoard();
    }
}
