/*
 * Takes requests for sounds and music but plays nothing; only musicSource acts, adding a
 * SoundSource where none exists.
 */
namespace Game.Shell.Audio;

public sealed class SoundManager : Component
{
    public SoundSource musicSource => Owner.GetOrAdd<SoundSource>();

    public static SoundManager? Instance => Singleton.Of<SoundManager>();

    public static string? SuppressedSFX { get; set; }

    public void PlaySFX(string? clip) { }

    public void PlayButtonSfx() { }

    public void PlayMusic(Clip? music) { }
}
