using System.Text.RegularExpressions;
using Game.Cutscenes;
using Game.DayPlay.Hooks;

namespace Game.DayPlay.Import;

/// <summary>Refuses a well-formed file that would leave the player in a day without an end: an empty one, a dead end or a circle.</summary>
internal static partial class DayFileEndings
{
    [GeneratedRegex($@"\b{nameof(LuaBindingsSingals.DayEnd)}\s*\(")]
    private static partial Regex EndingScript { get; }

    /// <summary>Every entry that a player can come to is asked: from the start, or from where the day's scene begins a stretch.</summary>
    public static void Check(ExportedDatabase file, Conversation day)
    {
        var conversations = (file.conversations ?? []).OfType<ExportedConversation>().ToList();
        if (conversations.Exists(record => (record.id == day.Id) != (record.title == day.Title)))
        {
            throw new InvalidDataException($"The file parts the title \"{day.Title}\" from its conversation.");
        }

        if (!conversations.Exists(record => record.id == day.Id))
        {
            return;
        }

        // Of two records with one id the last counts, and of two entries the first.
        var entries = Enumerable.Reverse(conversations).DistinctBy(record => record.id)
            .SelectMany(record => (record.dialogueEntries ?? []).OfType<ExportedDialogueEntry>()
                .Select(entry => (Key: (Conversation: record.id, Entry: entry.id), entry)))
            .DistinctBy(pair => pair.Key)
            .ToDictionary();
        var canEnd = ThoseThatCanEnd(entries, file);
        var ofTheDay = ThoseInReach(entries, day)
            .Where(key => key.Conversation == day.Id).Select(key => key.Entry).Order().DefaultIfEmpty();
        if (ofTheDay.Where(id => !canEnd.Contains((day.Id, id))).ToList() is [var lost, ..])
        {
            throw new InvalidDataException(Invariant($"No road leads from entry {lost} to the end of \"{day.Title}\"."));
        }
    }

    // The scene was made for the packaged day, and only it can lead to an entry that has no link to it there.
    // A file that has none of those is asked whole.
    private static HashSet<(int Conversation, int Entry)> ThoseInReach(
        Dictionary<(int, int), ExportedDialogueEntry> entries, Conversation day)
    {
        var linked = day.Entries.SelectMany(entry => entry.Links).Select(link => link.DestinationEntryId).ToHashSet();
        var starts = day.Entries.Select(entry => entry.Id).Except(linked).Append(0);
        var found = starts.Select(id => (day.Id, id)).Where(entries.ContainsKey).ToHashSet();
        if (found.Count == 0)
        {
            return [.. entries.Keys];
        }

        for (var waiting = new Stack<(int, int)>(found); waiting.TryPop(out var reached);)
        {
            var next = (entries[reached].outgoingLinks ?? []).OfType<ExportedLink>()
                .Select(link => (link.destinationConversationID, link.destinationDialogueID));
            foreach (var destination in next.Where(entries.ContainsKey).Where(found.Add))
            {
                waiting.Push(destination);
            }
        }

        return found;
    }

    private static HashSet<(int, int)> ThoseThatCanEnd(Dictionary<(int, int), ExportedDialogueEntry> entries, ExportedDatabase file)
    {
        var endingEvents = (file.sceneEvents ?? []).Where(record => record is { guid.Length: > 0 } && EndsTheDay(record.onExecuteCalls))
            .Select(record => record?.guid).ToHashSet();
        var origins = entries
            .SelectMany(pair => (pair.Value.outgoingLinks ?? []).OfType<ExportedLink>(), (pair, link) => (From: pair.Key, link))
            .ToLookup(way => (way.link.destinationConversationID, way.link.destinationDialogueID), way => way.From);
        var found = entries.Where(pair => IsEnding(pair.Value)).Select(pair => pair.Key).ToHashSet();
        for (var waiting = new Stack<(int, int)>(found); waiting.TryPop(out var reached);)
        {
            foreach (var origin in origins[reached].Where(found.Add))
            {
                waiting.Push(origin);
            }
        }

        return found;

        bool IsEnding(ExportedDialogueEntry entry) =>
            EndingScript.IsMatch(entry.userScript ?? "") || EndsTheDay(entry.onExecuteCalls) || endingEvents.Contains(entry.sceneEventGuid);
    }

    private static bool EndsTheDay(ExportedPersistentCall?[]? calls) => (calls ?? []).Any(call => call?.methodName
        is nameof(SceneEvents_SO.DayCompleteScreen) or nameof(CutSceneEventHandler.ShowDayCompleteScreen));
}
