namespace Engine.Runtime;

/// <summary>Waits for tasks, on the main thread. They are polled once a frame, in the order in which they began.</summary>
public static class Frames
{
    /// <summary>Goes on in the next frame, after its first runs and <c>OnFrame</c>.</summary>
    public static Task Next(CancellationToken token = default)
    {
        var frame = GameClock.FrameNumber;
        return Session.State<Pending>().Add(() => GameClock.FrameNumber > frame, token);
    }

    /// <summary>Goes on after the frame is drawn; begun at a frame's end, at the end of the next.</summary>
    public static Task End() => Session.State<Pending>().NextEnd();

    /// <summary>Goes on once the condition holds: at once if it does already.</summary>
    public static Task Until(Func<bool> condition, CancellationToken token = default) =>
        !token.IsCancellationRequested && condition() ? Task.CompletedTask : Session.State<Pending>().Add(condition, token);

    public static Task Delay(double seconds, ClockKind clock = ClockKind.Game, CancellationToken token = default)
    {
        var end = GameClock.NowOf(clock) + seconds;
        return Session.State<Pending>().Add(() => GameClock.HasReached(clock, end), token);
    }

    internal sealed class Pending
    {
        private readonly List<PolledWait> _waits = [];
        private List<TaskCompletionSource> _ends = [];

        public Task Add(Func<bool> isOver, CancellationToken token)
        {
            if (token.IsCancellationRequested)
            {
                return Task.FromCanceled(token);
            }

            var wait = new PolledWait(isOver, token);
            _waits.Add(wait);
            return wait.Task;
        }

        public Task NextEnd()
        {
            var end = new TaskCompletionSource();
            _ends.Add(end);
            return end.Task;
        }

        public void Poll()
        {
            // Waits that a continuation begins here are first looked at in the next frame.
            for (int i = 0, count = _waits.Count; i < count; i++)
            {
                _waits[i].Poll();
            }

            _waits.RemoveAll(static wait => wait.Task.IsCompleted);
        }

        public void EndFrame()
        {
            if (_ends.Count > 0)
            {
                var ending = _ends;
                _ends = [];
                ending.ForEach(static end => end.SetResult());
            }
        }
    }

    private sealed class PolledWait(Func<bool> isOver, CancellationToken token) : TaskCompletionSource
    {
        public void Poll()
        {
            try
            {
                if (token.IsCancellationRequested)
                {
                    SetCanceled(token);
                }
                else if (isOver())
                {
                    SetResult();
                }
            }
            catch (Exception failure)
            {
                TrySetException(failure);
            }
        }
    }
}
