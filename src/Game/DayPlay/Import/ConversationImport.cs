/*
 * Builds dialogue entries from an exported record and puts them into the database under the
 * record's id. Merge resolves the actors, has ReadEntry convert each entry, and only then finds or
 * creates the conversation and replaces its contents. Missing texts and lists become empty ones,
 * while a null inside a list of entries, links or fields stops the import through Required.
 * SetFields and Required can also be used by other importers in the assembly.
 */
namespace Game.DayPlay.Import;

/// <summary>
/// Turns the record of a conversation into the dialogue engine's model. Any thread, unless a call has an object for its argument.
/// </summary>
internal static class ConversationImport
{
    private const int TitleLength = 40;
    private const float NodeWidth = 160;
    private const float NodeHeight = 30;

    /// <summary>Everything is read before the database's conversation is touched, so a damaged record leaves it as it was.</summary>
    public static void Merge(DialogueDatabase database, ExportedConversation record)
    {
        var actorId = DialogueHelper.GetOrCreateActor(database, record.actorName).Id;
        var conversantId = DialogueHelper.GetOrCreateActor(database, record.conversantName).Id;
        // ToList makes the reading happen here. A null entry thus throws before the old entries
        // are cleared below, though actors may have been created by then.
        var entries = (record.dialogueEntries ?? []).Select(entry => ReadEntry(database, record.id, Required(entry))).ToList();
        // Entry 0 is where a conversation starts, so one is made when the record brings none.
        if (!entries.Exists(entry => entry.Id == 0))
        {
            entries.Insert(0, new DialogueEntry
            {
                ConversationId = record.id,
                Title = "START",
                IsRoot = true,
                ActorId = actorId,
                ConversantId = conversantId,
                Fields = [new(DialogueEntry.DialogueTextField, "START", FieldType.Localization)],
                CanvasRect = new(160, 30, NodeWidth, NodeHeight),
            });
        }

        // A conversation with this id is refilled, not replaced by a new object, so references to
        // it stay good. Its old entries all go, including those that the record lacks.
        if (database.Conversations.Find(other => other.Id == record.id) is not { } conversation)
        {
            conversation = new Conversation { Id = record.id };
            database.Conversations.Add(conversation);
        }

        conversation.Title = record.title ?? "";
        conversation.Description = record.description ?? "";
        conversation.ActorId = actorId;
        conversation.ConversantId = conversantId;
        conversation.Entries.Clear();
        conversation.Entries.AddRange(entries);
    }

    public static void SetFields(FieldList fields, ExportedField?[]? records)
    {
        foreach (var field in (records ?? []).Select(Required))
        {
            fields.Set(field.title ?? "", field.value, TypeNamed(field.type));
        }
    }

    /// <summary>
    /// Works as a filter inside Select, so it throws when the sequence is read, not when it is set
    /// up.
    /// </summary>
    public static T Required<T>(T? record) where T : class =>
        record ?? throw new InvalidDataException($"A list holds null in place of an {typeof(T).Name}.");

    private static DialogueEntry ReadEntry(DialogueDatabase database, int conversationId, ExportedDialogueEntry record)
    {
        // The title is cut from this text: 55 characters give the first 40, and 12 are kept whole.
        var text = record.dialogueText ?? "";
        var entry = new DialogueEntry
        {
            Id = record.id,
            ConversationId = conversationId,
            Title = text[..Math.Min(text.Length, TitleLength)],
            IsRoot = record.isRoot,
            IsGroup = record.isGroup,
            ActorId = DialogueHelper.GetOrCreateActor(database, record.actorName).Id,
            ConversantId = DialogueHelper.GetOrCreateActor(database, record.conversantName).Id,
            Conditions = record.conditionsString ?? "",
            Script = record.userScript ?? "",
            Links = [.. (record.outgoingLinks ?? []).Select(Required).Select(ReadLink)],
            Fields =
            [
                new(DialogueEntry.DialogueTextField, text, FieldType.Localization),
                new(DialogueEntry.MenuTextField, record.menuText ?? "", FieldType.Localization),
                new(DialogueEntry.SequenceField, record.sequence ?? ""),
            ],
            CanvasRect = new(
                Positive(record.canvasX, record.id * 20f),
                Positive(record.canvasY, record.id * 20f),
                Positive(record.canvasWidth, NodeWidth),
                Positive(record.canvasHeight, NodeHeight)),
        };
        // Calls and custom fields are added once the entry has its standard fields. The event guid
        // comes last, and an empty one sets nothing.
        DialogueHelper.RestorePersistentCalls(entry.OnExecute, record.onExecuteCalls);
        SetFields(entry.Fields, record.customFields);
        if (!string.IsNullOrEmpty(record.sceneEventGuid))
        {
            entry.Fields.Set(DialogueEntry.EventGuidField, record.sceneEventGuid);
        }

        return entry;
    }

    private static Link ReadLink(ExportedLink link) =>
        new(link.originConversationID, link.originDialogueID, link.destinationConversationID, link.destinationDialogueID, link.isConnector);

    /// <summary>
    /// Zero, a negative number and NaN all count as not set. Entry 7 without canvas values lands at
    /// 140, 140 with a size of 160 by 30.
    /// </summary>
    private static float Positive(float value, float otherwise) => value > 0 ? value : otherwise;

    /// <summary>
    /// TryParse also takes numbers and lists parted by commas. A comma is refused first, since a
    /// joined list could add up to a defined value, and IsDefined refuses a number that names no
    /// type. Null, unknown names and names in another case become Text.
    /// </summary>
    private static FieldType TypeNamed(string? name) =>
        name?.Contains(',') == false && Enum.TryParse<FieldType>(name, out var type) && Enum.IsDefined(type) ? type : FieldType.Text;
}
