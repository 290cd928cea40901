/*
 * Logs what a dialogue database holds for audio and what a packaged JSON text contains, without
 * changing either. The dump prints a few sample lines, then totals, then a verdict drawn from
 * them.
 */
namespace Game.DayPlay.Runner;

// For whoever hunts a silent voice line or a wrong day file. The game itself calls none of this.
public sealed partial class LevelManager
{
    private const bool useLocalDatabaseForVoiceOver = true;
    /// <summary>
    /// Limits the printed samples only; the totals cover the whole list.
    /// </summary>
    private const int SequencesToShow = 6;

    public static void VoiceOverDebug_DumpSequences(DialogueDatabase? database, string title)
    {
        EngineLog.Info($"[VoiceOver] ===== DIAGNOSTIC for '{title}' =====");
        EngineLog.Info($"[VoiceOver] Local-DB bypass (useLocalDatabaseForVoiceOver) = {useLocalDatabaseForVoiceOver}");
        if (database == null || database.Conversations is [])
        {
            EngineLog.Error(database == null ? "[VoiceOver] db is NULL" : "[VoiceOver] db has NO conversations");
            return;
        }

        // Flattens the conversations into one list, leaving entry 0 of each out of the samples and
        // the totals.
        var lines = database.Conversations
            .SelectMany(conversation =>
                conversation.Entries.Where(entry => entry.Id != 0).Select(entry => (conversation.Title, entry.Id, entry.Sequence)))
            .ToList();
        foreach (var line in lines.Take(SequencesToShow))
        {
            EngineLog.Info(Invariant($"[VoiceOver] conv '{line.Title}' entry {line.Id}  Sequence=\"{line.Sequence}\""));
        }

        // The match is case-sensitive and needs the opening bracket, so "AudioWait(" is not found
        // by the search for "Audio(" and has its own test. A line with both counts once: 40 lines
        // with 25 voiced are reported as 25 with and 15 without.
        var voiced = lines.Count(line =>
            line.Sequence.Contains("AudioWait(", StringComparison.Ordinal) || line.Sequence.Contains("Audio(", StringComparison.Ordinal));
        EngineLog.Info(
            Invariant($"[VoiceOver] RESULT: {lines.Count} lines, {voiced} WITH audio sequence, {lines.Count - voiced} without."));
        // A single voiced line is enough for this verdict, so read it together with the totals
        // above.
        if (voiced > 0)
        {
            EngineLog.Info(
                "[VoiceOver] Audio sequences ARE present. If still silent: check AudioListener, game volume/mute, or clip import.");
        }
        else
        {
            EngineLog.Error("[VoiceOver] NO entries have an AudioWait sequence → the server fetch wiped them, "
                + "OR this is a different database than the one you generated into.");
        }
    }

    /// <summary>
    /// Returns null and logs an error when the asset is missing; an empty file comes back as an
    /// empty string without an error.
    /// </summary>
    public static string? ReadJsonFromResources(string fileName)
    {
        var text = Packaged.Load<TextAsset>(fileName)?.Text;
        if (text is null)
        {
            EngineLog.Error("[JsonLoader] File not found in Resources folder: " + fileName);
        }

        return text;
    }

    /// <summary>
    /// Only logs the text and stores nothing. A missing file gives two messages, the error from the
    /// reader and the "Empty" one here.
    /// </summary>
    public static void AssignDataFromJson(string fileName) => EngineLog.Info(
        string.IsNullOrEmpty(fileName) ? "RC List - Empty"
        : ReadJsonFromResources(fileName) is { Length: > 0 } text ? "RC List - " + text
        : "RC List jsonContent - Empty " + fileName);
}
