namespace Engine.Hosting;

/// <summary>
/// Decides when the next frame begins and how long it counts: by the machine's clock and the frame cap, or in even steps.
/// </summary>
internal sealed class FramePacer(bool realTime)
{
    public const double Step = 1.0 / 60.0;

    private double? _lastTurn;
    private double _due;

    public static double Now => Uptime.Seconds;

    /// <summary>The seconds that have passed and that no frame has counted yet.</summary>
    public double Pending { get; private set; }

    /// <summary>Even steps for now, also in a run that goes by the machine's clock.</summary>
    public bool IsFastForwarding { get; set; }

    /// <summary>
    /// The seconds from one turn to the next. Under vertical sync that is a whole number of refreshes, as many as fit into the
    /// cap's own interval: at 60 frames on a monitor of 75, every fourth frame would stand twice as long as the others.
    /// </summary>
    public static double Interval(int cap, double refreshRate)
    {
        // A monitor of "120" refreshes 119.88 times a second.
        const double Slack = 0.05;
        return cap <= 0 ? 0.0
            : refreshRate <= 0 ? 1.0 / cap
            : Math.Max(1, Math.Floor((refreshRate / cap) + Slack)) / refreshRate;
    }

    /// <param name="refreshRate">That of the monitor which the window keeps in step with; 0 when there is none.</param>
    /// <param name="isResting">The turn comes at the resting rate, or as soon as something happens to the window.</param>
    /// <param name="events">Those of the window, if it is on a desktop.</param>
    public void AwaitTurn(double refreshRate = 0, bool isResting = false, WindowEvents? events = null)
    {
        var isEven = !realTime || IsFastForwarding;
        Session.Current.Workers.TakeTurns = isEven;
        if (isEven)
        {
            _lastTurn = null;
            BackgroundWork.WaitUntilIdle();
            Pending += Step;
            return;
        }

        // Turns are due on a fixed grid, so that oversleeping one is made good by the next; a late frame moves the grid.
        var interval = Interval(Screen.FrameCap, refreshRate);
        if (isResting)
        {
            Rest(_due - interval + Math.Max(interval, Interval(Tempo.RestingRate, refreshRate)), events);
        }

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

    private void Rest(double until, WindowEvents? events)
    {
        if (until - Now is > 0 and var seconds && events?.Await(seconds) is not true)
        {
            _due = until;
        }
    }
}
