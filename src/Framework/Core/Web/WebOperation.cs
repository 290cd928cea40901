using Kestrum.Utility;

namespace Kestrum.Web;

/// <summary>What requests and downloads share: the work is done on a worker, and events are raised there unless asked otherwise.</summary>
public abstract class WebOperation
{
    /// <summary>Raised behind the event that tells how it ended.</summary>
    public event Action? Executed;

    public event Action? Failed;

    /// <summary>Set it when a listener touches scene objects; events then come in the host's next frame.</summary>
    public bool DispatchEventsInMainThread { get; set; }

    private protected void RaiseOutcome(bool success, Action? succeeded)
    {
        Dispatch(success ? succeeded : Failed);
        Dispatch(Executed);
    }

    private protected void Dispatch(Action? listeners)
    {
        if (listeners is not null)
        {
            EngineLog.Guard(DispatchEventsInMainThread ? () => ThreadUtility.ExecuteOnMainThread(listeners) : listeners);
        }
    }

    private protected sealed class Defaults
    {
        public bool RequestsOnMainThread { get; set; }

        public bool DownloadsOnMainThread { get; set; }
    }
}
