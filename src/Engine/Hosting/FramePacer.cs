using System.Diagnostics;

namespace Engine.Hosting;

/// <summary>
/// Decides when the next frame begins and how long it counts: by the machine's clock and the frame cap, or in even steps.
/// </summary>
internal sealed class FramePacer(bool realTime)
{
    public const double Step = 1.0 / 60.0;

    public static readonly TimeSpan LongestBackgroundWait = TimeSpan.FromSeconds(5);

    private double? _lastTurn;
    private double _due;

    public static double Now => (double)Stopwatch.GetTimestamp() / Stopwatch.Frequency;

    /// <summary>The seconds that have passed and that no frame has counted yet.</summary>
    public double Pending { get; private set; }

    /// <summary>Even steps for now, also in a run that goes by the machine's clock.</summary>
    public bool IsFastForwarding { get; set; }

    public void AwaitTurn()
    {
        if (!realTime || IsFastForwarding)
        {
            _lastTurn = null;
            BackgroundWork.WaitUntilIdle(LongestBackgroundWait);
            Pending += Step;
            return;
        }

        // Turns are due on a fixed grid, so that oversleeping one is made good by the next; a late frame moves the grid.
        var interval = Screen.FrameCap > 0 ? 1.0 / Screen.FrameCap : 0.0;
        if (_due - Now is > 0 and var early)
        {
            SDL.SDL3.SDL_DelayNS((ulong)(early * 1e9));
        }

        var now = Now;
        _due = Math.Max(_due + interval, now + (interval / 2));
        Pending += now - _lastTurn ?? Step;
        _lastTurn = now;
    }

    public double TakeElapsed()
    {
        (var elapsed, Pending) = (Pending, 0);
        return elapsed;
    }

    public void Skip(double seconds) => Pending += seconds;
}
