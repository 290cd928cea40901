using Engine.Runtime;

namespace Simulation.Backend;

/// <summary>The waits of one request. While a fault holds it, it doesn't count as running work, so a test's clock moves on.</summary>
internal sealed class Passage(FaultBoard faults, string route, string path, TimeProvider clock)
{
    // How far a limited download may catch up after a wait that a frame's length stretched.
    private const double Slack = 0.1;

    private readonly long _start = clock.GetTimestamp();
    private double _nextRead;

    private double Elapsed => clock.GetElapsedTime(_start).TotalSeconds;

    public Task<Fault> BeforeAnswerAsync(CancellationToken token) => WaitAsync(fault => fault.Kind switch
    {
        FaultKind.Stalled => double.PositiveInfinity,
        FaultKind.Slow => fault.Amount,
        _ => 0,
    }, token);

    public Task<Fault> BeforeReadAsync(bool isPastHalf, CancellationToken token) => WaitAsync(fault => fault.Kind switch
    {
        FaultKind.Stalled => double.PositiveInfinity,
        FaultKind.StalledAtHalf when isPastHalf => double.PositiveInfinity,
        FaultKind.SpeedLimit => _nextRead,
        _ => 0,
    }, token);

    public void NoteRead(Fault fault, int bytes)
    {
        if (fault.Kind == FaultKind.SpeedLimit)
        {
            _nextRead = Math.Max(_nextRead, Elapsed - Slack) + (bytes / fault.Amount);
        }
    }

    // The fault is looked up again after each wait, since a tester may have changed it.
    private async Task<Fault> WaitAsync(Func<Fault, double> heldUntil, CancellationToken token)
    {
        while (true)
        {
            token.ThrowIfCancellationRequested();
            var fault = faults.For(route, path, out var changed);
            if (fault.Kind == FaultKind.Offline)
            {
                throw new HttpRequestException(HttpRequestError.ConnectionError, "The server can't be reached.");
            }

            var seconds = heldUntil(fault) - Elapsed;
            if (seconds < 1e-3)
            {
                return fault;
            }

            using var wake = CancellationTokenSource.CreateLinkedTokenSource(token, changed);
            await BackgroundWork.HoldAsync(double.IsFinite(seconds) ? TimeSpan.FromSeconds(seconds) : Timeout.InfiniteTimeSpan, wake.Token);
        }
    }
}
