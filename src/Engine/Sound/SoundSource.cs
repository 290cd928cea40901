namespace Engine.Sound;

/// <summary>Plays one clip at a time, and any number of one-shots over it. It runs on real time, whatever the time scale.</summary>
public sealed class SoundSource : Component
{
    /// <summary>The most samples that <see cref="GetOutput"/> gives; a spectrum has at most half as many bands.</summary>
    public const int WindowSize = 256;

    private Clip? _clip;
    private Voice? _voice;
    private float _startTime;
    private float[]? _window;
    private long _windowFrame = -1;

    /// <summary>Another clip stops the one that plays.</summary>
    public Clip? Clip
    {
        get => _clip;
        set
        {
            if (!ReferenceEquals(_clip, value))
            {
                StopClip();
                _clip = value;
            }
        }
    }

    public float Volume { get; set; } = 1f;

    /// <summary>2 is twice as fast and an octave higher.</summary>
    public float Pitch { get; set; } = 1f;

    public bool Loop { get; set; }

    /// <summary>A muted source goes on playing.</summary>
    public bool Mute { get; set; }

    /// <summary>The <see cref="Mixer"/> group whose level it follows, such as "MusicVolume".</summary>
    public string Group { get; set; } = "";

    public bool IgnoresPause { get; set; }

    /// <summary>Plays whenever the component is enabled.</summary>
    public bool PlayOnEnable { get; set; }

    /// <summary>Whether its clip or a one-shot is running.</summary>
    public bool IsPlaying
    {
        get
        {
            foreach (var voice in Desk.Voices)
            {
                if (IsRunningHere(voice))
                {
                    return true;
                }
            }

            return false;
        }
    }

    /// <summary>Seconds into the clip. Set while stopped, it is where the next play begins.</summary>
    [NotAuthored]
    public float Time
    {
        get => _voice is { IsOver: false } voice ? (float)voice.Time : _startTime;
        set
        {
            _startTime = Math.Max(0f, value);
            if (_voice is { IsOver: false })
            {
                Play();
            }
        }
    }

    private static MixingDesk Desk => Session.State<MixingDesk>();

    /// <summary>Plays the clip from its start. Without a clip, or switched off, nothing happens.</summary>
    public void Play()
    {
        var time = _startTime;
        StopClip();
        if (_clip != null && CanPlay())
        {
            _voice = Desk.Start(new Voice(_clip, time) { Source = this });
        }
    }

    /// <summary>Plays a clip once, over whatever else the source plays.</summary>
    public void PlayOnce(Clip? clip, float volume = 1f)
    {
        if (clip != null && CanPlay())
        {
            Desk.Start(new Voice(clip, 0) { Source = this, Volume = volume, IsOneShot = true });
        }
    }

    /// <summary>Stops the clip and all one-shots.</summary>
    public void Stop()
    {
        StopClip();
        foreach (var voice in Desk.Voices)
        {
            voice.IsStopped |= ReferenceEquals(voice.Source, this);
        }
    }

    /// <summary>The first channel as it is being played, after the source's own volume and mute, before the mixer.</summary>
    public void GetOutput(Span<float> samples) => Window()[..samples.Length].CopyTo(samples);

    /// <summary>Amplitudes in even bands from 0 to half of <see cref="Mixer.SampleRate"/>, through a Hamming window.</summary>
    public void GetSpectrum(Span<float> bands) => Spectrum.Measure(Window()[..(bands.Length * 2)], bands);

    protected internal override void OnEnabled()
    {
        if (PlayOnEnable)
        {
            Play();
        }
    }

    protected internal override void OnDisabled() => Stop();

    private bool CanPlay() => On && Owner.ActiveInTree && !IsDestroyed;

    private bool IsRunningHere(Voice voice) => ReferenceEquals(voice.Source, this) && !voice.IsOver && !voice.IsPaused;

    private void StopClip()
    {
        _voice?.IsStopped = true;
        _voice = null;
        _startTime = 0f;
    }

    private Span<float> Window()
    {
        _window ??= new float[WindowSize];
        if (_windowFrame != GameClock.FrameNumber)
        {
            _windowFrame = GameClock.FrameNumber;
            Array.Clear(_window);
            foreach (var voice in Desk.Voices)
            {
                if (IsRunningHere(voice) && !voice.IsHeld && !Mute)
                {
                    voice.AddOutput(_window);
                }
            }

            foreach (ref var sample in _window.AsSpan())
            {
                sample *= Volume;
            }
        }

        return _window;
    }
}
