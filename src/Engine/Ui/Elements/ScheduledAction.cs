namespace Engine.Ui.Elements;

/// <summary>Work that an element's document does for it. One that throws is stopped.</summary>
public sealed class ScheduledAction
{
    private readonly Action _action;
    private double _due;
    private double? _interval;
    private Func<bool>? _isOver;

    internal ScheduledAction(Action action) => _action = action;

    public bool IsRunning { get; private set; } = true;

    /// <summary>Repeats it after the first run; 0 is in every frame.</summary>
    public ScheduledAction Every(long milliseconds)
    {
        _interval = milliseconds / 1000.0;
        return this;
    }

    /// <summary>Repeats it, in every frame unless <see cref="Every"/> says otherwise, until the condition holds after a run.</summary>
    public ScheduledAction Until(Func<bool> isOver)
    {
        _isOver = isOver;
        _interval ??= 0;
        return this;
    }

    public void Stop() => IsRunning = false;

    internal void RunIfDue(Element element)
    {
        if (!IsRunning || !GameClock.HasReached(ClockKind.Real, _due))
        {
            return;
        }

        _due = GameClock.RealNow + (_interval ?? 0);
        if (!element.Guard(_action) || _interval is null || _isOver?.Invoke() == true)
        {
            Stop();
        }
    }
}
