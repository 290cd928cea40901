/*
 * Draws the board from the streak's state and keeps none of its own. Draw picks the day to centre
 * on, works out which of two weeks holds it, and hands each card a CardDay made by Describe. It
 * has to be called again after a claim, a change of language or a new day, which the streak's
 * RefreshBoard does. ShowBalances is separate, as balances can change without the cards.
 */
using Game.DayPlay.Stats;

namespace Game.Economy.DailyRewards;

/// <summary>The board's page. It shows the week of the day that is on offer, else of the last one collected.</summary>
public sealed class RewardBoardView : Component
{
    private const int Week = 7;
    private const int TeaserDay = 14;

    /// <summary>The week's days but the last.</summary>
    public DailyRewardCardView[] cards = [];

    public required DailyRewardBigCardView bigCard;
    public required Label progressText;
    public required SceneObject teaserRoot;
    public required Label teaserText;
    public required Button claimButton;
    public required Label claimButtonText;
    public required Button testNextDayButton;
    public required VariableUIElement diamondCurrencyElement;
    public required VariableUIElement skiptokencurrencyElement;
    public Colour progressNumberColor = new(0.35f, 0.88f, 0.30f);
    public LocalisedText dayFormat = LocalisedText.Empty;
    public LocalisedText progressFormat = LocalisedText.Empty;
    public LocalisedText claimFormat = LocalisedText.Empty;
    public LocalisedText comeBackText = LocalisedText.Empty;
    public LocalisedText allCollectedText = LocalisedText.Empty;
    public LocalisedText teaserFormat = LocalisedText.Empty;

    public void Draw(DailyRewardsUI streak, bool claimable)
    {
        var next = streak.rewardDay;
        // After day 7 is claimed, next is 8 but the board stays on 7 and the first week; once day
        // 8 can be claimed it moves to the second. A new player with nothing to claim gives 0,
        // raised to 1. Clamp throws if maxDays is 0, so the caller must not draw an empty streak.
        var boardDay = Math.Clamp(claimable ? next : next - 1, 1, streak.maxDays);
        var weekStart = boardDay <= Week ? 1 : Week + 1;
        foreach (var (index, card) in cards.Index())
        {
            card.Draw(streak, Describe(weekStart + index));
        }

        // The big card takes the week's last day, 7 or 14.
        bigCard.Draw(streak, Describe(weekStart + Week - 1));

        // The mask drops the alpha and X6 pads to the six digits of a colour tag. Min keeps the
        // count within the streak if the saved day lies beyond it.
        var collected = Invariant($"<color=#{progressNumberColor.ToArgb() & 0xFFFFFF:X6}>{Math.Min(next - 1, streak.maxDays)}</color>");
        progressText.Text = DailyRewardsUI.Format(progressFormat, "{0} of {1} collected", collected, streak.maxDays);
        teaserRoot.SetActive(boardDay <= Week && streak.maxDays >= TeaserDay);
        teaserText.Text =
            DailyRewardsUI.Format(teaserFormat, "Day {0}: {1}", TeaserDay, streak.Summary(streak.DayAt(TeaserDay), lowerSkip: true));

        var isOver = next > streak.maxDays;
        // Hidden once all is collected, when TestUnlockNextDay would refuse anyway.
        testNextDayButton.Owner.SetActive(streak.enableTestButton && !claimable && !isOver);
        claimButton.Interactable = claimable;
        claimButtonText.Text = claimable ? DailyRewardsUI.Format(claimFormat, "CLAIM DAY {0} REWARD", boardDay)
            : isOver ? DailyRewardsUI.Text(allCollectedText, "ALL REWARDS COLLECTED")
            : DailyRewardsUI.Text(comeBackText, "COME BACK TOMORROW");

        // Days past the end of the streak have no rewards and are never marked as claimed, however
        // high the saved day is.
        CardDay Describe(int day) => new(
            DailyRewardsUI.Format(dayFormat, "DAY {0}", day),
            streak.DayAt(day),
            IsClaimed: day < next && day <= streak.maxDays,
            IsToday: claimable && day == boardDay);
    }

    /// <summary>The counters here only mirror those of the play screen.</summary>
    public void ShowBalances()
    {
        // Gems are read from their live counter, skip tokens from the stored preference.
        diamondCurrencyElement.UpdateUIElementDirect(Counters.Of(StatId.Gems).currentValue);
        skiptokencurrencyElement.UpdateUIElementDirect(Preferences.GetInt(StatId.SkipTokens));
    }
}

/// <summary>A day as its card shows it.</summary>
public readonly record struct CardDay(string Title, DailyRewardDay? Rewards, bool IsClaimed, bool IsToday)
{
    public DailyRewardItem[] Items => Rewards?.items ?? [];
}
