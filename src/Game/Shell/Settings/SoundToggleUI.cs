/*
 * Ties a toggle to one of the SoundManager's four settings, in both directions. The manager holds
 * the value: the toggle copies it quietly on being enabled and in the first frame, and a change on
 * the toggle flips the manager's setting only when the two differ. A voice-over toggle also
 * follows OnVoiceOverChanged.
 */
using Game.Base.Sound;

namespace Game.Shell.Settings;

public enum SoundType
{
    Music = 0,
    SFX = 1,
    Vibration = 2,
    Voiceover = 3,
}

/// <summary>Keeps the toggle on its object and one of the sound manager's settings the same.</summary>
[Needs(typeof(Toggle))]
public sealed class SoundToggleUI : Component
{
    public SoundType soundType;

    private Toggle toggle => Owner.Require<Toggle>();

    /// <summary>Shows the setting, which does not count as a change by the player.</summary>
    public void UpdateToggleState()
    {
        if (SoundManager.Instance is { } manager)
        {
            toggle.SetQuietly(SettingIn(manager).IsOn);
        }
    }

    protected override void OnWake() => toggle.ValueChanged.Add(OnChanged);

    protected override void OnEnabled()
    {
        if (soundType == SoundType.Voiceover)
        {
            SoundManager.OnVoiceOverChanged += UpdateToggleState;
        }

        UpdateToggleState();
    }

    /// <summary>
    /// UpdateToggleState does nothing while there is no manager, so this is a second try after
    /// OnEnabled.
    /// </summary>
    protected override void OnFirstFrame() => UpdateToggleState();

    /// <summary>
    /// Removing a handler that was never added does nothing, so the type needs no check here.
    /// </summary>
    protected override void OnDisabled() => SoundManager.OnVoiceOverChanged -= UpdateToggleState;

    private (bool IsOn, Action Flip) SettingIn(SoundManager manager) => soundType switch
    {
        SoundType.Music => (manager.IsMusicEnabled, manager.ToggleMusic),
        SoundType.SFX => (manager.IsSFXEnabled, manager.ToggleSFX),
        SoundType.Vibration => (manager.IsVibrationEnabled, manager.ToggleVibration),
        _ => (manager.IsVoiceoverEnabled, manager.ToggleVoiceOver),
    };

    private void OnChanged(bool isOn)
    {
        if (SoundManager.Instance is not { } manager)
        {
            return;
        }

        manager.PlayButtonSfx();
        // The manager offers only a flip, so one made while both already say "on" would switch the
        // setting off.
        if (SettingIn(manager) is var setting && setting.IsOn != isOn)
        {
            setting.Flip();
        }
    }
}
