namespace Engine.Animation;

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
            // One that was never seen has nothing to fade, and would play on unseen.
            if (other != wanted && (seconds <= 0f || other.Weight == 0f))
            {
                other.Stop();
            }

            other.Fade = seconds > 0f ? -other.Weight / seconds : 0f;
        }

        wanted.IsPlaying = true;
        (wanted.Weight, wanted.Fade) = seconds > 0f ? (wanted.Weight, (1f - wanted.Weight) / seconds) : (1f, 0f);
    }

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
                playback.Advance(GameClock.Delta, DueEvents);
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
