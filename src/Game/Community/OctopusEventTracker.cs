using System.Collections.Concurrent;
using Game.Analytics;
using Game.Shell;

namespace Game.Community;

/// <summary>Reports the community's own events to analytics. They arrive on any thread, and are sent from the main one.</summary>
public sealed class OctopusEventTracker : Component
{
    private readonly ConcurrentQueue<Action> mainThreadQueue = new();
    private OctopusModule? octopusModule;
    private DateTime? sessionStartTime;

    public void SendEvent(string eventName, EventParameters parameters)
    {
        if (octopusModule?.rcData.is_event_enabled != true)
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
        var now = GameClock.DeviceUtc;
        mainThreadQueue.Enqueue(() => Report(kind, now));
    }

    protected override void OnWake()
    {
        octopusModule = Owner.Get<OctopusModule>();
        octopusModule?.Sdk.EventRaised += OnEvent;
    }

    protected override void OnFrame()
    {
        while (mainThreadQueue.TryDequeue(out var report))
        {
            report();
        }
    }

    protected override void OnDestroyed() => octopusModule?.Sdk.EventRaised -= OnEvent;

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
                SendEvent("octopus_session_stopped", sessionStartTime is { } start ? new() { ["time_spent_sec"] = (time - start).TotalSeconds } : []);
                sessionStartTime = null;
                break;
            default:
                SendEvent("octopus_event", new() { ["OctopusEventKind"] = kind.ToString() });
                break;
        }
    }
}
