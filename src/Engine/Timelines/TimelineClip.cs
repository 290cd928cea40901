namespace Engine.Timelines;

/// <summary>What a clip does in the gap beside it.</summary>
public enum Extrapolation
{
    None,
    Hold,
    Loop,
    Continue,
}

/// <summary>A stretch of a custom track. Clips that overlap cross-fade.</summary>
public abstract class TimelineClip : Cue
{
    public string Name { get; set; } = "";

    public float FadeIn { get; set; }

    public float FadeOut { get; set; }

    /// <summary>The clip's own time at its start.</summary>
    public float ClipIn { get; set; }

    /// <summary>How fast the clip's own time runs.</summary>
    public float TimeScale { get; set; } = 1f;

    public Extrapolation Before { get; set; }

    public Extrapolation After { get; set; }

    /// <summary>False for a kind that is either on or off, whatever overlaps it.</summary>
    protected internal virtual bool Blends => true;

    /// <summary>False for a kind that ignores <see cref="ClipIn"/> and <see cref="TimeScale"/>.</summary>
    protected internal virtual bool HasOwnTime => true;
}

/// <summary>
/// A clip in one frame. Time and length are in the clip's own seconds; the length takes in the gap that it fills after its end.
/// </summary>
public readonly record struct ClipInput<TClip>(TClip Clip, float Weight, double Time, double Length);

/// <summary>The mixer of a track of clips: it is handed every clip with its weight and time.</summary>
public abstract class ClipMixer<TClip>(CueTrack<TClip> track) : TrackMixer where TClip : TimelineClip
{
    private readonly TClip[] _clips = track.Sorted<TClip>();
    private readonly ClipInput<TClip>[] _inputs = new ClipInput<TClip>[track.Cues.Count];

    protected internal sealed override void Evaluate(in TimelineFrame frame)
    {
        for (var i = 0; i < _clips.Length; i++)
        {
            _inputs[i] = InputAt(i, frame.Time);
        }

        Mix(_inputs, frame);
    }

    protected abstract void Mix(ReadOnlySpan<ClipInput<TClip>> inputs, in TimelineFrame frame);

    private static float Ramp(double seconds, double over) => over > 0 ? Maths.Clamp01((float)(seconds / over)) : 1f;

    private double EndOf(TClip clip) => clip.For is null ? Run.Duration : clip.End;

    private ClipInput<TClip> InputAt(int index, double time)
    {
        var clip = _clips[index];
        var (previous, next) = (index > 0 ? _clips[index - 1] : null, index + 1 < _clips.Length ? _clips[index + 1] : null);
        var (end, previousEnd) = (EndOf(clip), previous is null ? 0 : EndOf(previous));
        var length = end - clip.At;
        var first = clip.Before != Extrapolation.None && previous?.After is null or Extrapolation.None
            ? Math.Min(previousEnd, clip.At)
            : clip.At;
        var last = clip.After != Extrapolation.None ? Math.Max(next?.At ?? Run.Duration, end) : end;
        if (time < first || time > last || (time == last && last < Run.Duration))
        {
            return new(clip, 0f, 0, length);
        }

        var local = time - clip.At;
        var outside = local < 0 ? clip.Before : local > length ? clip.After : Extrapolation.None;
        var weight = !clip.Blends || outside != Extrapolation.None
            ? 1f
            : Ramp(local, Math.Max(clip.FadeIn, previousEnd - clip.At)) * Ramp(end - time, Math.Max(clip.FadeOut, end - (next?.At ?? end)));
        local = outside switch
        {
            Extrapolation.Hold => Math.Clamp(local, 0, length),
            Extrapolation.Loop when length > 0 => local - (Math.Floor(local / length) * length),
            _ => local,
        };

        var (offset, scale) = clip.HasOwnTime ? (clip.ClipIn, clip.TimeScale) : (0f, 1f);
        return new(clip, weight, offset + (local * scale), offset + ((last - clip.At) * scale));
    }
}
