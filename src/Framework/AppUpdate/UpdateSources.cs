/*
 * Supplies AppUpdateManager with its three inputs, the remote values, the running version and the
 * count of closed prompts, each as an interface with one implementation.
 */
using Engine.Hosting;
using Engine.Storage;

namespace Kestrum.AppUpdate;

public interface IRemoteConfigService
{
    /// <summary>Empty when the parameter is absent.</summary>
    string GetString(string key);
}

public interface IAppInfoProvider
{
    string GetAppVersion();
}

/// <summary>How often the prompt for a version was closed.</summary>
public interface IUpdateStateStore
{
    int GetShowCount(string version);

    void IncrementShowCount(string version);
}

/// <summary>Remote values that were fetched already.</summary>
public sealed class FirebaseRemoteConfigService(IReadOnlyDictionary<string, string>? values) : IRemoteConfigService
{
    /// <summary>
    /// Without a dictionary, as UpdateBootstrap creates it, the answer is always empty, which
    /// AppUpdateManager takes as no update.
    /// </summary>
    public string GetString(string key) => values?.GetValueOrDefault(key) ?? "";
}

public sealed class VantryAppInfoProvider : IAppInfoProvider
{
    public string GetAppVersion() => AppInfo.Version;
}

public sealed class PlayerPrefsUpdateStateStore : IUpdateStateStore
{
    private const string KeyPrefix = "update_popup_";

    public int GetShowCount(string version) => Preferences.GetInt(KeyPrefix + version);

    public void IncrementShowCount(string version)
    {
        Preferences.SetInt(KeyPrefix + version, GetShowCount(version) + 1);
        // Written out at once, so the count isn't lost if the game ends abruptly.
        Preferences.Flush();
    }
}
