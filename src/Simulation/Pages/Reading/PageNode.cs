namespace Simulation.Pages.Reading;

/// <summary>A box of a page that has been read: plain data, made on a worker, with nothing of the parser left in it.</summary>
internal sealed record PageNode
{
    public string? Id { get; init; }

    /// <summary>Declarations as the engine's style sheets write them, the weakest first.</summary>
    public IReadOnlyList<string> Style { get; init; } = [];

    public IReadOnlyList<PageNode> Children { get; init; } = [];

    /// <summary>A run of text, in the engine's markup.</summary>
    public string? Text { get; init; }

    public PagePicture? Picture { get; init; }

    /// <summary>The file of a video.</summary>
    public string? Video { get; init; }

    /// <summary>The store id of the game that it is about, on a page that shows several.</summary>
    public string? App { get; init; }

    /// <summary>None: a tap on it is no click.</summary>
    public string[]? ClickLinks { get; init; }

    /// <summary>None: its being seen is not reported.</summary>
    public string[]? ImpressionLinks { get; init; }

    public bool Closes { get; init; }

    public bool Pulses { get; init; }

    public bool Scrolls { get; init; }

    public bool WaitsForVideo { get; init; }

    /// <summary>Of the body: the seconds after which a page without a video has earned its reward.</summary>
    public float? RewardSeconds { get; init; }
}

/// <summary>A page that is not shown, with the reason as a sentence.</summary>
internal sealed class PageException(string message, Exception? cause = null) : Exception(message, cause);
