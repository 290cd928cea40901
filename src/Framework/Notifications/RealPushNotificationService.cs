using Kestrum.Firebase;
using Kestrum.Serialization.Json;

namespace Kestrum.Notifications;

public interface IPushNotificationService
{
    void Initialize();
}

/// <summary>Registers the device for push messages. Without a messaging service it stays off.</summary>
public sealed class RealPushNotificationService : IPushNotificationService
{
    /// <summary>Empty until it has come. Never log it.</summary>
    public string Token { get; private set; } = "";

    public void Initialize()
    {
        Log.Info("[MockPushNotificationService] Initialize");
        if (Core.GetService<IFirebaseMessagingService>() is { } service)
        {
            service.MessageReceived += OnMessageReceived;
            service.TokenReceived += OnTokenReceived;
            service.ManualRegisterNotification();
        }
    }

    private static void OnMessageReceived(Dictionary<string, string>? data) =>
        EngineLog.Error("CloudMessagingService :: OnMessageReceived ::" + Json.SerializeToString(data));

    private void OnTokenReceived(string token)
    {
        Token = token;
        Log.Info("CloudMessagingService :: OnTokenReceived ::");
    }
}

/// <summary>Marks the place of push messaging in a scene; the work is the service's.</summary>
public sealed class FirebasePushNotificationController : Component;
