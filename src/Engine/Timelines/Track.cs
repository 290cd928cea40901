namespace Engine.Timelines;

/// <summary>One line of a timeline, as authored. A new kind needs no registering: documents name it by its class.</summary>
public abstract class Track
{
    public string Name { get; set; } = "";

    /// <summary>What it acts on: a key of the director's bindings, or the name or path of an object near the director.</summary>
    public string Of { get; set; } = "";

    public bool Muted { get; set; }

    /// <summary>When its last cue is over.</summary>
    public abstract float End { get; }

    /// <summary>Low orders are evaluated first, equal ones as written.</summary>
    protected internal virtual int Order => 0;

    internal static float LastOf<T>(List<T> items, Func<T, float> end)
    {
        var last = 0f;
        foreach (var item in items)
        {
            last = Math.Max(last, end(item));
        }

        return last;
    }

    /// <summary>Makes what plays the track in one run; none when there is nothing to do in each frame.</summary>
    protected internal abstract TrackMixer? CreateMixer(Staging stage);
}

/// <summary>Something that happens on a track.</summary>
public abstract class Cue
{
    public float At { get; set; }

    /// <summary>Seconds that it lasts. What leaving it out means depends on the cue.</summary>
    public float? For { get; set; }

    internal float End => At + (For ?? 0f);

    /// <summary>A copy that begins so many seconds later.</summary>
    internal T Later<T>(float seconds) where T : Cue
    {
        var copy = (T)MemberwiseClone();
        copy.At += seconds;
        return copy;
    }

    /// <summary>While time is held, cues that have begun run out, but no new one begins.</summary>
    internal bool Covers(double time, double overtime) => time >= At && !(time + overtime >= At + For);

    /// <summary>Whether it has begun and is not over; without a length it never is.</summary>
    internal bool Covers(double time) => time >= At && !(time >= At + For);
}

/// <summary>A track that is a list of cues.</summary>
public abstract class CueTrack<TCue> : Track where TCue : Cue
{
    [Items]
    public List<TCue> Cues { get; set; } = [];

    public override float End => LastOf(Cues, static cue => cue.End);

    /// <summary>The cues of one kind by time, equal ones as written.</summary>
    internal T[] Sorted<T>() where T : Cue => [.. Cues.OfType<T>().OrderBy(cue => cue.At)];
}

/// <summary>Tracks that belong together, to be muted as one.</summary>
public sealed class GroupTrack : Track
{
    [Items]
    public List<Track> Tracks { get; set; } = [];

    public override float End => LastOf(Tracks, static track => track.End);

    protected internal override TrackMixer? CreateMixer(Staging stage) => null;
}
