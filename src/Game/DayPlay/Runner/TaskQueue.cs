namespace Game.DayPlay.Runner;

/// <summary>
/// Runs pieces of work one after the other, in the order asked for. With nothing running, the work starts inside the call.
/// </summary>
internal sealed class TaskQueue
{
    private Task _last = Task.CompletedTask;

    public bool IsBusy => !_last.IsCompleted;

    /// <summary>The work's failure goes to its own caller only. Work that waits for a turn in its own queue waits for ever.</summary>
    public async Task RunAsync(Func<Task> work, CancellationToken token)
    {
        var done = new TaskCompletionSource();
        var before = _last;
        _last = done.Task;
        try
        {
            await before;
            token.ThrowIfCancellationRequested();
            await work();
        }
        finally
        {
            done.SetResult();
        }
    }
}
