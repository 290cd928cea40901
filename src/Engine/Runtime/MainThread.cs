using System.Collections.Concurrent;

namespace Engine.Runtime;

/// <summary>The way back to the thread that runs the frames. Every <c>await</c> begun there returns by it.</summary>
public static class MainThread
{
    /// <summary>Any thread.</summary>
    public static bool IsCurrent => Session.Find<Context>()?.ThreadId == Environment.CurrentManagedThreadId;

    /// <summary>Runs the action in the next wait step that begins, never inside this call. Any thread.</summary>
    public static void Post(Action action) => Session.Find<Context>()?.Enqueue(action);

    internal sealed class Context : SynchronizationContext
    {
        private readonly ConcurrentQueue<Action> _posted = new();

        public int ThreadId { get; } = Environment.CurrentManagedThreadId;

        public void Enqueue(Action action) => _posted.Enqueue(action);

        public void RunPosted()
        {
            for (var left = _posted.Count; left > 0 && _posted.TryDequeue(out var action); left--)
            {
                EngineLog.Guard(action);
            }
        }

        public override void Post(SendOrPostCallback d, object? state) => Enqueue(() => d(state));

        public override void Send(SendOrPostCallback d, object? state) =>
            throw new NotSupportedException("Nothing waits for the main thread; post to it instead.");

        public override SynchronizationContext CreateCopy() => this;
    }
}
