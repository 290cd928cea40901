namespace Engine.Runtime;

/// <summary>
/// Work that leaves the main thread: decoding, files, loopback requests. It is counted, so that a test's clock can stand
/// still until the answer is there; else a time limit would run out before any answer could come. Any thread.
/// </summary>
public static class BackgroundWork
{
    public static Task Run(Action work) => Track(Task.Run(work));

    public static Task<T> Run<T>(Func<T> work) => Track(Task.Run(work));

    /// <summary>Counts a task that finishes without needing a frame. Await what this returns.</summary>
    public static Task Track(Task work) => Track(Valued(work));

    /// <inheritdoc cref="Track(Task)"/>
    public static Task<T> Track<T>(Task<T> work)
    {
        // The count falls only after the awaiting code has been posted to the main thread.
        var running = Begin();
        var outcome = new TaskCompletionSource<T>();
        work.ContinueWith(
            done =>
            {
                outcome.SetFromTask(done);
                running.Dispose();
            },
            CancellationToken.None,
            TaskContinuationOptions.None,
            TaskScheduler.Default);
        return outcome.Task;
    }

    /// <summary>Counts as running until disposed.</summary>
    public static IDisposable Begin() => new Change(Session.State<Counter>(), +1);

    /// <summary>Takes one piece of running work off the count until disposed: it is held up on purpose, or waits for a frame.</summary>
    public static IDisposable Hold() => new Change(Session.State<Counter>(), -1);

    /// <summary>
    /// Holds the running work that calls it for a time on the session's clock, or until the token fires. The work counts again
    /// inside the frame that ends the wait, so a test's clock never runs ahead of it.
    /// </summary>
    public static async Task HoldAsync(TimeSpan time, CancellationToken wake)
    {
        var over = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        var gate = new Lock();
        IDisposable? hold = null;
        using var timer = GameClock.Provider.CreateTimer(_ => End(), null, time, Timeout.InfiniteTimeSpan);
        using var waking = wake.Register(End);
        lock (gate)
        {
            hold = over.Task.IsCompleted ? null : Hold();
        }

        await over.Task.ConfigureAwait(false);

        void End()
        {
            lock (gate)
            {
                hold?.Dispose();
                over.TrySetResult();
            }
        }
    }

    /// <summary>Blocks until nothing runs. For test drivers only; false when the limit ran out.</summary>
    public static bool WaitUntilIdle(TimeSpan limit) => Session.State<Counter>().WaitUntilIdle(limit);

    private static async Task<bool> Valued(Task work)
    {
        await work.ConfigureAwait(false);
        return true;
    }

    private sealed class Counter
    {
        private readonly object _gate = new();
        private int _running;

        public void Add(int change)
        {
            lock (_gate)
            {
                _running += change;
                Monitor.PulseAll(_gate);
            }
        }

        public bool WaitUntilIdle(TimeSpan limit)
        {
            lock (_gate)
            {
                while (_running > 0)
                {
                    if (!Monitor.Wait(_gate, limit))
                    {
                        return false;
                    }
                }
            }

            return true;
        }
    }

    private sealed class Change : IDisposable
    {
        private readonly Counter _counter;
        private int _amount;

        public Change(Counter counter, int amount)
        {
            (_counter, _amount) = (counter, amount);
            counter.Add(amount);
        }

        public void Dispose() => _counter.Add(-Interlocked.Exchange(ref _amount, 0));
    }
}
