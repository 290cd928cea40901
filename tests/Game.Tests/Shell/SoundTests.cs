/*
 * Tests SoundManager in a running game: its pool of effect sources, the mixer groups, the saved
 * switches for music, effects, voice and vibration, and the click and haptic tap of the controls.
 * Sounding counts how often an effect's clip is playing in the mixer, and most checks compare that
 * count or a group's level before and after a switch is used.
 */
using Engine.Objects;
using Engine.Sound;
using Engine.Storage;
using Game.Base.Saves;
using Game.Base.Sound;
using Game.Tests.Support;

namespace Game.Tests.Shell;

public sealed class SoundTests
{
    private static SoundManager Sound => SoundManager.Instance ?? throw new InvalidOperationException("No sound manager.");

    private static int Sounding(string effect) => Mixer.Playing.Count(clip => clip == Sound.GetSoundEffect(effect)?.audioClip);

    [Fact]
    public void Effects_share_a_growing_pool_and_keep_quiet_when_suppressed_unknown_or_off()
    {
        using var play = Playthrough.AtHome(3);
        play.Game.Wait(5);
        Assert.True(Sound.musicSource is { IsPlaying: true, Loop: true, Volume: 0.5f, Mute: false });

        var pool = Sound.sfxSources.Count;
        SoundManager.SuppressedSFX = "button";
        // The suppressed, unknown and null names must take no source. The click and as many
        // gunshots as the pool has sources then need one more than there are, so the pool grows by
        // exactly one.
        Array.ForEach(["button", "no such effect", null, "click", .. Enumerable.Repeat("gunshot", pool)], Sound.PlaySFX);

        Assert.Equal((0, 1, pool), (Sounding("button"), Sounding("click"), Sounding("gunshot")));
        Assert.Equal(pool + 1, Sound.sfxSources.Count);
        Assert.All(Sound.sfxSources, source => Assert.Equal("SFXVolume", source.Group));
        Assert.Single(Sound.sfxSources, source => source.IgnoresPause);

        Sound.ToggleSFX();
        Sound.PlaySFX("gunshot");
        // The source added later must be muted as well. The gunshots already running still count
        // as playing, since muting does not stop them, but the new one must not join them.
        Assert.Equal(pool + 1, Sound.sfxSources.Count(source => source.Mute));
        Assert.Equal((pool, Mixer.Silent), (Sounding("gunshot"), Mixer.GetLevel("SFXVolume")));
    }

    [Fact]
    public void Music_that_is_not_exactly_on_stays_muted_after_an_ad()
    {
        // The saved value 2 is neither off nor on. Turning the music back on must consult the
        // saved setting and leave it muted.
        using var play = Playthrough.AtHome(3, arrange: () => PlayerPrefsTracked.SetInt("MusicEnabled", 2));

        Sound.BG_music_OFF();
        Sound.BG_music_ON();

        Assert.True(Sound.musicSource.Mute);
        Assert.Equal(Mixer.Silent, Mixer.GetLevel("MusicVolume"));
    }

    [Fact]
    public void Muted_groups_return_to_their_own_level_and_vibration_runs_only_when_it_is_on()
    {
        using var play = Playthrough.AtHome(3);
        Sound.mixerGroups.Add(new() { exposedParam = "Radio", defaultDB = -6f });
        float LevelAfter(Action change)
        {
            // Muting first gives each change the same silent start, so any level but Silent comes
            // from the change itself. An unknown group name changes nothing, while a reset brings
            // back the group's defaultDB of -6.
            Sound.MuteGroup("Radio");
            change();
            return Mixer.GetLevel("Radio");
        }

        Assert.Equal([Mixer.Silent, -6f, -6f], [
            LevelAfter(() => Sound.ResetGroup("no such group")), LevelAfter(() => Sound.ResetGroup("Radio")), LevelAfter(Sound.ResetAll)]);

        var runs = 0;
        Assert.Equal((true, false), (Sound.TryPlayVibration(() => runs++), Sound.TryPlayVibration(null)));
        Sound.ToggleVibration();
        // The tuple is evaluated from left to right, so runs is read after the attempt and would
        // be 2 if the action had run while vibration was off.
        Assert.Equal((false, 1), (Sound.TryPlayVibration(() => runs++), runs));
    }

    [Fact]
    public void Every_control_clicks_and_taps_once_whether_or_not_its_handler_does()
    {
        using var play = Playthrough.AtHome(8);
        var taps = new List<HapticKind>();
        Haptics.Tapped += taps.Add;
        (string Control, HapticKind[] Taps)[] presses =
        [
            ("StoreButton", [HapticKind.MediumImpact]),
            ("Store/Panel/Head/Close", [HapticKind.MediumImpact]),
            ("settings_button", [HapticKind.MediumImpact]),
            ("Row/Vibration", []),
            ("Legal/Privacy", []),
            ("StudioPage(Clone)/Dialog/Panel/Head/Close", []),
            ("Row/Vibration", [HapticKind.Light]),
        ];

        foreach (var (control, expected) in presses)
        {
            // Lets the previous click die away, or two would be counted.
            play.Game.Wait(1);
            taps.Clear();
            play.Game.Tap(control);
            // The control's name stands on both sides only so that a failure tells which press
            // went wrong.
            Assert.Equal((control, 1), (control, Sounding("click")));
            Assert.Equal(expected, taps);
        }
    }

    [Fact]
    public void The_voice_button_and_the_dialog_agree_and_muting_ends_the_spoken_line()
    {
        using var play = Playthrough.InDay(3);
        play.Game.Wait(1);
        var voice = new SceneObject("Voice").Add<SoundSource>();
        // Any clip will do, since the source only has to be playing when the voice is muted.
        voice.Clip = Sound.defaultMusic;
        VoiceOverAudio.Register(voice);
        voice.Play();

        play.Game.Tap("VoiceButton");

        Assert.False(voice.IsPlaying || Sound.IsVoiceoverEnabled);
        Assert.Equal(1, Preferences.GetInt("VO_MUTED"));
        // The switch belongs to the device: kept outside the tracked keys, it is neither exported
        // nor wiped with the progress.
        Assert.DoesNotContain("VO_MUTED", PlayerPrefsTracked.Keys);

        play.Game.Tap("settings_button");
        play.Game.Wait(0.5f);
        play.Game.Tap("Row/VoiceOver");
        Assert.False(VoiceOverAudio.IsMuted);
        Assert.True(play.Game.Shows("Voice on"));
    }
}
