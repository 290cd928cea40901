/*
 * Builds an oversized chat out of the running day's own lines and scrolls it, so that the bench
 * can measure long lists. Fill copies the lines into a new conversation, starts it and continues
 * until the chat holds enough elements. KeepScrolling then moves the same chat's view, and goes on
 * after its step has returned.
 */
using Engine.Conversations;
using Engine.Runtime;
using Engine.Testing;
using Engine.Testing.Journeys;
using Engine.Tweening;
using Game.DayPlay.Import;
using Game.Shell;

namespace Rig.Playing;

/// <summary>Chats longer than any day's, for the bench.</summary>
internal static class ChatCommands
{
    /// <summary>
    /// Entries beyond the count asked for, so the conversation doesn't run out once the chat is
    /// full.
    /// </summary>
    private const int LinesToSpare = 100;

    private static readonly string[] Looks =
        [DialogueEntry.DialogueTextField, EntryFields.Background, EntryFields.Picture, EntryFields.Phone];

    /// <summary>The running day's lines, round and round, without what they cost and call. More are left to continue to.</summary>
    [JourneyCommand("fill the chat with {count} lines")]
    private static void Fill(JourneyRun run, int count)
    {
        // The day's conversation must have at least one entry with a bubble, since the copies are
        // picked by remainder.
        var lines = Dialogue.Master.GetConversation(Dialogue.LastConversationId)?.Entries.FindAll(EntryFields.HasBubble)
            ?? throw new HarnessException("No day has begun.");
        var conversationId = int.MaxValue - count;
        var title = $"CHAT{count}";
        var entries = Enumerable.Range(0, count + LinesToSpare).Select(id => Copy(lines[id % lines.Count], conversationId, id)).ToList();
        Dialogue.AddDatabase(
            new DialogueDatabase { Conversations = [new Conversation { Id = conversationId, Title = title, Entries = entries }] });
        Dialogue.Start(title);

        var chat = ScriptRegistry.Current.textGameController;
        chat.advanceButton.ToggleShowElipsis(false);
        // Counts chat elements, not calls, as a call need not add one. The bound on i ends the
        // loop even if the chat stops growing.
        for (var i = 0; i < entries.Count && chat.textDialogueUIElements.Count < count; i++)
        {
            Dialogue.Continue();
        }

        run.Game.Step();
    }

    [JourneyCommand("keep scrolling the chat")]
    private static void KeepScrolling(JourneyRun run)
    {
        var view = ScriptRegistry.Current.textGameController.scrollRect.view;
        Tweens.Between(0f, 1f, 30f, position => view.VerticalPosition = position, view)
            .Ease(Ease.Linear)
            .Loops(-1, Loop.BackAndForth)
            .Clock(ClockKind.Real);
        run.Game.Step();
    }

    /// <summary>
    /// Links every copy to the next id, which makes one straight chain without choices. Only the
    /// fields in Looks are carried over.
    /// </summary>
    private static DialogueEntry Copy(DialogueEntry line, int conversationId, int id) => new()
    {
        Id = id,
        ConversationId = conversationId,
        ActorId = line.ActorId,
        Fields = [.. line.Fields.Where(field => Looks.Contains(field.Title))],
        Links = [new Link(conversationId, id, conversationId, id + 1)],
    };
}
