namespace Engine.Animation;

public enum ClipWrap
{
    /// <summary>Stops at its end.</summary>
    Once,

    Loop,

    /// <summary>Keeps its last pose.</summary>
    Hold,

    BackAndForth,
}

/// <summary>One clip of a <see cref="ClipPlayer"/>. All of it may be written at any time.</summary>
public sealed class ClipPlayback(AnimationClip clip)
{
    public AnimationClip Clip { get; } = clip;

    public bool IsPlaying { get; set; }

    public float Weight { get; set; }

    /// <summary>In seconds, not wrapped.</summary>
    public float Time { get; set; }

    public float Speed { get; set; } = 1f;

    public ClipWrap Wrap { get; set; } = clip.Loops ? ClipWrap.Loop : ClipWrap.Once;

    /// <summary>Weight gained a second; negative while it fades out.</summary>
    internal float Fade { get; set; }

    internal float ClipTime => Clip.Length == 0f ? 0f : Wrap switch
    {
        ClipWrap.Loop => Maths.Repeat(Time, Clip.Length),
        ClipWrap.BackAndForth => Clip.Length - MathF.Abs(Maths.Repeat(Time, 2f * Clip.Length) - Clip.Length),
        _ => Math.Clamp(Time, 0f, Clip.Length),
    };

    public void Stop() => (IsPlaying, Weight, Time, Fade) = (false, 0f, 0f, 0f);
}

/// <summary>Plays any number of a model's clips at once, for code that sets weights and times itself.</summary>
public sealed class ClipPlayer : PoseSource
{
    private readonly List<ClipPlayback> _playbacks = [];

    public bool IsPlaying => _playbacks.Exists(static playback => playback.IsPlaying);

    /// <summary>None for an unknown clip.</summary>
    public ClipPlayback? this[string name]
    {
        get
        {
            if (FindClip(name) is not { } clip)
            {
                return null;
            }

            foreach (var known in _playbacks)
            {
                if (known.Clip == clip)
                {
                    return known;
                }
            }

            _playbacks.Add(new ClipPlayback(clip));
            return _playbacks[^1];
        }
    }

    public void Play(string name) => FadeTo(name, 0f);

    /// <summary>Fades one clip in, from where it stands, and all others out.</summary>
    public void FadeTo(string name, float seconds)
    {
        if (this[name] is not { } wanted)
        {
            EngineLog.Warning($"\"{Owner.Path}\" has no clip \"{name}\".");
            return;
        }

        foreach (var other in _playbacks)
        {
            if (seconds <= 0f && other != wanted)
            {
                other.Stop();
            }

            other.Fade = seconds > 0f ? -other.Weight / seconds : 0f;
        }

        wanted.IsPlaying = true;
        (wanted.Weight, wanted.Fade) = seconds > 0f ? (wanted.Weight, (1f - wanted.Weight) / seconds) : (1f, 0f);
    }

    public void Stop() => _playbacks.ForEach(static playback => playback.Stop());

    /// <summary>Poses the object now, without moving time on.</summary>
    public void Sample()
    {
        foreach (var playback in _playbacks)
        {
            Rig.Add(playback.Clip, playback.ClipTime, playback.IsPlaying ? playback.Weight : 0f);
        }

        Rig.Apply();
    }

    private protected override void Advance()
    {
        foreach (var playback in _playbacks)
        {
            if (playback.IsPlaying)
            {
                var before = playback.Time;
                playback.Time += GameClock.Delta * playback.Speed;
                playback.Weight = Maths.Clamp01(playback.Weight + (playback.Fade * GameClock.Delta));
                playback.Fade = playback is { Fade: > 0f, Weight: 1f } ? 0f : playback.Fade;
                playback.Clip.CollectEvents(before, playback.Time, DueEvents);
            }
        }

        Sample();
        foreach (var playback in _playbacks)
        {
            if (playback is { Fade: < 0f, Weight: 0f } || (playback.Wrap == ClipWrap.Once && playback.Time >= playback.Clip.Length))
            {
                playback.Stop();
            }
        }

        RaiseEvents();
    }
}
