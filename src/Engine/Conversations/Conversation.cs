/*
 * Holds one dialogue graph as plain data: its entries, found by id, and the ids of the two who
 * take part.
 */
namespace Engine.Conversations;

/// <summary>A graph of entries, started by its title. Entry 0 is its root.</summary>
public sealed class Conversation
{
    public int Id { get; init; }

    public string Title { get; set; } = "";

    public string Description { get; set; } = "";

    public int ActorId { get; set; }

    public int ConversantId { get; set; }

    public FieldList Fields { get; init; } = [];

    public List<DialogueEntry> Entries { get; init; } = [];

    public DialogueEntry? GetEntry(int id) => Entries.Find(entry => entry.Id == id);

    /// <summary>
    /// The copy gets lists of its own and each entry is copied too, so adding to them leaves this
    /// conversation unchanged.
    /// </summary>
    internal Conversation Copy() => new()
    {
        Id = Id,
        Title = Title,
        Description = Description,
        ActorId = ActorId,
        ConversantId = ConversantId,
        Fields = [.. Fields],
        Entries = Entries.ConvertAll(entry => entry.Copy()),
    };
}
