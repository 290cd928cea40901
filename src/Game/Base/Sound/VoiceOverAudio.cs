namespace Game.Base.Sound;

/// <summary>The switch for spoken lines, and the source that speaks them. It stays on the device.</summary>
public static class VoiceOverAudio
{
    private const string MutedKey = "VO_MUTED";

    public static bool IsMuted => Current.IsMuted;

    private static State Current => Session.State<State>();

    /// <summary>The stored switch is read once a run.</summary>
    public static void EnsureLoaded() => _ = Current;

    public static void SetMuted(bool muted)
    {
        Current.IsMuted = muted;
        Preferences.SetInt(MutedKey, muted ? 1 : 0);
        Preferences.Flush();
        Apply();
    }

    public static void Toggle() => SetMuted(!IsMuted);

    public static void Register(SoundSource source)
    {
        Current.Source = source;
        Apply();
    }

    /// <summary>Muting also ends the line that is being spoken.</summary>
    public static void Apply()
    {
        if (Current.Source.Alive() is { } source)
        {
            source.Mute = IsMuted;
            if (IsMuted)
            {
                source.Stop();
            }
        }
    }

    private sealed class State
    {
        public bool IsMuted { get; set; } = Preferences.GetInt(MutedKey) == 1;

        public SoundSource? Source { get; set; }
    }
}
