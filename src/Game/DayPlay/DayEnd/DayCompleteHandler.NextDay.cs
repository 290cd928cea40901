using Game.Analytics;
using Game.Base.Back;
using Game.Base.Saves;
using Game.Base.Sound;
using Game.DayPlay.Chat;
using Game.DayPlay.Choices;
using Game.DayPlay.Days;
using Game.DayPlay.Goals;
using Game.DayPlay.Import;
using Game.DayPlay.Runner;
using Game.Economy.Ads;
using Game.Shell;
using Game.Shell.Boot;
using Game.Shell.Home;

namespace Game.DayPlay.DayEnd;

public sealed partial class DayCompleteHandler
{
    private const int BusinessFromDialogueDay = 6;
    private const int RatingDay = 5;
    private const float NextDayButtonY = 146f;
    private const float NextDayButtonYAboveBanner = 350f;

    private static ReadOnlySpan<int> FollowUsDays => [6, 16, 41, 81, 101];

    /// <summary>
    /// The first half of a press on the card's next button: stores the day after the finished one, however often it is pressed, and
    /// saves what the day has brought.
    /// </summary>
    public void ShowHomeScreen()
    {
        if (_finished is not { } finished)
        {
            return;
        }

        var home = Registry.homeScreenManager;
        home.homeScreenOpen = true;
        PlayerPrefsTracked.SetInt(HomeKeys.HomeScreenOpen, 1);
        if (Registry.initializationManager.GetDay() >= BusinessFromDialogueDay)
        {
            home.GetButton(HomeButtonId.Business)?.EnableButton();
        }

        Book(finished);

        // Whatever lies there goes by the stored day as it wakes.
        home.homeScreenButtonParent.SetActive(true);
        OfferNextDay(OnNextDayButtonClicked);
        InitializationManager.CheckStoreAndFollowUsButtons(startConversationId);
    }

    /// <summary>For a player who leaves the game or starts over with the card up: stores what its next button would.</summary>
    public void KeepFinishedDay()
    {
        // After a replay that could not be built the day's gains are gone, and the button is off.
        if (_finished is not { IsBooked: false } finished || !nextButton.Interactable)
        {
            return;
        }

        PlayerPrefsTracked.SetInt(HomeKeys.HomeScreenOpen, 1);
        Book(finished);
        SaveGoal();
        LevelManager.StampAndPushSave();
    }

    /// <summary>Starts the next day's conversation directly. The home screen puts its own action in place of this one.</summary>
    public void OnNextDayButtonClicked()
    {
        isStartButtonClick = true;
        HomeSet.SetActive(false);
        Registry.ruravSelection.HideSelectionButton();
        Registry.cutSceneManager.FadeIn(FadeSeconds);
        Dialogue.StopAll();
        Registry.cutSceneManager.PlayScreenFade();

        var title = DialogueContract.TitleOfDay(startConversationId);
        EngineLog.Info($"<b><color=red>Starting Conversation: {title}</color></b>");
        Dialogue.Start(title);

        Chat.ToggleTextArea(hide: false);
        PutCardAway();
        ScriptRegistry.Panel(ChatPanels.ChatContent).Show();
        nextDayButton.Owner.SetActive(false);
        SoundManager.Instance?.PlayButtonSfx();
        CheckHpAndNormalizeTo25();
        Registry.sideRvs.DisplaySideRv();
    }

    /// <summary>Shows the home screen's next-day button, with this as its only action.</summary>
    public void OfferNextDay(Action action)
    {
        nextDayButton.Click.RemoveAll();
        nextDayButton.Click.Add(action);
        nextDayButton.Owner.SetActive(true);
    }

    public void StartNextDayBtnSetup() => nextDayButton.Owner.Require<UiRect>().AnchoredPosition =
        new Vector2(0f, GameInit.instance is { isBannerShow: true } ? NextDayButtonYAboveBanner : NextDayButtonY);

    /// <param name="day">The day that has just been reached.</param>
    public void ShowAfterLevelCompletedScreens(int day)
    {
        if (Rurav.Marvane.IsFinished())
        {
            return;
        }

        if (day == RatingDay)
        {
            RateUs();
        }
        else if (FollowUsDays.Contains(day))
        {
            Registry.followUsScreen.OpenScreen();
        }
    }

    public void RateUs() => Registry.cutSceneManager.ShowRatePopup();

    public void check()
    {
        EngineLog.Info(Invariant($"<b><color=red>{startConversationId}</color></b>"));
        if (startConversationId == RatingDay && Registry.ruravSelection.selectedRurav.IsMain())
        {
            RateUs();
        }
    }

    public void CheckPremiumScreenInit(int day)
    {
        Registry.premiumScreenManager.ResetPremiumRvValues(day);
        Registry.premiumScreenManager.CheckPremiumScreenInit(day);
    }

    private static void SaveGoal()
    {
        if (MilestoneManager.HasBegun)
        {
            Registry.milestoneManager.Save();
        }
    }

    private void Book(FinishedDay finished)
    {
        startConversationId = finished.Day + 1;
        RuravPlayerPrefs.SetInt(SaveKey.CurrentDay, startConversationId);
        if (finished.IsBooked)
        {
            return;
        }

        finished.IsBooked = true;
        var status = LevelManager.Current.levels_SO.IsRuravComplete(startConversationId);
        MvnUAEvents.OnDayCompleted(finished.Story, finished.Day, status is RuravStatus.ComingSoon or RuravStatus.Completed);
        DayChargeLedger.Clear();
        Registry.storyFlags.Keep(finished.Story, finished.Day);
        Registry.milestoneManager.SettlePayOut();
        SaveGameManager.Current.SaveVariables();
    }

    /// <summary>
    /// The ad stands over the start-up cover, and a question on top of that would hide where it has come from. A daily reward that fell
    /// due during the day comes first.
    /// </summary>
    private async Task AskOnceHomeShowsAsync(int day)
    {
        var cover = Registry.initializationManager.initializationCanvas;
        await Frames.Until(() => cover.canvasGroup.Opacity == 0f && !BackButtonManager.IsAnyOpen, LifeToken);
        ShowAfterLevelCompletedScreens(day);
    }

    /// <summary>The second half of the press: builds the day that the counter now names, and goes home.</summary>
    private async Task GoToNextDayAsync()
    {
        if (_finished is not { } finished)
        {
            return;
        }

        SoundManager.Instance?.PlayButtonSfx();
        SaveGoal();

        EngineLog.Info(Invariant($"START_CONVERSATION_ID day end 1:{StoredDay}"));
        Offer(next: false, replay: false);
        try
        {
            await LevelManager.Current.DownloadNextContentAndCreateDay();
        }
        catch when (!LifeToken.IsCancellationRequested && ReferenceEquals(_finished, finished))
        {
            Offer(next: true, replay: false);
            throw;
        }

        PutCardAway();
        SoundManager.Instance?.PlayButtonSfx();
        Registry.initializationManager.ShowHomeScreen();
        Registry.ruravSelection.SetActive(true);
        EngineLog.Info(Invariant($"Delegate Call - {startConversationId}"));

        LevelManager.StampAndPushSave();

        var completedDayId = startConversationId;
        await Frames.Next(LifeToken);
        VXSDKAdsManager.instance.ShowInterstitialAd(AdPlacement.DayEnd, () => AskOnceHomeShowsAsync(completedDayId).Forget());
        EngineLog.Info(Invariant($"START_CONVERSATION_ID day end 2:{StoredDay}"));
    }
}
