namespace Kestrum.Firebase;

/// <summary>The flat remote values, text to text, as both the client and its service offer them. Main thread.</summary>
public interface IRemoteValues
{
    event Action? FirebaseRemoteConfigInitializedSuccessful;

    /// <summary>A fetch without callbacks has succeeded, or a tester's overrides were applied.</summary>
    event Action<Dictionary<string, string>>? RemoteConfigLoadingSucceeded;

    /// <summary>A fetch without callbacks has failed.</summary>
    event Action? RemoteConfigLoadingFailed;

    /// <summary>The server changed values after the first fetch: all values, and the keys that changed or went.</summary>
    event Action<IReadOnlyDictionary<string, string>, IReadOnlyList<string>>? RemoteConfigUpdated;

    bool IsRemoteConfigInitialized { get; }

    /// <summary>There is at least one value.</summary>
    bool IsRemoteConfigLoaded { get; }

    bool IsFetching { get; }

    /// <summary>The one map that every fetch hands out. Later fetches and updates change it in place.</summary>
    Dictionary<string, string> RemoteConfig { get; }

    /// <summary>The outcome is an event. Like the other forms, it joins a fetch that is on its way.</summary>
    void FetchRemoteConfig();

    /// <summary>Neither is called when the game quits meanwhile.</summary>
    void FetchRemoteConfig(Action<IReadOnlyDictionary<string, string>>? success, Action? failure);

    /// <summary>None on failure. It can be configured to wait for the player's consent first, and that wait has no limit.</summary>
    Task<IReadOnlyDictionary<string, string>?> FetchRemoteConfigAsync();
}
