namespace Engine.Sound;

/// <summary>
/// One playing of a clip. The main thread moves <see cref="Time"/> by the real clock, and that is all the game ever sees;
/// the speakers, if there are any, follow the volatile fields from their own thread.
/// </summary>
internal sealed class Voice(Clip clip, double time) : IDisposable
{
    public volatile float Gain;
    public volatile float Pitch = 1f;
    public volatile bool Loops;
    public volatile bool IsHeld;

    /// <summary>Silenced on purpose. A voice that has merely run out by the clock is still heard to its last sample.</summary>
    public volatile bool IsStopped;

    private SampleFeed? _probe;

    public Clip Clip { get; } = clip;

    public double Time { get; private set; } = time;

    public double StartTime { get; } = time;

    public float Volume { get; set; } = 1f;

    public bool IsPaused { get; set; }

    /// <summary>Its settings come from here in every frame. None for a timeline's sound.</summary>
    public SoundSource? Source { get; init; }

    /// <summary>Counts when there is no source.</summary>
    public string Group { get; init; } = "";

    public bool IsOneShot { get; init; }

    public bool IsOver => IsStopped || (!Loops && Time >= Clip.Length - 1e-6);

    public void Advance(double seconds)
    {
        if (!IsHeld)
        {
            Time += seconds * Pitch;
            Time = Loops && Clip.Length > 0f ? Time % Clip.Length : Time;
        }
    }

    /// <summary>Adds the first channel of what is being played now, at the mixer's rate.</summary>
    public void AddOutput(Span<float> window)
    {
        var step = Pitch * Clip.SampleRate / Mixer.SampleRate;
        var frames = Math.Min((int)(window.Length * step) + 1, 8192 / Clip.Channels);
        var first = (long)(Time * Clip.SampleRate);
        Span<float> block = stackalloc float[frames * Clip.Channels];
        _probe ??= Clip.Open(first);
        _probe.MoveTo(first);
        _probe.Fill(block, Loops);
        for (var i = 0; i < window.Length; i++)
        {
            window[i] += block[Math.Min((int)(i * step), frames - 1) * Clip.Channels] * Volume;
        }
    }

    public void Dispose() => _probe?.Dispose();
}
