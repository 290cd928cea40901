using System.Collections.Concurrent;

namespace Engine.Runtime;

/// <summary>A thread that runs the steps of one piece of work, and ends with it or with the session.</summary>
internal static class WorkerThread
{
    public static Thread Start(Workers crew, string name, Func<Task> work)
    {
        var steps = new BlockingCollection<Action>();
        var context = new WorkerContext(crew, work, Dispatch);
        var thread = new Thread(Serve) { Name = name, IsBackground = true };
        context.Post(_ => RunAsync().Forget(), null);
        thread.Start();
        return thread;

        async Task RunAsync()
        {
            try
            {
                await work();
            }
            finally
            {
                lock (steps)
                {
                    steps.CompleteAdding();
                }
            }
        }

        // What the work has left running when it ends goes on on the pool.
        void Dispatch(Action step)
        {
            lock (steps)
            {
                if (steps.IsAddingCompleted)
                {
                    ThreadPool.QueueUserWorkItem(_ => step());
                }
                else
                {
                    steps.Add(step);
                }
            }
        }

        void Serve()
        {
            try
            {
                foreach (var step in steps.GetConsumingEnumerable(crew.Ended))
                {
                    step();
                }
            }
            catch (OperationCanceledException)
            {
                // What it waited for will never come.
            }
        }
    }
}
