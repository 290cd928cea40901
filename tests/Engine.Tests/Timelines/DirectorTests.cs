/*
 * Checks the director itself: pausing, jumping, changing assets, wrapping at the end, firing
 * signals, driving fields and reporting bad tracks. Most tests play a Ramp on a TimelineProbe
 * together with signals made by Notes, then compare the probe's number and notes with the
 * director's time. The probe is also the target that signals call by method name, so it can pause
 * or restart the director from inside a frame.
 */
using Engine.Numerics;
using Engine.Objects;
using Engine.Runtime;
using Engine.Sound;
using Engine.Timelines;

namespace Engine.Tests.Timelines;

public sealed class DirectorTests : TimelineTest
{
    private const string Probe = "<object name='Probe'><TimelineProbe/></object>";
    /// <summary>
    /// The value runs from 0 to 4 in as many seconds, so Number equals the time at which the track
    /// was last evaluated.
    /// </summary>
    private const string Ramp = "<PropertyTrack of='Probe' field='Number'><Key value='0'/><Key at='4' value='4'/></PropertyTrack>";

    private static TimelineProbe Heard => At("Probe").Owner.Require<TimelineProbe>();

    [Theory]
    [InlineData("director", PlayState.Paused)]
    [InlineData("root", PlayState.Playing)]
    [InlineData("speed", PlayState.Playing)]
    [InlineData("clock", PlayState.Playing)]
    [InlineData("hold", PlayState.Playing)]
    public void Each_pause_level_holds_time_pose_signals_and_sound(string level, PlayState reported)
    {
        var director = Direct(Probe, Ramp + Notes(1.5) + "<SoundTrack><Play at='0.9' clip='sound/sfx/cash'/></SoundTrack>");
        director.Play();
        Run(1);
        var time = director.Time;
        Freeze(true);
        Run(3);
        // Only a pause of the director itself changes the reported state; the other levels stop
        // time while it still says Playing.
        Assert.Equal((time, (float)time, reported), (director.Time, Heard.Number, director.State));
        Assert.Empty(Heard.Notes);
        // The sound began at 0.9 and is shorter than the three frozen seconds, so finding it here
        // shows that it was held too. It ends within the second after the release.
        Assert.Single(Mixer.Playing);
        Freeze(false);
        Run(1);
        Assert.Equal(["1.5"], Heard.Notes);
        Assert.Empty(Mixer.Playing);

        // Picks the pair of calls for the level and invokes the chosen one at once, so each level
        // is frozen and released by the same means.
        void Freeze(bool on) => (level switch
        {
            "director" => on ? director.Pause : director.Resume,
            "root" => on ? director.Run!.Root.Pause : director.Run!.Root.Play,
            "speed" => () => director.Run!.Root.Speed = on ? 0 : 1,
            "clock" => () => GameClock.Scale = on ? 0 : 1,
            _ => (Action)(() => GameClock.Hold(this, on)),
        })();
    }

    [Theory]
    [InlineData("<Play clip='sound/sfx/bikeRoll' loop='true'/>", true)]
    [InlineData("<Play at='0.5' clip='sound/sfx/bikeRoll' loop='true'/>", false)]
    [InlineData("<Play clip='sound/sfx/bikeRoll'/>", false)]
    public void Only_a_looping_sound_that_is_heard_at_both_ends_of_a_jump_runs_on(string cue, bool runsOn)
    {
        var director = Direct("", $"<SoundTrack>{cue}</SoundTrack>", "length='4'");
        director.Play();
        Run(0.6);
        var voice = Assert.Single(Session.State<MixingDesk>().Voices);

        director.Time = 0.1;
        Run(0.1);

        Assert.Equal(runsOn, !voice.IsOver);
        // The plain sound from 0 also counts one: its old voice is over, but the jump back to 0.1
        // started it anew. The cue at 0.5 is not yet due at 0.1, so nothing plays.
        Assert.Equal(cue.Contains("at=", StringComparison.Ordinal) ? 0 : 1, Mixer.Playing.Count());
    }

    [Fact]
    public void Setting_the_same_asset_keeps_the_time_and_starts_a_frozen_timeline_fresh()
    {
        var director = Direct(Probe, Ramp + Notes(1, 2, 3));
        director.Play();
        director.Run!.Root.Speed = 0;
        director.Run.Root.Pause();
        director.Time = 2;
        director.Asset = director.Asset;
        // Assigning an asset, even the same one, drops the run together with its zero speed and
        // its pause. The next Play builds a new run from the kept time.
        Assert.Null(director.Run);
        director.Play();
        Run(1.0 / 60);
        // The first frame after Play shows the start time without advancing, hence exactly 2. The
        // signal at 2 still fires, while the one at 1 lies behind and does not.
        Assert.Equal(2f, Heard.Number);
        Run(1);
        Assert.Equal(["2", "3"], Heard.Notes);
    }

    [Fact]
    public void Time_set_before_a_longer_asset_is_not_cut_to_the_one_that_plays()
    {
        var director = Direct(Probe, Ramp);
        director.Play();
        Run(1);
        // The ramp that is playing ends at 4, so 9 only makes sense for the asset assigned next.
        director.Time = 9;
        director.Asset = new TimelineAsset { Length = 12 };
        director.Play();
        Run(1.0 / 60);
        Assert.Equal(9, director.Time);
    }

    [Theory]
    [InlineData("", 4, PlayState.Playing, "0 2 4")]
    [InlineData("wrap='Stop'", 0, PlayState.Stopped, "0 2 4 stopped")]
    [InlineData("wrap='Loop'", 2.5, PlayState.Playing, "0 2 4 0 2")]
    [InlineData("wrap='Loop' loopFrom='3'", 3.5, PlayState.Playing, "0 2 4 4 4")]
    public void Wrap_decides_what_follows_the_end(string settings, double time, PlayState state, string notes)
    {
        var director = Direct(Probe, Ramp + Notes(0, 2, 4), settings);
        // The stop is written into the same list as the signals, so the test also proves that it
        // comes after the note at 4.
        director.Stopped += _ => Heard.Note("stopped");
        director.Play();
        Run(6.5);
        // With loopFrom 3, the end at 4 leads back to 3, so the note at 4 sounds at 4, 5 and 6
        // seconds, and 6.5 seconds leave the time at 3.5.
        Assert.Equal(time, director.Time, 0.02);
        Assert.Equal((state, notes), (director.State, string.Join(' ', Heard.Notes)));
    }

    [Fact]
    public void Signal_that_freezes_the_timeline_does_so_at_its_own_time_however_long_the_frame()
    {
        var director = Direct(Probe, Ramp + "<SignalTrack><Signal at='0.1' call='Freeze'/></SignalTrack>" + Notes(0.1, 0.2));
        director.Play();
        Run(1.0 / 60);
        FrameLoop.RunFrame(0.3, draw: false);
        // One frame of 0.3 would pass both notes. The pause takes hold at 0.1, where the note of
        // the same time is still heard, and the one at 0.2 has to wait for Root.Play.
        Assert.Equal((0.1f, "0.1"), (Heard.Number, Assert.Single(Heard.Notes)));
        director.Run!.Root.Play();
        Run(0.2);
        Assert.Equal(["0.1", "0.2"], Heard.Notes);
    }

    [Fact]
    public void Signal_may_restart_its_own_director()
    {
        var director = Direct(Probe, Ramp + "<SignalTrack><Signal at='1' call='SkipTo' float='3'/></SignalTrack>" + Notes(1, 2, 3));
        director.Play();
        Run(1.5);
        Assert.Equal(3.5f, Heard.Number, 0.02f);
        // The restart at 1 abandons the run that fired it, so the note at 1 in the later track is
        // not heard, and 2 is skipped by the jump to 3.
        Assert.Equal(["3"], Heard.Notes);
    }

    [Fact]
    public void Keys_glide_or_step_by_their_kind_and_tell_the_component()
    {
        var director = Direct(Probe + "<object name='Lamp'/>", """
            <PropertyTrack of="Probe" field="TimelineProbe.Tint"><Key value="#000000"/><Key at="2" value="#FFFFFF" ease="InQuad"/></PropertyTrack>
            <PropertyTrack of="Probe" field="Flag"><Key value="false"/><Key at="1.5" value="true"/></PropertyTrack>
            <GroupTrack><PropertyTrack of="Probe" field="LocalRotation" repeats="true"><Key value="0"/><Key at="0.8" value="0 360 0"/></PropertyTrack></GroupTrack>
            <ActivationTrack of="Lamp" during="0-0.5, 1.2-"/>
            """);
        director.Play(director.Asset!, 1);
        director.Evaluate();
        // At 1 the tint is halfway to its second key, and InQuad makes that 0.5 * 0.5 = 0.25. The
        // flag steps only at 1.5, and the lamp is between its two periods.
        Assert.Equal(
            (new Colour(0.25f, 0.25f, 0.25f), false, 2, false), (Heard.Tint, Heard.Flag, Heard.Driven, At("Lamp").Owner.ActiveSelf));
        // The turn repeats every 0.8 seconds, so at 1 it is 0.2 into its second round: a quarter
        // of 360 degrees, which faces along X.
        Near(Vector3.UnitX, At("Probe").Forward);
        Run(0.3);
        Assert.Equal(0, AllocatedIn(0.2));
        Run(1);
        Assert.Equal((Colour.White, true, true), (Heard.Tint, Heard.Flag, At("Lamp").Owner.ActiveSelf));
    }

    [Theory]
    [InlineData("<ActivationTrack of='Lamp' during='0-'/>", "There is no object \"Lamp\".")]
    [InlineData("<SignalTrack of='Probe'><Signal call='Nope'/></SignalTrack>", "The signal Nope finds no such public method on \"Probe\".")]
    [InlineData("<PropertyTrack of='Probe' field='Nope'><Key value='1'/></PropertyTrack>", "There is no \"Probe\" with a field Nope.")]
    [InlineData("<PropertyTrack of='Probe' field='Flag'><Key value='7'/></PropertyTrack>", "\"7\" is neither true nor false.")]
    [InlineData("<ActorTrack of='Probe'><Play clip='walk'/></ActorTrack>", "\"Probe\" has no Animator.")]
    public void Wrong_track_is_named_once_and_the_rest_plays(string track, string sentence)
    {
        var director = Direct(Probe, track + Ramp);
        Assert.Equal([sentence], director.Check(director.Asset!));
        director.Play();
        Run(5);
        // The log line must end with the sentence that Check gives, and Single proves that five
        // seconds of frames do not repeat it.
        Assert.EndsWith(sentence, Assert.Single(Log), StringComparison.Ordinal);
        Assert.Equal(4f, Heard.Number);
    }

    /// <summary>
    /// Invariant formatting keeps the decimal point, so 1.5 is written as "1.5" under any culture,
    /// both as the time and as the expected text.
    /// </summary>
    private static string Notes(params double[] times) =>
        $"<SignalTrack>{string.Concat(times.Select(time => FormattableString.Invariant($"<Signal at='{time}' call='Note' text='{time}'/>")))}</SignalTrack>";
}

/// <summary>
/// Tracks and signals in the test XML reach these members by name, so renaming one or making it
/// non-public breaks the timelines that mention it. Flag is a field and the others are properties,
/// which covers both kinds.
/// </summary>
public sealed class TimelineProbe : Component
{
    public bool Flag;

    public float Number { get; set; }

    public Colour Tint { get; set; }

    public List<string> Notes { get; } = [];

    public int Driven { get; private set; }

    private static TimelineDirector Director => Finder.First<TimelineDirector>()!;

    public void Note(string text) => Notes.Add(text);

    public void Freeze() => Director.Run!.Root.Pause();

    /// <summary>
    /// Called by a signal in the midst of a run, it replaces that run; the signal's float attribute
    /// supplies the time.
    /// </summary>
    public void SkipTo(float time) => Director.Play(Director.Asset!, time);

    protected internal override void OnFieldsDriven() => Driven++;
}
