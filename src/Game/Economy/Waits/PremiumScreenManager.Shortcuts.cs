using Game.Base.Saves;
using Game.Base.Sound;
using Game.DayPlay.Stats;
using Game.Economy.Ads;

namespace Game.Economy.Waits;

// The ways to shorten a wait. Price and goods change in one frame, and so reach the disk in one write.
public sealed partial class PremiumScreenManager
{
    private const string VideoPlacement = "getpremiumbyrv";

    /// <summary>A second press within this time is the same press.</summary>
    private const double DoubleTapSeconds = 0.5;

    /// <summary>Minutes.</summary>
    public double rvReduceTime = 50;

    /// <summary>Minutes.</summary>
    public double diamondReduceTime = 50;

    /// <summary>The videos that <see cref="OnRewardedVideoWatchedForRVsCount"/> wants.</summary>
    public int rvLimit = 5;

    private DateTime rvStartTime;
    private DateTime rvEndTime;
    private double _lastPurchase = double.NegativeInfinity;

    public static TimeSpan MaxCreditedAdDuration => TimeSpan.FromMinutes(5);

    public int rvadscount { get; private set; }

    /// <summary>The wait ran on during the last video, so this much of its reward has been had already.</summary>
    public TimeSpan WatchedAdDuration => rvStartTime == default
        ? TimeSpan.Zero
        : TimeSpan.FromTicks(Math.Clamp((rvEndTime - rvStartTime).Ticks, 0, MaxCreditedAdDuration.Ticks));

    /// <summary>False while the countdown stands at zero: then only the server's time is missing, and nothing is left to sell.</summary>
    private bool HasTimeToBuy => CooldownTimer.IsSet && GetCooldownRemaining(out _) > TimeSpan.Zero;

    /// <summary>The video button.</summary>
    public void OnRewardedVideoWatched()
    {
        SoundManager.Instance?.PlayButtonSfx();
        rvStartTime = rvEndTime = CooldownTimer.CooldownNow;
        VXSDKAdsManager.instance.ShowRewardAd(Reward, VideoPlacement, NoteEnd);

        void NoteEnd() => rvEndTime = CooldownTimer.CooldownNow;

        void Reward()
        {
            NoteEnd();
            WaitReports.Action("rv", 1);
            ApplyRewardedVideoResult(rvReduceTime, "rv");
        }
    }

    public void OnPlayWithDiamond()
    {
        SoundManager.Instance?.PlayButtonSfx();
        if (RecordOf(Day) is not { } record || !HasTimeToBuy || GameClock.RealNow - _lastPurchase < DoubleTapSeconds)
        {
            return;
        }

        var gems = Counters.Of(StatId.Gems);
        if (gems.currentValue < record.diamondCost)
        {
            Registry.rewardedVideoPanel.ShowDiamondIAP();
            return;
        }

        _lastPurchase = GameClock.RealNow;
        WaitReports.Action("gem", record.diamondCost);
        WaitReports.Design("reducetimebygems");
        gems.UpdateUIElement(-record.diamondCost);
        gems.SaveData();
        SoundManager.Instance?.PlaySFX("gemSpend");
        ApplyTimeReduction(TimeSpan.FromMinutes(diamondReduceTime), "gems");
    }

    public void OnPlayWithZirivPass()
    {
        SoundManager.Instance?.PlayButtonSfx();
        var tokens = Counters.Of(StatId.SkipTokens);
        if (tokens.currentValue < 1 || !CooldownTimer.IsSet)
        {
            return;
        }

        tokens.UpdateUIElement(-1);
        tokens.SaveData();
        Finish();
        WaitReports.Skipped();
    }

    /// <summary>For a control whose video has been shown by somebody else.</summary>
    public void OnRewardedVideoWatchedForReduceTime()
    {
        if (CooldownTimer.IsSet)
        {
            ApplyTimeReduction(TimeSpan.FromMinutes(rvReduceTime), "rv");
        }
        else
        {
            EngineLog.Info("No active timer");
        }
    }

    /// <summary>Counts a video that somebody else has shown; <see cref="rvLimit"/> of them end the wait.</summary>
    public void OnRewardedVideoWatchedForRVsCount()
    {
        var isLast = rvadscount + 1 >= rvLimit;
        rvadscount = isLast ? 0 : rvadscount + 1;
        PlayerPrefsTracked.SetInt(WaitKeys.CountedVideos, rvadscount);
        if (!isLast)
        {
            View.rvBtnText.Text = StringTables.Get("Waits", "reduce", rvReduceTime);
        }
        else if (CooldownTimer.IsSet)
        {
            PlayerPrefsTracked.SetInt(WaitKeys.EndedByVideos, 1);
            Finish();
        }
    }

    public void ApplyRewardedVideoResult(double minutes, string method) =>
        ApplyTimeReduction(TimeSpan.FromMinutes(minutes) - WatchedAdDuration, method);

    /// <param name="method">How it was paid, for the report.</param>
    public void ApplyTimeReduction(TimeSpan reduction, string method)
    {
        if (!CooldownTimer.IsSet)
        {
            return;
        }

        reduction = reduction < TimeSpan.Zero ? TimeSpan.Zero : reduction;
        var before = GetCooldownRemaining(out var mayFinish);
        var after = before - reduction;
        if (after <= TimeSpan.Zero && mayFinish)
        {
            WaitReports.Dismissed(method);
            Finish();
            return;
        }

        CooldownTimer.Shorten(reduction);
        View.Rush(before, after);
        isTimerRunning = true;
    }
}
