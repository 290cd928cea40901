/*
 * Plays a line's recording through a sound source on the host and lowers the music meanwhile.
 * Begin notes the newest entry, and PlayAsync checks against it after each wait, because another
 * line may have come. One clip handle is held at a time, and the next recording or Release lets it
 * go.
 */
using System.Collections;
using Game.Base.Sound;
using Game.DayPlay.Import;

namespace Game.DayPlay.Chat;

/// <summary>Plays the recordings of the play screen's lines, with the music turned down. There are English ones only.</summary>
internal sealed class VoiceLines(Component host)
{
    private const float DuckedMusicVolume = 0.3f;

    private SoundSource? _voiceOverSource;
    private ContentHandle<Clip>? _voHandle;
    private Routine? _voDuckRoutine;

    /// <summary>A clip that arrives for any other line is too late.</summary>
    private DialogueEntry? _newest;

    /// <summary>For every line. One without a recording lets the last one play on.</summary>
    public void Begin(DialogueEntry entry)
    {
        // Noted even when muted or not in English, so a clip still loading for an earlier line is
        // dropped.
        _newest = entry;
        if (VoiceOverAudio.IsMuted || Locales.Selected.Code != Locales.English)
        {
            return;
        }

        var source = _voiceOverSource = _voiceOverSource.Alive() ?? host.Owner.Add<SoundSource>();
        VoiceOverAudio.Register(source);
        if (entry.VoiceAddress() is { Length: > 0 } key)
        {
            // Stopped before its clip is released, so the source isn't left playing an unloaded
            // one.
            source.Stop();
            Release();
            PlayAsync(source, entry, key).Forget();
        }
    }

    public void Release()
    {
        _voHandle?.Release();
        _voHandle = null;
    }

    private static async Task<bool> ExistsAsync(string key)
    {
        var query = ContentSystem.Locate(key, typeof(Clip));
        await query.Done;
        // Read before the query is released, as its result goes with it.
        var exists = query.Result is { Count: > 0 };
        query.Release();
        return exists;
    }

    private static void SetMusicVolume(float volume) => SoundManager.Instance?.musicSource.Volume = volume;

    private async Task PlayAsync(SoundSource source, DialogueEntry entry, string key)
    {
        if (!await ExistsAsync(key))
        {
            EngineLog.Warning(Invariant($"[VoiceOver] No clip for key '{key}' (entry {entry.Id}). ")
                + "Run Tools ▶ Voice Over — Mark All Addressable, or regenerate.");
            return;
        }

        if (entry != _newest || source == null)
        {
            return;
        }

        // If the same entry was begun twice, both calls get this far; the first one's handle is
        // released here instead of leaking.
        Release();
        var load = _voHandle = ContentSystem.Load<Clip>(key);
        await load.Done;
        if (load.Result is { } clip && entry == _newest && source.IsLive)
        {
            source.Clip = clip;
            source.Play();
            // Without this the old routine would raise the music too early: a 5-second clip cut
            // off after 3 seconds by a 4-second one must restore it at 7, not 5.
            host.StopRoutine(_voDuckRoutine);
            _voDuckRoutine = host.StartRoutine(DuckMusic(clip.Length));
        }
    }

    private IEnumerator DuckMusic(double seconds)
    {
        SetMusicVolume(DuckedMusicVolume);
        yield return Wait.Seconds(seconds);
        SetMusicVolume(SoundManager.MusicVolume);
        _voDuckRoutine = null;
    }
}
