/*
 * Flips the player's switches, stores them and carries them to the mixer and the sound sources. A
 * toggle runs through Flip, which saves all four fields; music and effects are applied after that.
 * The first manager loads and applies everything when it wakes. IsStoredOn is static, so that taps
 * and clicks can ask the store while there is no manager.
 */
using Game.Base.Saves;

namespace Game.Base.Sound;

// The player's four settings. Three travel with the save; voice-over stays on the device.
public sealed partial class SoundManager
{
    public const string MUSIC_ENABLED_KEY = "MusicEnabled";
    public const string SFX_ENABLED_KEY = "SFXEnabled";
    public const string VIBRATION_ENABLED_KEY = "VibrationEnabled";

    private const string SfxVolumeParameter = "SFXVolume";
    private const float VOLUME_ON = 0f;
    private const float VOLUME_OFF = Mixer.Silent;

    public string musicVolumeParameter = "MusicVolume";

    private bool isMusicEnabled = true;
    private bool isSFXEnabled = true;
    private bool isVibrationEnabled = true;
    private bool isVoiceoverEnabled = true;

    /// <summary>Raised after the setting was saved.</summary>
    public static event Action? OnVoiceOverChanged
    {
        // The handlers hang on the session's shared state and not on a manager, so one can
        // subscribe before a manager exists.
        add => Session.State<Shared>().VoiceOverChanged += value;
        remove => Session.State<Shared>().VoiceOverChanged -= value;
    }

    public bool IsMusicEnabled => isMusicEnabled;

    public bool IsSFXEnabled => isSFXEnabled;

    public bool IsVibrationEnabled => isVibrationEnabled;

    public bool IsVoiceoverEnabled => isVoiceoverEnabled;

    public bool ShouldPlayVibration => isVibrationEnabled;

    public void ToggleMusic()
    {
        Flip(ref isMusicEnabled);
        ApplyMusicSettings();
    }

    public void ToggleSFX()
    {
        Flip(ref isSFXEnabled);
        ApplySFXSettings();
    }

    public void ToggleVibration() => Flip(ref isVibrationEnabled);

    public void ToggleVoiceOver()
    {
        Flip(ref isVoiceoverEnabled);
        // Flip has stored and applied the mute by now through VoiceOverAudio, so listeners find
        // the new value.
        Session.State<Shared>().VoiceOverChanged?.Invoke();
    }

    /// <summary>False when nothing was run.</summary>
    public bool TryPlayVibration(Action? vibrationAction)
    {
        if (vibrationAction is null || !isVibrationEnabled)
        {
            return false;
        }

        vibrationAction();
        return true;
    }

    /// <summary>
    /// Fills just the fields; the sound follows when the caller applies them. The store keeps
    /// voice-over as muted, hence the negation.
    /// </summary>
    public void LoadSoundSettings()
    {
        isMusicEnabled = IsStoredOn(MUSIC_ENABLED_KEY);
        isSFXEnabled = IsStoredOn(SFX_ENABLED_KEY);
        isVibrationEnabled = IsStoredOn(VIBRATION_ENABLED_KEY);
        isVoiceoverEnabled = !VoiceOverAudio.IsMuted;
    }

    /// <summary>
    /// Writes all four whichever one changed, so the fields must have been loaded first: an unread
    /// one would store its default of on over the player's choice.
    /// </summary>
    public void SaveSoundSettings()
    {
        PlayerPrefsTracked.SetInt(MUSIC_ENABLED_KEY, isMusicEnabled ? 1 : 0);
        PlayerPrefsTracked.SetInt(SFX_ENABLED_KEY, isSFXEnabled ? 1 : 0);
        PlayerPrefsTracked.SetInt(VIBRATION_ENABLED_KEY, isVibrationEnabled ? 1 : 0);
        VoiceOverAudio.SetMuted(!isVoiceoverEnabled);
        PlayerPrefsTracked.Save();
    }

    public void ApplySoundSettings()
    {
        ApplyMusicSettings();
        ApplySFXSettings();
        VoiceOverAudio.Apply();
    }

    public void ApplyMusicSettings()
    {
        Mixer.SetLevel(musicVolumeParameter, isMusicEnabled ? VOLUME_ON : VOLUME_OFF);
        musicSource.Mute = !isMusicEnabled;
    }

    public void ApplySFXSettings()
    {
        Mixer.SetLevel(SfxVolumeParameter, isSFXEnabled ? VOLUME_ON : VOLUME_OFF);
        // A source that FreeSource adds later misses this loop, but while effects are off PlaySFX
        // returns before it asks for one.
        sfxSources.ForEach(source => source.Mute = !isSFXEnabled);
    }

    /// <summary>
    /// A missing key reads as 1 and so counts as on; a stored 0 is off.
    /// </summary>
    internal static bool IsStoredOn(string key) => PlayerPrefsTracked.GetInt(key, 1) == 1;

    // The tap comes after the flip, so that vibration answers when it is switched on and not when it is switched off.
    private void Flip(ref bool setting)
    {
        setting = !setting;
        HapticManager.LightHapticTouch();
        SaveSoundSettings();
    }
}
