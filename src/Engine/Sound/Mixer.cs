namespace Engine.Sound;

/// <summary>What lies between all sources and the speakers: a level for each named group, and the global pause.</summary>
public static class Mixer
{
    public const int SampleRate = 44100;

    /// <summary>At this level, in dB, a group is silent.</summary>
    public const float Silent = -80f;

    /// <summary>Holds every source that does not ignore it. Held sources still count as playing.</summary>
    public static bool Paused
    {
        get => Desk.Paused;
        set => Desk.Paused = value;
    }

    /// <summary>Of everything, from 0 to 1.</summary>
    public static float Volume
    {
        get => Desk.Volume;
        set => Desk.Volume = Maths.Clamp01(value);
    }

    /// <summary>The clips that are playing now, audible or not.</summary>
    public static IEnumerable<Clip> Playing => Desk.Voices.Where(voice => !voice.IsOver).Select(voice => voice.Clip);

    private static MixingDesk Desk => Session.State<MixingDesk>();

    /// <summary>In dB; 0 for a group that nobody has set.</summary>
    public static float GetLevel(string group) => Desk.Levels.GetValueOrDefault(group);

    public static void SetLevel(string group, float decibels) => Desk.Levels[group] = decibels;

    /// <summary>
    /// Lets the session be heard; without this call sources only run on the clock. The device is opened on a thread of its
    /// own after the first frame, so the first picture does not wait for it.
    /// </summary>
    public static void UseSpeakers() => Desk.UseSpeakers();

    /// <summary>Gives the speakers enough to last through a long pause of the whole program, which may begin ten milliseconds later.</summary>
    internal static void StockUp() => Desk.StockUp();
}

internal sealed class MixingDesk : IDisposable
{
    private Speakers? _speakers;
    private bool _isBackFromPause;

    public MixingDesk()
    {
        FrameLoop.Register(FrameStep.Input, Advance, order: -100);
        FrameLoop.Register(FrameStep.FrameEnd, Publish, order: 100);
        GameHost.Paused += OnHostPaused;
    }

    public List<Voice> Voices { get; } = [];

    public Dictionary<string, float> Levels { get; } = [];

    public bool Paused { get; set; }

    public float Volume { get; set; } = 1f;

    public void UseSpeakers() => _speakers ??= new Speakers();

    public void StockUp() => _speakers?.StockUp();

    public Voice Start(Voice voice)
    {
        Refresh(voice);
        Voices.Add(voice);
        _speakers?.Add(voice);
        return voice;
    }

    public void Dispose()
    {
        _speakers?.Dispose();
        Voices.ForEach(static voice => voice.Dispose());
    }

    private void Advance()
    {
        // The time that the window spent minimised was not heard.
        var seconds = _isBackFromPause ? 0f : GameClock.RealDelta;
        _isBackFromPause = false;
        for (var i = Voices.Count - 1; i >= 0; i--)
        {
            var voice = Voices[i];
            Refresh(voice);
            voice.Advance(seconds);
            if (voice.IsOver)
            {
                voice.Dispose();
                Voices.RemoveAt(i);
            }
        }
    }

    private void Publish()
    {
        foreach (var voice in Voices)
        {
            Refresh(voice);
        }

        _speakers?.Open();
    }

    private void Refresh(Voice voice)
    {
        var level = Levels.GetValueOrDefault(voice.Source?.Group ?? voice.Group);
        var gain = level <= Mixer.Silent ? 0f : voice.Volume * Volume * MathF.Pow(10f, level / 20f);
        if (voice.Source is { } source)
        {
            gain *= source.Mute ? 0f : source.Volume;
            voice.Pitch = Math.Clamp(source.Pitch, 0f, 4f);
            voice.Loops = voice.IsOneShot ? voice.Loops : source.Loop;
        }

        voice.Gain = gain;
        voice.IsHeld = voice.IsPaused || GameHost.IsPaused || (Paused && voice.Source is not { IgnoresPause: true });
    }

    private void OnHostPaused(bool paused)
    {
        _isBackFromPause = !paused;
        Publish();
    }
}
