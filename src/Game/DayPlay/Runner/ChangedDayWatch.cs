using Game.Cutscenes;
using Game.DayPlay.Chat;
using Game.DayPlay.Choices;
using Game.Shell;

namespace Game.DayPlay.Runner;

/// <summary>
/// Sees to it that a day can be finished after the server has changed its course. A packaged day, and one whose words alone have changed,
/// was played through before it shipped and is left alone. It stands beside the <see cref="DialogueUi"/>, to hear of the lines.
/// </summary>
public sealed class ChangedDayWatch : Component
{
    /// <summary>Game seconds in front of a continue button that does nothing.</summary>
    private const float PatienceSeconds = 20f;

    /// <summary>More lines than this, for each entry of the day, are a circle.</summary>
    private const int MostRounds = 2;

    public required AdvanceButton advanceButton;

    /// <summary>While something else lies over this, the day is waiting for the player and is not stuck.</summary>
    public required Placement footer;

    private (Conversation Packaged, Conversation Running)? _day;
    private float _strandedFor;
    private int _lines;

    public static ChangedDayWatch? Instance => Singleton.Of<ChangedDayWatch>();

    private bool IsStranded =>
        ScriptRegistry.Current.homeScreenManager.isGamePlaying
        && (!Dialogue.IsActive || advanceButton.IsShowingElipsis())
        && Pointer.TopAt(advanceButton.button.Rect.ScreenRect.Centre)?.Placement.IsWithin(footer) == true;

    /// <summary>The day runner calls it after each refresh.</summary>
    public void Compare(DialogueDatabase packaged, DialogueDatabase refreshed, string title) =>
        _day = Find(packaged, title) is { } before && Find(refreshed, title) is { } after
            && !CourseOf(before, packaged, holder: null).SequenceEqual(CourseOf(after, refreshed, Finder.First<SceneEventHolder>()))
            ? (before, after)
            : null;

    /// <summary>
    /// A day's scene knows entries by their numbers. When the server has dropped one, the rest of the day is the packaged one.
    /// </summary>
    public void EnsureEntry(string title, int entryId)
    {
        if (_day is var (packaged, running) && running.Title == title && running.GetEntry(entryId) is null)
        {
            EngineLog.Error(Invariant($"[Dialogue] The server's '{title}' has no entry {entryId} -- going on with the packaged text."));
            running.Entries.Clear();
            running.Entries.AddRange(packaged.Entries);
            DiamondChoiceLoader.Instance?.LoadAndPatch();
        }
    }

    public void OnConversationLine(DialogueLine line)
    {
        _strandedFor = 0f;
        _lines++;
    }

    protected override void OnWake() => Singleton.Set(this);

    protected override void OnEnabled() => CutSceneEventHandler.OnDayStart += StartOver;

    protected override void OnFrame()
    {
        if (_day is not var (_, running))
        {
            return;
        }

        _strandedFor = IsStranded ? _strandedFor + GameClock.Delta : 0f;
        if (_lines > MostRounds * running.Entries.Count || (_strandedFor > PatienceSeconds && !Dialogue.IsActive))
        {
            EngineLog.Error($"[Dialogue] The server's '{running.Title}' does not come to its end -- ending the day.");
            StartOver();
            Dialogue.StopAll();
            ScriptRegistry.Current.dayCompleteHandler.ShowDayCompleteUI();
        }
        else if (_strandedFor > PatienceSeconds)
        {
            EngineLog.Error($"[Dialogue] The server's '{running.Title}' keeps the continue button -- giving it back.");
            advanceButton.ToggleShowElipsis(false);
        }
    }

    protected override void OnDisabled() => CutSceneEventHandler.OnDayStart -= StartOver;

    private static Conversation? Find(DialogueDatabase database, string title) =>
        database.Conversations.Find(other => other.Title == title);

    /// <summary>For each entry, all that decides where the day goes from there.</summary>
    private static IEnumerable<string> CourseOf(Conversation day, DialogueDatabase database, SceneEventHolder? holder) =>
        from entry in day.Entries
        let key = entry.Fields.Text(DialogueEntry.EventGuidField)
        let sceneEvent = holder?.Events.GetValueOrDefault(key) ?? database.SceneEvents.Find(kept => kept.Key == key)?.OnExecute
        let calls = entry.OnExecute.Bound.Concat(sceneEvent?.Bound ?? []).Select(call => (call.Target, call.Method, call.Value))
        select string.Join('\n', entry.Id, entry.ActorId, entry.IsRoot, entry.IsGroup, entry.Conditions, entry.Script,
            string.Join(',', entry.Links), string.Join(',', calls));

    private void StartOver()
    {
        _strandedFor = 0f;
        _lines = 0;
    }
}
