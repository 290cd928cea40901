namespace Engine.Animation;

public enum TrackKind
{
    Position,
    Rotation,
    Scale,
}

/// <summary>A moment of a clip at which a method is called, by name, on the components of the animated object.</summary>
public readonly record struct ClipEvent(float Time, string Method);

/// <summary>A clip's share in a pose. The time is in seconds; a looping clip wraps it, any other holds its ends.</summary>
public readonly record struct ClipSample(AnimationClip Clip, float Time, float Weight);

/// <summary>The keys of one local value of one node, by rising time. Vectors leave the fourth number unused.</summary>
public sealed class ClipTrack
{
    private readonly float[] _times;
    private readonly Vector4[] _values;

    public ClipTrack(string node, TrackKind kind, float[] times, Vector4[] values)
    {
        if (times.Length == 0 || times.Length != values.Length)
        {
            throw new ArgumentException($"The track of \"{node}\" needs as many values as times, and at least one.", nameof(values));
        }

        Node = node;
        Kind = kind;
        _times = times;
        _values = values;
    }

    public string Node { get; }

    public TrackKind Kind { get; }

    public float End => _times[^1];

    public Vector4 At(float time)
    {
        var found = Array.BinarySearch(_times, time);
        var next = found < 0 ? ~found : found;
        if (next == 0 || next == _times.Length)
        {
            return _values[next == 0 ? 0 : next - 1];
        }

        var (from, to) = (_values[next - 1], _values[next]);
        var t = (time - _times[next - 1]) / (_times[next] - _times[next - 1]);
        return Kind == TrackKind.Rotation
            ? Quaternion.Lerp(from.AsQuaternion(), to.AsQuaternion(), t).AsVector4()
            : Vector4.Lerp(from, to, t);
    }
}

/// <summary>A movement of nodes that are found by name, so that one clip fits everybody with the same skeleton.</summary>
public sealed class AnimationClip(ClipTrack[] tracks) : Asset
{
    public IReadOnlyList<ClipTrack> Tracks { get; } = tracks;

    public float Length { get; } = tracks.Length == 0 ? 0f : tracks.Max(track => track.End);

    public bool Loops { get; init; }

    /// <summary>The metres a second that the feet of a walk or run match; 0 for other clips.</summary>
    public float Speed { get; init; }

    public IReadOnlyList<ClipEvent> Events { get; internal set; } = [];

    /// <summary>Where in the clip a playing time falls.</summary>
    public float Wrap(float time) => Loops && Length > 0f ? Maths.Repeat(time, Length) : Math.Clamp(time, 0f, Length);

    /// <summary>Collects the events after one playing time and up to another, each once.</summary>
    internal void CollectEvents(float after, float upTo, List<string> methods)
    {
        for (var i = 0; i < Events.Count; i++)
        {
            var (time, method) = Events[i];
            var laps = Loops && Length > 0f ? MathF.Max(0f, MathF.Floor((upTo - time) / Length)) : 0f;
            var latest = time + (laps * Length);
            if (latest > after && latest <= upTo)
            {
                methods.Add(method);
            }
        }
    }
}
