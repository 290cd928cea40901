namespace Kestrum.Firebase;

/// <summary>The way to the analytics SDK. Everything is passed on; the SDK drops what the player has not allowed. Main thread.</summary>
[ServiceIdentifyingType]
[ServiceInitializationConfiguration(true)]
public interface IFirebaseService : ICoreService
{
    /// <summary>The SDK's name for this install; none until it has answered.</summary>
    string? AppInstanceId { get; set; }

    void LogEvent(string eventName);

    /// <param name="parameters">Only bool, int, long, float, double and string values arrive.</param>
    void LogEvent(string eventName, IReadOnlyDictionary<string, object?> parameters);

    /// <summary>Once for each install, whether or not the SDK keeps it.</summary>
    void LogEventOnce(string eventName);

    void SetConsent(bool consent);

    void SetUserId(string? userId);

    /// <param name="value">Cut to 36 characters. None clears the property.</param>
    void SetUserPropertyString(string name, string? value);
}
