/*
 * Runs the wait that some days have before them. CheckPremiumScreenInit looks the day up in the
 * table and, if a wait is owed, copies the row's values, then resumes the saved timer or starts a
 * new one. Both ways lead through LoadTimerValue, which opens the screen and sets isTimerRunning,
 * so that OnFrame counts down from then on. CountDown ends in Finish when the time is up and may
 * count as such, or in PutAway when the timer is gone. Whether a wait exists is read from
 * CooldownTimer.IsSet, while isTimerRunning only says that this component is counting.
 */
using Game.Analytics;
using Game.Base.Clock;
using Game.Base.Panels;
using Game.Base.Saves;
using Game.Base.Sound;
using Game.Economy.Ads;
using Game.Shell;

namespace Game.Economy.Waits;

/// <summary>The wait before some days: covers their home screen and counts down. docs/economy.md has the states.</summary>
public sealed partial class PremiumScreenManager : Component
{
    /// <summary>Active exactly while the screen is open.</summary>
    public required SceneObject premiumscreen;

    /// <summary>Under <see cref="premiumscreen"/>; its root is a <see cref="WaitView"/>.</summary>
    public required LazyPage page;

    /// <summary>The day's wait, in whole minutes.</summary>
    public int premium_timer_value = 15;

    private CooldownTimer? _timer;

    public bool isTimerRunning { get; private set; }

    public TimeSpan remainingTime { get; private set; }

    private static ScriptRegistry Registry => ScriptRegistry.Current;

    /// <summary>
    /// Needs no null checks: the setter of premiumDayData turns null into an empty list and drops
    /// null rows.
    /// </summary>
    private static List<SubscriptionData> Table => App.Current.gameSO.SubscriptionDataInfo.premiumDayData;

    private static int Day => RuravPlayerPrefs.CurrentDay;

    private static bool IsStoryCompleted => RuravPlayerPrefs.SelectedRurav.IsFinished();

    private CooldownTimer Timer => _timer ??= new CooldownTimer();

    private WaitView View => page.Get<WaitView>();

    /// <summary>A day without a wait clears what the last one left, so that the next begins afresh.</summary>
    public void ResetPremiumRvValues(int day)
    {
        if (IsStoryCompleted)
        {
            return;
        }

        // A day with a row keeps these keys, because its wait may be under way. Completed has to
        // return to 0 here, or MustWaitFor would refuse the next wait.
        if (RecordOf(day) is null)
        {
            PlayerPrefsTracked.SetInt(WaitKeys.EndedByVideos, 0);
            CooldownTimer.Delete();
            PlayerPrefsTracked.SetInt(WaitKeys.Completed, 0);
        }

        if (Table.Exists(record => record.subscriptionResetDays == day))
        {
            WaitReports.Reset(day);
        }
    }

    /// <summary>Starts or resumes the day's wait. Without one, a screen that is left from another day or story goes.</summary>
    public void CheckPremiumScreenInit(int day)
    {
        if (RecordOf(day) is not { } record || !MustWaitFor(day))
        {
            PutAway();
            return;
        }

        // The cast drops a fraction: 7.5 gives a wait of 7 minutes. StartPremiumTimer reads the
        // field, so it is set first.
        premium_timer_value = (int)record.premium_timer_value;
        rvReduceTime = record.rvReduceTime;
        diamondReduceTime = record.diamondReduceTime;
        View.Describe(record);
        if (CooldownTimer.IsSet)
        {
            LoadTimerValue();
        }
        else
        {
            StartPremiumTimer();
        }
    }

    public void StartPremiumTimer()
    {
        Timer.Start(TimeSpan.FromMinutes(premium_timer_value));
        LoadTimerValue();
    }

    public void LoadTimerValue()
    {
        if (!CooldownTimer.IsSet)
        {
            return;
        }

        EngineLog.Info("CoolDown timer Load HasKey");
        // Opened before the first CountDown: if the time ran out meanwhile, Finish runs at once,
        // and ClosePremiumCoolDownscreen sends its event only for an active screen.
        OpenPremiumCoolDownscreen();
        PlayerPrefsTracked.SetInt(WaitKeys.EndedByVideos, 0);
        isTimerRunning = true;
        CountDown();
    }

    public TimeSpan GetCooldownRemaining(out bool mayFinish) => Timer.GetCooldownRemaining(out mayFinish);

    public void OpenPremiumCoolDownscreen()
    {
        Registry.ruravSelection.HideSelectionButton();
        Registry.initializationManager.ShowBingePassTokenCurrencyDisplayer();
        WaitReports.Shown(premium_timer_value);
        premiumscreen.SetActive(true);
        View.notifyOffer.SetUp();
    }

    public void ClosePremiumCoolDownscreen()
    {
        if (premiumscreen.ActiveSelf)
        {
            MvnUAEvents.OnCooldownCleared();
        }

        premiumscreen.SetActive(false);
        VXSDKAdsManager.instance.ShowBanner(AdPlacement.DayEnd);
        Registry.initializationManager.HideBingePassTokenCurrencyDisplayer();
        Registry.ruravSelection.SetActive(true);
    }

    public void OnClickNotifyMe() => View.notifyOffer.OnClickNotifyMe();

    protected override void OnFirstFrame()
    {
        rvadscount = PlayerPrefsTracked.GetInt(WaitKeys.CountedVideos);
        _timer ??= new CooldownTimer();
        page.PreloadSoon();
        CooldownClock.Sync(force: true);
    }

    protected override void OnFrame()
    {
        if (isTimerRunning)
        {
            CountDown();
        }
    }

    protected override void OnPaused(bool paused)
    {
        if (paused)
        {
            // A paused game may be ended without another call, so the elapsed time is stored now.
            Timer.PersistUnverifiedElapsed();
        }
        else
        {
            // Only the next frame adds the time away to the real clock. An answer from before it would be out by all of that.
            Tweens.After(0f, static () => CooldownClock.Sync(force: true), ClockKind.Real).LiveWith(this);
        }
    }

    protected override void OnQuitting() => Timer.PersistUnverifiedElapsed();

    private static SubscriptionData? RecordOf(int day) => Table.Find(record => record.subscriptionDay == day);

    /// <summary>
    /// A day below the highest unlocked one has no wait: with 12 unlocked, day 9 passes and day 12
    /// waits. Without that key the day is compared with itself, which holds.
    /// </summary>
    private static bool MustWaitFor(int day) =>
        !IsStoryCompleted
        && day >= RuravPlayerPrefs.GetInt(SaveKey.MaxUnlockedDay, day)
        && PlayerPrefsTracked.GetInt(WaitKeys.Completed) != 1
        && RuravPlayerPrefs.GetInt(WaitKeys.ServedDay) != day;

    private void CountDown()
    {
        // The timer can be deleted while the count runs, as ResetPremiumRvValues does. That is no
        // finished wait, so the keys stay as they are.
        if (!CooldownTimer.IsSet)
        {
            PutAway();
            return;
        }

        remainingTime = GetCooldownRemaining(out var mayFinish);
        var isUp = remainingTime <= TimeSpan.Zero;
        if (isUp && mayFinish)
        {
            Finish();
            return;
        }

        // The count is at zero but may not finish yet, so each frame asks for the clock again
        // until mayFinish turns true. Meanwhile the view shows its offline note.
        if (isUp)
        {
            CooldownClock.Sync();
        }

        View.ShowRemaining(remainingTime);
    }

    private void Finish()
    {
        isTimerRunning = false;
        CooldownTimer.Delete();
        PlayerPrefsTracked.SetInt(WaitKeys.Completed, 1);
        RuravPlayerPrefs.SetInt(WaitKeys.ServedDay, Day);
        PlayerPrefsTracked.Save();
        View.ShowReady();
        SoundManager.Instance?.PlaySFX("timerDone");
        ClosePremiumCoolDownscreen();
    }

    /// <summary>Nothing was waited out, so nothing is reported.</summary>
    private void PutAway()
    {
        isTimerRunning = false;
        // CheckPremiumScreenInit also comes here when no wait was showing, and then the selection
        // and the currency display must be left alone.
        if (premiumscreen.ActiveSelf)
        {
            premiumscreen.SetActive(false);
            Registry.initializationManager.HideBingePassTokenCurrencyDisplayer();
            Registry.ruravSelection.SetActive(true);
        }
    }
}
