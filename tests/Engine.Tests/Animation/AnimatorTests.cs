/*
 * Checks the animation of two people in a running game: the Animator with its states, fades and
 * driven poses, the ClipPlayer with its wrap modes, and the Face. The tests give an order, let
 * game time pass with Step or Wait, and then read bones, face shapes or events. Wren has the named
 * states and serves most Animator tests, while Rico's animator starts without a state, which
 * leaves him to the clip player and the face. Poses are mostly compared by the height or position
 * of the hips.
 */
using Engine.Animation;
using Engine.Numerics;
using Engine.Objects;
using Engine.Rendering;
using Engine.Runtime;
using Engine.Testing;
using Engine.Tests.Rendering;
using static Engine.Tests.Rendering.World;

namespace Engine.Tests.Animation;

public sealed class AnimatorTests : IDisposable
{
    /// <summary>
    /// "Jab" plays at double speed and leads on to "combat_Idle", whereas "Die" names no next state
    /// and so can finish.
    /// </summary>
    private readonly GameHarness _game = Start($"""
        <object name="Wren" from="art/people/wren">
          <Animator state="{Idle}"><AnimatorState name="Die" clip="death"/><AnimatorState name="Jab" clip="punch" speed="2" next="combat_Idle"/></Animator>
        </object>
        <object name="Rico" from="art/people/rico" position="2 0 0"><Animator state=""/></object>
        """);

    private Animator Animator => _game.Find<Animator>("Wren");

    private float HipHeight => _game.At("Wren", "Hips").LocalPosition.Y;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_fade_passes_evenly_between_the_poses_and_an_interrupted_one_does_not_jump()
    {
        var standing = HipHeight;
        Animator.Play("M_Sit_Idle");
        _game.Step();
        var sitting = HipHeight;
        Assert.True(standing - sitting > 0.3f);

        Animator.FadeTo(Idle, 1f);
        _game.Wait(0.5);
        Assert.Equal((standing + sitting) / 2f, HipHeight, 0.01f);

        // Starts from the halfway pose of the broken fade. One frame has already moved on from
        // there, so the tolerance is a little wider than above.
        Animator.FadeTo("M_Sit_Talk", 1f);
        _game.Step();
        Assert.Equal((standing + sitting) / 2f, HipHeight, 0.015f);
        _game.Wait(1);
        Assert.Equal(sitting, HipHeight, 0.01f);
    }

    [Fact]
    public void An_unknown_state_warns_and_a_loop_that_plays_goes_on()
    {
        _game.Wait(1);
        Animator.FadeTo("M_Idle standing", 0.1f);
        Animator.FadeTo(Idle, 0.1f);

        // The time is still above one second, so neither the unknown state nor the second call for
        // the loop that is playing has restarted it.
        Assert.True(Animator is { Current: Idle, Time: > 1f });
        Assert.Equal("The animator of \"Wren\" has no state \"M_Idle standing\".",
            Assert.Single(_game.Log, line => line.Kind == LogKind.Warning).Text);
    }

    [Fact]
    public void Triggers_flags_and_gestures_lead_where_they_should()
    {
        Animator.SetFlag("crossHands", true);
        Animator.PlayOnce("M_Nod");
        _game.Wait(1.6);
        // After the nod the flag's state returns and not the idle one, because the flag is still
        // set.
        Assert.Equal("crossHands", Animator.Current);

        Animator.SetFlag("crossHands", false);
        Assert.Equal(Idle, Animator.Current);

        Animator.SetTrigger("Die");
        _game.Wait(4);
        Assert.True(Animator.HasFinished && HipHeight < 0.3f);
    }

    [Fact]
    public void Clip_events_come_once_on_game_time_and_in_order_even_within_one_frame()
    {
        var fighter = _game.Find("Wren").Add<Fighter>();
        Animator.FadeTo("Jab", 0.1f);
        GameClock.Scale = 0f;
        _game.Wait(1);
        Assert.Empty(fighter.Heard);

        // Each frame now brings forty times its usual game time, doubled again by the state's
        // speed, so both events can fall into one frame and must still come in order.
        GameClock.Scale = 40f;
        _game.Step(5);
        Assert.Equal(["hit", "complete"], fighter.Heard);
        Assert.Equal("combat_Idle", Animator.Current);
    }

    [Fact]
    public void A_driven_pose_blends_with_the_state_holds_until_released_and_raises_events_as_it_moves()
    {
        var (standing, fighter) = (HipHeight, _game.Find("Wren").Add<Fighter>());
        var (sit, punch) = (Animator.FindClip("M_Sit_Idle")!, Animator.FindClip("punch")!);
        // A driven pose shows at once: the height is read without a step in between.
        Animator.Pose([new ClipSample(sit, 0f, 1f)]);
        var sitting = HipHeight;

        // Three whole lengths of the sitting loop lead back to its start, and the weight of 0.5
        // leaves the other half to the standing state. Nothing poses her again during the three
        // frames, so the pose has to hold by itself.
        Animator.Pose([new ClipSample(sit, sit.Length * 3f, 0.5f)]);
        _game.Step(3);
        Assert.Equal((standing + sitting) / 2f, HipHeight, 0.01f);

        // The time stands still at 0.5 and then goes back to 0.1, and the whole run may give only
        // one hit.
        foreach (var time in new[] { 0.3f, 0.5f, 0.5f, 0.1f })
        {
            Animator.Pose([new ClipSample(punch, time, 1f)]);
        }

        Assert.Equal(["hit"], fighter.Heard);
        Animator.ReleasePose();
        Assert.Equal(standing, HipHeight, 0.01f);
    }

    /// <summary>
    /// The rows fit a clip of 1.5 seconds that is read after 2. Once and Hold stand at the end,
    /// 1.5, and differ only in whether they still count as playing. Loop is at 2 - 1.5 = 0.5, and
    /// BackAndForth is on its way back at 3 - 2 = 1.
    /// </summary>
    [Theory]
    [InlineData(ClipWrap.Once, false, 1.5f)]
    [InlineData(ClipWrap.Hold, true, 1.5f)]
    [InlineData(ClipWrap.Loop, true, 0.5f)]
    [InlineData(ClipWrap.BackAndForth, true, 1f)]
    public void A_clip_player_wraps_each_clip_as_told(ClipWrap wrap, bool playsOn, float shownTime)
    {
        var player = _game.Find("Rico").Add<ClipPlayer>();
        var fall = player["Fall"]!;
        fall.Wrap = wrap;
        player.Play("Fall");
        _game.Wait(2);

        // Wren is posed at the expected time of the same clip, so her hips give the position that
        // Rico's should have.
        Animator.Pose([new ClipSample(fall.Clip, shownTime, 1f)]);
        Assert.Equal(playsOn, player.IsPlaying);
        AssertNear(_game.At("Wren", "Hips").LocalPosition, _game.At("Rico", "Hips").LocalPosition);
    }

    [Fact]
    public void A_clip_that_another_replaces_before_it_is_seen_does_not_play_on_unseen()
    {
        var player = _game.Find("Rico").Add<ClipPlayer>();
        player.FadeTo("M_Nod", 0.2f);

        player.FadeTo(Idle, 0.2f);

        Assert.False(player["M_Nod"]!.IsPlaying);
    }

    /// <summary>
    /// Twenty steps of 0.125 make 2.5 seconds of a clip one second long. Loop therefore hears two
    /// full rounds and then "start hit". Backwards, it comes down from the end and meets "hit"
    /// first. At a turn of BackAndForth the event sounds once. The wrap of the playback decides,
    /// whatever the clip says about looping.
    /// </summary>
    [Theory]
    [InlineData(ClipWrap.Once, true, 1f, "start hit end")]
    [InlineData(ClipWrap.Hold, true, 1f, "start hit end")]
    [InlineData(ClipWrap.Loop, false, 1f, "start hit end start hit end start hit")]
    [InlineData(ClipWrap.Loop, true, -1f, "hit start end hit start end")]
    [InlineData(ClipWrap.BackAndForth, false, 1f, "start hit end hit start hit")]
    public void A_clip_player_raises_an_event_whenever_the_shown_time_passes_it(ClipWrap wrap, bool clipLoops, float speed, string heard)
    {
        var clip = new AnimationClip([new ClipTrack("Hips", TrackKind.Scale, [0f, 1f], [Vector4.One, Vector4.One])])
        {
            Loops = clipLoops,
            Events = [new(0f, "start"), new(0.25f, "hit"), new(1f, "end")],
        };
        var playback = new ClipPlayback(clip) { Wrap = wrap, Speed = speed };
        var events = new List<string>();

        for (var step = 0; step < 20; step++)
        {
            // A step of no length must not raise an event a second time.
            playback.Advance(0f, events);
            playback.Advance(0.125f, events);
        }

        Assert.Equal(heard, string.Join(' ', events));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void A_bone_that_takes_anothers_place_is_animated_and_can_be_skinned_to(int framesWithout)
    {
        var old = _game.At("Wren", "Head");
        var skin = _game.Find<SkinnedRenderer>("Wren/Person/FaceMesh");
        Things.Destroy(old.Owner);
        // With 0 no frame runs between the order to destroy the old head and the arrival of the
        // new one; with 3 the animator has to go on without a head first.
        _game.Step(framesWithout);
        var head = new SceneObject("Head").Placement;
        head.SetParent(old.Parent);

        Animator.Play("M_Nod");
        // The new head starts without rotation, so any other value shows that the nod moves it.
        _game.StepUntil(() => old.IsDestroyed && head.LocalRotation != Quaternion.Identity, 1);

        skin.Rebind(_game.Find("Wren").Placement);
        Assert.Contains(head, skin.Bones);
    }

    [Fact]
    public void A_face_blinks_talks_for_as_long_as_asked_and_takes_the_beard_along()
    {
        var (skin, beard) = (_game.Find<SkinnedRenderer>("Rico/Person/FaceMesh"), _game.Find<SkinnedRenderer>("Rico/Person/HairMesh"));
        var face = _game.Find<Face>("Rico");
        _game.StepUntil(() => skin.GetShape("eyeBlinkLeft") > 0.95f, 6);
        _game.StepUntil(() => skin.GetShape("eyeBlinkLeft") == 0f, 0.3);

        face.Talk(3f);
        face.Mood = Mood.Smile;
        _game.StepUntil(() => skin.GetShape("A") > 0.3f && beard.GetShape("A") == skin.GetShape("A"), 3);
        // Longer than the three seconds of talk, so the mouth shapes are back at zero while the
        // smile, which has no end, stays.
        _game.Wait(3.5);
        Assert.Equal((0f, 0f, 0f, 0.85f), (skin.GetShape("A"), skin.GetShape("E"), skin.GetShape("O"), skin.GetShape("mouthSmileLeft")));
    }

    [Fact]
    public void A_head_that_no_clip_moves_turns_as_far_as_a_neck_can_and_comes_back()
    {
        var (face, head) = (_game.Find<Face>("Rico"), _game.At("Rico", "Head"));
        face.LookAt = _game.Find("Wren").Placement;
        face.LookStrength = 1f;
        _game.Wait(3);
        // Wren is at a right angle to Rico, at -90 degrees, but the neck stops at 60, which leaves
        // 30 for the eyes.
        Assert.Equal(-60f, Maths.DeltaAngle(0f, head.Euler.Y), 0.1f);

        // She stands to his left, and the eyes go the rest of the way.
        var skin = _game.Find<SkinnedRenderer>("Rico/Person/FaceMesh");
        Assert.All(["eyeLookOutLeft", "eyeLookInRight"], shape => Assert.InRange(skin.GetShape(shape), 0.8f, 1f));
        Assert.All(["eyeLookInLeft", "eyeLookOutRight"], shape => Assert.Equal(0f, skin.GetShape(shape)));

        face.LookAt = null;
        _game.Wait(3);
        AssertNear(Vector3.UnitZ, head.Forward);
        Assert.Equal(0f, skin.GetShape("eyeLookOutLeft"));
    }

    /// <summary>
    /// Listens on the animated object. No test calls its two methods; the events of the punch clip
    /// do.
    /// </summary>
    private sealed class Fighter : Component
    {
        public List<string> Heard { get; } = [];

        public void OnAttackHit() => Heard.Add("hit");

        public void OnAttackComplete() => Heard.Add("complete");
    }
}
