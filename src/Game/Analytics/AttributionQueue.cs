/*
 * Sends events to the attribution service, or queues them while its provider has not started. The
 * queue is emptied by the provider's start event or by the next Send after the start, whichever
 * comes first, and older events go out before the new one.
 */
using Kestrum;
using Kestrum.Attribution;

namespace Game.Analytics;

/// <summary>Hands events to attribution in their order, and holds them until it has started. What it holds is lost with the run.</summary>
internal sealed class AttributionQueue
{
    private readonly Queue<(string Name, Dictionary<string, string> Parameters)> _pending = new();
    private bool _waitingForProvider;

    /// <summary>
    /// Looked up on each use, so a service that Core replaces is not kept here.
    /// </summary>
    private static IAttributionService? Service => Core.IsInitialized ? Core.GetService<IAttributionService>() : null;

    public void Send(string eventName, Dictionary<string, string> parameters)
    {
        var service = Service;
        if (service is { IsAttributionProviderStarted: true })
        {
            // The start event may not have reached this class yet, so what waits must go first to
            // keep the order.
            FlushPending();
            Hand(service, eventName, parameters, $"[UA] AppsFlyer event sent: {eventName} ({string.Join(", ", parameters)})");
            return;
        }

        _pending.Enqueue((eventName, parameters));
        EngineLog.Info(Invariant($"[UA] AppsFlyer not started yet -- '{eventName}' queued ({_pending.Count} waiting)."));
        // Before Core has started there is no service to subscribe to; a later Send does it then.
        // The flag keeps the handler from being added twice.
        if (service is not null && !_waitingForProvider)
        {
            _waitingForProvider = true;
            service.AttributionProviderStarted += FlushPending;
        }
    }

    private static void Hand(IAttributionService service, string eventName, Dictionary<string, string> parameters, string logLine)
    {
        try
        {
            service.SendEvent(eventName, parameters);
            EngineLog.Info(logLine);
        }
        catch (Exception failure)
        {
            // A failed event is logged and not queued again, so the rest of the queue still goes
            // out.
            EngineLog.Warning($"[UA] Sending '{eventName}' failed: {failure.Message}");
        }
    }

    private void FlushPending()
    {
        if (Service is not { IsAttributionProviderStarted: true } service)
        {
            return;
        }

        service.AttributionProviderStarted -= FlushPending;
        _waitingForProvider = false;
        while (_pending.TryDequeue(out var queued))
        {
            Hand(service, queued.Name, queued.Parameters, "[UA] AppsFlyer event sent (queued): " + queued.Name);
        }
    }
}
