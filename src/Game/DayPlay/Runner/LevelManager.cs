namespace Game.DayPlay.Runner;

/// <summary>The day runner: turns the selected story's day counter into a day that can be played.</summary>
public sealed class LevelManager : Component
{
    public SceneObject MainCamera = null!;

    public static LevelManager? Instance => Singleton.Of<LevelManager>();

    public static LevelManager Current => Instance ?? throw new InvalidOperationException("The main scene is not loaded.");

    public static string seasonKey => DialogueContract.FirstSeasonKey;

    public bool isReady { get; private set; }

    public CutSceneEventHandler? currentDay { get; private set; }

    public CutSceneEventHandler? currentDayInstance { get; private set; }

    public CutSceneEventHandler Today => currentDay.Alive() ?? throw new InvalidOperationException("No day is built.");

    public DialogueDatabase? currentDatabase { get; private set; }

    public string currentDayText { get; private set; } = "";

    public LocalisedText currentdayString { get; private set; } = LocalisedText.Empty;

    [NotAuthored]
    public Levels_SO levels_SO { get; set; } = new();

    [NotAuthored]
    public RuravSeasonData ruravSeasonData { get; set; } = new();

    public bool IsLoadingScreenUp => false;

    public bool IsBuilding => false;

    public static bool IsRuravFinished(Rurav rurav) => false;

    public static bool IsRuravRunFinished(Rurav rurav) => false;

    public int CurrentDay() => RuravPlayerPrefs.GetInt(SaveKey.CurrentDay, 1);

    public string GetDayLocalize(int index) => "";

    public string GetLocalizeDescription(int index) => "";

    public Level? GetPreviousDay() => null;

    public Task DownloadNextContentAndCreateDay() => Task.CompletedTask;

    public Task AutoDownloadNextContent() => Task.CompletedTask;

    public void OpenRuravSelection(RuravStatus? status = null) { }

    public void RestartGame() { }

    protected override void OnWake() => Singleton.Set(this);
}
