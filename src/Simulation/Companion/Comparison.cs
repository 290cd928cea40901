namespace Simulation.Companion;

/// <summary>What a message has in common with the examples of each topic, and with those of its rivals.</summary>
public sealed class Comparison
{
    /// <summary>So much more like another topic is a message with which the player has moved on.</summary>
    private const float MovedOn = 0.15f;

    /// <summary>A topic's examples are unlike each other, so only the nearest of them tell whether it is meant.</summary>
    private const int Nearest = 3;

    /// <summary>But one that says the very same is enough.</summary>
    private const float NearlySame = 0.15f;

    /// <summary>From this likeness on, a message says what the example says.</summary>
    private const float Same = 0.85f;

    private readonly Dictionary<string, (float Best, float Near, string Like)> _topics = [];
    private readonly float _first, _second;

    /// <param name="message">It counts in both forms: with its "he" and with the person whom that means.</param>
    /// <param name="learned">The examples.</param>
    /// <param name="mayAnswer">Whether a topic, by name, comes into question at all.</param>
    public Comparison(Utterance message, Understanding learned, Func<string, bool> mayAnswer)
    {
        Gist[] forms = message.AsSaid == message.Gist ? [message.Gist] : [message.Gist, message.AsSaid];
        foreach (var (topic, examples) in learned.Examples)
        {
            if (!mayAnswer(topic))
            {
                continue;
            }

            var (best, like) = (0f, "");
            var near = new float[examples.Length];
            for (var i = 0; i < near.Length; i++)
            {
                foreach (var form in forms)
                {
                    var nearness = form.Nearness(examples[i]);
                    near[i] = Math.Max(near[i], nearness);
                    var alike = nearness - form.Difference(examples[i]);
                    if (alike > best)
                    {
                        (best, like) = (alike, examples[i].Said);
                    }
                }
            }

            _topics[topic] = (best, Math.Max(near.OrderDescending().Take(Nearest).Average(), best - NearlySame), like);
            _second = Math.Max(_second, Math.Min(_first, best));
            _first = Math.Max(_first, best);
        }
    }

    /// <summary>Whether the message may still be about one of these topics: no other is much more like it.</summary>
    public bool StaysWith(IEnumerable<string> topics) => topics.Max(topic => _topics.GetValueOrDefault(topic).Best) > _first - MovedOn;

    /// <summary>Whether the topic's author wrote down this very message, if perhaps in a few other words. Then nothing more is needed.</summary>
    public bool IsForeseen(string topic) => _topics.GetValueOrDefault(topic).Best > Same;

    /// <summary>The topic's example that says nearly what was said, or nothing.</summary>
    public string NearestOf(string topic) => _topics.GetValueOrDefault(topic).Like ?? "";

    /// <summary>The likeness to the topic's nearest examples, and how much more it is like one of them than like any of another topic.</summary>
    public (float Near, float Lead)? With(string topic) =>
        _topics.TryGetValue(topic, out var found) ? (found.Near, found.Best - (found.Best >= _first ? _second : _first)) : null;
}
