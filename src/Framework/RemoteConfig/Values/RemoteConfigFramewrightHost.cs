using System.Collections.Concurrent;
using Kestrum.Utility;

namespace Kestrum.Firebase;

/// <summary>Brings the SDK's answers to the main thread, also while the services still wait for the remote patch.</summary>
public static class RemoteConfigFramewrightHostHandler
{
    private static bool IsHostServiceRunning => Core.FramewrightHost is ICoreServiceBase { IsInitialized: true };

    /// <summary>Main thread. Once the framework's own host runs, there is no need for one.</summary>
    public static void CreateRemoteConfigFramewrightHost()
    {
        var fallback = Session.State<Fallback>();
        if (IsHostServiceRunning || fallback.Host != null)
        {
            return;
        }

        try
        {
            var owner = new SceneObject(nameof(RemoteConfigFramewrightHost));
            Scenes.KeepAcrossScenes(owner);
            fallback.Host = owner.Add<RemoteConfigFramewrightHost>();
        }
        catch (Exception failure)
        {
            throw new InvalidOperationException("Failed to create RemoteConfigFramewrightHost.", failure);
        }
    }

    /// <summary>Any thread. Callbacks keep their order.</summary>
    public static void InvokeOnMainThread(Action callback)
    {
        var fallback = Session.State<Fallback>();
        RemoteConfigFramewrightHost? retired;
        lock (fallback.Gate)
        {
            if (fallback.Host.Alive() is { } host && !IsHostServiceRunning)
            {
                host.Post(callback);
                return;
            }

            retired = fallback.Host.Alive();
            fallback.Host = null;
        }

        ThreadUtility.ExecuteOnMainThread(retired == null ? null : retired.Retire);
        ThreadUtility.ExecuteOnMainThread(callback);
    }

    private sealed class Fallback
    {
        public Lock Gate { get; } = new();

        public RemoteConfigFramewrightHost? Host { get; set; }
    }
}

/// <summary>Runs posted callbacks in its next frame.</summary>
public sealed class RemoteConfigFramewrightHost : Component
{
    private readonly ConcurrentQueue<Action> _callbacks = new();

    internal void Post(Action callback) => _callbacks.Enqueue(callback);

    internal void Retire()
    {
        OnFrame();
        Things.Destroy(Owner);
    }

    protected override void OnFrame()
    {
        for (var left = _callbacks.Count; left > 0 && _callbacks.TryDequeue(out var callback); left--)
        {
            Log.InfoFormat("[{0}] {1}", nameof(RemoteConfigFramewrightHost), callback.Method.Name);
            EngineLog.Guard(callback);
        }
    }
}
