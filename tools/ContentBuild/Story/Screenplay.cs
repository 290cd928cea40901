
namespace ContentBuild.Story;

/// <summary>A fault in a screenplay, in words for its author.</summary>
internal sealed record ScriptFault(int Line, string Message);

/// <summary>A fault after which the rest of the screenplay cannot be read.</summary>
internal sealed class ScriptException(int line, string message) : Exception(message)
{
    public ScriptFault Fault { get; } = new(line, message);
}

/// <summary>One day as it was read from its .chat file.</summary>
/// <param name="name">Its key in the contract: "DAY01" in the main story, else "Story/DAY01".</param>
/// <param name="day">What its handler fixes.</param>
internal sealed class Screenplay(string name, DayContract day)
{
    public string Name { get; } = name;

    public string Title { get; } = name[(name.LastIndexOf('/') + 1)..];

    public DayContract Day { get; } = day;

    public string Chapter { get; set; } = "";

    /// <summary>The directions above the first line, which are about the whole day.</summary>
    public List<Direction> Head { get; } = [];

    /// <summary>In the order of the file.</summary>
    public List<Beat> Beats { get; } = [];

    /// <summary>In the order in which they close, so an inner menu comes before the one around it.</summary>
    public List<(Beat Prompt, List<Beat> Answers)> Menus { get; } = [];

    public Dictionary<string, Beat> Sections { get; } = [];

    public Beat Start => Sections.GetValueOrDefault($"{Day.Start}") ?? throw new ScriptException(1, $"section {Day.Start} is missing");
}

/// <summary>A call of a stage direction. <paramref name="Takes"/> is the kind of its argument, as in the contract.</summary>
internal sealed record StageCall(string Type, string Object, string Method, string Takes = "none", string Argument = "");

/// <summary>A line, answer or step of a screenplay; it becomes one dialogue entry.</summary>
/// <param name="line">Where it stands in the file.</param>
/// <param name="key">The text that its id is made from.</param>
/// <param name="actor">Who says it.</param>
internal sealed class Beat(int line, string key, string actor)
{
    public const string Hero = Engine.Conversations.Actor.You;
    public const string Narrator = "Narrator";

    /// <summary>Owns the steps. As actor 1 it never gets a bubble.</summary>
    public const string Stage = "Player";

    public int Line { get; } = line;

    public string Key { get; } = key;

    public string Actor { get; } = actor;

    public string Text { get; init; } = "";

    public string Button { get; init; } = "";

    /// <summary>A step or the end: no bubble.</summary>
    public bool IsSilent { get; init; }

    public bool EndsDay { get; init; }

    /// <summary>Fixed by a numbered section, else given when the whole file is read.</summary>
    public int? Id { get; set; }

    public string Condition { get; set; } = "";

    public bool IsPaid { get; set; }

    public bool HasVoice { get; set; }

    public List<string> Scripts { get; } = [];

    public List<StageCall> Calls { get; } = [];

    /// <summary>For the director; none of them reaches the day file.</summary>
    public List<Direction> Directions { get; } = [];

    public OrderedDictionary<string, string> Fields { get; } = [];

    public List<Beat> Links { get; } = [];

    public string Script => string.Join("; ", Scripts);

    public bool IsAnswer => Button.Length > 0;

    public bool HasCondition => Condition.Length > 0;

    /// <summary>This beat and all that can follow it, when nobody may pass <paramref name="without"/>.</summary>
    public HashSet<Beat> Reached(Beat? without = null)
    {
        var found = new HashSet<Beat>();
        var waiting = new Stack<Beat>([this]);
        while (waiting.TryPop(out var beat))
        {
            if (beat != without && found.Add(beat))
            {
                beat.Links.ForEach(waiting.Push);
            }
        }

        return found;
    }

    public bool CanEndDay(Beat? without = null) => Reached(without).Any(beat => beat.EndsDay);
}
