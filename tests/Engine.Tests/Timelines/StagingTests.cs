/*
 * Checks what actors, sets and the camera show when a timeline stages them. Each test builds World
 * with a few tracks through Direct, plays to a chosen moment and compares positions, bone
 * directions or viewport coordinates. Because the first frame after Play shows the start time,
 * tests that need an exact moment run one extra frame. Marks such as Gate exist in both sets, so
 * where a name leads depends on the set that is showing.
 */
using Engine.Animation;
using Engine.Objects;
using Engine.Rendering;

namespace Engine.Tests.Timelines;

public sealed class StagingTests : TimelineTest
{
    /// <summary>
    /// Hero's visible figure is the child Shown, so bones and the face are looked up there, while
    /// position and heading are read from Hero.
    /// </summary>
    private const string World = """
        <object name="Camera"><Camera/></object>
        <object name="Sets">
          <object name="Yard"><object name="Gate" position="4 0 0"/><object name="Well"/></object>
          <object name="Hall" position="50 0 0"><object name="Gate" position="1 0 0"/></object>
        </object>
        <object name="Cast">
          <object name="Hero"><object name="Other" from="art/people/dez_light" active="false"/><object name="Shown" from="art/people/wren_light"/></object>
          <object name="Bea" from="art/people/bea_light"/>
          <object name="Van"><object name="Seat" position="0 1 0"/></object>
          <object name="Phone"/>
          <object name="Extra"/>
        </object>
        """;

    private const string Scene = """
        <SetTrack of="Sets" cast="Cast"><Set name="Yard"/><Set at="8" name="Hall"/></SetTrack>
        <ActorTrack of="Phone"><Put to="Hero/PropRight"/></ActorTrack>
        <ActorTrack of="Hero">
          <Put to="0 0 0" yaw="180"/> <Play clip="idle"/> <Mood is="Worry" for="6"/>
          <Go at="1" to="Gate" for="4" face="Bea" cheat="0"/> <Play at="5.5" clip="wave"/> <Talk at="5.5" for="1"/> <Look at="5" to="Bea"/>
          <Put at="8" to="Gate"/>
        </ActorTrack>
        <ActorTrack of="Bea"><Put to="Van/Seat"/> <Play clip="drive"/> <Go at="4" to="Gate 0 0 3" for="0.5"/></ActorTrack>
        <ActorTrack of="Van"><Put to="-9 0 3"/> <Go to="3 0 3" for="3"/></ActorTrack>
        <CameraTrack>
          <Shot from="0 2 -6" look="Gate" push="0.2" sway="1"/>
          <Shot at="3" on="Hero" size="Close" blend="1"/>
          <Shot at="6" on="Hero, Bea" angle="70"/>
        </CameraTrack>
        """;

    [Theory]
    [InlineData("idle", "root|M_Idle standing")]
    [InlineData("walk", "root|M_Walk normal")]
    [InlineData("sad", "M_Sad")]
    [InlineData("sit_sad", "M_Sit_Sad")]
    public void A_piece_of_a_name_plays_the_plainest_clip_that_has_it(string piece, string clip)
    {
        // Bea plays the full clip name and Hero only the piece, both from the clip's start, so
        // equal hand directions mean that both found the same clip. For "sad" that rules out
        // M_Sit_Sad, which has the piece as well.
        Direct(World, $"""
            <ActorTrack of="Hero"><Play clip="{piece}" from="0"/></ActorTrack>
            <ActorTrack of="Bea"><Play clip="{clip}" from="0"/></ActorTrack>
            """, "length='2'").Play();
        Run(0.5);
        Near(At("Bea").FindBelow("LeftHand")!.Forward, At("Shown").FindBelow("LeftHand")!.Forward);
    }

    [Fact]
    public void Actors_walk_ride_carry_and_leave_with_their_set()
    {
        var director = Direct(World, Scene, "length='10'");
        director.Play();
        Run(2 + (1.0 / 60));
        // The time is now 2. Hero has walked one of the four seconds to Gate at 4, so he is at 1.
        // The van covers 12 units in 3 seconds from -9 and stands at -1, with Bea one unit up in
        // its seat.
        Near(new(1, 0, 0), At("Hero").Position);
        Near(Vector3.UnitX, At("Hero").Forward);
        Near(new(-1, 1, 3), At("Bea").Position);
        Near(At("Shown").FindBelow("PropRight")!.Position, At("Phone").Position);
        Run(2.25);
        // At 4.25 Bea is halfway through her half second from the seat at (3, 1, 3) to the spot
        // three units beyond Gate, (4, 0, 3).
        Near(new(3.5f, 0.5f, 3), At("Bea").Position);

        Run(2);
        var face = At("Shown").Owner.Require<Face>();
        Near(Vector3.UnitZ, At("Hero").Forward);
        // At 6.25 the Worry of six seconds is over, while the talk from 5.5 to 6.5 still goes on.
        Assert.Equal((Mood.Neutral, true, At("Bea")), (face.Mood, face.Talking, face.LookAt));
        // Extra has no track and is hidden, though nothing switches it off by name.
        Assert.Equal("Yard Hero Bea Van Phone", Shown());
        Assert.All(["Shown", "Bea"], person => Assert.InRange(Seen(person).X, 0.1f, 0.9f));

        Run(2);
        // The set changed at 8, so the same mark Gate now means the one in Hall, at 50 + 1. Hero
        // alone is put there, and the rest of the cast is hidden.
        Near(new(51, 0, 0), At("Hero").Position);
        Assert.Equal("Hall Hero", Shown());
        Assert.Empty(Log);

        // By now every clip has met its bones.
        director.Time = 0;
        Run(0.1);
        // The 7.5 seconds end at about 7.6, before the change of set at 8, so that change is not
        // part of the measurement.
        Assert.Equal(0, AllocatedIn(7.5));
    }

    [Theory]
    [InlineData(1.1)]
    [InlineData(4.2)]
    [InlineData(6.2)]
    [InlineData(7.6)]
    public void Starting_in_the_middle_shows_what_playing_up_to_there_shows(double time)
    {
        var director = Direct(World, Scene, "length='10'");
        director.Play();
        Run(time + (1.0 / 60));
        var played = Pose();
        // Moving on by five seconds takes everybody away from the recorded pose, so the second
        // Play has to restore it rather than find it still there.
        Run(5);
        director.Play(director.Asset!, time);
        Run(1.0 / 60);
        Assert.All(played.Zip(Pose()), pair => Near(pair.First, pair.Second, 0.02f));

        static Vector3[] Pose() =>
        [
            At("Shown").FindBelow("RightHand")!.Position,
            At("Shown").FindBelow("LeftFoot")!.Position,
            At("Bea").Position,
            At("Day(Clone)/Camera").Forward,
        ];
    }

    [Fact]
    public void Who_is_told_to_stand_and_to_go_at_once_walks_there_with_feet_on_the_ground()
    {
        Direct(World, "<ActorTrack of='Hero'><Put to='0 0 0'/> <Play clip='idle'/> <Go to='Gate' for='3'/></ActorTrack>", "length='4'").Play();
        Run(1);
        var (left, right) = (At("Shown").FindBelow("LeftToes")!, At("Shown").FindBelow("RightToes")!);
        var apart = 0f;
        for (var frame = 0; frame < 60; frame++)
        {
            Run(1.0 / 60);
            // Hero walks along X, so the distance between the toes on that axis is the length of
            // his stride. A single frame could catch the feet passing each other, hence the
            // largest value over a second.
            apart = MathF.Max(apart, MathF.Abs(left.Position.X - right.Position.X));
        }

        Assert.InRange(apart, 0.4f, 1f);
    }

    [Theory]
    [InlineData("", 0f, 0.05f)]
    [InlineData("fade='0'", 0.1f, 2f)]
    public void A_jump_to_a_play_that_fades_in_takes_people_on_from_where_they_are(string fade, float least, float most)
    {
        var director = Direct(World, $"""
            <ActorTrack of="Bea"><Play clip="idle"/> <Play clip="isTalking" for="1"/> <Play at="3" clip="M_Sit_Idle" {fade}/></ActorTrack>
            """, "length='6'");
        var hand = At("Bea").FindBelow("RightHand")!;
        director.Play();
        Run(0.7);
        var before = hand.Position;
        director.Time = 3;
        Run(1.0 / 60);
        // One frame after the jump a fading clip has hardly any weight, so the hand stays within
        // 0.05 of where it was. With no fade the sitting pose is there at once and the hand leaps.
        Assert.InRange(Vector3.Distance(before, hand.Position), least, most);
    }

    [Fact]
    public void Held_end_keeps_people_moving_and_a_freeze_does_not()
    {
        var director = Direct(World, "<ActorTrack of='Bea'><Play clip='isTalking'/></ActorTrack>", "length='1'");
        var hand = At("Bea").FindBelow("RightHand")!;
        director.Play();
        Run(2);
        var held = hand.Position;
        Run(0.7);
        // The timeline ended at 1, yet the clip plays on while the end is held; only the pause of
        // the run's root stops it.
        Assert.NotEqual(held, hand.Position);
        director.Run!.Root.Pause();
        held = hand.Position;
        Run(0.7);
        Assert.Equal(held, hand.Position);
    }

    [Theory]
    [InlineData(2)]
    [InlineData(-2)]
    public void Close_shot_sees_the_face_of_somebody_who_talks_to_a_person_beside_them(int x)
    {
        var director = Direct(World, $"""
            <ActorTrack of="Hero"><Put to="0 0 0" face="Bea"/></ActorTrack>
            <ActorTrack of="Bea"><Put to="{x} 0 0"/></ActorTrack>
            <CameraTrack><Shot on="Hero" size="Close"/></CameraTrack>
            """, "length='1'");
        director.Play();
        Run(0.5);
        // A value of -1 would be a camera looking straight into the face. This range allows
        // roughly 18 to 32 degrees off that line, whichever side Bea stands on.
        Assert.InRange(Vector3.Dot(At("Hero").Forward, Finder.First<Camera>()!.Placement.Forward), -0.95f, -0.85f);
        Assert.Equal(0.5f, Seen("Shown").X, 0.03f);
    }

    [Theory]
    [InlineData("Well", 1)]
    [InlineData("Yard/Well", 0)]
    public void Mark_of_another_set_is_found_only_by_its_path(string mark, int problems)
    {
        var director =
            Direct(World, $"<SetTrack of='Sets'><Set name='Hall'/></SetTrack><ActorTrack of='Van'><Put to='{mark}'/></ActorTrack>");
        // Hall has no Well, so the bare name fails although Yard has one; the path names the set
        // and is found even while Hall is showing.
        Assert.Equal(problems, director.Check(director.Asset!).Count);
    }

    private static Vector3 Seen(string person) => Finder.First<Camera>()!.WorldToViewport(At(person).FindBelow("Head")!.Position);

    /// <summary>
    /// Gives the names of the active direct children, sets before cast, in the order of World, so
    /// expected strings must keep that order.
    /// </summary>
    private static string Shown() =>
        string.Join(' ', At("Sets").Children.Concat(At("Cast").Children).Where(item => item.Owner.ActiveSelf).Select(item => item.Name));
}
