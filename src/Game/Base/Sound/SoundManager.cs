namespace Game.Base.Sound;

/// <summary>
/// Plays music and effects, and keeps the player's four sound settings. The first manager outlives its scene, so that music
/// goes on; the one of a reloaded main scene only serves that scene's settings dialog.
/// </summary>
public sealed partial class SoundManager : Component
{
    public const string ClickEffect = "click";
    public const string ButtonEffect = "button";
    public const float MusicVolume = 0.5f;

    /// <summary>The groups that other code may mute.</summary>
    public List<MixerGroupSetting> mixerGroups = [];

    public required SoundSource musicSource;
    public required Clip defaultMusic;

    /// <summary>Grows to the most effects that ever played at once.</summary>
    public List<SoundSource> sfxSources = [];

    public SoundEffect[] soundEffects = [];

    /// <summary>None before the main scene.</summary>
    public static SoundManager? Instance => Singleton.Of<SoundManager>();

    /// <summary>An effect that is skipped while it stands here.</summary>
    public static string? SuppressedSFX
    {
        get => Session.State<Shared>().Suppressed;
        set => Session.State<Shared>().Suppressed = value;
    }

    public SoundEffect? GetSoundEffect(string? id) => Array.Find(soundEffects, effect => effect.id == id);

    /// <summary>A name that the table lacks plays nothing.</summary>
    public void PlaySFX(string? clip)
    {
        if (Instance is { } first && first != this)
        {
            first.PlaySFX(clip);
            return;
        }

        if (!isSFXEnabled || clip == SuppressedSFX || GetSoundEffect(clip) is not { } effect)
        {
            return;
        }

        var source = FreeSource();
        source.IgnoresPause = clip == ClickEffect;
        source.PlayOnce(effect.audioClip);
        if (clip is ClickEffect or ButtonEffect)
        {
            UiClickFeedback.NoteClick();
        }
    }

    public void PlayButtonSfx() => PlaySFX(ClickEffect);

    /// <summary>Loops the clip, or without one the default music, from its beginning.</summary>
    public void PlayMusic(Clip? music)
    {
        musicSource.Clip = music ?? defaultMusic;
        musicSource.Volume = MusicVolume;
        musicSource.Loop = true;
        musicSource.Play();
    }

    /// <summary>For the length of a full-screen ad.</summary>
    public void BG_music_OFF() => musicSource.Mute = true;

    public void BG_music_ON()
    {
        LoadSoundSettings();
        musicSource.Mute = !isMusicEnabled;
    }

    public void MuteGroup(string paramName) => FindGroup(paramName)?.SetMuted(true);

    public void UnmuteGroup(string paramName) => FindGroup(paramName)?.SetMuted(false);

    public void ResetGroup(string paramName) => UnmuteGroup(paramName);

    public void ResetAll() => mixerGroups.ForEach(group => group.SetMuted(false));

    protected override void OnWake()
    {
        if (Singleton.Claim(this))
        {
            Scenes.KeepAcrossScenes(Owner);
            LoadSoundSettings();
            ApplySoundSettings();
        }

        WakeDialog();
    }

    /// <summary>The settings dialog is a feature, and brings its half of this class.</summary>
    partial void WakeDialog();

    private MixerGroupSetting? FindGroup(string paramName) => mixerGroups.Find(group => group.exposedParam == paramName);

    private SoundSource FreeSource()
    {
        if (sfxSources.Find(source => source != null && !source.IsPlaying) is not { } free)
        {
            free = Owner.Add<SoundSource>();
            free.Group = sfxSources.FirstOrDefault()?.Group ?? "";
            sfxSources.Add(free);
        }

        return free;
    }

    private sealed class Shared
    {
        public string? Suppressed;
        public Action? VoiceOverChanged;
    }
}
