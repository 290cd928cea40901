/*
 * Turns a press of the claim button into granted items and a saved claim. ClaimReward sends a day
 * with a spin to the wheel, which comes back through CompleteSpinClaim, and settles any other day
 * at once; both ways meet in CompleteClaim. That method does not check whether the day is on
 * offer, so its callers must ask HasClaimableReward first. Counters are changed at once, while an
 * outfit may have to wait for its manager in a routine.
 */
using System.Collections;
using Game.Analytics;
using Game.Base.Saves;
using Game.Base.Sound;
using Game.Character.Outfits;
using Game.DayPlay.Stats;
using Game.Shell;

namespace Game.Economy.DailyRewards;

// The goods and the record of their claim change in one frame, and so reach the disk in one write. What follows is only a show.
public sealed partial class DailyRewardsUI
{
    private const int ClosetPatienceSeconds = 10;

    public static DailyRewardItem? FindSpin(DailyRewardDay? day) =>
        day?.items.FirstOrDefault(item => item.type == DailyRewardType.SpinWheel);

    /// <summary>Counted from 1; none outside the streak.</summary>
    public DailyRewardDay? DayAt(int day) => days.ElementAtOrDefault(day - 1);

    /// <summary>The claim button. A day with a spin is claimed when the wheel lands.</summary>
    public void ClaimReward()
    {
        // The day stays claimable until the wheel lands, so an open wheel must be ruled out too.
        // Find is used because Get would build the page just to ask.
        if (!HasClaimableReward() || wheelPage.Find<DailyRewardsSpinWheel>() is { IsOpen: true })
        {
            return;
        }

        SoundManager.Instance?.PlayButtonSfx();
        var day = rewardDay;
        if (FindSpin(DayAt(day)) is { } spin)
        {
            spinWheel.Open(this, day, spin.spinSlice);
            return;
        }

        // A day with no entry gives an empty list; the claim still goes through and the streak
        // moves on.
        var items = DayAt(day)?.items ?? [];
        CompleteClaim(day, items);
        claimPopup.Show(this, items, AfterClaimPopup);
    }

    /// <summary>Grants the day's other items and the won ones. False, with nothing granted, if that day is not on offer.</summary>
    public bool CompleteSpinClaim(int day, IReadOnlyList<DailyRewardItem> won)
    {
        // Asked again at landing, since time has passed since the wheel was opened.
        if (!HasClaimableReward() || day != rewardDay)
        {
            return false;
        }

        EngineLog.Info(Invariant($"[DailyReward] Day {day}: the wheel landed on {Summary(won)}"));
        // The spin entry gives way to its winnings: a day of 10 Power and a spin that wins 5 Gems
        // grants 10 Power, then 5 Gems.
        CompleteClaim(day, [.. DayAt(day)?.items.Where(item => item.type != DailyRewardType.SpinWheel) ?? [], .. won]);
        return true;
    }

    public void CompleteClaim(int day, IReadOnlyList<DailyRewardItem> items)
    {
        SaveClaimDate(Today);
        MvnUAEvents.OnDailyRewardClaimed(day);
        foreach (var item in items)
        {
            Grant(day, item);
        }

        EngineLog.Info(Invariant($"[DailyReward] Day {day} claimed: {Summary(items)}"));
        Analytics?.DailyRewardClaimFirebaseEvent(day);
        // Claiming day 14 of 14 stores 15, which is above maxDays and so means all collected.
        PlayerPrefsTracked.SetInt(rewardDayKey, rewardDay + 1);
        PlayerPrefsTracked.Save();
        // Must follow the new date and day, from which the board works out what to show.
        RefreshBoard();
        Board.Alive()?.ShowBalances();
        ScriptRegistry.Current.ruravSelection.LoadCurrency();
    }

    /// <summary>In a development build the board stays, for the tester's next claim.</summary>
    internal void AfterClaimPopup()
    {
        if (!enableTestButton)
        {
            StartAutoClose();
        }
    }

    /// <summary>
    /// Null means that no counter holds this type, which sends Grant on to its outfit branches; a
    /// spin entry matches none of them.
    /// </summary>
    private static string? StatOf(DailyRewardType type) => type switch
    {
        DailyRewardType.Reputation => StatId.Reputation,
        DailyRewardType.Power => StatId.Power,
        DailyRewardType.Health => StatId.Hp,
        DailyRewardType.Diamonds => StatId.Gems,
        DailyRewardType.Skip => StatId.SkipTokens,
        _ => null,
    };

    /// <summary>
    /// Gives up after ten seconds with an error in the log. CompleteClaim does not wait for this,
    /// so the day counts as claimed either way.
    /// </summary>
    private static IEnumerator GrantOutfit(int day, int outfitId)
    {
        var deadline = GameClock.RealNow + ClosetPatienceSeconds;
        while (CharacterCustomizerManager.Instance == null && GameClock.RealNow < deadline)
        {
            yield return null;
        }

        if (CharacterCustomizerManager.Instance is { } closet)
        {
            var state = closet.GrantOutfit(outfitId, equip: true) ? "new" : "already owned";
            EngineLog.Info(Invariant($"[DailyReward] Day {day}: outfit {outfitId} granted and equipped ({state})."));
        }
        else
        {
            EngineLog.Error(Invariant($"[DailyReward] Day {day}: CharacterCustomizerManager never appeared within ")
                + Invariant($"{ClosetPatienceSeconds}s -- outfit {outfitId} was NOT granted."));
        }
    }

    private void Grant(int day, DailyRewardItem item)
    {
        if (StatOf(item.type) is { } stat)
        {
            var counter = Counters.Of(stat);
            counter.UpdateUIElement(item.amount);
            counter.SaveData();
        }
        else if (item is { type: DailyRewardType.Outfit, outfitId: < 0 })
        {
            // This branch must stand before the general outfit one, which would otherwise take
            // negative ids as well.
            EngineLog.Info(Invariant($"[DailyReward] Day {day}: outfit reward disabled (id {item.outfitId})."));
        }
        else if (item.type == DailyRewardType.Outfit)
        {
            StartRoutine(GrantOutfit(day, item.outfitId));
        }
    }
}
