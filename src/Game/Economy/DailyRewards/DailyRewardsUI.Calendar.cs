using System.Globalization;
using Game.Base.Clock;
using Game.Base.Saves;

namespace Game.Economy.DailyRewards;

// When there is something to claim.
public sealed partial class DailyRewardsUI
{
    public const string rewardDayKey = "RewardDay";
    public const string lastClaimKey = "LastClaimDate";

    private const string ClaimDateFormat = "yyyy-MM-dd";

    /// <summary>By the server's clock, in the device's time zone. What the device's clock shows has no say.</summary>
    public static DateTime Today => CooldownClock.UtcNow.ToLocalTime().Date;

    /// <summary>The next day to claim, from 1; one more than <see cref="maxDays"/> when all are collected.</summary>
    public int rewardDay => Math.Max(1, PlayerPrefsTracked.GetInt(rewardDayKey, 1));

    public static void SaveClaimDate(DateTime date) =>
        PlayerPrefsTracked.SetString(lastClaimKey, date.ToString(ClaimDateFormat, CultureInfo.InvariantCulture));

    /// <summary>Also reads the longer forms that older saves hold.</summary>
    public static bool TryReadClaimDate(string text, out DateTime date)
    {
        var isRead = DateTime.TryParseExact(text, ClaimDateFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out date)
            || DateTime.TryParse(text, CultureInfo.InvariantCulture, out date);
        date = date.Date;
        return isRead;
    }

    /// <summary>A last claim in the future is moved to today on the way.</summary>
    public bool HasClaimableReward()
    {
        if (rewardDay > maxDays || !CooldownClock.IsTrusted)
        {
            return false;
        }

        var text = PlayerPrefsTracked.GetString(lastClaimKey);
        if (text is "")
        {
            return true;
        }

        if (!TryReadClaimDate(text, out var last))
        {
            EngineLog.Warning($"[DailyReward] Could not read last claim date '{text}' -- treating the reward as available.");
            return true;
        }

        var today = Today;
        if (last > today)
        {
            EngineLog.Info(
                Invariant($"[DailyReward] Last claim {last:yyyy-MM-dd} is after today {today:yyyy-MM-dd} -- moved back to today."));
            SaveClaimDate(today);
            PlayerPrefsTracked.Save();
        }

        return today > last;
    }
}
