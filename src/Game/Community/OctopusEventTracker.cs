/*
 * Carries events from the community SDK to the game's analytics. OnEvent may run on any thread, so
 * it only notes the time and queues a report; OnFrame empties the queue on the main thread. Report
 * measures the session's length and passes everything to SendEvent, which drops it when the remote
 * record or a missing controller says so.
 */
using System.Collections.Concurrent;
using Game.Analytics;
using Game.Shell;

namespace Game.Community;

/// <summary>Reports the community's own events to analytics. They arrive on any thread, and are sent from the main one.</summary>
public sealed class OctopusEventTracker : Component
{
    private readonly ConcurrentQueue<Action> mainThreadQueue = new();
    /// <summary>
    /// Null outside a session. Only Report touches it, on the main thread, so it needs no lock.
    /// </summary>
    private DateTime? sessionStartTime;

    /// <summary>
    /// Looked up on the same owner, so the tracker has to be added to the object that carries the
    /// module.
    /// </summary>
    private OctopusModule? octopusModule => Owner.Get<OctopusModule>();

    public void SendEvent(string eventName, EventParameters parameters)
    {
        // A missing module gives null, which also counts as not enabled.
        if (octopusModule.Alive()?.rcData.is_event_enabled != true)
        {
            EngineLog.Routine(LogKind.Warning, $"[Octopus] is_event_enabled {false}");
        }
        else if (App.GetInstance()?.FindController<GAAnalyticsController>() is { } analytics)
        {
            analytics.OctopusEventSend(eventName, parameters);
        }
        else
        {
            EngineLog.Warning("[Octopus] GAAnalyticsController null — event drop: " + eventName);
        }
    }

    /// <summary>Any thread.</summary>
    internal void OnEvent(OctopusEventKind kind)
    {
        // Taken here and not in Report, so that waiting for the next frame doesn't distort the
        // session's length.
        var now = GameClock.DeviceUtc;
        mainThreadQueue.Enqueue(() => Report(kind, now));
    }

    protected override void OnWake() => octopusModule.Alive()?.Sdk.EventRaised += OnEvent;

    protected override void OnFrame()
    {
        while (mainThreadQueue.TryDequeue(out var report))
        {
            report();
        }
    }

    protected override void OnDestroyed() => octopusModule.Alive()?.Sdk.EventRaised -= OnEvent;

    private void Report(OctopusEventKind kind, DateTime time)
    {
        switch (kind)
        {
            case OctopusEventKind.SessionStarted:
                EngineLog.Info("[Octopus] Session started");
                sessionStartTime = time;
                SendEvent("octopus_session_start", []);
                break;
            case OctopusEventKind.SessionStopped:
                EngineLog.Info("[Octopus] Session stopped");
                // Null when no start was seen, and the event then goes out without a length. A
                // start at 10:00:00 and a stop at 10:01:30 give 90 seconds.
                var length = time - sessionStartTime;
                SendEvent("octopus_session_stopped", length is null ? [] : new() { ["time_spent_sec"] = length.Value.TotalSeconds });
                sessionStartTime = null;
                break;
            default:
                SendEvent("octopus_event", new() { ["OctopusEventKind"] = kind.ToString() });
                break;
        }
    }
}
