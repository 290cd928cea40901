using Kestrum.Utility;

namespace Kestrum.Firebase;

/// <summary>A platform's bridge to the analytics SDK. Others use it through <see cref="IFirebaseService"/>.</summary>
public interface IFirebase
{
    string? AppInstanceId { get; set; }

    bool IsInitialized { get; }

    void LogEvent(string eventName);

    void LogEvent(string eventName, IReadOnlyDictionary<string, object?> parameters);

    void LogEventOnce(string eventName);

    void SetConsent(bool consent);

    void SetUserId(string? userId);

    void SetUserPropertyString(string name, string? value);

    void SetSessionTimeoutDuration(int seconds);

    void Initialize();

    void Deinitialize();
}

public static class FirebaseWrapper
{
    /// <summary>The one bridge. It outlives a stop of the services.</summary>
    public static IFirebase Firebase => Discovered<IFirebase>.Instance("No Firebase implementation found.");
}
