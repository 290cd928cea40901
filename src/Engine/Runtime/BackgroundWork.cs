namespace Engine.Runtime;

/// <summary>
/// Work that leaves the main thread: decoding, files, loopback requests. It belongs to the session that started it, whose end waits
/// for it. In a test it runs between the frames, one piece after the other, and the clock stands still meanwhile: so a time limit
/// never runs out before an answer could come, and the same journey takes the same frames. Never block the main thread on it. Any thread.
/// </summary>
public static class BackgroundWork
{
    /// <summary>Fires when the session begins to end. Long work should give up then; what saves something should finish.</summary>
    public static CancellationToken Ending => Crew.Ending;

    private static Workers Crew => Session.Current.Workers;

    public static Task Run(Action work) => Run(work, () =>
    {
        work();
        return Task.FromResult(true);
    });

    public static Task<T> Run<T>(Func<T> work) => Run(work, () => Task.FromResult(work()));

    /// <inheritdoc cref="Run{T}(Func{Task{T}})"/>
    public static Task Run(Func<Task> work) => Run(work, () => Valued(work()));

    /// <summary>
    /// For work that awaits other background work, the session's clock or the main thread. It goes on on a worker after each
    /// await, and frames run while it waits.
    /// </summary>
    public static Task<T> Run<T>(Func<Task<T>> work) => Run(work, work);

    /// <summary>For work that awaits only the machine, as sockets and files. A test's frames wait until it has ended.</summary>
    public static Task<T> RunIo<T>(Func<Task<T>> work)
    {
        var crew = Crew;
        var outcome = new TaskCompletionSource<T>();
        crew.Start(work, () => Settle(outcome, work, crew.Open(work, holdsFrames: true)));
        return outcome.Task;
    }

    /// <summary>As <see cref="Run(Func{Task})"/>, with all its parts on one thread of its own. A failure is logged.</summary>
    public static Thread RunOnThread(string name, Func<Task> work) => WorkerThread.Start(Crew, name, work);

    /// <summary>Makes a handler that foreign threads call, such as a server's, part of this session. Frames don't wait for it.</summary>
    public static Func<T, Task> Adopt<T>(Func<T, Task> handler)
    {
        var crew = Crew;
        return async argument =>
        {
            using var job = crew.Open(handler, holdsFrames: false);
            crew.Ending.ThrowIfCancellationRequested();
            await handler(argument);
        };
    }

    /// <summary>
    /// Inside <see cref="RunIo"/>: lets frames run for a time on the session's clock, or until the token fires or the session ends.
    /// The work counts again before the frame after that, so a test's clock never runs ahead of it.
    /// </summary>
    public static async Task HoldAsync(TimeSpan time, CancellationToken wake)
    {
        var crew = Crew;
        var over = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        var gate = new Lock();
        IDisposable? hold = null;
        using var timer = GameClock.Provider.CreateTimer(_ => Wake(), null, time, Timeout.InfiniteTimeSpan);
        using var waking = wake.Register(Wake);
        using var ending = crew.Ending.Register(Wake);
        lock (gate)
        {
            hold = over.Task.IsCompleted ? null : crew.Hold();
        }

        await over.Task.ConfigureAwait(false);
        crew.Ending.ThrowIfCancellationRequested();

        void Wake() => crew.Start(Resume, Resume);

        void Resume()
        {
            lock (gate)
            {
                hold?.Dispose();
                over.TrySetResult();
            }
        }
    }

    /// <summary>Blocks until nothing runs. For test drivers only.</summary>
    /// <exception cref="TimeoutException">A piece of work outlasts the run's patience.</exception>
    public static void WaitUntilIdle() => Crew.WaitUntilIdle();

    private static Task<T> Run<T>(Delegate origin, Func<Task<T>> work)
    {
        var outcome = new TaskCompletionSource<T>();
        new WorkerContext(Crew, origin).Post(_ => Settle(outcome, work, job: null), null);
        return outcome.Task;
    }

    // The job ends only after the awaiting code has been posted to the main thread.
    private static void Settle<T>(TaskCompletionSource<T> outcome, Func<Task<T>> work, IDisposable? job)
    {
        Task<T> running;
        try
        {
            running = work();
        }
        catch (Exception failure)
        {
            running = Task.FromException<T>(failure);
        }

        running.ContinueWith(
            done =>
            {
                outcome.SetFromTask(done);
                job?.Dispose();
            },
            CancellationToken.None,
            TaskContinuationOptions.ExecuteSynchronously,
            TaskScheduler.Default);
    }

    private static async Task<bool> Valued(Task work)
    {
        await work;
        return true;
    }
}
