/*
 * Records each line that has a bubble and notes the newest one as the place to resume. Saving
 * writes that place, a count and one JSON record per line to the preferences; loading, which also
 * happens on waking, reads them back into the same fields. StartSavedDialogue works only from
 * those fields, so whatever it should resume must have been loaded or played before. The stat
 * counters are handled apart from this, by passing the call on to the play screen's own counters.
 */
using System.Text.Json;
using Game.Base.Saves;
using Game.DayPlay.Import;
using Game.DayPlay.Stats;
using Game.Shell;

namespace Game.DayPlay.Chat;

/// <summary>
/// Keeps the lines that the chat has shown, and can save them and resume from them. The game itself does neither: after a restart a
/// day begins again. It also saves and reloads the stat bar as a whole.
/// </summary>
public sealed class SaveGameManager : Component
{
    /// <summary>
    /// The four names below are the saved format: data stored under a name is no longer found once
    /// that name changes.
    /// </summary>
    public const string CONVERSATION_ID_KEY = "CurrentConversationID";
    public const string DIALOGUE_ENTRY_KEY = "CurrentDialogueEntry";
    public const string DIALOGUE_HISTORY_COUNT_KEY = "DialogueHistoryCount";
    public const string DIALOGUE_HISTORY_ENTRY_PREFIX = "DialogueHistoryEntry_";

    private readonly List<DialogueHistoryEntry> _history = [];

    public static event Action? OnDataSaved
    {
        // Handlers are kept in the session's state and not in a static field, so a subscriber has
        // to remove itself, as SaveIndicatorUIElement does when disabled.
        add => Session.State<Listeners>().Saved += value;
        remove => Session.State<Listeners>().Saved -= value;
    }

    public static SaveGameManager? instance => Singleton.Of<SaveGameManager>();

    /// <summary>The instance, for code that only runs inside the main scene.</summary>
    public static SaveGameManager Current => instance ?? throw new InvalidOperationException("The main scene is not loaded.");

    /// <summary>The title of the newest record's conversation.</summary>
    public string currentConversationID { get; private set; } = "";

    public int currentConversationDialogueEntry { get; private set; }

    /// <summary>Grows with every line, from day to day, until the main scene is left.</summary>
    public IReadOnlyList<DialogueHistoryEntry> dialogueHistory => _history;

    private static TextGameUIController PlayScreen => ScriptRegistry.Current.textGameController;

    public void OnConversationLinePlayed(DialogueLine line)
    {
        var entry = line.Entry;
        // A line without a bubble changes neither the history nor the resume point.
        if (!entry.HasBubble())
        {
            return;
        }

        // The resume point moves even when the line is already recorded.
        currentConversationID = Dialogue.LastConversationTitle;
        currentConversationDialogueEntry = entry.Id;
        // A line counts as known only if both id and text match; the same entry with another text
        // gets a record of its own.
        if (!_history.Exists(record => record.entryId == entry.Id && record.dialogueText == entry.DialogueText))
        {
            _history.Add(DialogueHistoryEntry.Of(line));
        }
    }

    public void SaveConversationData()
    {
        RuravPlayerPrefs.SetString(CONVERSATION_ID_KEY, currentConversationID);
        RuravPlayerPrefs.SetInt(DIALOGUE_ENTRY_KEY, currentConversationDialogueEntry);
        RuravPlayerPrefs.SetInt(DIALOGUE_HISTORY_COUNT_KEY, _history.Count);
        for (var i = 0; i < _history.Count; i++)
        {
            RuravPlayerPrefs.SetString(RecordKey(i), Json.Write(_history[i]));
        }

        RuravPlayerPrefs.Save();
        EngineLog.Info(Invariant($"Saved conversation data. Entries: {_history.Count}"));
        // Raised last, when the records have been written and Save has been called.
        Session.State<Listeners>().Saved?.Invoke();
    }

    public void LoadConversationData()
    {
        currentConversationID = RuravPlayerPrefs.GetString(CONVERSATION_ID_KEY);
        currentConversationDialogueEntry = RuravPlayerPrefs.GetInt(DIALOGUE_ENTRY_KEY);
        _history.Clear();
        // Records that are empty or damaged come back as null and OfType drops them, so the rest
        // close up in their old order.
        _history.AddRange(StoredRecordKeys().Select(ReadRecord).OfType<DialogueHistoryEntry>());
    }

    public void ClearSavedConversationData()
    {
        // The array is filled before anything is deleted, because the record keys are worked out
        // from the stored count: a count of 2 gives the keys ending in 0 and 1.
        string[] keys = [CONVERSATION_ID_KEY, DIALOGUE_ENTRY_KEY, .. StoredRecordKeys(), DIALOGUE_HISTORY_COUNT_KEY];
        Array.ForEach(keys, RuravPlayerPrefs.DeleteKey);
        RuravPlayerPrefs.Save();
        currentConversationID = "";
        currentConversationDialogueEntry = 0;
        _history.Clear();
        EngineLog.Info("Cleared all saved conversation data.");
    }

    /// <summary>Rebuilds the chat, then goes on at the saved entry, whose bubble is the last of those rebuilt.</summary>
    public void StartSavedDialogue()
    {
        var screen = PlayScreen;
        screen.ResetDialogueTracking();
        if (currentConversationID is "")
        {
            EngineLog.Warning("No saved conversation ID found.");
            return;
        }

        // Comes after the check, so the bubbles on screen stay when there is nothing to resume.
        screen.ClearDialogueElements();
        if (_history.Count > 0)
        {
            screen.RecreateDialogueHistory(_history);
            // The start below plays this entry again although its bubble has just been rebuilt, so
            // it is marked as shown first.
            screen.CountAsShown(currentConversationID, currentConversationDialogueEntry);
        }

        Dialogue.Start(currentConversationID, ScriptRegistry.Current.player.Placement, screen.Placement, currentConversationDialogueEntry);
    }

    public void SaveVariables() => Array.ForEach(PlayScreen.variableUIElements, static counter => counter.SaveData());

    public void LoadVariableData() => Array.ForEach(PlayScreen.variableUIElements, static counter => counter.LoadData());

    /// <summary>Reloads what all stories share: gems and skip tokens.</summary>
    public void LoadGlobalCurrencies()
    {
        PlayScreen.GetVariableUIElement(StatId.Gems)?.LoadData();
        PlayScreen.GetVariableUIElement(StatId.SkipTokens)?.LoadData();
    }

    protected override void OnWake()
    {
        // From here on instance finds this object.
        Singleton.Set(this);
        LoadConversationData();
    }

    private static string RecordKey(int index) => Invariant($"{DIALOGUE_HISTORY_ENTRY_PREFIX}{index}");

    /// <summary>
    /// Runs lazily, reading the count when called and making keys as they are asked for.
    /// Enumerable.Range throws on a negative count, so that is taken as 0.
    /// </summary>
    private static IEnumerable<string> StoredRecordKeys() =>
        Enumerable.Range(0, Math.Max(0, RuravPlayerPrefs.GetInt(DIALOGUE_HISTORY_COUNT_KEY))).Select(RecordKey);

    private static DialogueHistoryEntry? ReadRecord(string key)
    {
        // Caught for each record, so one that can't be parsed costs only itself and not the whole
        // history. An empty string gives null without a warning.
        try
        {
            return RuravPlayerPrefs.GetString(key) is { Length: > 0 } json ? Json.Read<DialogueHistoryEntry>(json) : null;
        }
        catch (JsonException)
        {
            EngineLog.Warning($"The saved line \"{key}\" is damaged and is left out.");
            return null;
        }
    }

    private sealed class Listeners
    {
        public Action? Saved;
    }
}
