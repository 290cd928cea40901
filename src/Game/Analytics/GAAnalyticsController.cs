using Game.Base.Saves;
using Game.DayPlay.Stats;
using Game.Shell;
using Kestrum.Firebase;
using Kestrum.Notifications;

namespace Game.Analytics;

/// <summary>
/// The catalogue of the game's events. They go out whether or not the player has consented: the SDKs drop what they may not keep.
/// Most carry the general parameters, which name the selected story and its day, whatever the caller has passed.
/// </summary>
public sealed partial class GAAnalyticsController : App.IAppController, IGameAnalyticsAnalyticsController
{
    public readonly RivirChatBotEvent rivirChatBotEvent = new();

    /// <summary>A copy of the events that the community is told about.</summary>
    public static event Action<string, EventParameters>? OnEventCall
    {
        add => Session.State<Listeners>().EventCall += value;
        remove => Session.State<Listeners>().EventCall -= value;
    }

    public static string CurrentRuravId => EventTexts.Story(CurrentRurav);

    public bool IsInitialized { get; private set; }

    internal static Rurav CurrentRurav => ScriptRegistry.Instance?.ruravSelection.Alive()?.selectedRurav.OrMain() ?? Rurav.Marvane;

    internal static FirebaseService? Firebase => Kestrum.Core.GetService<FirebaseService>();

    public static bool IsChapterReplay(int day) =>
        RuravPlayerPrefs.SelectedRurav.IsFinished()
        || (RuravPlayerPrefs.GetInt(SaveKey.MaxUnlockedDay) is > 0 and var furthest && day < furthest);

    public Task Init(CancellationToken token)
    {
        token.ThrowIfCancellationRequested();
        IsInitialized = true;
        return Task.CompletedTask;
    }

    public void TriggerNewDesignEvent(string eventText) => GameAnalyticsController.Miscellaneous.NewDesignEvent(eventText);

    /// <summary>The community's own events, which it hears back like the others.</summary>
    public void OctopusEventSend(string eventName, IReadOnlyDictionary<string, object?> parameters)
    {
        var merged = WithGeneral(parameters);
        Firebase?.LogEvent(eventName, merged);
        Forward(eventName, merged);
        WriteLogLine(eventName, merged);
    }

    private static EventParameters WithGeneral(IReadOnlyDictionary<string, object?> own)
    {
        var merged = new EventParameters
        {
            ["boot_count"] = FirebaseEventClass.GetBootCount(),
            ["rurav_id"] = CurrentRuravId,
            ["chapter"] = EventTexts.Level(RuravPlayerPrefs.CurrentDay),
            ["token_balance"] = PlayerPrefsTracked.GetInt(StatId.SkipTokens),
            ["gem_balance"] = PlayerPrefsTracked.GetInt(GemBalance.DIAMOND_PREFS_KEY),
            ["real_time_hour"] = Math.Round(GameTimeTracker.TotalRealTime.TotalHours, 2),
            ["play_time_min"] = Math.Round(GameTimeTracker.TotalPlayTime.TotalMinutes, 2),
            ["streak"] = GameTimeTracker.CurrentStreak,
            ["max_streak"] = GameTimeTracker.BestStreak,
        };
        foreach (var (key, value) in own)
        {
            merged[key] = value;
        }

        return merged;
    }

    private static void Log(string eventName, EventParameters own)
    {
        var merged = WithGeneral(own);
        Firebase?.LogEvent(eventName, merged);
        WriteLogLine(eventName, merged);
    }

    private static void LogAndForward(string eventName, EventParameters own)
    {
        Log(eventName, own);
        Forward(eventName, WithGeneral(own));
    }

    private static void LogBare(string eventName, string logLine)
    {
        Firebase?.LogEvent(eventName);
        EngineLog.Info(logLine);
    }

    // A report never fails play, not even through a listener.
    private static void Forward(string eventName, EventParameters parameters) =>
        EngineLog.Guard(() => Session.State<Listeners>().EventCall?.Invoke(eventName, parameters));

    private static void WriteLogLine(string eventName, EventParameters parameters) =>
        EngineLog.Info(string.Join(" | ", parameters.Describe(": ").Prepend("Firebase Event " + eventName)));

    private sealed class Listeners
    {
        public Action<string, EventParameters>? EventCall;
    }
}
