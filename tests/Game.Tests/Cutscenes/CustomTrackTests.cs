/*
 * Plays small timelines in a test scene and checks what the custom tracks and director components
 * do to playback speed, to an animated object and to the director's state. Start builds the scene
 * from track markup, plays the director and steps once. A test then moves time on, by game.Wait or
 * by setting director.Time and calling Evaluate, and reads the result. The test owns the returned
 * game and disposes it.
 */
using Engine.Testing;
using Engine.Timelines;
using Game.Cutscenes.Motion;
using MyTimelineUtility.TimelineSpeedUtility;

namespace Game.Tests.Cutscenes;

public sealed class CustomTrackTests
{
    private const string Bobbing = "animatePosition='true' positionAxis='0 2 0' useConstantRotation='true' rotationSpace='World' "
        + "animateScale='true' uniformScale='false'";

    /// <summary>
    /// At time 1 a fade of 2 gives weight 0.5 and a fade of 4 gives 0.25. The single fades fit w
    /// times w times speed, plus 1 - w: 0.0625 times 2 plus 0.75 is 0.875. Two full clips average,
    /// (2 + 4) / 2 = 3. A tiny speed is raised to 0.0001, a negative one gives normal speed, and an
    /// ended clip still counts if it holds.
    /// </summary>
    [Theory]
    [InlineData("<item for='8' speed='2'/>", 2)]
    [InlineData("<item for='8' speed='2' fadeIn='2'/>", 1)]
    [InlineData("<item for='8' speed='2' fadeIn='4'/>", 0.875)]
    [InlineData("<item for='8' speed='0.5' fadeIn='2'/>", 0.625)]
    [InlineData("<item for='2' speed='2'/><item for='8' speed='4'/>", 3)]
    [InlineData("<item for='8' speed='0.00001'/>", 0.0001)]
    [InlineData("<item for='8' speed='-1'/>", 1)]
    [InlineData("<item for='0.5' speed='2' after='Hold'/>", 2)]
    [InlineData("<item for='0.5' speed='2'/>", 1)]
    public void Speed_clips_are_mixed_by_their_weights(string clips, double speed)
    {
        using var game = Start($"<TimelineSpeedTrack>{clips}</TimelineSpeedTrack>", out var director);
        director.Time = 1;
        director.Evaluate();
        Assert.Equal(speed, director.Run!.Root.Speed, 1e-6);
    }

    [Fact]
    public void Speed_is_reset_by_a_pause_and_once_after_the_last_clip_but_a_freeze_holds()
    {
        using var game = Start("<TimelineSpeedTrack><item for='2' speed='2'/></TimelineSpeedTrack>", out var director);
        var root = director.Run!.Root;
        game.Wait(0.5);
        // Speed is 0 before the pause, so the 1 read later must come from the pause. Half a second
        // at speed 2 has brought the time to about 1, where it stays.
        root.Speed = 0;
        root.Pause();
        game.Wait(1);
        Assert.Equal((1, 1), (root.Speed, Math.Round(director.Time, 1)));
        root.Play();
        // The last second of the clip takes half a second at speed 2. The 0.5 written after that
        // must survive, so the reset cannot run on every frame.
        game.Wait(1);
        Assert.Equal(1, root.Speed);
        root.Speed = 0.5;
        game.Wait(1);
        Assert.Equal(0.5, root.Speed);
    }

    /// <summary>
    /// Even an empty speed track keeps the 3 if it sits directly in the timeline; inside a group it
    /// does not count.
    /// </summary>
    [Theory]
    [InlineData("<TimelineSpeedTrack/>", 3)]
    [InlineData("<GroupTrack><TimelineSpeedTrack/></GroupTrack>", 1)]
    public void New_timeline_gets_normal_speed_unless_a_root_track_governs_it(string tracks, double speed)
    {
        using var game = Start(tracks, out var director);
        director.Owner.Add<SpeedResetOnTimelineChangeComponent>();
        director.Run!.Root.Speed = 3;
        game.Step(2);
        Assert.Equal(speed, director.Run.Root.Speed);
    }

    [Theory]
    [InlineData(false, false, "NoActiveClip")]
    [InlineData(true, false, "NoActiveClip")]
    [InlineData(true, true, "BehaviourPause")]
    public void Clip_owns_the_pose_by_its_own_time_and_gives_it_back(bool stopsAnimator, bool freezes, string reason)
    {
        using var game = Start(
            $"<AutoTransformAnimatorTimelineTrack of='Buoy'><item for='2' timeScale='0.25'>"
            + $"<template stopAnimatorAfterClip='{stopsAnimator}'/></item></AutoTransformAnimatorTimelineTrack>",
            out var director);
        var buoy = game.Find<AutoTransformAnimator>("Buoy");
        game.Wait(1);
        Assert.False(buoy.On);
        // One second at timeScale 0.25 is 0.25 s of the clip's own time; 22.5 degrees in that time
        // is 90 per second. The pose is read before the release, so the differences below compare
        // held with restored.
        var (position, scale, yaw) = (buoy.Placement.LocalPosition, buoy.Placement.LocalScale, buoy.Placement.Euler.Y);
        if (freezes)
        {
            director.Run!.Root.Pause();
        }
        else
        {
            director.Time = 3;
            director.Evaluate();
        }

        Assert.Equal(1f, position.Y - buoy.Placement.LocalPosition.Y, 0.001f);
        Assert.Equal(1.0577f, scale.X / buoy.Placement.LocalScale.X, 0.001f);
        Assert.Equal(22.5f, yaw - buoy.Placement.Euler.Y, 0.01f);
        // A freeze leaves the animator on even where the template asks to stop it, and the log
        // then says StopAnimatorAfterClip=False.
        Assert.Equal(freezes || !stopsAnimator, buoy.On);
        Assert.Contains(game.Log, line =>
            line.Text.StartsWith("[AutoTransformAnimatorTimeline]\nSession for 'Buoy'", StringComparison.Ordinal)
            && line.Text.Contains(
                $"Reason={reason} StopAnimatorAfterClip={stopsAnimator && !freezes} WasAnimatorEnabled=True", StringComparison.Ordinal));
    }

    [Fact]
    public void End_fix_stops_a_playing_director_at_its_end_but_not_a_paused_one()
    {
        // The signal pauses the director right at its end, so the fix meets a paused director at
        // full time. After Resume one step is enough to stop it.
        using var game =
            Start("<SignalTrack><EnhancedSignalEmitter at='8' call='Pause' tooltipNote='Wait here'/></SignalTrack>", out var director);
        director.Owner.Add<Game.Cutscenes.Tracks.PlayableDirectorEndModeFix>();
        game.Wait(9);
        Assert.Equal(PlayState.Paused, director.State);
        director.Resume();
        game.Step();
        Assert.Equal(PlayState.Stopped, director.State);
        Assert.Contains(game.Log, line =>
            line.Text == "[PlayableDirectorEndModeFix] 'Director' Reached end at time=8.000s / duration=8.000s. Forcing Stop().");
    }

    private static GameHarness Start(string tracks, out TimelineDirector director)
    {
        var game = GameHarness.StartScene(
            $"""
            <scene>
              <object name="Director"><TimelineDirector><asset length="8">{tracks}</asset></TimelineDirector></object>
              <object name="Buoy"><AutoTransformAnimator {Bobbing}/></object>
            </scene>
            """,
            new() { Assemblies = [typeof(AutoTransformAnimator).Assembly] });
        director = game.Find<TimelineDirector>("Director");
        director.Play();
        game.Step();
        return game;
    }
}
