/*
 * Puts bubbles back from saved records, as opposed to live lines. RecreateDialogueHistory hands
 * each record that has text to Rebuild, which shares AddBubble with the live path but goes round
 * Present, so there is no popup or sound. CountAsShown writes the pair of ids that
 * OnConversationLine compares with the next line.
 */
using Game.DayPlay.Bubbles;
using Game.DayPlay.Import;

namespace Game.DayPlay.Chat;

// Bubbles made from records instead of lines.
public sealed partial class TextGameUIController
{
    private const float ScrollAfterRebuildSeconds = 1f;

    /// <summary>The bubbles show their badges and leave the counters alone: what they cost has been paid.</summary>
    public void RecreateDialogueHistory(IEnumerable<DialogueHistoryEntry> history)
    {
        foreach (var record in history.Where(static record => !string.IsNullOrEmpty(record.dialogueText)))
        {
            Rebuild(record);
        }

        // AddBubble doesn't scroll, so one late scroll serves the whole history.
        CallAfter(ScrollAfterRebuildSeconds, ScrollToBottomSmooth);
    }

    /// <summary>When this line comes next, it gets no second bubble and so charges nothing again.</summary>
    internal void CountAsShown(string conversationTitle, int entryId)
    {
        // Both ids must match for a line to be skipped, so an unknown title, stored as -1, lets
        // the line through as new.
        _lastProcessedConversationId = Dialogue.Master.GetConversation(conversationTitle)?.Id ?? NoEntry;
        lastProcessedEntryId = entryId;
    }

    private static void DressAsRecorded(TextDialogueUIElement bubble, DialogueHistoryEntry record)
    {
        // A named actor who isn't in the database leaves the bubble's background as it was.
        if (record.backgroundType != EntryFields.ActorBackground || string.IsNullOrEmpty(record.actorName))
        {
            bubble.SetBackground(record.backgroundType);
        }
        else if (Dialogue.Master.GetActor(record.actorName) is { } actor)
        {
            bubble.SetupActor(actor, record.backgroundType);
        }
    }

    private void Rebuild(DialogueHistoryEntry record)
    {
        var bubble = AddBubble(textDialogueUIElementPrefab, record.dialogueText);
        if (record.ToLine() is { } line)
        {
            bubble.UpdateFields(line, applyChanges: false);
        }

        // Sets the day without raising OnDayChange, unlike ShowTextLine: the day isn't new.
        if (record.day > 0)
        {
            bubble.SetDay(StringTables.Get("Stats", "day", record.day));
            _currentDay = record.day;
        }

        foreach (var (stat, change) in record.StatChanges())
        {
            bubble.ShowBadge(stat, change);
        }

        if (!string.IsNullOrEmpty(record.backgroundType))
        {
            DressAsRecorded(bubble, record);
        }
    }
}
