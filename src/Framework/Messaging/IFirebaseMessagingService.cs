namespace Kestrum.Firebase;

/// <summary>Push messages. Both events are raised on the plug-in's thread.</summary>
[ServiceIdentifyingType]
[ServiceInitializationConfiguration(true)]
public interface IFirebaseMessagingService : ICoreService
{
    /// <summary>The "ostrel." entries of a message that came or was opened; none for one that can't be read.</summary>
    event Action<Dictionary<string, string>?>? MessageReceived;

    event Action<string>? TokenReceived;

    Dictionary<string, string>? LastMessageData { get; }

    /// <summary>None until it has come. Never log it.</summary>
    string? PushToken { get; }

    void ClearMessages();

    /// <summary>Reports the notification that opened the game, unless it has been reported.</summary>
    void FetchMessages();

    void ManualRegisterNotification();
}
