namespace Kestrum.Firebase;

/// <summary>Crash reports. The SDK collects nothing without the player's consent to analytics. Any thread.</summary>
[ServiceIdentifyingType]
[ServiceInitializationConfiguration(true)]
public interface IFirebaseCrashlyticsService : ICoreService
{
    void SetCustomKey(string key, string value);

    void SetCustomKey(string key, int value);

    void SetCustomKey(string key, float value);

    void SetCustomKey(string key, bool value);

    void LogMessage(string message);

    void SetUserId(string userId);

    /// <summary>Sends nothing; pass the message instead.</summary>
    void LogException(Exception exception);

    /// <summary>Reports a failure that the game survived.</summary>
    void LogException(string message);

    void SetCrashlyticsCollectionEnabled(bool enabled);
}
