namespace Simulation.Companion;

/// <summary>What a message has in common with the examples of each topic, and with those of its rivals.</summary>
public sealed class Comparison
{
    private readonly Dictionary<string, (float Best, float Mean)> _topics;
    private readonly float _first, _second, _kind;

    /// <param name="message">What it means.</param>
    /// <param name="learned">The examples.</param>
    /// <param name="mayAnswer">Whether a topic, by name, comes into question at all.</param>
    public Comparison(Gist message, Understanding learned, Func<string, bool> mayAnswer)
    {
        _topics = learned.Examples
            .Where(topic => !learned.Kinds.ContainsKey(topic.Key) && mayAnswer(topic.Key))
            .ToDictionary(topic => topic.Key, topic => (topic.Value.Max(message.Likeness), topic.Value.Average(example => GistModel.Dot(message.Direction, example.Direction))));
        _kind = learned.Kinds.Keys.Where(learned.Examples.ContainsKey).SelectMany(kind => learned.Examples[kind]).Select(message.Likeness).DefaultIfEmpty().Max();
        (_first, _second) = _topics.Values.Select(topic => topic.Best).OrderDescending().Take(2).ToArray() is [var first, var second] ? (first, second) : (0f, 0f);
    }

    /// <summary>The mean likeness to the topic's examples, how much more it is like one of them than like any of another topic, and than like any mere kind.</summary>
    public (float Mean, float Lead, float LeadOverKinds)? With(string topic) =>
        _topics.TryGetValue(topic, out var found) ? (found.Mean, found.Best - (found.Best >= _first ? _second : _first), found.Best - _kind) : null;
}
