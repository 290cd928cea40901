namespace Game.Accounts;

/// <summary>The waits between the attempts at a service that fails: five, each longer than the last.</summary>
internal sealed class RetrySchedule
{
    public static IReadOnlyList<float> CompareRetryDelaysSeconds { get; } = [5f, 15f, 30f, 60f, 120f];

    /// <summary>How many are used up.</summary>
    public int Attempts { get; private set; }

    public void Reset() => Attempts = 0;

    /// <summary>Starts the next wait, in real time, and gives its length; none when all are used up.</summary>
    public float? Retry(Action attempt, CancellationToken token = default)
    {
        if (Attempts == CompareRetryDelaysSeconds.Count)
        {
            return null;
        }

        var delay = CompareRetryDelaysSeconds[Attempts++];
        WaitAsync().Forget();
        return delay;

        async Task WaitAsync()
        {
            await Frames.Delay(delay, ClockKind.Real, token);
            attempt();
        }
    }
}
