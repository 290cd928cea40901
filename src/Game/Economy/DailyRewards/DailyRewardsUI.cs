using System.Collections;
using Game.Analytics;
using Game.Base.Back;
using Game.Base.Clock;
using Game.Base.Panels;
using Game.Base.Saves;
using Game.Base.Sound;
using Game.DayPlay.Chat;
using Game.Shell;

namespace Game.Economy.DailyRewards;

/// <summary>
/// The streak of daily rewards: one claim a calendar day of the server's clock, and a missed day costs nothing. This part offers and
/// closes the board; its three pages are built when first needed.
/// </summary>
public sealed partial class DailyRewardsUI : Component
{
    private const float CounterDelaySeconds = 1f;

    /// <summary>Active exactly while the board is open.</summary>
    public required SceneObject DailyRewards_UI;

    /// <summary>Under <see cref="DailyRewards_UI"/>; its root is a <see cref="RewardBoardView"/>.</summary>
    public required LazyPage boardPage;

    public required LazyPage wheelPage;
    public required LazyPage popupPage;

    /// <summary>On the home screen's gift button, while there is something to claim.</summary>
    public required SceneObject claimableMark;

    public DailyRewardDay?[] days = [];
    public float autoCloseAfterClaimSeconds = 1.2f;

    private Routine? autoCloseRoutine;
    private Routine? _laterOffer;

    /// <summary>The board comes by itself only once in the scene's life.</summary>
    private bool boardOffered;

    public static DailyRewardsUI? Instance => Singleton.Of<DailyRewardsUI>();

    public int maxDays => days.Length;

    public DailyRewardsSpinWheel spinWheel => wheelPage.Get<DailyRewardsSpinWheel>();

    public DailyRewardsClaimPopup claimPopup => popupPage.Get<DailyRewardsClaimPopup>();

    private static GAAnalyticsController? Analytics => App.GetInstance()?.GetController<GAAnalyticsController>();

    private static bool IsHomeCovered => BackButtonManager.IsAnyOpen;

    /// <summary>None before the first opening.</summary>
    private RewardBoardView? Board => boardPage.Find<RewardBoardView>();

    /// <summary>Opens the board if there is something to claim. A new player's first check makes tomorrow the first day.</summary>
    public void CheckDailyReward()
    {
        if (CooldownClock.IsTrusted && PlayerPrefsTracked.GetString(lastClaimKey) is "")
        {
            SaveClaimDate(Today);
        }

        if (HasClaimableReward())
        {
            ShowBoard();
            boardOffered = true;
            Analytics?.DailyRewardShowFirebaseEvent(rewardDay);
        }

        RefreshBoard();
    }

    /// <summary>The gift button.</summary>
    public void TryShow()
    {
        if (HasClaimableReward())
        {
            CheckDailyReward();
        }
        else
        {
            EngineLog.Info("[DailyReward] Nothing to claim right now -- not opening the screen.");
        }
    }

    /// <summary>Opens the board as it stands. The gift button does this last, so that a player can see what tomorrow brings.</summary>
    public void ShowBoard()
    {
        StopAutoClose();
        if (!DailyRewards_UI.ActiveSelf)
        {
            boardPage.Get<RewardBoardView>();
            DailyRewards_UI.SetActive(true);
            LoadCurrency();
        }

        RefreshBoard();
    }

    /// <summary>After each sync and each build of the home screen: either may be the later one.</summary>
    public void OnClockSynced()
    {
        var mayOffer = !boardOffered && !DailyRewards_UI.ActiveSelf && rewardDay <= maxDays
            && ScriptRegistry.Instance is { homeScreenManager.homeScreenOpen: true };
        if (mayOffer && !IsHomeCovered)
        {
            CheckDailyReward();
            return;
        }

        RefreshBoard();
        if (mayOffer)
        {
            _laterOffer ??= StartRoutine(OfferLater());
        }
    }

    public void ClosePage()
    {
        SoundManager.Instance?.PlayButtonSfx();
        StopAutoClose();
        DailyRewards_UI.SetActive(false);
    }

    public void StartAutoClose()
    {
        StopAutoClose();
        autoCloseRoutine = StartRoutine(Steps());

        IEnumerator Steps()
        {
            yield return Wait.RealSeconds(Math.Max(0f, autoCloseAfterClaimSeconds));
            autoCloseRoutine = null;
            ClosePage();
        }
    }

    public void RefreshBoard()
    {
        var claimable = HasClaimableReward();
        claimableMark.SetActive(claimable);
        if (maxDays > 0)
        {
            Board.Alive()?.Draw(this, claimable);
        }

        LookAgainAtMidnight();
    }

    /// <summary>The board's counters look again a second later, when a cloud save may have come in.</summary>
    public void LoadCurrency()
    {
        SaveGameManager.Current.LoadGlobalCurrencies();
        Board.Alive()?.ShowBalances();
        CallAfter(CounterDelaySeconds, () => Board.Alive()?.ShowBalances());
    }

    protected override void OnWake() => Singleton.Set(this);

    protected override void OnEnabled() => Locales.SelectedChanged += OnLocaleChanged;

    protected override void OnFirstFrame()
    {
        boardPage.PreloadSoon();
        CooldownClock.OnSynced += OnClockSynced;
        CooldownClock.Sync();
        EngineLog.Info(Invariant($"[DailyReward] streak day {rewardDay} of {maxDays}, ")
            + $"server time known: {CooldownClock.IsTrusted}, claimable now: {HasClaimableReward()}");
        if (rewardDay <= maxDays)
        {
            CheckDailyReward();
        }
    }

    protected override void OnDisabled() => Locales.SelectedChanged -= OnLocaleChanged;

    protected override void OnDestroyed() => CooldownClock.OnSynced -= OnClockSynced;

    // Under another screen nobody would see the board, and the back key would close it first.
    private IEnumerator OfferLater()
    {
        yield return Wait.Until(static () => !IsHomeCovered);
        _laterOffer = null;
        OnClockSynced();
    }

    private void OnLocaleChanged(Locale locale) => RefreshBoard();

    private void LookAgainAtMidnight()
    {
        Tweens.Kill(this);
        var left = Today.AddDays(1) - CooldownClock.UtcNow.ToLocalTime();
        Tweens.After((float)left.TotalSeconds + 1f, RefreshBoard, ClockKind.Real).Id(this).LiveWith(this);
    }

    private void StopAutoClose()
    {
        StopRoutine(autoCloseRoutine);
        autoCloseRoutine = null;
    }
}
