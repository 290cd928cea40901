/*
 * Passes push tokens and messages from the native plug-in to the game's subscribers.
 * ManualRegisterNotification hands the plug-in a Listener and asks it to register; the Listener's
 * methods then raise the service's events directly, with no switch to another thread. Nothing is
 * buffered, so a token or message that comes before anyone subscribes is lost.
 */
using Engine.Plugins;
using Kestrum.Serialization.Json;

namespace Kestrum.Firebase;

/// <summary>Push messages. Both events are raised on the plug-in's thread.</summary>
[ServiceIdentifyingType]
[ServiceInitializationConfiguration(true)]
public interface IFirebaseMessagingService : ICoreService
{
    /// <summary>The message's "ostrel." entries.</summary>
    event Action<Dictionary<string, string>?>? MessageReceived;

    event Action<string>? TokenReceived;

    void ManualRegisterNotification();
}

/// <summary>Stand-in: meets its plug-in only when asked to register, and doesn't look at how the game was launched.</summary>
[RequiredServices(typeof(IFirebaseService))]
public sealed class AndroidFirebaseMessagingService : CoreService, IFirebaseMessagingService
{
    private const string Package = "com.ostrel.plugins.firebase.messaging.";
    private const string ClassName = Package + "QXFirebaseMessagingService";

    public event Action<Dictionary<string, string>?>? MessageReceived;

    public event Action<string>? TokenReceived;

    public void ManualRegisterNotification()
    {
        // The proxy has to be in place before registering, so that the resulting token has
        // somewhere to go.
        PluginHost.CallStatic(ClassName, "setProxy", PluginHost.Listener(Package + "JavaNativeProxy", new Listener(this)));
        PluginHost.CallStatic(ClassName, "manualRegisterNotification");
    }

    protected override void Initialize()
    {
    }

    /// <summary>
    /// Drops the subscribers, so a late call from the plug-in finds nobody to tell.
    /// </summary>
    protected override void Deinitialize() => (MessageReceived, TokenReceived) = (null, null);

    private sealed class Listener(AndroidFirebaseMessagingService service)
    {
        public void TokenFetchSucceeded([Secret] string token) => service.TokenReceived?.Invoke(token);

        public void TokenFetchFailed(string message) => Log.WarningFormat("TokenFetchFailed '{0}'.", message);

        /// <summary>
        /// With no subscriber the JSON isn't even parsed. If GetPropertyTree returns null for
        /// "data", subscribers get null; data without a matching key gives an empty map. From
        /// {"ostrel.id":"7","title":"x"} only ostrel.id is left, prefix included.
        /// </summary>
        public void RemoteMessageReceived(string json) => service.MessageReceived?.Invoke(
            Json.GetPropertyTreeFromJson(json).GetPropertyTree("data")?.Properties
                .Where(entry => entry.Key.StartsWith("ostrel.", StringComparison.Ordinal))
                .ToDictionary(entry => entry.Key, entry => entry.Value.ToString()));
    }
}
