/*
 * Declares the features of a plug-in bundle that the core can reach, of which the core initializer
 * uses Tracking, to log that the configuration file has changed.
 */
using Kestrum.Config;

namespace Kestrum;

/// <summary>An optional bundle of native plug-ins. The game ships none.</summary>
[ServiceTypeKey(ServicesFacadeConfigNode.CoreServicesConfigPath + "/pluginsServiceType", "Kestrum.TestPlugins.TestPluginsService")]
public interface IPluginsService : ICoreService
{
    event Action? Initialized;

    bool IsInitialized { get; }

    IPluginsConfiguration? Configuration { get; }

    /// <summary>
    /// May be read while the bundle is still starting, so it must not rely on IsInitialized.
    /// </summary>
    IPluginsTracking Tracking { get; }

    IPluginsSystem System { get; }
}

public interface IPluginsConfiguration
{
    event Action? NewConfigDownloaded;

    string? GetParameter(string name);
}

public interface IPluginsTracking
{
    void LogEvent(string eventName);
}

public interface IPluginsSystem
{
    event Action? DisableAllTouches;

    event Action? EnableAllTouches;
}
