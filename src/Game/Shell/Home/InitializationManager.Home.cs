/*
 * Builds the home screen and leads from it into a day. ShowHomeScreen reads the saved day, readies
 * the day-complete card, applies the unlock rules and then raises onHomeShown, so that listeners
 * find the screen already built. PlayDay is handed to the card with the next-day offer; when it
 * runs, it closes the home state and starts the day that the day runner holds. Both work on the
 * shared objects in Registry.
 */
using Game.Base.Saves;
using Game.DayPlay.Chat;
using Game.DayPlay.DayEnd;
using Game.DayPlay.Runner;
using Game.Economy.Ads;
using Game.Shell.Boot;

namespace Game.Shell.Home;

public sealed partial class InitializationManager
{
    private const float BannerAreaY = 60f;

    /// <summary>Raised with the day at the end of each build. The scene binds the rules of the side features to it.</summary>
    public BoundEvent<int> onHomeShown = new();

    /// <summary>The selected story's day, as of the last build of the home screen.</summary>
    public int day { get; private set; }

    /// <summary>
    /// The day as CheckCooldownTimerForLevel last read it. That method can be called without a
    /// build, so this may differ from day until the next one.
    /// </summary>
    public int startConversationId { get; private set; }

    /// <summary>Builds the home screen for the selected story's current day, which the day runner has built before.</summary>
    public void ShowHomeScreen()
    {
        var card = Registry.dayCompleteHandler;
        var home = Registry.homeScreenManager;
        DayCompleteHandler.isStartButtonClick = false;
        Registry.currentDayTextParent.SetActive(false);
        Registry.statesHaderParent.SetActive(false);
        card.PutCardAway();
        card.StartNextDayBtnSetup();
        home.homeScreenOpen = true;
        home.isGamePlaying = false;

        HideBingePassTokenCurrencyDisplayer();
        Registry.voiceToggleButtonUI.Hide();
        CheckCooldownTimerForLevel();
        SetHomeScreenCameraRect();

        // Relies on CheckCooldownTimerForLevel above: copied before that call, it would hold the
        // last reading, and the unlock rules and listeners would go by an old day.
        day = startConversationId;
        Registry.textGameController.ShowVariableUIElements();
        SaveGameManager.Current.LoadVariableData();
        Registry.milestoneManager.CountCash();
        card.CheckHpAndNormalizeTo25();
        card.OfferNextDay(PlayDay);
        SetCurrentDayText(LevelManager.Current.currentdayString.Get());
        card.ShowHomeScreenMenu();

        ApplyUnlockRules();
        BannerUISetup();
        home.homeScreenButtonParent.SetActive(true);
        VXSDKAdsManager.instance.ShowBanner(AdPlacement.Home);
        onHomeShown.Invoke(day);
        if (!Story.IsMain())
        {
            // Comes last because it goes by each button's unlocked flag, which the rules and the
            // listeners of onHomeShown may just have changed.
            home.HideLocked();
        }
    }

    public void CheckCooldownTimerForLevel()
    {
        startConversationId = RuravPlayerPrefs.CurrentDay;
        CheckPremiumScreenInit(startConversationId);
    }

    /// <summary>Prepares the wait before that day, if it has one.</summary>
    public void CheckPremiumScreenInit(int day)
    {
        EngineLog.Info(Invariant($"CheckPremiumScreenInit :{day}"));
        Registry.dayCompleteHandler.CheckPremiumScreenInit(day);
    }

    public void BannerUISetup()
    {
        Registry.BannerAdsUi.Require<UiRect>().AnchoredPosition = new Vector2(0f, BannerAreaY);
        // Without a GameInit instance the pattern is false, and the area is hidden.
        Registry.BannerAdsUi.SetActive(GameInit.instance is { isBannerShow: true });
    }

    public void SetHomeScreenCameraRect()
    {
        Registry.textGameController.ResetCameraRectToHomeScreen(null);
        Registry.textGameController.ShowMinimisedTextArea();
    }

    private static void PlayDay()
    {
        var card = Registry.dayCompleteHandler;
        DayCompleteHandler.isStartButtonClick = true;
        // From here on, a side screen that closes no longer brings back the button of the stories.
        Registry.homeScreenManager.homeScreenOpen = false;
        VXSDKAdsManager.instance.HideBanner();
        LevelManager.Current.Today.StartDay();

        Registry.BannerAdsUi.SetActive(false);
        card.ReloadStats();
        Registry.textGameController.ShowTextArea();
        card.nextDayButton.Owner.SetActive(false);
        card.CheckHpAndNormalizeTo25();
        ScriptRegistry.Panel(ChatPanels.ChatContent).Show();
        Registry.sideRvs.DisplaySideRv();
    }
}
