namespace Game.DayPlay.AutoPlay;

/// <summary>
/// Auto-play's hold on the game's speed and sound. Others set the speed too, so it takes back only what is still its own.
/// </summary>
internal sealed class AutoPlayTime
{
    private float? _appliedTimeScale;
    private bool _appliedAudioPause;

    /// <summary>Someone has put the speed back to normal, as every panel does when it has opened.</summary>
    public static bool WasReset =>
        AutoPlaySettings.IsActive && Maths.Approximately(GameClock.Scale, 1f) && !Maths.Approximately(Target, 1f);

    private static float Target => AutoPlaySettings.IsPaused ? 0f : AutoPlaySettings.Speed;

    public void Apply(bool pauseAudio)
    {
        if (!AutoPlaySettings.IsActive)
        {
            Restore();
            return;
        }

        _appliedTimeScale = GameClock.Scale = Target;
        PauseAudio(pauseAudio && AutoPlaySettings.IsPaused);
    }

    public void Restore()
    {
        if (_appliedTimeScale is { } applied && Maths.Approximately(GameClock.Scale, applied))
        {
            GameClock.Scale = 1f;
        }

        _appliedTimeScale = null;
        PauseAudio(false);
    }

    private void PauseAudio(bool paused)
    {
        if (paused != _appliedAudioPause)
        {
            Mixer.Paused = _appliedAudioPause = paused;
        }
    }
}
