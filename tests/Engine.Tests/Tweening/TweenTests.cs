/*
 * Checks tweens, chains and timed calls by running frames and comparing a box's placement with the
 * expected curve. Callbacks made by Hear write into one list, so the order of loops, completions
 * and calls can be checked as well as their number. Tests that do not name an ease rely on the
 * default one, which has covered three quarters of the way at half time.
 */
using Engine.Numerics;
using Engine.Objects;
using Engine.Runtime;
using Engine.Tweening;

namespace Engine.Tests.Tweening;

public sealed class TweenTests : MotionTest
{
    private readonly Placement _box;
    private readonly List<string> _heard = [];

    /// <summary>
    /// The box has to be made here and not in a field initializer, which would run before the base
    /// class has begun the session.
    /// </summary>
    public TweenTests() => _box = new SceneObject("Box").Placement;

    /// <summary>
    /// The Back eases leave the range from 0 to 1 on purpose: OutBack reaches 1.1 before it
    /// settles, and InOutBack first dips below 0.
    /// </summary>
    [Theory]
    [InlineData(Ease.InSine, 0.5f, 0.2929f)]
    [InlineData(Ease.InOutSine, 0.25f, 0.1464f)]
    [InlineData(Ease.OutQuad, 0.5f, 0.75f)]
    [InlineData(Ease.InOutQuad, 0.75f, 0.875f)]
    [InlineData(Ease.OutCubic, 0.5f, 0.875f)]
    [InlineData(Ease.OutBack, 0.58f, 1.1f)]
    [InlineData(Ease.InOutBack, 0.25f, -0.0997f)]
    [InlineData(Ease.OutBounce, 0.5f, 0.7656f)]
    [InlineData(Ease.InBounce, 0.1f, 0.0119f)]
    public void Eases_have_their_known_shapes(Ease ease, float t, float expected) => Assert.Equal(expected, ease.At(t), 0.001f);

    [Theory]
    [InlineData(Loop.Restart, 2.5f, 10f)]
    [InlineData(Loop.BackAndForth, 7.5f, 0f)]
    [InlineData(Loop.Incremental, 12.5f, 20f)]
    public void Loops_repeat_after_one_delay(Loop kind, float inSecondLoop, float atEnd)
    {
        var tween = _box.TweenLocalX(10, 1).Ease(Ease.Linear).Delay(0.5f).Loops(2, kind).OnLoop(Hear("loop")).OnComplete(Hear("done"));
        Run(1.75);
        // After the delay 1.25 seconds remain, a quarter into the second loop: 2.5 from the start,
        // 7.5 on the way back, or 10 + 2.5 when loops add up.
        Assert.Equal(inSecondLoop, _box.LocalPosition.X, 0.01f);
        // The share is 1.25 of 2 seconds, so the delay is not counted.
        Assert.Equal(0.625f, tween.ElapsedShare, 0.001f);
        Run(0.75);
        Assert.Equal(atEnd, _box.LocalPosition.X);
        // The end of the last loop counts as a loop too and is reported before completion.
        Assert.Equal(["loop", "loop", "done"], _heard);
        Assert.False(tween.IsAlive);
    }

    [Fact]
    public void Two_tweens_on_one_property_both_complete_and_the_later_one_shows()
    {
        _box.TweenScale(0, 1).OnComplete(Hear("first"));
        _box.TweenScale(3, 1).OnComplete(Hear("second"));
        Run(1);
        Assert.Equal(new Vector3(3), _box.LocalScale);
        Assert.Equal(["first", "second"], _heard);
    }

    [Fact]
    public void Killed_and_orphaned_tweens_never_complete()
    {
        var (doomed, companion) = (new SceneObject("Doomed"), new SceneObject("Companion"));
        _box.TweenScale(2, 1).OnComplete(Hear("by target"));
        doomed.Placement.TweenScale(2, 1).OnComplete(Hear("destroyed"));
        Tweens.After(1, Hear("by id")).Id("Call");
        Tweens.After(1, Hear("companion")).LiveWith(companion);
        Run(0.5);
        // Kill returns how many tweens it ended. The tween on the doomed object has another target
        // and is left for Destroy to end.
        Assert.Equal(1, Tweens.Kill(_box));
        Assert.Equal(1, Tweens.Kill("Call"));
        Things.Destroy(doomed);
        Things.Destroy(companion);
        Run(1);
        Assert.Empty(_heard.Concat(Log));
        // Killing leaves the scale where it was: three quarters of the way from 1 to 2, not reset
        // and not finished.
        Assert.Equal(1.75f, _box.LocalScale.X, 0.01f);
    }

    [Fact]
    public void Only_real_time_tweens_move_while_the_game_stands()
    {
        GameClock.Scale = 0;
        Tweens.After(0.2f, Hear("game"));
        Tweens.After(0.2f, Hear("real"), ClockKind.Real);
        Run(1);
        Assert.Equal(["real"], _heard);
    }

    [Fact]
    public void Chain_starts_each_part_where_the_last_left_off_even_within_one_long_frame()
    {
        // One round lasts 3 seconds: a move, a gap and a move of one second each. The scaling runs
        // beside the first move and adds nothing.
        Tweens.Chain().Call(Hear("start"))
            .Then(_box.TweenLocalX(4, 1)).Beside(_box.TweenScale(2, 0.5f).OnComplete(Hear("scaled")))
            .Gap(1).Call(Hear("rested")).Then(_box.TweenLocalX(8, 1).Ease(Ease.Linear))
            .Clock(ClockKind.Real).Loops(2).OnComplete(Hear("done"));
        FrameLoop.RunFrame(2.5, draw: false);
        // At 2.5 the second move is halfway from 4 to 8, so it started from the end of the first
        // although both fell into the same frame.
        Assert.Equal(6f, _box.LocalPosition.X, 0.01f);
        Run(0.5 + (1.0 / 60));
        // The second round has just begun, and the box is back near 0 instead of going on from 8.
        Assert.InRange(_box.LocalPosition.X, 0f, 0.2f);
        Run(3);
        Assert.Equal(["start", "scaled", "rested", "start", "scaled", "rested", "done"], _heard);
    }

    [Fact]
    public async Task A_killed_chain_takes_its_parts_along_and_releases_whoever_waits_for_them()
    {
        Tween[] parts = [_box.TweenLocalX(1, 1), _box.TweenLocalX(2, 1), _box.TweenLocalX(3, 1)];
        var chain = Tweens.Chain().Then(parts[0]).Then(parts[1]).Then(Tweens.Chain().Then(parts[2]));
        var ends = Task.WhenAll(parts.Select(part => part.EndAsync()));
        Run(1.5);

        chain.Kill();

        Assert.DoesNotContain(parts, part => part.IsAlive);
        Assert.True(ends.IsCompleted);
        // After 1.5 seconds the first part has ended by itself and reports true. The second was
        // under way and the third, in a nested chain, had not begun, so both report false, and no
        // frame is needed for the waiters to be released.
        Assert.Equal("True False False", string.Join(' ', await ends));
    }

    [Fact]
    public void Kept_path_tween_rides_evenly_faces_ahead_and_can_be_sent_back()
    {
        // Keep lets the tween outlive its completion, without which it could not be sent back
        // below.
        var ride = _box.TweenPath([new(1, 0, 0), new(10, 0, 0)], 2, lookAhead: 0.01f).Ease(Ease.Linear).Keep().OnComplete(Hear("there"));
        ride.TimeScale = 0.5f;
        Run(2);
        Near(new(5, 0, 0), _box.Position, 0.05f);
        Run(2.1);
        Near(Vector3.UnitX, _box.Forward);
        // 1.6 of 2 seconds is 80 percent of the ten units, so the box goes to 8 and waits there
        // until Play. The remaining 0.4 take 0.8 seconds at half speed, so it arrives a second
        // time.
        ride.GoTo(1.6f);
        Run(1);
        Near(new(8, 0, 0), _box.Position, 0.05f);
        ride.Play();
        Run(1);
        Assert.Equal(["there", "there"], _heard);
    }

    [Theory]
    [InlineData(RotateMode.ShortestWay, 350, 355)]
    [InlineData(RotateMode.Beyond360, 350, 175)]
    [InlineData(RotateMode.AddAboutLocalAxes, 540, 270)]
    public void Rotation_takes_the_way_it_is_told(RotateMode mode, float yaw, float halfway)
    {
        _box.TweenRotation(new(0, yaw, 0), 1, mode).Ease(Ease.Linear);
        Run(0.5);
        // The shortest way to 350 goes back by 10, so halfway is -5, which equals 355. DeltaAngle
        // makes the two count as the same.
        Assert.Equal(0f, Maths.DeltaAngle(halfway, _box.Euler.Y), 0.1f);
    }

    [Fact]
    public void Punch_shake_and_jump_leave_their_line_and_come_back_without_allocating()
    {
        var (shaken, jumper) = (new SceneObject("Shaken").Placement, new SceneObject("Jumper").Placement);
        var (largest, furthest, highest) = (0f, 0f, 0f);
        _box.PunchScale(new(0.5f), 1).OnUpdate(() => largest = Math.Max(largest, _box.LocalScale.X));
        shaken.ShakePosition(new(1, 1, 0), 1).OnUpdate(() => furthest = Math.Max(furthest, shaken.Position.Length()));
        jumper.TweenJump(new(4, 0, 0), 2, 1, 1).OnUpdate(() => highest = Math.Max(highest, jumper.Position.Y));
        // The first frames run outside the measurement, which covers the middle of the motion, and
        // the last 0.2 seconds complete it.
        Run(0.2);
        Assert.Equal(0, AllocatedIn(0.6));
        Run(0.2);
        Assert.Equal((Vector3.One, Vector3.Zero, new Vector3(4, 0, 0)), (_box.LocalScale, shaken.Position, jumper.Position));
        Assert.InRange(largest, 1.35f, 1.5f);
        Assert.InRange(furthest, 0.5f, 1f);
        Assert.Equal(2f, highest, 0.01f);
    }

    [Fact]
    public void Typed_text_keeps_tags_emoji_and_line_breaks_whole()
    {
        // Each step shows one more visible character and closes the tags still open. The emoji
        // with its skin tone and the two characters of \\n each count as one, and the lone < is
        // text because no tag follows.
        Tweens.TypeOut(_heard.Add, "<color=red>a<b>👍🏽</b></color><2\\n", 1);
        Run(1);
        Assert.Equal(
            [
                "", "<color=red>a</color>", "<color=red>a<b>👍🏽</b></color>", "<color=red>a<b>👍🏽</b></color><", "<color=red>a<b>👍🏽</b></color><2",
                "<color=red>a<b>👍🏽</b></color><2\\n",
            ],
            _heard);
    }

    private Action Hear(string what) => () => _heard.Add(what);
}
