namespace Engine.Runtime;

/// <summary>The two ways to let go of a task.</summary>
public static class TaskEndings
{
    /// <summary>Lets a task run on with nobody waiting: a failure is logged with its stack, cancellation is silent.</summary>
    public static void Forget(this Task task) => _ = ObserveAsync(task);

    /// <summary>Throws <see cref="TimeoutException"/> after so many real seconds, and leaves the inner work running.</summary>
    /// <remarks>Time in which the game stood still doesn't count: most work needs frames to end.</remarks>
    public static Task Within(this Task task, double seconds, CancellationToken token = default) =>
        task.WaitAsync(TimeSpan.FromSeconds(seconds), GameClock.Waking, token);

    /// <inheritdoc cref="Within(Task, double, CancellationToken)"/>
    public static Task<T> Within<T>(this Task<T> task, double seconds, CancellationToken token = default) =>
        task.WaitAsync(TimeSpan.FromSeconds(seconds), GameClock.Waking, token);

    private static async Task ObserveAsync(Task task)
    {
        try
        {
            await task;
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception failure)
        {
            EngineLog.Exception(failure);
        }
    }
}
