namespace Engine.Runtime;

/// <summary>Makes each stretch between two awaits of background work a counted step of its own.</summary>
internal sealed class WorkerContext(Workers crew, Delegate origin, Action<Action>? dispatch = null) : SynchronizationContext
{
    public override void Post(SendOrPostCallback d, object? state) => crew.Start(origin, () => RunInside(d, state), dispatch);

    public override SynchronizationContext CreateCopy() => this;

    private void RunInside(SendOrPostCallback step, object? state)
    {
        SetSynchronizationContext(this);
        try
        {
            step(state);
        }
        finally
        {
            SetSynchronizationContext(null);
        }
    }
}
