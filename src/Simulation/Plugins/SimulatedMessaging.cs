using Engine.Plugins;

namespace Simulation.Plugins;

/// <summary>The push-messaging SDK. It answers on a worker. Next result "fail": no token comes.</summary>
[PluginClass("com.ostrel.plugins.firebase.messaging.QXFirebaseMessagingService")]
public sealed class SimulatedMessaging : Plugin
{
    private readonly string _token = Guid.NewGuid().ToString("N");
    private PluginListener? _listener;

    public void SetProxy(PluginListener listener) => _listener = listener;

    public void ManualRegisterNotification()
    {
        var (method, text) = Switches.TakeNextResult() == "fail" ? ("TokenFetchFailed", "No connection") : ("TokenFetchSucceeded", _token);
        Answer(() => _listener?.Invoke(method, text), AnswerThread.Worker);
    }

    /// <summary>The server's part: a message such as {"data":{"ostrel.day":"3"}} reaches the running game.</summary>
    public void Push(string json) => Answer(() => _listener?.Invoke("RemoteMessageReceived", json), AnswerThread.Worker);
}
