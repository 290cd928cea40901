namespace Engine.Conversations;

/// <summary>Calls that run when an entry is reached whose "EventGuid" field holds the key.</summary>
public sealed record SceneEvent(string Key, BoundEvent OnExecute);

/// <summary>Keeps scene events for as long as it lives. It stands in the main scene, so they outlive the day that brought them.</summary>
public sealed class SceneEventHolder : Component
{
    private readonly OrderedDictionary<string, BoundEvent> _events = [];

    public IReadOnlyDictionary<string, BoundEvent> Events => _events;

    /// <summary>The first event of a key stays: false, and nothing changes, when the key is taken.</summary>
    public bool TryAdd(SceneEvent added) => _events.TryAdd(added.Key, added.OnExecute);

    /// <summary>The event of a live holder, else the one that came with an added database.</summary>
    internal static BoundEvent? Find(string key) =>
        Session.State<LiveHolders>().Select(holder => holder._events.GetValueOrDefault(key)).FirstOrDefault(found => found is not null)
        ?? Dialogue.Master.Databases.SelectMany(database => database.SceneEvents).FirstOrDefault(kept => kept.Key == key)?.OnExecute;

    protected internal override void OnEnabled() => Session.State<LiveHolders>().Add(this);

    protected internal override void OnDisabled() => Session.State<LiveHolders>().Remove(this);

    private sealed class LiveHolders : List<SceneEventHolder>;
}
