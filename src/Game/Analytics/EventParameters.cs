namespace Game.Analytics;

/// <summary>An event's values, in the order in which they were set: whole numbers, doubles, texts and times.</summary>
public sealed class EventParameters : OrderedDictionary<string, object?>
{
    /// <summary>Each key with its value, for a log line.</summary>
    public IEnumerable<string> Describe(string between) => this.Select(pair => Invariant($"{pair.Key}{between}{pair.Value}"));
}
