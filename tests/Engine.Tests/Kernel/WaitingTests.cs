/*
 * Checks in which frame routines and frame-based tasks go on, and what stops them. Iterators are
 * started on a shared host component, Step moves the game forward frame by frame, and the outcome
 * is read from a frame number, from the trace that Note writes, from a task's state or from the
 * log. The expected frames rest on 60 steps to a real second. Trace, Log and Step come from the
 * base class.
 */
using System.Collections;
using Engine.Objects;
using Engine.Runtime;

namespace Engine.Tests.Kernel;

public sealed class WaitingTests : KernelTest
{
    private readonly Component _host;

    public WaitingTests() => _host = new SceneObject("Host").Add<RoutineHost>();

    /// <summary>
    /// Kind of wait, clock scale, and the frame in which the wait must end. A game second takes 60
    /// frames at scale 1 and 30 at scale 2; -1 stands for a wait that does not end within the steps
    /// taken.
    /// </summary>
    public static TheoryData<string, float, int> Waits => new()
    {
        { "next frame", 0f, 1 },
        { "game second", 1f, 60 },
        { "game second", 2f, 30 },
        { "game second", 0f, -1 },
        { "game second", float.NaN, -1 },
        { "real second", 0f, 60 },
        { "task", 0f, 30 },
        { "two frame ends", 1f, 2 },
    };

    [Theory]
    [MemberData(nameof(Waits))]
    public void A_routine_goes_on_in_the_frame_in_which_its_wait_ends(string wait, float scale, int frame)
    {
        GameClock.Scale = scale;
        long ended = -1;
        // An array's enumerator is itself an IEnumerator, so a list of steps can run as a routine.
        // "next frame" has no arm of its own and falls to the single null.
        object?[] steps = wait switch
        {
            "game second" => [Wait.Seconds(1)],
            "real second" => [Wait.RealSeconds(1)],
            "task" => [Frames.Delay(0.5, ClockKind.Real)],
            "two frame ends" => [Wait.FrameEnd, Wait.FrameEnd],
            _ => [null],
        };

        IEnumerator Outer()
        {
            yield return _host.StartRoutine(steps.GetEnumerator());
            ended = GameClock.FrameNumber;
        }

        _host.StartRoutine(Outer());
        Step(200);
        Assert.Equal(frame, ended);
    }

    [Fact]
    public void Stopping_a_routine_stops_the_one_it_waits_in_but_not_one_it_only_started()
    {
        IEnumerator Outer()
        {
            _host.StartRoutine(Note("beside"));
            yield return _host.StartRoutine(Note("inside"));
            Trace.Add("outer");
        }

        // Nothing has stepped yet, so "beside" can appear only because StartRoutine runs Outer up
        // to its first yield at once.
        _host.StopRoutine(_host.StartRoutine(Outer()));
        Step(2);
        Assert.Equal("beside", TakeTrace());
    }

    [Theory]
    [InlineData(true, "")]
    [InlineData(false, "outer")]
    public void A_routine_goes_on_after_the_one_it_waits_in_was_stopped_but_not_when_both_end_together(bool together, string trace)
    {
        var inner = _host.StartRoutine(Note("inner"));
        IEnumerator Outer()
        {
            yield return inner;
            Trace.Add("outer");
        }

        // Under the host's placement the child goes inactive with its parent, so Outer ends too.
        // Without a parent it stays active and goes on once inner is stopped.
        new SceneObject("Child", together ? _host.Placement : null).Add<RoutineHost>().StartRoutine(Outer());
        _host.Owner.SetActive(false);
        Step(2);

        Assert.Equal(trace, TakeTrace());
    }

    [Fact]
    public void Routines_end_with_their_object_not_with_the_component_and_delayed_calls_outlast_both()
    {
        _host.StartRoutine(Note("component off"));
        _host.On = false;
        Step();

        _host.StartRoutine(Note("object off"));
        // The delay is shorter than one frame, so a single Step is enough for the call to come.
        _host.CallAfter(0.01, () => Trace.Add("called"));
        _host.Owner.SetActive(false);
        _host.StartRoutine(Note("refused"));
        Step();

        Assert.Equal("component off called", TakeTrace());
        Assert.StartsWith("Warning", Assert.Single(Log), StringComparison.Ordinal);
    }

    [Fact]
    public void A_time_limit_runs_on_real_frames_and_leaves_the_work_running()
    {
        GameClock.Scale = 0;
        var work = Frames.Delay(2, ClockKind.Real);
        var limited = work.Within(1);

        // 59 frames fall just short of the limit of one second; the next one reaches it. Sixty
        // more make 120, the two seconds the work itself needs.
        Step(59);
        Assert.False(limited.IsCompleted);
        Step();
        Assert.IsType<TimeoutException>(limited.Exception?.InnerException);
        Step(60);
        Assert.True(work.IsCompletedSuccessfully);
    }

    [Fact]
    public void Work_from_a_worker_comes_back_on_the_main_thread_and_a_forgotten_failure_is_logged()
    {
        var onMainThread = false;
        async Task WorkAsync()
        {
            await BackgroundWork.Run(() => Thread.SpinWait(100_000));
            onMainThread = MainThread.IsCurrent;
            throw new InvalidOperationException("late");
        }

        WorkAsync().Forget();
        // A cancelled task is forgotten without a log entry, which is why the log below holds just
        // the one exception.
        Frames.Next(new CancellationToken(canceled: true)).Forget();
        // The worker must be done before the Step, since that frame carries the rest of WorkAsync
        // on the main thread.
        BackgroundWork.WaitUntilIdle();
        Step();

        Assert.True(onMainThread);
        Assert.Equal(["Exception: InvalidOperationException: late"], Log);
    }

    [Fact]
    public void A_subscriber_that_logs_does_not_hear_itself()
    {
        EngineLog.Written += (text, _, _) => EngineLog.Info($"heard {text}");
        EngineLog.Info("once");
        Assert.Equal(["Log: once", "Log: heard once"], Log);
    }

    private static IEnumerator Note(string text)
    {
        // The text is written a frame after the start, so a routine stopped before the next Step
        // leaves no trace.
        yield return null;
        Trace.Add(text);
    }

    private sealed class RoutineHost : Component;
}
