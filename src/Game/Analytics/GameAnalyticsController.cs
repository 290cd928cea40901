/*
 * Starts the SDK on first use and sends design and progression events through GameAnalytics. The
 * way in is the Started property: reading it starts the SDK if needed, then compares the stored
 * app version with the running one to classify the launch. CheckGAInit reads it too, so sending an
 * event through the nested classes is enough to start everything. The launch state and the last
 * started level are kept for the session.
 */
using Game.Base.Saves;

namespace Game.Analytics;

/// <summary>Design and progression events. Whatever is used first starts the SDK, and finds out what kind of launch this is.</summary>
public static class GameAnalyticsController
{
    private const string VersionKeySuffix = "_version_0987654321";

    public enum AppStateType
    {
        Normal_Open = 0,
        First_Open = 1,
        Version_Update = 2,
    }

    public static bool IsInitialized => Started.IsInitialized;

    public static AppStateType AppState => Started.AppState;

    private static Launch Started
    {
        get
        {
            var launch = Session.State<Launch>();
            if (!launch.IsInitialized)
            {
                GameAnalytics.Initialize();
                // This must be set before CaptureAppState, which reads Started again. With the
                // flag still false, that read would enter this block anew and never end.
                launch.IsInitialized = true;
                CaptureAppState();
            }

            return launch;
        }
    }

    public static void Setup() => CheckGAInit();

    public static void CheckGAInit()
    {
        // Reading the property is what starts the SDK, so this line does work as well as checking.
        if (!IsInitialized)
        {
            throw new InvalidOperationException("GameAnalytics is not initialized yet. Call GAEventManager.Init() to init the GA");
        }
    }

    /// <param name="number">1: the group of five days. 2: the story.</param>
    public static void SetCustomDimension(int number, string value) => GameAnalytics.SetCustomDimension(number, value);

    private static void CaptureAppState()
    {
        // The version is stored under a key of its own for each package id.
        var key = AppInfo.PackageId + VersionKeySuffix;
        var isSameVersion = PlayerPrefsTracked.GetString(key).Equals(AppInfo.Version, StringComparison.OrdinalIgnoreCase);
        // A missing key is tested first, since there is no earlier version to compare then. With
        // "1.2" stored, running "1.3" gives Version_Update, and the launch after that gives
        // Normal_Open.
        Started.AppState = !PlayerPrefsTracked.HasKey(key) ? AppStateType.First_Open
            : isSameVersion ? AppStateType.Normal_Open
            : AppStateType.Version_Update;
        EngineLog.Info("App state :" + AppState);
        // Stored only after the comparison. Written earlier, it would make every launch look like
        // a normal one.
        PlayerPrefsTracked.SetString(key, AppInfo.Version);
    }

    /// <param name="levelStartTime">Real seconds since the launch.</param>
    public readonly record struct LevelProgressTimeData(int level, float levelStartTime);

    public static class Miscellaneous
    {
        /// <param name="path">Its parts are separated by colons.</param>
        public static void NewDesignEvent(string path)
        {
            CheckGAInit();
            GameAnalytics.NewDesignEvent(path);
        }
    }

    /// <summary>A day is a level. Each of these throws <see cref="ArgumentException"/> for a level below 1, and sends nothing.</summary>
    public static class LevelBasedProgressionRelated
    {
        /// <summary>The level that was started last in this run.</summary>
        public static LevelProgressTimeData levelProgressTimeData => Started.LastLevel;

        public static LevelProgressTimeData LogLevelStartEventWithTime(int level, string ruravId, Rurav rurav)
        {
            // This throws for a level below 1 before the next line runs, so a refused start leaves
            // the last level as it was.
            Log(ProgressionStatus.Start, "start", level, ruravId, rurav);
            Started.LastLevel = new LevelProgressTimeData(level, (float)GameClock.RealNow);
            return levelProgressTimeData;
        }

        /// <summary>
        /// Only the level is taken from the argument; its start time isn't sent. The value held
        /// before any start has level 0, and passing it here throws.
        /// </summary>
        public static void LogLevelEndEventWithTime(LevelProgressTimeData started, string ruravId, Rurav rurav) =>
            Log(ProgressionStatus.Complete, "end", started.level, ruravId, rurav);

        /// <summary>
        /// A failure sends no design event. The story and level go as one colon-separated text,
        /// unlike start and end, which pass them as two arguments.
        /// </summary>
        public static void LogLevelFailEvent(int level, string ruravId, Rurav rurav)
        {
            LogForMainStory(ProgressionStatus.Fail, level, rurav);
            GameAnalytics.NewProgressionEvent(ProgressionStatus.Fail, $"rurav:{ruravId}:{EventTexts.Level(level)}");
        }

        private static void Log(ProgressionStatus status, string moment, int level, string ruravId, Rurav rurav)
        {
            // It comes first because it starts the SDK and rejects bad levels before anything is
            // sent. Starting day 7 of the main story then gives three events: progression
            // "level_007", a design path ending in "level_007:start", and progression with story
            // and level.
            LogForMainStory(status, level, rurav);
            GameAnalytics.NewDesignEvent($"rurav:{ruravId}:{EventTexts.Level(level)}:{moment}");
            GameAnalytics.NewProgressionEvent(status, ruravId, EventTexts.Level(level));
        }

        /// <summary>
        /// The start and the level check apply to every story; only the progression event is
        /// limited to the main one.
        /// </summary>
        private static void LogForMainStory(ProgressionStatus status, int level, Rurav rurav)
        {
            CheckGAInit();
            if (level < 1)
            {
                throw new ArgumentException("Level num should start from 1");
            }

            if (rurav.IsMain())
            {
                GameAnalytics.NewProgressionEvent(status, EventTexts.Level(level));
            }
        }
    }

    private sealed class Launch
    {
        public bool IsInitialized { get; set; }

        public AppStateType AppState { get; set; }

        public LevelProgressTimeData LastLevel { get; set; }
    }
}
