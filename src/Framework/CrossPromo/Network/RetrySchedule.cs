namespace Kestrum.CrossPromo;

/// <summary>
/// When one send tries again: after 0.5, 1, 2 … seconds, within a window. Without a connection it then cools off and begins anew, for
/// ever; a server that fails gets one long window and no more.
/// </summary>
internal sealed class RetrySchedule(string logPrefix, Func<bool> isCancelled)
{
    private const double CoolOffSeconds = 30;
    private const double FirstDelaySeconds = 0.5;
    private const double ServerWindowSeconds = 1800;

    private double _window = 30;
    private double _cycleStart = GameClock.RealNow;
    private bool _hasServerFailed;

    /// <summary>Counts from 1 in each cycle.</summary>
    public int Attempt { get; private set; }

    /// <summary>The seconds until the next attempt, should this one fail.</summary>
    public double Delay { get; private set; } = FirstDelaySeconds;

    public bool WasCancelled { get; private set; }

    public void NoteServerFailure() => _hasServerFailed = true;

    /// <summary>Waits until the next attempt is due; false when there is none.</summary>
    public async Task<bool> NextAsync()
    {
        if (Attempt > 0)
        {
            await Frames.Delay(Delay, ClockKind.Real);
            Delay *= 2;
        }

        if (GameClock.RealNow - _cycleStart >= _window)
        {
            if (_hasServerFailed)
            {
                Log.ErrorFormat(
                    "{0} Could not retrieve data from the server after {1} attempts. No further attempts will be made.",
                    logPrefix, Attempt);
                return false;
            }

            await CoolOffAsync();
        }

        WasCancelled = Attempt == 0 && isCancelled();
        _window = _hasServerFailed ? ServerWindowSeconds : _window;
        Attempt++;
        return !WasCancelled;
    }

    private async Task CoolOffAsync()
    {
        Log.InfoFormat(
            "{0} Could not retrieve data from the server after {1} attempts. Waiting {2} seconds to try again.",
            logPrefix, Attempt, CoolOffSeconds);
        await Frames.Delay(CoolOffSeconds, ClockKind.Real);
        _cycleStart = GameClock.RealNow;
        Delay = FirstDelaySeconds;
        Attempt = 0;
    }
}
