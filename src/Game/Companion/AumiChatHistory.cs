/*
 * Keeps the conversation in a list that is loaded at first use, and saves it after each Append or
 * Clear. Load takes the file, or the cloud copy when the file yields no lines, and removes corrupt
 * lines. Save writes the file and then the shorter cloud copy, each under its own Try, so trouble
 * with one doesn't stop the other. DeleteStore removes both but leaves a loaded list alone, so a
 * caller must clear that list as well.
 */
using System.Text;
using System.Text.Json;
using Game.Base.Saves;
using Game.Companion.Wire;

namespace Game.Companion;

/// <summary>A line of the conversation, with the chapter that was sent with it and its time in Unix seconds.</summary>
public sealed record AumiChatEntry(string role, string text, int chapter, long ts = 0)
{
    public const string User = "user";
    public const string Assistant = "assistant";
}

/// <summary>
/// The list may be null when the JSON lacks it; Load then starts with an empty one.
/// </summary>
public sealed class AumiChatHistoryFile
{
    /// <summary>Oldest first.</summary>
    public List<AumiChatEntry>? entries { get; set; }
}

/// <summary>The conversation as a file, with its newest lines copied to a key of the cloud save. Every change is saved at once.</summary>
public sealed class AumiChatHistory(string fileName)
{
    public const int MaxEntries = 500;
    public const string CloudKey = "aumi_chat_history_cloud";
    public const int CloudEntries = 40;
    public const int CloudChars = 9000;

    private const string Unfinished = ".tmp";

    private List<AumiChatEntry>? _entries;

    public IReadOnlyList<AumiChatEntry> All => Entries;

    /// <summary>
    /// Load sets the field before it saves. Save reads this property, and would otherwise start
    /// loading again without end.
    /// </summary>
    private List<AumiChatEntry> Entries => _entries ?? Load();

    private string FilePath => field ??= Path.Combine(Files.Persistent, fileName);

    /// <summary>A store that is loaded already keeps its lines, and writes them again at its next change.</summary>
    public static void DeleteStore(string fileName) => Try("delete failed", () =>
    {
        var path = Path.Combine(Files.Persistent, fileName);
        File.Delete(path);
        // The cloud copy must go too, or the next load would find no file and bring the
        // conversation back. The key is the same for whatever file name is given.
        PlayerPrefsTracked.DeleteKey(CloudKey);
        File.Delete(path + Unfinished);
    });

    public void Append(string role, string text, int chapter)
    {
        Entries.Add(new(role, text, chapter, new DateTimeOffset(GameClock.DeviceUtc).ToUnixTimeSeconds()));
        // With 501 lines this removes 501 - 500 = 1, the oldest; below the limit the maximum makes
        // it 0.
        Entries.RemoveRange(0, Math.Max(0, Entries.Count - MaxEntries));
        Save();
    }

    /// <summary>
    /// Oldest first, and all of them when there are fewer than asked for. Chapter and time are left
    /// out.
    /// </summary>
    public AumiChatTurn[] LastTurns(int count) => [.. Entries.TakeLast(count).Select(entry => new AumiChatTurn(entry.role, entry.text))];

    public void Clear()
    {
        Entries.Clear();
        // Saving the empty list writes a file without lines and deletes the cloud key.
        Save();
    }

    /// <summary>Pieces of a move script, and a recogniser's refusals, have been stored as if somebody had said them.</summary>
    private static bool IsCorrupt(AumiChatEntry? entry) =>
        entry?.text is not { } text
        || text.Contains("\"pose\"", StringComparison.Ordinal)
        || text.Contains("\"d\":", StringComparison.Ordinal)
        || text.Contains("does not contain any speech", StringComparison.OrdinalIgnoreCase)
        || text.Contains("cannot fulfill", StringComparison.OrdinalIgnoreCase);

    private static List<AumiChatEntry>? Parse(string? json) => Json.Read<AumiChatHistoryFile>(json)?.entries;

    private static string ToJson(IEnumerable<AumiChatEntry> entries) => Json.Write(new AumiChatHistoryFile { entries = [.. entries] });

    private static List<AumiChatEntry> ReadCloudCopy()
    {
        try
        {
            // A missing or unreadable copy counts as an empty one.
            return Parse(PlayerPrefsTracked.StripTypePrefix(PlayerPrefsTracked.GetString(CloudKey))) ?? [];
        }
        catch (JsonException)
        {
            return [];
        }
    }

    private static void Try(string trouble, Action work)
    {
        try
        {
            work();
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or JsonException or ArgumentException)
        {
            EngineLog.Warning($"[AumiChat] history {trouble}: {failure.Message}");
        }
    }

    private List<AumiChatEntry> Load()
    {
        // If reading or parsing throws, the field stays null and the next line makes it an empty
        // list, so the cloud copy gets its turn.
        Try("load failed, starting fresh", () => _entries = File.Exists(FilePath) ? Parse(File.ReadAllText(FilePath)) : null);
        _entries ??= [];
        var restored = _entries.Count == 0 ? ReadCloudCopy() : [];
        _entries.AddRange(restored);
        // Restored lines are already in the list here, so they are cleaned too. 3 removed and 0
        // restored saves the cleaned file; 0 and 12 saves so that the file exists again; 0 and 0
        // writes nothing.
        if (_entries.RemoveAll(IsCorrupt) + restored.Count > 0)
        {
            Save();
        }

        if (restored.Count > 0)
        {
            EngineLog.Info(Invariant($"[AumiChat] chat history restored from the cloud save ({restored.Count} messages)."));
        }

        return _entries;
    }

    private void Save()
    {
        Try("save failed", () =>
        {
            // Written beside the real file first. If that throws, the replacement is skipped and
            // the previous file stays whole.
            Files.Write(FilePath + Unfinished, file => file.Write(Encoding.UTF8.GetBytes(ToJson(Entries))));
            Files.ReplaceFile(FilePath, FilePath + Unfinished);
        });
        Try("cloud copy failed", WriteCloudCopy);
    }

    /// <summary>The newest line is always in it, however long.</summary>
    private void WriteCloudCopy()
    {
        var length = 0;
        // Counts from the newest line back. Texts of 5000, 3000 and 2000 characters add up to
        // 5000, 8000 and 10000, so two are taken. The lambda adds to length as it runs, so the
        // query must be enumerated only once. Enumerable.Reverse is called by name because the
        // list's own Reverse would turn the stored lines around.
        var taken = Enumerable.Reverse(Entries).Take(CloudEntries).TakeWhile((entry, index) =>
        {
            length += entry.text.Length;
            return index == 0 || length <= CloudChars;
        }).Count();
        if (taken > 0)
        {
            // TakeLast gives the same lines oldest first again, the order Load expects. JSON's own
            // characters come on top of the counted length.
            PlayerPrefsTracked.SetString(CloudKey, ToJson(Entries.TakeLast(taken)));
        }
        else
        {
            PlayerPrefsTracked.DeleteKey(CloudKey);
        }
    }
}
