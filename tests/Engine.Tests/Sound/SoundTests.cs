/*
 * Checks sound from the decoded clip to the mixed output. Clips come from the game's files or from
 * Tone, which computes a sine, and Source puts one on a new object. Run lets time pass for tests
 * of playback, while the speaker test drives a VoiceMixer by hand and compares its samples with
 * the sine.
 */
using Engine.Loading;
using Engine.Objects;
using Engine.Runtime;
using Engine.Sound;
using Engine.Tests.Tweening;

namespace Engine.Tests.Sound;

public sealed class SoundTests : MotionTest
{
    [Theory]
    [InlineData("sound/music/home", 80f)]
    [InlineData("sound/sfx/cash", 0.98f)]
    [InlineData("vo/DAY01/24", 5.71f)]
    [InlineData("sound/chat/hello", 3.58f)]
    public void Clips_know_their_length_and_hold_sound(string address, float seconds)
    {
        var clip = Assets.Require<Clip>(address);
        // Starts a quarter of a second in; the peak must then show real sound, not silence.
        using var feed = clip.Open(clip.SampleRate / 4);
        var block = new float[8192];
        feed.Fill(block, loop: false);
        Assert.Equal(seconds, clip.Length, 0.07f);
        Assert.InRange(block.Max(), 0.005f, 1f);
    }

    [Theory]
    [InlineData("OggS broken")]
    [InlineData("no sound at all")]
    public void Damaged_file_is_reported_by_name(string bytes)
    {
        Mount(("bad.ogg", bytes));
        Assert.Null(Assets.Load<Clip>("bad"));
        Assert.StartsWith("bad.ogg can't be read", Assert.Single(Log), StringComparison.Ordinal);
    }

    [Fact]
    public void Streamed_music_goes_from_its_very_last_sample_to_its_first()
    {
        var music = Assets.Require<Clip>("sound/music/board");
        var (seam, opening) = (new float[400], new float[200]);
        // Starts 100 frames before the end. With two channels these fill seam[0..200], and the
        // other 200 samples must equal the opening. A last sample other than zero rules out
        // padding at the seam.
        using var nearEnd = music.Open(2870237 - 100);
        using var fresh = music.Open(0);
        nearEnd.Fill(seam, loop: true);
        fresh.Fill(opening, loop: false);
        Assert.Equal(opening, seam[200..]);
        Assert.NotEqual(0f, seam[199]);
    }

    [Fact]
    public void Source_ends_on_real_time_muted_or_not_and_waits_out_the_global_pause()
    {
        var (voice, click) = (Source(Tone(440, 1)), Source(Tone(440, 1)));
        voice.Mute = true;
        click.IgnoresPause = true;
        GameClock.Scale = 0;
        Mixer.Paused = true;
        voice.Play();
        click.PlayOnce(click.Clip);
        // During the pause only the click uses up its second. The voice still has all of its own,
        // so it plays at 0.95 and has ended at 1.0, though the game clock stands still.
        Run(1);
        Assert.Equal((true, false), (voice.IsPlaying, click.IsPlaying));
        Mixer.Paused = false;
        Run(0.95);
        Assert.True(voice.IsPlaying);
        Run(0.05);
        Assert.False(voice.IsPlaying);
    }

    [Fact]
    public void Output_and_spectrum_show_what_is_playing()
    {
        // 64 bands up to half the sample rate are each SampleRate / 128 wide, so ten widths fall
        // into band 10. The peak is 0.5 from Tone times the volume of 0.5.
        var source = Source(Tone(Mixer.SampleRate / 128f * 10, 1, sampleRate: 24000));
        var (samples, bands) = (new float[256], new float[64]);
        source.Volume = 0.5f;
        source.Play();
        Run(0.5);
        source.GetOutput(samples);
        source.GetSpectrum(bands);
        Assert.Equal(0.25f, samples.Max(), 0.01f);
        Assert.Equal(10, Array.IndexOf(bands, bands.Max()));
        source.Owner.ActiveSelf = false;
        Run(0.1);
        source.GetOutput(samples);
        Assert.Equal(0f, samples.Max());
    }

    [Theory]
    [InlineData(0, 0.5f)]
    [InlineData(-6.02f, 0.25f)]
    [InlineData(-80, 0f)]
    public void Speakers_get_the_group_level_and_the_true_pitch_and_silence_after_a_stop(float decibels, float peak)
    {
        var source = Source(Tone(100, 0.5f, sampleRate: 22050));
        source.Group = "MusicVolume";
        source.Loop = true;
        Mixer.SetLevel("MusicVolume", decibels);
        source.Play();
        using var mixer = new VoiceMixer();
        var opened = mixer.Add(Session.State<MixingDesk>().Voices[0]);
        // Opening runs in the background, and mixing earlier could find no samples yet.
        Assert.True(SpinWait.SpinUntil(() => opened.IsCompleted, TimeSpan.FromMinutes(1)));
        var second = new float[Mixer.SampleRate * 2];
        mixer.Mix(second);
        for (var frame = 0; frame < Mixer.SampleRate; frame += 37)
        {
            // Reads the right channel, so the mono clip must reach it too. Half a second holds 50
            // whole waves, which keeps the sine unbroken where the clip loops. At -6.02 decibels
            // the factor is 0.5.
            Assert.Equal(peak * MathF.Sin(MathF.Tau * 100 * frame / Mixer.SampleRate), second[(frame * 2) + 1], 0.002f);
        }

        source.Stop();
        mixer.Mix(second);
        // Only this second block must be silent; the first may still carry the sound's end.
        mixer.Mix(second);
        Assert.Equal(0f, second.Max());
    }

    private static Clip Tone(float hertz, float seconds, int sampleRate = Mixer.SampleRate) =>
        new(
            [.. Enumerable.Range(0, (int)(seconds * sampleRate)).Select(i => 0.5f * MathF.Sin(MathF.Tau * hertz * i / sampleRate))],
            1,
            sampleRate);

    private static SoundSource Source(Clip clip)
    {
        var source = new SceneObject("Speaker").Add<SoundSource>();
        source.Clip = clip;
        return source;
    }
}
