/*
 * Holds put-off calls with their due times. Cancel only marks a call as over; RunDue, which the
 * frame loop runs in the Tweens step, calls what is due and then sweeps out the marked.
 */
namespace Engine.Runtime;

/// <summary>Calls that a component has put off, on game time. They outlast its deactivation and end with its destruction.</summary>
internal sealed class DelayedCalls
{
    private readonly List<Call> _calls = [];

    public void Add(Component owner, string? name, Action action, double seconds, double? every) =>
        _calls.Add(new Call(owner, name, action, every) { Due = GameClock.Now + seconds });

    public void Cancel(Component owner, string? name)
    {
        foreach (var call in _calls)
        {
            call.IsOver |= ReferenceEquals(call.Owner, owner) && (name is null || call.Name == name);
        }
    }

    public void RunDue()
    {
        // The count is taken beforehand, so a call added by an action waits for the next frame.
        for (int i = 0, count = _calls.Count; i < count; i++)
        {
            var call = _calls[i];
            call.IsOver |= call.Owner.IsDestroyed;
            if (!call.IsOver && GameClock.HasReached(ClockKind.Game, call.Due))
            {
                // Set before the action runs, so that the action can cancel its own repetition.
                call.IsOver = call.Every is null;
                call.Due += call.Every ?? 0;
                EngineLog.Guard(call.Action);
            }
        }

        _calls.RemoveAll(static call => call.IsOver);
    }

    private sealed record Call(Component Owner, string? Name, Action Action, double? Every)
    {
        public double Due { get; set; }

        public bool IsOver { get; set; }
    }
}
