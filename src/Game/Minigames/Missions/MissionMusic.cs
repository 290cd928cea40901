using Game.Base.Sound;

namespace Game.Minigames.Missions;

/// <summary>Plays for as long as its scene is there, and then gives the music back, unless somebody has chosen another meanwhile.</summary>
public sealed class MissionMusic : Component
{
    private Clip? _before;

    public required Clip music;

    protected override void OnEnabled()
    {
        _before = SoundManager.Instance?.musicSource.Clip;
        SoundManager.Instance?.PlayMusic(music);
    }

    protected override void OnDisabled()
    {
        if (SoundManager.Instance is { musicSource.IsLive: true } sound && sound.musicSource.Clip == music)
        {
            sound.PlayMusic(_before.Alive());
        }
    }
}
