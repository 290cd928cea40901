namespace Game.Content.Downloads;

/// <summary>Lets one background download run at a time. A download that the player waits for does not pass through here.</summary>
public static class AddressableDownloadGate
{
    /// <summary>Waits without a time limit, so every holder must dispose its lease on every path.</summary>
    /// <param name="who">Names the holder in the log.</param>
    public static async Task<Lease> AcquireAsync(string who)
    {
        var gate = Session.State<Gate>();
        if (!gate.TryEnter())
        {
            gate.waiting++;
            EngineLog.Info(Invariant($"[DownloadGate] '{who}' is waiting; another download is in progress ({gate.waiting} queued)."));
            await Frames.Until(gate.TryEnter);
            gate.waiting--;
        }

        return new Lease(who, gate);
    }

    public sealed class Lease : IDisposable
    {
        private readonly string who;
        private readonly Gate _gate;
        private bool released;

        internal Lease(string holder, Gate gate) => (who, _gate) = (holder, gate);

        public void Dispose()
        {
            if (!released)
            {
                released = true;
                _gate.busy = false;
                EngineLog.Info($"[DownloadGate] '{who}' released the gate.");
            }
        }
    }

    internal sealed class Gate
    {
        public bool busy;
        public int waiting;

        public bool TryEnter()
        {
            var isFree = !busy;
            busy = true;
            return isFree;
        }
    }
}
