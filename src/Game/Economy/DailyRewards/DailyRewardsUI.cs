using Game.Base.Clock;
using Game.Base.Saves;

namespace Game.Economy.DailyRewards;

// Stand-in
/// <summary>Only testers open it. It tells where the streak stands, and grants nothing.</summary>
public sealed partial class DailyRewardsUI : Component
{
    private const string RewardDayKey = "RewardDay";
    private const string LastClaimDateKey = "LastClaimDate";

    public SceneObject? DailyRewards_UI;
    public required Label progressText;

    private int rewardDay;

    public static DailyRewardsUI? Instance => Singleton.Of<DailyRewardsUI>();

    public static DateTime Today => CooldownClock.ToDeviceLocal(CooldownClock.UtcNow).Date;

    public int maxDays => 14;

    private Routine? autoCloseRoutine { get; set; }

    public static void SaveClaimDate(DateTime date) => PlayerPrefsTracked.SetString(LastClaimDateKey, DateText(date));

    public bool HasClaimableReward() =>
        rewardDay <= maxDays && string.CompareOrdinal(PlayerPrefsTracked.GetString(LastClaimDateKey, DateText(Today)), DateText(Today)) < 0;

    public void LoadCurrency()
    {
    }

    public void RefreshBoard()
    {
        progressText.Text = Invariant($"Day {rewardDay} of {maxDays}: {(HasClaimableReward() ? "ready" : "not ready")}");
        testNextDayButton.Alive()?.Owner.SetActive(enableTestButton && !HasClaimableReward() && rewardDay <= maxDays);
    }

    protected override void OnWake()
    {
        Singleton.Set(this);
        WireTestButton();
    }

    private static string DateText(DateTime date) => Invariant($"{date:yyyy-MM-dd}");
}
