namespace MyTimelineUtility.TimelineSpeedUtility;

/// <summary>Slows or hurries the whole timeline while its clips are active. Without "of" it is bound to its own director.</summary>
public sealed class TimelineSpeedTrack : CueTrack<TimelineSpeedClip>
{
    public TimelineSpeedTrack() => trackName = nameof(TimelineSpeedTrack);

    /// <summary>The track's name; an empty one is ignored.</summary>
    public string trackName
    {
        get => Name;
        set => Name = value is "" ? Name : value;
    }

    protected override TrackMixer CreateMixer(Staging stage) => new TimelineSpeedMixer(this, stage.Find<TimelineDirector>(Of));
}

public sealed class TimelineSpeedClip : TimelineClip
{
    /// <summary>1 is normal. 0 or less asks for nothing: it never stops or reverses the timeline.</summary>
    public float speed;

    public TimelineSpeedClip() => Name = "Speed Controller Track";

    protected override bool HasOwnTime => false;
}

/// <summary>A clip's part in one run. It asks the clip every frame, so a speed that is changed meanwhile counts at once.</summary>
public sealed record TimelineSpeedClipBehaviour(TimelineSpeedClip clip);

public sealed class TimelineSpeedMixer(TimelineSpeedTrack track, TimelineDirector? director) : ClipMixer<TimelineSpeedClip>(track)
{
    private const float Slowest = 0.0001f;

    /// <summary>In the order of the inputs.</summary>
    private readonly TimelineSpeedClipBehaviour[] _behaviours =
        [.. track.Cues.OrderBy(clip => clip.At).Select(clip => new TimelineSpeedClipBehaviour(clip))];

    /// <summary>A speed chosen here is in force and has not been reset.</summary>
    private bool _isDataChanged = true;

    protected override void OnCreated() => Run.Root.Speed = 1;

    protected override void OnPaused() => Run.Root.Speed = 1;

    protected override void Mix(ReadOnlySpan<ClipInput<TimelineSpeedClip>> inputs, in TimelineFrame frame)
    {
        if (director == null || inputs.IsEmpty)
        {
            return;
        }

        var weight = 0f;
        var speed = 0f;
        for (var i = 0; i < inputs.Length; i++)
        {
            weight += inputs[i].Weight;
            speed += inputs[i].Weight * _behaviours[i].clip.speed;
        }

        if (speed > 0f && weight > 0f)
        {
            Run.Root.Speed = Math.Max(Slowest, 1f + ((speed - 1f) * Maths.Clamp01(weight)));
            _isDataChanged = true;
        }
        else if (_isDataChanged)
        {
            director.Run?.Root.Speed = 1;
            _isDataChanged = false;
        }
    }
}
