using Kestrum.Utility;

namespace Kestrum.Firebase;

/// <summary>A platform's client of the remote-values SDK. Others use it through <see cref="IFirebaseRemoteConfigService"/>.</summary>
public interface IFirebaseRemoteConfig : IRemoteValues
{
    /// <summary>The SDK has reported its start.</summary>
    bool IsInitialized { get; }

    void Initialize();

    /// <summary>Cancels a running fetch.</summary>
    void Deinitialize();
}

public static class FirebaseRemoteConfigWrapper
{
    /// <summary>The one client. It outlives a stop of the services, and so do its values.</summary>
    public static IFirebaseRemoteConfig FirebaseRemoteConfig =>
        Discovered<IFirebaseRemoteConfig>.Instance("No Firebase Remote Config implementation found.");
}

/// <summary>The values as a record, for tools that store them.</summary>
public sealed class FirebaseRemoteConfigResponse
{
    public Dictionary<string, string> entries = [];
}
