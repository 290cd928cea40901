using Game.Analytics;
using Game.Base.Saves;
using Game.Content.Downloads;
using Game.Content.Stories;
using Game.Cutscenes;
using Game.DayPlay.Days;
using Game.DayPlay.Hooks;
using Game.DayPlay.Import;
using Game.DayPlay.Progress;
using Game.Shell;
using Game.Shell.Boot;
using Game.Shell.Home;
using Game.Shell.RemoteConfig;

namespace Game.DayPlay.Runner;

/// <summary>
/// The day runner: turns the selected story's day counter into a day that can be played. One build runs at a time, and whoever
/// asks for another meanwhile waits for it. docs/days.md follows a day from its record to its card.
/// </summary>
public sealed partial class LevelManager : Component
{
    private const int CostumesAfterDay = 3;
    private const int BusinessAfterDay = 6;

    /// <summary>A remote key whose value is logged at the start.</summary>
    public string storiesDatabaseKey = "";

    public required GeneralDownloadingProgressView downloadingProgressView;
    public required DayDownloadProgressViewAuto downloadingProgressView_auto;

    /// <summary>For testers: holds the day counter at <see cref="DayNumber"/>.</summary>
    public bool DebugMode;

    public int DayNumber = 1;
    public required Placement levelContentParent;

    /// <summary>The camera rig that all days share.</summary>
    public required SceneObject MainCamera;

    public required RuravRCListSO ruravRCListSO;

    /// <summary>Day files find it by name, so somebody has to keep it loaded.</summary>
    public required SceneEvents_SO sceneEvents;

    private readonly AddressableHelper addressableHelper = new();
    private readonly TaskQueue _builds = new();
    private AddressableConfigSO addressableConfigSO = new();

    /// <summary>The runner that was made last; none outside the main scene.</summary>
    public static LevelManager? Instance => Singleton.Of<LevelManager>();

    /// <summary>The instance, for code that only runs inside the main scene.</summary>
    public static LevelManager Current => Instance ?? throw new InvalidOperationException("The main scene is not loaded.");

    /// <summary>Of the day that was built last. Bubbles pick the speaker's portrait by it.</summary>
    public static string seasonKey => Instance?._seasonKey ?? DialogueContract.FirstSeasonKey;

    /// <summary>The start-up has built the first day. Later builds don't change it.</summary>
    public bool isReady { get; private set; }

    /// <summary>A day is being downloaded or built, or waits behind the retry screen.</summary>
    public bool IsBuilding => _builds.IsBusy;

    /// <summary>There as soon as the day's object has loaded; none from the start of a build until then.</summary>
    public CutSceneEventHandler? currentDay { get; private set; }

    /// <summary>The same, but only once its environments stand.</summary>
    public CutSceneEventHandler? currentDayInstance { get; private set; }

    /// <summary>The current day, for code that only runs while one is built.</summary>
    public CutSceneEventHandler Today => currentDay.Alive() ?? throw new InvalidOperationException("No day is built.");

    /// <summary>The day's label, in the language in which the day was built.</summary>
    public string currentDayText { get; private set; } = "";

    public LocalisedText currentdayString { get; private set; } = LocalisedText.Empty;

    [NotAuthored]
    public Levels_SO levels_SO { get; set; } = new();

    [NotAuthored]
    public RuravSeasonData ruravSeasonData { get; set; } = new();

    private static GameSO Data => App.Current.gameSO;

    private static RuravSelection Stories => ScriptRegistry.Current.ruravSelection;

    /// <summary>Its last day was reached at some time.</summary>
    public static bool IsRuravFinished(Rurav rurav) => rurav.IsFinished();

    /// <summary>Finished, and not in the middle of being played again.</summary>
    public static bool IsRuravRunFinished(Rurav rurav) =>
        rurav.IsFinished() && rurav.SavedDay() >= PlayerPrefsTracked.GetInt(RuravProgressService.MaxDayKey(rurav.OrMain()));

    /// <summary>The selected story's day counter, from 1. Asking for it the first time writes it.</summary>
    public int CurrentDay()
    {
        if (DebugMode)
        {
            ForceDay(DayNumber);
        }
        else if (!RuravPlayerPrefs.HasKey(SaveKey.CurrentDay))
        {
            RuravPlayerPrefs.SetInt(SaveKey.CurrentDay, 1);
        }

        return RuravPlayerPrefs.CurrentDay;
    }

    /// <summary>Takes over the data of the story that the data root holds now. Fails when some of it did not load.</summary>
    public void UpdateRuravSO() => (levels_SO, ruravSeasonData, addressableConfigSO) =
        Data.RuravSo is { LevelsData: { } days, RuravSeasonData: { } seasons, AddressableConfigSO: { } contentMap }
            ? (days, seasons, contentMap)
            : throw new InvalidOperationException($"The data of the story \"{Data.RuravID}\" is not loaded.");

    /// <summary>The label of a day, by index from 0; empty without a record.</summary>
    public string GetDayLocalize(int index) => levels_SO.GetLevelData(index)?.levelCompleteDay.Get() ?? "";

    /// <summary>The description of a day, by index from 0; empty without a record.</summary>
    public string GetLocalizeDescription(int index) => levels_SO.GetLevelData(index)?.levelCompleteDescription.Get() ?? "";

    /// <summary>The current day's title in the player's language; empty without a record.</summary>
    public string GetCurrentTitle() => levels_SO.levels.ElementAtOrDefault(CurrentDay() - 1)?.Level.title.Get() ?? "";

    public Level? GetPreviousDay()
    {
        var day = CurrentDay();
        EngineLog.Info(Invariant($"Currenct Day{day}"));
        return day < 2 ? null : levels_SO.GetLevelDataByIndex(day - 1);
    }

    /// <summary>Never fails: a list that can't open must not look like a day that can't be built.</summary>
    public void OpenRuravSelection(RuravStatus? status = null)
    {
        try
        {
            if (status is { } reached)
            {
                Stories.EnableRuravSelectionUI(reached);
            }
            else
            {
                Stories.EnableRuravSelectionUI();
            }
        }
        catch (Exception failure)
        {
            EngineLog.Error($"[LevelManager] Opening rurav selection failed -- the game carries on without a day-load error.\n{failure}");
        }
    }

    /// <summary>For a tester's jump: opens the side activities that the story would have opened before that day.</summary>
    internal static void UnlockActivitiesOf(int day)
    {
        if (day > CostumesAfterDay)
        {
            RuravPlayerPrefs.SetInt(HomeKeys.CostumesUnlocked, 1);
        }

        if (day > BusinessAfterDay)
        {
            RuravPlayerPrefs.SetInt(HomeKeys.BusinessUnlocked, 1);
            RuravPlayerPrefs.SetInt(HomeKeys.DuesUnlocked, 1);
        }
    }

    protected override void OnWake()
    {
        Singleton.Set(this);
        levels_SO = Data.LevelsData ?? levels_SO;
        ruravRCListSO_Instance = Things.Clone(ruravRCListSO);
        EngineLog.Info("RC List -" + App.Current.GetController<RemoteConfigController>()?.GetConfig(storiesDatabaseKey));
        GameInit.instance?.BannerStatus();
    }

    // By now the download screen has woken, and nothing has been drawn yet.
    protected override void OnFirstFrame() => Initialize().Forget();

    protected override void OnDestroyed() => ReleaseDialogue();

    private static void ForceDay(int day)
    {
        UnlockActivitiesOf(day);
        RuravPlayerPrefs.SetInt(SaveKey.CurrentDay, day);
    }

    private static void ReportLoad(string what, int day) =>
        GameAnalyticsController.Miscellaneous.NewDesignEvent(Invariant($"strory:{Data.RuravID}:{what}:day{day}"));
}
