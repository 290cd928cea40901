using Engine.Conversations;
using Engine.Sound;
using Engine.Tweening;

namespace Engine.Timelines.Tracks;

/// <summary>
/// A scene written as a row of beats that follow the conversation. A beat begins when its line is shown; at its end time
/// stands while people go on breathing, until the next line comes. What the beats hold is played by the ordinary tracks.
/// </summary>
public sealed class BeatTrack : Track
{
    public BeatTrack() => Of = "Sets";

    /// <summary>As <see cref="SetTrack.Cast"/>; "of" names the object that holds the sets.</summary>
    public string Cast { get; set; } = "Cast";

    /// <summary>What the shots are taken with, as a <see cref="CameraTrack"/>'s "of".</summary>
    public string Camera { get; set; } = "";

    [Items]
    public List<Beat> Beats { get; set; } = [];

    public override float End => Stretches is [.., var last] ? last.End : 0f;

    /// <summary>The beats, laid end to end.</summary>
    public IReadOnlyList<Stretch> Stretches => field ??= LayOut();

    /// <summary>The ordinary tracks that play what the beats hold.</summary>
    internal IReadOnlyList<Track> Parts => field ??= new BeatScore(this).Tracks;

    /// <summary>The first beat that begins with this entry.</summary>
    public Stretch? BeatOf(DialogueEntry entry) =>
        Stretches.FirstOrDefault(stretch => stretch.Beat.BeginsWith(entry));

    protected internal override TrackMixer? CreateMixer(Staging stage)
    {
        foreach (var stretch in Stretches.Where(stretch => stretch.End <= stretch.Start))
        {
            stage.Report(FormattableString.Invariant($"The beats before the one at {stretch.End} s are too long for it."));
        }

        return Beats is [] ? null : new BeatMixer(this);
    }

    private List<Stretch> LayOut()
    {
        var stretches = new List<Stretch>();
        var start = 0f;
        foreach (var (index, beat) in Beats.Index())
        {
            var end = Beats.ElementAtOrDefault(index + 1)?.At ?? (start + beat.Length);
            stretches.Add(new Stretch(beat, start, end));
            start = end;
        }

        return stretches;
    }

    public sealed record Stretch(Beat Beat, float Start, float End);
}

/// <summary>A few seconds of a scene. The times of its cues count from its own start.</summary>
public sealed class Beat
{
    private const float UsualLength = 5f;

    /// <summary>How the English text of its line begins; "|" parts several. Without one it follows the beat before by itself.</summary>
    public string Line { get; set; } = "";

    /// <summary>
    /// The id of its entry, which tells equal lines apart; <see cref="Line"/> is then only a caption. A timeline that starts while
    /// this entry is up starts here.
    /// </summary>
    public int? Entry { get; set; }

    /// <summary>Pins it to a time of the timeline, for code that enters there. The beat before lasts until then.</summary>
    public float? At { get; set; }

    /// <summary>Left out: five seconds, or until its last cue is over.</summary>
    public float? For { get; set; }

    /// <summary>The set that is up from here on.</summary>
    public string Set { get; set; } = "";

    /// <summary>Time stands at its end even though the next beat waits for no line.</summary>
    public bool Holds { get; set; }

    /// <summary>Begins again instead of standing at its end, for people who are under way.</summary>
    public bool Loops { get; set; }

    /// <summary>Shots, signals, and the cues declared in this class.</summary>
    [Items]
    public List<Cue> Cues { get; set; } = [];

    /// <summary>The beginnings of lines that it waits for.</summary>
    public IEnumerable<string> Lines =>
        Entry is null ? Line.Split('|', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries) : [];

    internal bool Waits => Entry is not null || Line is not "";

    internal float Length => For ?? Math.Max(UsualLength, Track.LastOf(Cues, static cue => cue is Actor actor ? actor.LastEnd : cue.End));

    public static bool Fits(string line, DialogueEntry entry) => entry.DialogueText.StartsWith(line, StringComparison.Ordinal);

    public bool BeginsWith(DialogueEntry entry) => Entry == entry.Id || Lines.Any(line => Fits(line, entry));

    /// <summary>What one person or prop does in this beat, in the cues of an <see cref="ActorTrack"/>.</summary>
    public sealed class Actor : Cue
    {
        public string Of { get; set; } = "";

        [Items]
        public List<ActorTrack.Act> Acts { get; set; } = [];

        internal float LastEnd => At + Track.LastOf(Acts, static act => act.End);
    }

    /// <summary>As <see cref="SoundTrack.Play"/>; a loop without "for" lasts for the beat.</summary>
    public sealed class Sound : Cue
    {
        public Clip? Clip { get; set; }

        public float Volume { get; set; } = 1f;

        public bool Loop { get; set; }

        public float Fade { get; set; }
    }

    /// <summary>Takes an authored member from one value to another in "for" seconds, as a <see cref="PropertyTrack"/> does.</summary>
    public sealed class Change : Cue
    {
        public string Of { get; set; } = "";

        public string Field { get; set; } = "";

        /// <summary>Left out: where the change before has left it. The first one's also holds for all the time before it.</summary>
        public string? From { get; set; }

        public string To { get; set; } = "";

        public Ease Ease { get; set; } = Ease.InOutSine;
    }
}
