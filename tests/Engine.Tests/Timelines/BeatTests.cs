/*
 * Checks how a director plays a track of beats, where a beat may wait for a spoken line, bring in
 * its own set or loop. Each test mounts World and a track through Direct, plays it, feeds in lines
 * through Say and lets frames pass with Run. The outcome is read from the probe's notes and
 * number, Bea's mood, the director's time and which objects are active.
 */
using Engine.Animation;
using Engine.Conversations;
using Engine.Timelines;

namespace Engine.Tests.Timelines;

public sealed class BeatTests : TimelineTest
{
    private const string World = """
        <object name="Probe"><TimelineProbe/></object>
        <object name="Sets"><object name="Yard"/><object name="Hall"/></object>
        <object name="Cast"><object name="Bea" from="art/people/bea_light"/></object>
        """;

    /// <summary>
    /// Beats without a start of their own follow one another, so the first three begin at 0, 1 and
    /// 2, while the last is set at 5. Times inside a beat count from its start: the note at 0.5 in
    /// the second beat falls at 1.5.
    /// </summary>
    private const string Scene = """
        <BeatTrack>
          <Beat set="Yard" for="1"><Actor of="Bea"><Put to="0 0 0"/> <Play clip="idle"/> <Mood is="Tired"/></Actor></Beat>
          <Beat for="1"><Signal at="0.5" call="Note" text="followed"/> <Actor of="Bea"><Mood at="0.5" is="Joy" for="2"/></Actor></Beat>
          <Beat line="Left|Port" for="2">
            <Actor of="Bea"><Play clip="sit_floor"/> <Mood is="Angry"/></Actor>
            <Change of="Probe" field="Number" from="1" to="3" for="1"/>
            <Signal call="Note" text="left"/>
          </Beat>
          <Beat line="Right" set="Hall" at="5" for="2" loops="true"><Signal at="1" call="Note" text="round"/></Beat>
        </BeatTrack>
        """;

    private static TimelineProbe Probe => At("Probe").Owner.Require<TimelineProbe>();

    private static Mood BeasMood => At("Bea").Owner.Require<Face>().Mood;

    [Fact]
    public void Time_stands_before_a_beat_whose_line_has_not_come_while_people_play_on()
    {
        var director = Start();
        Run(2.2);
        Assert.Equal(Mood.Joy, BeasMood);
        Run(10);
        var head = At("Head").Position;
        Run(1);

        // Time is held just short of 2, since reaching 2 would fire the note "left" and start the
        // sitting clip. The Joy begun at 1.5 runs out during the wait all the same.
        Assert.InRange(director.Time, 1.99, 1.9999);
        Assert.Equal(["followed"], Probe.Notes);
        Assert.Equal((Mood.Tired, 1f), (BeasMood, Probe.Number));
        Assert.NotEqual(head, At("Head").Position);
        Assert.True(head.Y > 1.2f, "She sat down before her line.");
    }

    [Fact]
    public void A_line_cuts_to_its_beat_and_another_line_of_that_beat_lets_it_run()
    {
        var director = Start();
        Run(0.2);
        Say("Left, he says");
        Run(1.5);
        Say("Port, then");
        Say("Nothing that is staged");

        // The cut goes to 2 and 99 frames follow, 3 in each Say and 90 in Run, which gives about
        // 3.65. Had "Port" restarted the beat, time would stand near 2.1.
        Assert.InRange(director.Time, 3.4, 3.7);
        Assert.Equal(["left"], Probe.Notes);
        Assert.Equal((Mood.Angry, 3f), (BeasMood, Probe.Number));
    }

    [Fact]
    public void A_looping_beat_begins_again_in_its_own_set()
    {
        var director = Start();
        Run(0.2);
        Say("Right");
        Run(5.5);

        Assert.InRange(director.Time, 5, 7);
        // About 5.55 seconds pass from the cut to 5, and the note sounds after 1, 3 and 5 of them,
        // once in each round of two seconds.
        Assert.Equal(["round", "round", "round"], Probe.Notes);
        Assert.Equal((false, true, false), (At("Yard").Owner.ActiveSelf, At("Hall").Owner.ActiveSelf, At("Bea").Owner.ActiveSelf));
    }

    [Fact]
    public void The_line_that_is_up_at_the_start_does_not_skip_the_first_signals()
    {
        Say("Right");
        Start();
        Run(3);

        // A cut to the last beat would have left "round" here. The line was up before play began,
        // so the track runs from 0 and waits before 2.
        Assert.Equal(["followed"], Probe.Notes);
    }

    [Fact]
    public void A_change_that_fills_its_beat_is_not_disturbed_by_the_one_that_follows()
    {
        Direct(World, """
            <BeatTrack>
              <Beat for="2"><Change of="Probe" field="Number" from="10" to="20" for="2" ease="Linear"/></Beat>
              <Beat for="2"><Change of="Probe" field="Number" from="0" to="2" for="2" ease="Linear"/></Beat>
            </BeatTrack>
            """).Play();
        Run(1);
        Assert.InRange(Probe.Number, 14.5f, 15.5f);
        Run(2);
        Assert.InRange(Probe.Number, 0.9f, 1.1f);
    }

    private TimelineDirector Start()
    {
        var director = Direct(World, Scene);
        director.Play();
        return director;
    }

    private void Say(string text)
    {
        // The text doubles as the conversation's title, which is what Start looks up. The three
        // frames afterwards let the director react before the test goes on.
        var entry = new DialogueEntry { Id = 1, Fields = [new(DialogueEntry.DialogueTextField, text, FieldType.Text)] };
        Dialogue.AddDatabase(new DialogueDatabase { Conversations = [new Conversation { Title = text, Entries = [entry] }] });
        Dialogue.Start(text, entryId: 1);
        Run(0.05);
    }
}
