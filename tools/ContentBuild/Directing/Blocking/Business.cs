using System.Numerics;
using ContentBuild.Story;
using Engine.Animation;

namespace ContentBuild.Directing.Blocking;

/// <summary>What the directions of one line ask for that is over with that line.</summary>
internal sealed class Business
{
    public bool OpensPlace { get; set; }

    /// <summary>What the line's "@on" or "@insert" says.</summary>
    public Direction? Shot { get; set; }

    /// <summary>Whom the directions were about, which suggests a shot.</summary>
    public string? Featured { get; set; }

    /// <summary>Who says the words that the narrator quotes.</summary>
    public string? By { get; set; }

    /// <summary>That of whoever the line is about.</summary>
    public Mood? Mood { get; set; }

    public Dictionary<string, string> Gestures { get; } = [];

    /// <summary>Who walks, and the spot that they come from, or leave for.</summary>
    public Dictionary<string, (Vector3 Towards, bool Leaves)> Walks { get; } = [];

    public List<string> Sounds { get; } = [];
}
