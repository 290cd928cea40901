namespace Game.Base.Sound;

/// <summary>Taps of the vibration motor, as far as the player allows them. It works before the sound manager exists.</summary>
public static class HapticManager
{
    public static bool IsVibrationAllowed =>
        SoundManager.Instance?.IsVibrationEnabled ?? SoundManager.IsStoredOn(SoundManager.VIBRATION_ENABLED_KEY);

    public static void LightHapticTouch()
    {
        if (IsVibrationAllowed)
        {
            Haptics.Tap(HapticKind.Light);
        }
    }

    public static void MediumHapticTouch()
    {
        if (!IsVibrationAllowed)
        {
            return;
        }

        if (!Haptics.SupportsPresets)
        {
            EngineLog.Info("The haptic preset MediumImpact is not supported on this device.");
        }

        Haptics.Tap(Haptics.SupportsPresets ? HapticKind.MediumImpact : HapticKind.Vibration);
    }
}
