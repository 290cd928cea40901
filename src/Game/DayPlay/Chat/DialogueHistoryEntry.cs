/*
 * Turns a played line into a flat record and back, so that the chat can be rebuilt later. A record
 * made in this session still holds its speaker and listener, while one read from a save has only
 * its public fields, and ToLine then looks the two up in the master database.
 */
using Game.DayPlay.Import;
using Game.DayPlay.Stats;

namespace Game.DayPlay.Chat;

/// <summary>What is kept of a line. The public fields, in this order, are its saved form.</summary>
public sealed class DialogueHistoryEntry
{
    public int entryId;
    public int conversationId;
    public int actorId;
    /// <summary>
    /// The speaker's own name if it has one, else the name in the master database, else empty.
    /// </summary>
    public string actorName = "";
    public string dialogueText = "";
    public string backgroundType = "";
    public int day;
    public int hp;
    public int power;
    public int cash;
    /// <summary>
    /// Filled from StatId.Gems. StatChanges pairs values with EntryFields.Stats by position and
    /// puts this one last, after reputation, unlike the order here.
    /// </summary>
    public int diamond;
    public int reputation;
    public bool isSpeechBubble;

    /// <summary>
    /// Not part of the saved form, so null after loading; ToLine then falls back on Find.
    /// </summary>
    private Participant? _speakerInfo;
    private Participant? _coversant;

    public static DialogueHistoryEntry Of(DialogueLine line)
    {
        var entry = line.Entry;
        var fields = line.Entry.Fields;
        return new DialogueHistoryEntry
        {
            entryId = entry.Id,
            conversationId = Dialogue.LastConversationId,
            actorId = entry.ActorId,
            actorName = line.Speaker.Name is { Length: > 0 } name ? name : Dialogue.Master.GetActor(entry.ActorId)?.Name ?? "",
            dialogueText = entry.DialogueText,
            backgroundType = fields.Text(EntryFields.Background),
            day = fields.Whole(EntryFields.DayNumber),
            hp = fields.Whole(StatId.Hp),
            power = fields.Whole(StatId.Power),
            cash = fields.Whole(StatId.Cash),
            diamond = fields.Whole(StatId.Gems),
            reputation = fields.Whole(StatId.Reputation),
            isSpeechBubble = fields.Text(EntryFields.Background) == EntryFields.ActorBackground,
            _speakerInfo = line.Speaker,
            _coversant = line.Listener,
        };
    }

    /// <summary>None when the databases no longer have the entry.</summary>
    public DialogueLine? ToLine() => Dialogue.Master.GetEntry(conversationId, entryId) is { } entry
        ? new DialogueLine(entry, dialogueText, _speakerInfo ?? Find(entry.ActorId), _coversant ?? Find(entry.ConversantId))
        : null;

    /// <summary>Those that are not 0, in the order of the badges.</summary>
    public IEnumerable<(string Stat, int Change)> StatChanges() =>
        EntryFields.Stats.Zip([hp, power, cash, reputation, diamond]).Where(static pair => pair.Second != 0);

    private static Participant Find(int actorId) => new(actorId, Dialogue.Master.GetActor(actorId));
}
