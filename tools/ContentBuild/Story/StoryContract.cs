using System.Text.Json;

namespace ContentBuild.Story;

/// <summary>content/story/contract.json: what screenplays may name.</summary>
internal sealed class StoryContract
{
    /// <summary>The story whose days are named without their folder.</summary>
    public string Main { get; init; } = "";

    /// <summary>Starting values of the dialogue variables.</summary>
    public OrderedDictionary<string, int> Start { get; init; } = [];

    /// <summary>Actor ids by name.</summary>
    public OrderedDictionary<string, int> Cast { get; init; } = [];

    /// <summary>Portrait addresses by actor name.</summary>
    public Dictionary<string, string[]> Portraits { get; init; } = [];

    /// <summary>The portrait number of each season key; who has fewer portraits keeps the last.</summary>
    public OrderedDictionary<string, int> Seasons { get; init; } = [];

    /// <summary>The objects that stage directions call, by the word behind the @.</summary>
    public Dictionary<string, CallTarget> Targets { get; init; } = [];

    public OrderedDictionary<string, DayContract> Days { get; init; } = [];

    public static StoryContract Parse(string json) =>
        JsonSerializer.Deserialize<StoryContract>(json, JsonSerializerOptions.Web) ?? throw new InvalidDataException("It is empty.");

    /// <summary>The key in <see cref="Days"/> of a path such as "Marvane/DAY01".</summary>
    public string NameOf(string path) => path.StartsWith($"{Main}/", StringComparison.Ordinal) ? path[(Main.Length + 1)..] : path;
}

internal sealed class CallTarget
{
    public string Type { get; init; } = "";

    public string Object { get; init; } = "";

    /// <summary>What each method takes: none, int, float, text or flag.</summary>
    public Dictionary<string, string> Methods { get; init; } = [];
}

/// <summary>What the handler of one day fixes.</summary>
internal sealed class DayContract
{
    public int Id { get; init; }

    public string Handler { get; init; } = "";

    /// <summary>The entry at which the handler starts the conversation.</summary>
    public int Start { get; init; }

    /// <summary>Every entry that the handler names.</summary>
    public int[] Entries { get; init; } = [];

    /// <summary>The handler begins with the continue button in its waiting look.</summary>
    public bool Waits { get; init; }

    public string[] Clips { get; init; } = [];

    public Dictionary<string, HookContract> Hooks { get; init; } = [];
}

internal sealed class HookContract
{
    public string Takes { get; init; } = "none";

    /// <summary>The entry at which the hook starts the conversation anew.</summary>
    public int? To { get; init; }

    /// <summary>The hook continues the conversation by itself.</summary>
    public bool Next { get; init; }

    /// <summary>The hook covers the chat, so no line may come with it.</summary>
    public bool Silent { get; init; }

    /// <summary>The day is lost and begins again.</summary>
    public bool Over { get; init; }

    public bool IsStep => To is not null || Next || Silent;
}
