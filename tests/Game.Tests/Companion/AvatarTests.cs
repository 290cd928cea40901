/*
 * Tests the companion's avatar from loading to speech and movement. The downloaded model replaces
 * the scene's character while it is filmed, and that character takes over again when the download
 * is absent, broken or no longer rendered. Speech drives three things at once, namely the body
 * clips, the mouth shapes and the ducking of the music, so the tests step the game and sample
 * clips, face shapes and bones as time passes. The last test runs the movement channels alone,
 * without a scene.
 */
using System.Text;
using Engine.Animation;
using Engine.Numerics;
using Engine.Objects;
using Engine.Rendering;
using Engine.Runtime;
using Engine.Sound;
using Game.Companion;
using Game.Companion.Avatar;
using Game.Companion.Wire;

namespace Game.Tests.Companion;

public sealed class AvatarTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test case, so no stage is shared and
    /// Dispose ends it.
    /// </summary>
    private readonly AvatarStage _stage = new();

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void The_download_stands_in_for_the_scenes_character_and_gives_her_back()
    {
        var avatar = _stage.Open(AvatarStage.HerModel);

        Assert.False(_stage.SceneCharacter.ActiveSelf);
        Assert.Equal(_stage.SceneCharacter.Placement.Position, _stage.Game.Find("AUMI_Model").Placement.Position);
        Assert.Same(avatar.Output, _stage.Game.Find<Camera>("AUMI_SceneViewCam").Target);
        // The face component belongs to the scene's character; the download must do without one.
        Assert.Null(avatar.Owner.InChildren<Face>());

        avatar.SetRendering(false);

        Assert.True(_stage.SceneCharacter.ActiveSelf);
        // Ending the rendering must remove the camera too, not only bring the character back.
        Assert.Empty(Cameras.All);
        Assert.Empty(_stage.Game.Errors);
    }

    [Fact]
    public void Without_a_download_the_scenes_character_speaks()
    {
        var avatar = _stage.Open(null);

        _stage.Host.StartRoutine(avatar.Speak("wave_hi", AvatarStage.Tone(1)));
        _stage.Game.Step(5);

        Assert.True(_stage.SceneCharacter is { ActiveSelf: true } character && character.Require<Face>().Talking);
        // Move scripts need the downloaded model; the scene's character can only talk.
        Assert.False(avatar.CanPlayMoves);
        Assert.Same(avatar.Output, Assert.Single(Cameras.All).Target);
    }

    /// <summary>
    /// The cases are nodes that are each other's children, a mesh index that does not exist, an
    /// accessor claiming two billion entries, a body that is not JSON, and 30,000 nodes. All must
    /// end in the fallback rather than in a hang or a crash.
    /// </summary>
    [Theory]
    [InlineData("""{"nodes":[{"children":[1]},{"children":[0]}]}""")]
    [InlineData("""{"nodes":[{"mesh":5}]}""")]
    [InlineData("""
        {"nodes":[{"mesh":0}],"meshes":[{"primitives":[{"attributes":{"POSITION":0}}]}],
         "accessors":[{"type":"VEC3","count":2000000000}]}
        """)]
    [InlineData("<html>")]
    [InlineData("many nodes")]
    public void A_hostile_model_leaves_her_voice_and_the_scenes_character(string description)
    {
        var json = description is "many nodes" ? $$"""{"nodes":[{{string.Join(',', Enumerable.Repeat("{}", 30_000))}}]}""" : description;
        byte[] body = Encoding.UTF8.GetBytes(json);
        // A binary glTF file has a 12-byte header and 8 bytes before its first chunk, so the total
        // is the body plus 20. The chunk's own length follows the total.
        byte[] sizes = [.. BitConverter.GetBytes(body.Length + 20), .. BitConverter.GetBytes(body.Length)];
        byte[] model = [.. "glTF\u0002\0\0\0"u8, .. sizes, .. "JSON"u8, .. body];

        var avatar = _stage.Open(model);
        _stage.Run(avatar.Speak("wave_hi", AvatarStage.Tone(0.5f)));
        _stage.Game.StepUntil(() => _stage.SceneCharacter.ActiveSelf, 9);

        Assert.Equal("[AumiChat] GLB load failed — scene fallback", _stage.Game.Errors[^1].Text);
        // One error tells of the failure itself and the last one announces the fallback; the
        // speech must add none.
        Assert.Equal(2, _stage.Game.Errors.Count);
    }

    [Fact]
    public void Destroyed_while_loading_or_speaking_she_leaves_nothing_behind()
    {
        // Goes up with each ducking and down with each release, so it returns to 0 only if they
        // balance.
        var ducks = 0;
        AumiGameBridge.DuckMusicProvider = () => ducks++;
        AumiGameBridge.UnduckMusicProvider = () => ducks--;
        var loading = _stage.Open(AvatarStage.HerModel, wait: false);
        loading.SetRendering(false);
        // Destroyed while the model is still loading; the second avatar then has to load as if
        // nothing had happened.
        Things.DestroyNow(loading.Owner);
        var speaking = _stage.Open(AvatarStage.HerModel);
        var voice = AvatarStage.Tone(5);
        var speech = _stage.Host.StartRoutine(speaking.Speak("dance", voice));
        // Kept from before the destruction, since the face cannot be found afterwards.
        var mesh = _stage.Face.Mesh!;
        _stage.Game.Step(5);
        Assert.Equal(1, ducks);

        Things.Destroy(speaking.Owner);
        _stage.Game.Wait(1);

        // The avatar owns the clip it was given to speak: clip and mesh are destroyed along with
        // it, and the speech routine ends instead of waiting out the five seconds.
        Assert.Equal((0, true, true, true), (ducks, speech.IsDone, voice.IsDestroyed, mesh.IsDestroyed));
        Assert.DoesNotContain(voice, Mixer.Playing);
        Assert.Empty(Cameras.All);
        Assert.Empty(_stage.Game.Errors);
    }

    /// <summary>
    /// The numbers are rounded seconds at which a clip begins. A voice of one second leaves no time
    /// for the second gesture, a long one is filled up with talking until it ends, and a dance is
    /// finished even after the voice. An unknown gesture without a voice gives two seconds of
    /// talking.
    /// </summary>
    [Theory]
    [InlineData("wave_hi nod_yes", 1f, "wave_hi 0, idle 2")]
    [InlineData("shrug", 6f, "shrug 0, talking 2, idle 6")]
    [InlineData("dance_short", 1f, "dance_short 0, idle 4")]
    [InlineData("juggle", 0f, "talking 0, idle 2")]
    public void Gestures_follow_the_voice(string gestures, float voiceSeconds, string expected)
    {
        var avatar = _stage.Open(AvatarStage.HerModel);
        var start = GameClock.RealNow;
        var clips = new List<(string Name, double At)>();

        _stage.Host.StartRoutine(avatar.Speak(gestures.Split(' '), voiceSeconds > 0 ? AvatarStage.Tone(voiceSeconds) : null));
        while (GameClock.RealNow < start + 7)
        {
            // Notes a clip only when it differs from the last one. The loop runs for seven
            // seconds, past the latest change expected at 6.
            if (clips is [] || clips[^1].Name != avatar.CurrentClip)
            {
                clips.Add((avatar.CurrentClip, Math.Round(GameClock.RealNow - start)));
            }

            _stage.Game.Step();
        }

        Assert.Equal(expected, string.Join(", ", clips.Select(clip => $"{clip.Name} {clip.At}")));
    }

    [Fact]
    public void The_camera_steps_back_for_a_dance_and_returns()
    {
        var avatar = _stage.Open(AvatarStage.HerModel);
        var camera = _stage.Game.Find("AUMI_SceneViewCam").Placement;

        avatar.Play("dance");
        _stage.Game.Wait(0.5);
        // The camera takes the exact place of a marker in the scene, and half a second must be
        // enough for it to get there.
        Assert.Equal(_stage.Game.Find("Dance_Camera").Placement.Position, camera.Position);

        avatar.Play("idle");
        _stage.Game.Wait(0.5);
        Assert.Equal(_stage.Game.Find("rivir_chat_camera").Placement.Position, camera.Position);
    }

    /// <summary>
    /// The pitch chooses the vowel: low gives O with a smaller jaw opening, the middle A and high
    /// E.
    /// </summary>
    [Theory]
    [InlineData(400, "O", 0.45f)]
    [InlineData(1500, "A", 0.7f)]
    [InlineData(4000, "E", 0.7f)]
    public void The_mouth_takes_the_vowel_and_closes_when_muted(float hertz, string vowel, float jaw)
    {
        var avatar = _stage.Open(AvatarStage.HerModel);
        avatar.PendingExpression = "angry";

        // The tone lasts six seconds and the waits take about five, so the mouth below closes
        // because of the muting and not because the sound has run out.
        _stage.Host.StartRoutine(avatar.Speak("laugh", AvatarStage.Tone(6, hertz)));
        _stage.Game.Wait(1);
        Assert.Equal(jaw, _stage.Face.GetShape("jawOpen"), 0.01f);
        Assert.Equal([vowel], "A E O".Split(' ').Where(shape => _stage.Face.GetShape(shape) > 0.5f));
        Assert.Equal(1f, _stage.Face.GetShape("browDownLeft"), 0.01f);
        // Lip movement runs in every frame, so it may not allocate any memory while she speaks.
        Assert.Equal(0, _stage.Game.AllocatedPerFrame(20));

        avatar.SetVoiceMuted(true);
        _stage.Game.Wait(4);
        Assert.Equal(0f, _stage.Face.GetShape("jawOpen"), 0.001f);
        // Muting also ends the angry expression: the brows are released and a slight smile takes
        // their place.
        Assert.Equal(0.35f, _stage.Face.GetShape("mouthSmileLeft"), 0.01f);
        Assert.Equal(0f, _stage.Face.GetShape("browDownLeft"), 0.01f);
    }

    [Fact]
    public void A_move_script_starts_from_her_standing_pose_and_lifts_both_hands_outwards()
    {
        var avatar = _stage.Open(AvatarStage.HerModel);
        var model = _stage.Game.Find("AUMI_Model").Placement;
        var arm = model.FindBelow("RightUpperArm")!;
        var standing = arm.LocalRotation;

        _stage.Host.StartRoutine(avatar.SpeakMoves(new() { Steps = [new() { D = 1, Names = ["arm_up"], Values = [70] }] }, null));
        _stage.Game.Step(3);
        // After three frames the arm may have turned by at most 8 degrees, so the script must ease
        // out of the present pose instead of jumping to another one.
        Assert.InRange(Rotations.Angle(standing, arm.LocalRotation), 0, 8);

        _stage.Game.Wait(1);
        // Hands lifted outwards are at least 1 apart; lifting them forwards or only one of them
        // would bring them closer.
        Assert.InRange(MathF.Abs(model.FindBelow("LeftHand")!.Position.X - model.FindBelow("RightHand")!.Position.X), 1f, 1.6f);
    }

    [Fact]
    public void Channels_ease_keep_their_targets_and_return_to_rest_by_themselves()
    {
        var channels = new MoveChannels();
        // The second step names two channels but gives one value and no duration, so lean has no
        // target of its own.
        AumiMoveStep[] steps = [new() { D = 1, Names = ["nod"], Values = [10] }, new() { Names = ["tilt", "lean"], Values = [4] }];
        channels.Play(new AumiMoves { Steps = steps });

        channels.Update(0.25f);
        // Eased, not linear: a quarter of the way gives 0.25² × (3 − 2 × 0.25) = 0.15625, and 10
        // times that is 1.5625 instead of 2.5.
        Assert.Equal(1.5625f, channels["nod"]);

        channels.Update(0.75f);
        channels.Update(0.15f);
        channels.Update(1.4f);
        // Nod keeps its 10 although the second step does not mention it, tilt has reached 4, and
        // lean stays at 0.
        Assert.Equal((10, 4, 0), (channels["nod"], channels["tilt"], channels["lean"]));

        channels.Update(0.2f);
        channels.Update(0.8f);
        // No call stops the channels: once the steps are over, another second of updates brings
        // them to rest.
        Assert.False(channels.Active);
    }
}
