namespace Game.Shell.Audio;

public sealed class SoundManager : Component
{
    public static SoundManager? Instance => Singleton.Of<SoundManager>();

    public void PlaySFX(string? clip) { }

    public void PlayMusic(Clip? music) { }
}
