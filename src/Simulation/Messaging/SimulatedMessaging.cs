using Engine.Plugins;
using Kestrum.Firebase;
using Simulation.Plugins;

namespace Simulation.Messaging;

/// <summary>The push-messaging SDK. It answers on a worker. Next result "fail": no token comes.</summary>
[PluginClass(AndroidFirebaseMessagingService.JavaClass)]
public sealed class SimulatedMessaging : Plugin
{
    private PluginListener? _listener;

    public void SetProxy(PluginListener listener)
    {
        _listener = listener;
        Answer(() => listener.Invoke("InitializeSucceeded"), AnswerThread.Worker);
    }

    public void FetchToken()
    {
        var fails = Switches.TakeNextResult() == "fail";
        Answer(
            () => _listener?.Invoke(fails ? "TokenFetchFailed" : "TokenFetchSucceeded", fails ? "No connection" : Phone.IdOf("push")),
            AnswerThread.Worker);
    }

    public void ManualRegisterNotification() => FetchToken();

    /// <summary>The desktop shows no messages, so there are none to take away.</summary>
    public void ClearNotifications()
    {
    }

    /// <summary>The server's part: a message such as {"data":{"ostrel.day":"3"}} reaches the running game.</summary>
    public void Push(string json) => Answer(() => _listener?.Invoke("RemoteMessageReceived", json), AnswerThread.Worker);

    /// <summary>The player's part: the next start of the game comes from a message with this data.</summary>
    public void Tap(string messageId, Dictionary<string, string?> data) =>
        SimulatedActivity.LaunchNextWith(new(data) { [AndroidFirebaseMessagingNativeProxy.IntentExtrasMessageID] = messageId });
}
