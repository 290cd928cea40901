namespace Engine.Conversations;

/// <summary>Conversations with their cast. Change and add a <see cref="Clone"/>, never the loaded asset, which others share.</summary>
public sealed class DialogueDatabase : Asset
{
    public List<Conversation> Conversations { get; init; } = [];

    public List<Actor> Actors { get; init; } = [];

    /// <summary>Starting values, for those variables that have none yet when the database is added.</summary>
    public FieldList Variables { get; init; } = [];

    /// <summary>Scene events that came with the database. Those of a <see cref="SceneEventHolder"/> win.</summary>
    public List<SceneEvent> SceneEvents { get; init; } = [];

    /// <summary>A deep copy, named like the original with "(Clone)" behind it.</summary>
    public DialogueDatabase Clone() => new()
    {
        Name = $"{Name}(Clone)",
        Conversations = Conversations.ConvertAll(conversation => conversation.Copy()),
        Actors = Actors.ConvertAll(actor => actor.Copy()),
        Variables = [.. Variables],
        SceneEvents = SceneEvents.ConvertAll(kept => kept with { OnExecute = kept.OnExecute.Copy() }),
    };
}
