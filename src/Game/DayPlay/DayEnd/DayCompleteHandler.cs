using Buildings;
using Game.Accounts;
using Game.Analytics;
using Game.Base.Extensions;
using Game.Base.Panels;
using Game.Base.Saves;
using Game.Character;
using Game.DayPlay.Chat;
using Game.DayPlay.Days;
using Game.DayPlay.Runner;
using Game.Shell;
using Game.Shell.Restart;

namespace Game.DayPlay.DayEnd;

/// <summary>
/// The day-complete card, and the only code that moves the day counter on after a finished day. The first child of its object is
/// the home set, in which the hero sleeps and wakes.
/// </summary>
public sealed partial class DayCompleteHandler : Component
{
    /// <summary>The card's heading.</summary>
    public required Label dayCompleteText;

    public required Picture replayRVIcon;
    public required Button replayLevelButton;

    /// <summary>The scene binds <see cref="ShowHomeScreen"/> to it; the card adds the loading of the next day behind that.</summary>
    public required Button nextButton;

    /// <summary>The words on <see cref="nextButton"/>. After a story's last day they promise no other.</summary>
    public required LocalisedLabel nextButtonText;

    /// <summary>The home screen's button that plays the day.</summary>
    public required Button nextDayButton;

    public required WalkingSimulator walkingSimulator;

    /// <summary>The card.</summary>
    public required UIDialogueElement dialogueElement;

    /// <summary>The people of the home set.</summary>
    public CharacterEnabler?[] characterEnablers = [];

    public required Label currentDayText;
    public required Label nextDayText;
    public required Label currentDayInfoText;
    public required Label nextDayInfoText;

    /// <summary>Raised as the card begins to show. The scene binds its entrance.</summary>
    public BoundEvent onCardShown = new();

    /// <summary>Raised after <see cref="onCardShown"/> if the day has ended at home. Any other day keeps its last picture.</summary>
    public BoundEvent onBedtime = new();

    /// <summary>The day that the card on screen is about.</summary>
    private FinishedDay? _finished;

    /// <summary>Raised when the card has been filled.</summary>
    public static event Action? OnDayComplete
    {
        add => Session.State<Shared>().DayCompleted += value;
        remove => Session.State<Shared>().DayCompleted -= value;
    }

    /// <summary>A next-day button has asked for a day to start. While it is set, the chat does not shrink to its home size.</summary>
    public static bool isStartButtonClick
    {
        get => Session.State<Shared>().IsStartRequested;
        set => Session.State<Shared>().IsStartRequested = value;
    }

    /// <summary>The day being played. Every day start sets it.</summary>
    [NotAuthored]
    public int startConversationId { get; set; } = 1;

    /// <summary>From the card's showing until the player has left it.</summary>
    [NotAuthored]
    public bool isShowDayCompleteUI { get; set; }

    private static ScriptRegistry Registry => ScriptRegistry.Current;

    private static TextGameUIController Chat => Registry.textGameController;

    private static int StoredDay => RuravPlayerPrefs.CurrentDay;

    public void ShowDayCompleteUI()
    {
        // A late call from the day that is being left must not offer the day after the next.
        if (_finished is { IsBooked: true } && isShowDayCompleteUI)
        {
            return;
        }

        _finished = new FinishedDay(Registry.ruravSelection.selectedRurav, startConversationId);
        ShowCard();
        EngineLog.Info(Invariant($"START_CONVERSATION_ID day end 0:{StoredDay}"));
        FillCard();

        nextButton.Click.RemoveAll();
        nextButton.Click.Add(() => GoToNextDayAsync().Forget());
        replayLevelButton.Click.RemoveAll();
        replayLevelButton.Click.Add(OnReplayPressed);
        replayRVIcon.Owner.SetActive(true);
        Offer(next: true, replay: true);

        ReportDayEnd();
        Session.State<Shared>().DayCompleted?.Invoke();
        AchievementsController.Instance?.UnlockAchievement_Day();
    }

    /// <summary>For every other road to the home screen: a card that is left behind would move on the wrong story or day.</summary>
    public void PutCardAway()
    {
        if (_finished is null)
        {
            return;
        }

        _finished = null;
        isShowDayCompleteUI = false;
        Offer(next: false, replay: false);
        dialogueElement.Hide();
    }

    public void SetConversationId(int day) => startConversationId = day;

    /// <summary>Does nothing; content may still call it.</summary>
    public void NextDayStart() { }

    /// <summary>Wipes the progress and starts again at the boot, with the hero's set-up.</summary>
    public void ResetGame()
    {
        SaveGameManager.Current.ClearSavedConversationData();
        GameRestart.WipeProgress();
        GameRestart.Reload(GameRestart.BootScene);
    }

    protected override void OnEnabled() => Locales.SelectedChanged += OnLocaleChanged;

    protected override void OnFirstFrame() => HomeSet.SetActive(false);

    protected override void OnDisabled() => Locales.SelectedChanged -= OnLocaleChanged;

    protected override void OnQuitting() => KeepFinishedDay();

    private void OnLocaleChanged(Locale locale)
    {
        if (dialogueElement.isOpen)
        {
            FillCard();
        }
    }

    private void ShowCard()
    {
        isStartButtonClick = false;
        dialogueElement.Show();
        isShowDayCompleteUI = true;
        Registry.homeScreenManager.isGamePlaying = false;
        ShowDayEndBannerWhenCardIsUp();

        ScriptRegistry.Panel(ChatPanels.ChatContent).Hide();
        Chat.MinimizeTextArea();
        Chat.ClearPrevousDayTextUIElements();
        onCardShown.Invoke();
        if (LevelManager.Current.currentDay.Alive() is { endsInBed: true })
        {
            onBedtime.Invoke();
        }
    }

    /// <summary>Records count from 0, so the day's number is the index of the day after it.</summary>
    private void FillCard()
    {
        var runner = LevelManager.Current;
        var day = runner.CurrentDay();
        var recap = runner.levels_SO.GetLevelData(day - 1)?.recap.Get();
        currentDayText.Text = runner.GetDayLocalize(day - 1);
        currentDayInfoText.Text = string.IsNullOrEmpty(recap) ? runner.GetLocalizeDescription(day - 1) : recap;
        nextDayText.Text = runner.GetDayLocalize(day);
        nextDayInfoText.Text = runner.GetLocalizeDescription(day);
        var isLastDay = runner.levels_SO.IsRuravComplete(day + 1) is RuravStatus.Completed;
        nextButtonText.Text = LocalisedText.Parse(isLastDay ? "Chat/continue" : "Home/next_day");
    }

    private void Offer(bool next, bool replay)
    {
        nextButton.Interactable = next;
        replayLevelButton.Interactable = replay;
    }

    /// <summary>A report that fails must not cut the card short.</summary>
    private void ReportDayEnd() => EngineLog.Guard(() =>
    {
        AnalyticsEvents.instance.OnLevelEndSuccess(startConversationId);
        var story = Registry.ruravSelection.selectedRurav.ToStringValue().ToLowerInvariant();
        App.Current.GetController<GAAnalyticsController>()?.ChapterComplete(story, startConversationId);
    });

    private sealed record FinishedDay(Rurav Story, int Day)
    {
        /// <summary>The counter has moved on and the day's gains are saved. From then on the day can't be replayed.</summary>
        public bool IsBooked { get; set; }
    }

    private sealed class Shared
    {
        public Action? DayCompleted;
        public bool IsStartRequested;
    }
}
