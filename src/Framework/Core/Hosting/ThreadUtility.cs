using System.Collections.Concurrent;

namespace Kestrum.Utility;

/// <summary>Brings work from other threads back to the main thread, and sends work away from it. Any thread.</summary>
public static class ThreadUtility
{
    public static bool IsMainThread => Session.Find<Dispatcher>()?.MainThreadId == Environment.CurrentManagedThreadId;

    [RunAtStart(StartStage.Framework)]
    public static void SetMainThreadId() => Session.State<Dispatcher>().MainThreadId = Environment.CurrentManagedThreadId;

    /// <summary>On the main thread it runs inside this call; from any other, in the host's next frame.</summary>
    public static void ExecuteOnMainThread(Action? callback)
    {
        if (callback is null || !Session.IsRunning)
        {
            return;
        }

        var dispatcher = Session.State<Dispatcher>();
        if (!IsMainThread)
        {
            dispatcher.AwaitingCallbacks.Enqueue(callback);
            return;
        }

        if (!dispatcher.WasDispatched)
        {
            Log.Warning("The main thread dispatcher method was never called. Make sure that the method " +
                "ThreadUtility.InvokeAwaitingCallbacks is invoked, or that FramewrightHost service is installed for Vantry.");
        }

        callback();
    }

    /// <summary>Runs what is queued now, in order. One that throws is logged, and the rest still run.</summary>
    public static void InvokeAwaitingCallbacks()
    {
        var dispatcher = Session.State<Dispatcher>();
        dispatcher.WasDispatched = true;
        for (var left = dispatcher.AwaitingCallbacks.Count; left > 0 && dispatcher.AwaitingCallbacks.TryDequeue(out var callback); left--)
        {
            EngineLog.Guard(callback);
        }
    }

    /// <summary>Runs the method on a thread of its own. The callback follows on that thread, after an error too.</summary>
    public static Thread RunMethodInThread(Action targetMethod, Action? callback = null) => Start(
        targetMethod.Method.Name,
        () =>
        {
            targetMethod();
            return Task.CompletedTask;
        },
        callback);

    /// <summary>As <see cref="RunMethodInThread"/>. After each await the method goes on on that thread.</summary>
    public static Thread RunMethodInThreadAsync(Func<Task> targetMethod, Action? callback = null) =>
        Start(targetMethod.Method.Name, targetMethod, callback);

    private static Thread Start(string name, Func<Task> target, Action? callback) => BackgroundWork.RunOnThread(name, async () =>
    {
        await RunAsync(name, target);
        callback?.Invoke();
    });

    private static async Task RunAsync(string name, Func<Task> target)
    {
        var result = "Success";
        Log.InfoFormat("[Thread / {0}] Started", name);
        try
        {
            await target();
        }
        catch (ThreadInterruptedException)
        {
            Log.Error("Thread aborted while executing " + name);
            result = "Aborted";
        }
        catch (Exception failure)
        {
            result = Report(failure, name);
        }

        Log.InfoFormat("[Thread / {0}] Result: {1}", name, result);
    }

    /// <summary>The thread can be interrupted here too, while the log waits for another one.</summary>
    private static string Report(Exception failure, string name)
    {
        try
        {
            Log.ErrorFormat("Exception while executing thread:\n{0}", failure);
            return "Unexpected error";
        }
        catch (ThreadInterruptedException)
        {
            Log.Error("Thread aborted with nested exception while executing " + name);
            return "Aborted with nested exception";
        }
    }

    private sealed class Dispatcher
    {
        public ConcurrentQueue<Action> AwaitingCallbacks { get; } = new();

        public int MainThreadId { get; set; }

        public bool WasDispatched { get; set; }
    }
}
