using System.Collections;
using Game.Analytics;
using Game.Base.Panels;
using Game.Base.Saves;
using Game.Character;
using Game.Content.Stories;
using Game.DayPlay.AutoPlay;
using Game.DayPlay.Chat;
using Game.DayPlay.Days;
using Game.DayPlay.Import;
using Game.DayPlay.Runner;
using Game.Shell.Restart;

namespace Game.Shell.Home;

/// <summary>
/// Takes over from the boot: keeps the start-up cover on until the day is built, then starts the very first day or shows the home
/// screen. docs/home.md follows the road from here to the next day.
/// </summary>
public sealed partial class InitializationManager : Component
{
    private const string DayLabelKey = "current_s_day";
    private const string ResetSceneName = "reset";
    private const float CoverSeconds = 1f;

    /// <summary>For testers: wipes the progress whenever the main scene loads.</summary>
    public bool resetPlayerPrefs;

    /// <summary>The start-up cover.</summary>
    public required UIDialogueElement initializationCanvas;

    public required Label currentDayText;
    public required Label currentdayOnStartBtn;

    /// <summary>The line under the day label that says what the day is about.</summary>
    public required Label teaserText;

    /// <summary>What the cover does next: lift, or lead into a reset.</summary>
    private Routine? _coverRoutine;

    private bool _isResetting;

    /// <summary>Raised whenever a main scene has loaded.</summary>
    public static event Action? OnMainSceneLoad
    {
        add => Session.State<Listeners>().MainSceneLoaded += value;
        remove => Session.State<Listeners>().MainSceneLoaded -= value;
    }

    /// <summary>A copy of the selected story's portraits.</summary>
    public PlayerActorImages_SO? playerActorImages_SO { get; private set; }

    private static ScriptRegistry Registry => ScriptRegistry.Current;

    /// <summary>The cover lifts a second from now, when the day's first pictures have settled.</summary>
    public void HideInitializationScreen()
    {
        if (!_isResetting)
        {
            AfterCoverDelay(initializationCanvas.Hide);
        }
    }

    public void SetCurrentDayText(string text)
    {
        currentDayText.Text = text;
        WriteTeaser();
        if (!string.IsNullOrWhiteSpace(text))
        {
            PlayerPrefsTracked.SetString(DayLabelKey, text);
            RuravPlayerPrefs.SetString(DayLabelKey, text);
        }
    }

    /// <summary>Starts the first day without the home screen.</summary>
    public void StartIntro()
    {
        RuravPlayerPrefs.SetInt(SaveKey.CurrentDay, 1);
        MarkHeroAsSetUp();
        Registry.voiceToggleButtonUI.Hide();
        ScriptRegistry.Panel(PanelId.ScreenFade).Hide();
        Registry.textGameController.ShowTextArea();
        ScriptRegistry.Panel(ChatPanels.ChatContent).Show();
        LevelManager.Current.Today.StartDay();
    }

    public void OnCharacterSelectionComplete()
    {
        MarkHeroAsSetUp();
        StartIntro();
    }

    public void ShowBingePassTokenCurrencyDisplayer() => Registry.bingeCurrencyDisplayer.Show();

    /// <summary>The balance stays for as long as the wait screen is open.</summary>
    public void HideBingePassTokenCurrencyDisplayer()
    {
        EngineLog.Info("Hide Binge currency");
        Registry.bingeCurrencyDisplayer.Hide();
        if (Registry.premiumScreenManager.premiumscreen.ActiveInTree)
        {
            ShowBingePassTokenCurrencyDisplayer();
        }
    }

    /// <summary>Starts the game again from the boot, with everything that is saved.</summary>
    public void ResetGame()
    {
        _isResetting = true;
        AutoPlaySettings.SetPaused(false);
        Registry.dayCompleteHandler.KeepFinishedDay();
        initializationCanvas.Show();
        AfterCoverDelay(() => SimpleSceneManager.Instance.SwapScenes(ResetSceneName, unloadCurrentScene: true));
    }

    public void ClearPlayerPrefs() => GameRestart.WipeProgress();

    /// <summary>The day as the dialogue counts it, which need not be the day counter.</summary>
    public int GetDay() => Dialogue.Variables.GetInt(DialogueContract.DayVariable);

    public void OnRuravChange() =>
        playerActorImages_SO = App.Current.gameSO.PlayerActorImages_SO.Alive() is { } portraits ? Things.Clone(portraits) : null;

    public void OnLocaleChanged(Locale locale)
    {
        currentdayOnStartBtn.Text = currentDayText.Text = LevelManager.Current.currentdayString.Get();
        WriteTeaser();
    }

    protected override void OnWake()
    {
        RuravSelection.OnRuravChange += OnRuravChange;
        if (resetPlayerPrefs)
        {
            ClearPlayerPrefs();
            EngineLog.Info("PlayerPrefs reset");
        }

        if (currentdayOnStartBtn.Owner.Get<DialogueLabel>() is { On: false } dormant)
        {
            Things.Destroy(dormant);
        }

        Session.State<Listeners>().MainSceneLoaded?.Invoke();
    }

    protected override void OnEnabled() => Locales.SelectedChanged += OnLocaleChanged;

    protected override void OnFirstFrame()
    {
        OnRuravChange();
        initializationCanvas.Show();
        StartRoutine(StartUp());
    }

    protected override void OnDisabled() => Locales.SelectedChanged -= OnLocaleChanged;

    protected override void OnDestroyed() => RuravSelection.OnRuravChange -= OnRuravChange;

    private static void MarkHeroAsSetUp()
    {
        PlayerPrefsTracked.SetInt(HeroKeys.HeroIsSetUp, 1);
        PlayerPrefsTracked.Save();
    }

    private IEnumerator StartUp()
    {
        yield return null;
        yield return Wait.Until(() => LevelManager.Instance is { isReady: true });

        // The day runner has usually asked already, when the day stood, and its second is running.
        if (_coverRoutine is null)
        {
            HideInitializationScreen();
        }

        Registry.characterSelectionHandler.Alive()?.LoadSelection();
        if (PlayerPrefsTracked.HasKey(HomeKeys.Intro) || PlayerPrefsTracked.HasKey(HomeKeys.Initialized))
        {
            ShowHomeScreen();
            EngineLog.Routine(LogKind.Error, "ShowHomeScreen -----2");
            yield break;
        }

        PlayerPrefsTracked.SetInt(HomeKeys.Initialized, 1);
        AnalyticsEvents.instance.UniqueEvent("game_start");
        RuravPlayerPrefs.SetInt(HomeKeys.Intro, 1);
        EngineLog.Info("<color=green>Game started for the first time</color>");
        StartIntro();
    }

    /// <summary>Replaces what was still pending: the cover lifts once, a second after the last request.</summary>
    private void AfterCoverDelay(Action action)
    {
        if (_coverRoutine is not null)
        {
            StopRoutine(_coverRoutine);
        }

        _coverRoutine = StartRoutine(Steps());

        IEnumerator Steps()
        {
            yield return Wait.Seconds(CoverSeconds);
            action();
        }
    }

    private void WriteTeaser() => teaserText.Text = LevelManager.Current.GetCurrentTitle();

    private sealed class Listeners
    {
        public Action? MainSceneLoaded;
    }
}
