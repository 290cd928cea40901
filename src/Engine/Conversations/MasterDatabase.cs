/*
 * Chains the lists of the added databases anew at each query, without a copy or an index. A loop
 * over these sequences must therefore not add or remove databases, or its next step throws.
 */
namespace Engine.Conversations;

/// <summary>All added databases as one, in the order added: the first match wins. It shows their later changes, too.</summary>
public sealed class MasterDatabase
{
    private readonly List<DialogueDatabase> _added = [];

    public IEnumerable<DialogueDatabase> Databases => _added.Where(static database => database != null);

    public IEnumerable<Conversation> Conversations => Databases.SelectMany(static database => database.Conversations);

    public IEnumerable<Actor> Actors => Databases.SelectMany(static database => database.Actors);

    public Conversation? GetConversation(string title) => Conversations.FirstOrDefault(conversation => conversation.Title == title);

    public Conversation? GetConversation(int id) => Conversations.FirstOrDefault(conversation => conversation.Id == id);

    /// <summary>
    /// Searches only the first conversation of that id: when two databases both hold conversation
    /// 7, an entry that only the second one has is not found.
    /// </summary>
    public DialogueEntry? GetEntry(int conversationId, int entryId) => GetConversation(conversationId)?.GetEntry(entryId);

    /// <summary>Where the link leads.</summary>
    public DialogueEntry? GetEntry(Link link) => GetEntry(link.DestinationConversationId, link.DestinationEntryId);

    public Actor? GetActor(int id) => Actors.FirstOrDefault(actor => actor.Id == id);

    public Actor? GetActor(string name) => Actors.FirstOrDefault(actor => actor.Name == name);

    internal void Add(DialogueDatabase database)
    {
        _added.RemoveAll(static added => added == null);
        // Adding a database again leaves it in its old place, so its rank among the matches stays
        // the same.
        if (!_added.Contains(database))
        {
            _added.Add(database);
        }
    }

    internal void Remove(DialogueDatabase database) => _added.Remove(database);

    internal void Clear() => _added.Clear();
}
