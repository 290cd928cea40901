/*
 * Checks how work off the game's thread meets its frames: when answers arrive, where awaiting code
 * resumes, and what becomes of failures and of work still running at the end. Jobs start through
 * BackgroundWork, and the harness steps frames that wait for them up to a limit. Spins stand in
 * for slow work, while frame numbers, thread names and logs show the outcome.
 */
using Engine.Hosting;
using Engine.Runtime;
using Engine.Testing;

namespace Engine.Tests.Hosting;

public sealed class BackgroundWorkTests
{
    /// <summary>
    /// Shortens the wait for running work, so that the endless job is given up after about 100 ms.
    /// </summary>
    private static readonly GameSetup Impatient = new() { BackgroundPatience = TimeSpan.FromMilliseconds(100) };

    [Fact]
    public void Answers_come_in_the_next_frame_and_in_the_order_of_asking_however_long_each_takes()
    {
        using var game = GameHarness.Start();
        List<(int, long)> answers = [];
        async Task AskAsync(int milliseconds)
        {
            var work = BackgroundWork.Run(() => SpinWait.SpinUntil(() => false, milliseconds));
            // Gives the 0 ms job time to finish before it is awaited and leaves the 60 ms job
            // running. Both must still answer in frame 1, the 60 ms one first.
            SpinWait.SpinUntil(() => work.IsCompleted, 20);
            await work;
            answers.Add((milliseconds, GameClock.FrameNumber));
        }

        AskAsync(60).Forget();
        AskAsync(0).Forget();
        game.Step(3);

        Assert.Equal([(60, 1), (0, 1)], answers);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Work_that_awaits_the_clock_lets_frames_run_and_keeps_its_late_failure(bool onOwnThread)
    {
        using var game = GameHarness.Start();
        List<(long Frame, string? Thread)> steps = [];
        async Task WorkAsync()
        {
            // Half a second of game time is 30 frames at 60 a second. This wait must not hold up
            // frames, or the clock it waits for would stand still.
            await Task.Delay(TimeSpan.FromSeconds(0.5), GameClock.Provider);
            steps.Add((GameClock.FrameNumber, Thread.CurrentThread.Name));
            // This job does hold up the frame, so the next step is recorded in frame 30 as well.
            await BackgroundWork.Run(() => SpinWait.SpinUntil(() => false, 30));
            steps.Add((GameClock.FrameNumber, Thread.CurrentThread.Name));
            throw new InvalidOperationException("late");
        }

        if (onOwnThread)
        {
            BackgroundWork.RunOnThread("Own", WorkAsync);
        }
        else
        {
            BackgroundWork.Run(WorkAsync).Forget();
        }

        game.Step(31);

        // Work with its own thread comes back to that thread after each await.
        Assert.Equal([(30, onOwnThread), (30, onOwnThread)], steps.Select(step => (step.Frame, step.Thread == "Own")));
        Assert.Equal("InvalidOperationException: late", Assert.Single(game.Errors).Text);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_end_cancels_and_waits(bool realTime)
    {
        var game = GameHarness.Start(new GameSetup { RealTime = realTime });
        var work = BackgroundWork.Run(() =>
        {
            // Released only once the game is ending, so the saved line shows that Dispose signals
            // the end first and then waits for the work.
            BackgroundWork.Ending.WaitHandle.WaitOne();
            SpinWait.SpinUntil(() => false, 50);
            EngineLog.Info("Saved.");
        });

        game.Dispose();

        Assert.True(work.IsCompletedSuccessfully);
        Assert.Contains(game.Log, line => line.Text == "Saved.");
    }

    [Fact]
    public void Work_that_never_ends_fails_the_test_by_name_and_cannot_reach_the_next_game()
    {
        using var started = new ManualResetEventSlim();
        using var letGo = new ManualResetEventSlim();
        var first = GameHarness.Start(Impatient);
        var work = BackgroundWork.Run(Linger);

        Assert.Contains(nameof(Linger), Assert.Throws<TimeoutException>(() => first.Step()).Message, StringComparison.Ordinal);
        // Makes sure that the job is inside Linger before its game is disposed.
        started.Wait();
        first.Dispose();
        Assert.Contains(nameof(Linger), Assert.Single(first.Errors).Text, StringComparison.Ordinal);

        using var second = GameHarness.Start();
        // The job now wakes while the second game runs. It must fail on its late calls, leaving
        // that game's errors empty and its clock scale at 1.
        letGo.Set();
        SpinWait.SpinUntil(() => work.IsCompleted);

        Assert.True(work.IsFaulted);
        Assert.Empty(second.Errors);
        Assert.Equal(1f, GameClock.Scale);

        void Linger()
        {
            started.Set();
            letGo.Wait();
            EngineLog.Error("From the past.");
            GameClock.Scale = 0;
        }
    }
}
