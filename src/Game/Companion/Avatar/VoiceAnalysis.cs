/*
 * Turns the sound that is playing into two values for the mouth. Each Listen sets Envelope from
 * the waveform, and at most once in 0.07 seconds it also chooses Vowel from three bands of the
 * spectrum. Decay shrinks Envelope by the time passed and leaves Vowel alone.
 */
namespace Game.Companion.Avatar;

internal enum Vowel
{
    None,
    A,
    E,
    O,
}

/// <summary>Listens to a voice for the mouth: how loud it is, and which vowel it is nearest to.</summary>
internal sealed class VoiceAnalysis
{
    private const float Gain = 12f;
    private const float Attack = 0.75f;
    private const float Release = 0.25f;
    private const float SilenceDecay = 10f;
    private const double VowelSeconds = 0.07;

    private readonly float[] _wave = new float[256];
    private readonly float[] _spec = new float[64];
    private double _nextViseme;

    /// <summary>From 0 to 1.</summary>
    public float Envelope { get; private set; }

    public Vowel Vowel { get; private set; }

    /// <summary>
    /// The clamp keeps the factor from going below 0: a delta of 0.1 seconds or more empties the
    /// envelope at once.
    /// </summary>
    public void Decay(float delta) => Envelope *= 1f - Maths.Clamp01(delta * SilenceDecay);

    public void Listen(SoundSource voice)
    {
        voice.GetOutput(_wave);
        var squares = 0f;
        foreach (var sample in _wave)
        {
            squares += sample * sample;
        }

        var level = Maths.Clamp01(MathF.Sqrt(squares / _wave.Length) * Gain);
        // Rises fast and falls slowly, per call and not per second: at level 1 it goes 0, 0.75,
        // 0.94; at level 0 it goes 1, 0.75, 0.56.
        Envelope += (level - Envelope) * (level > Envelope ? Attack : Release);
        if (GameClock.Now < _nextViseme)
        {
            return;
        }

        _nextViseme = GameClock.Now + VowelSeconds;
        voice.GetSpectrum(_spec);
        var low = Band(1, 2);
        var mid = Band(3, 6);
        var high = Band(7, 20);
        // Ties go to A, then to O: low 4, mid 1, high 4 gives O.
        Vowel = mid >= low && mid >= high ? Vowel.A : low >= high ? Vowel.O : Vowel.E;
    }

    private float Band(int first, int last)
    {
        var sum = 0f;
        for (var bin = first; bin <= last; bin++)
        {
            sum += _spec[bin];
        }

        return sum;
    }
}
