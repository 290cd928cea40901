/*
 * Reports voice-overs as unmuted and ignores sources registered with it.
 */
namespace Game.Shell.Audio;

public static class VoiceOverAudio
{
    public static bool IsMuted => false;

    public static void Register(SoundSource source) { }
}
