using Kestrum.Config;

namespace Kestrum.Initialization;

/// <summary>Fetches the remote patch of the configuration. The "servicesFacade" node names the one class that is used.</summary>
public interface IRemoteConfigHandler
{
    /// <summary>Whether the services may be held back until the handler has called back.</summary>
    bool IsAwaitable { get; }

    /// <param name="configDownloaded">
    /// Given only when the services wait. Call it once, on the main thread, after patching or giving up.
    /// </param>
    void Initialize(Action? configDownloaded);

    /// <param name="callback">The stop waits for it.</param>
    void Deinitialize(Action? callback);
}

public sealed class PluginsRemoteHandlerConfig : ConfigNode
{
    public const string ConfigKey = "PluginsRemoteHandlerConfig";
    public const string DefaultNodeFileName = "Plugins Remote Handler Config Node";

    /// <summary>The remote parameter that holds the patch.</summary>
    public string? coreDiffKey = "CORE_CONFIG_DIFF";

    public override string Key => ConfigKey;
}

/// <summary>Takes the patch from the plug-in service once the services run, and again after each of its downloads.</summary>
public sealed class PluginsRemoteConfigHandler : IRemoteConfigHandler
{
    private string _coreDiffKey = "";

    public bool IsAwaitable => false;

    public void Initialize(Action? configDownloaded)
    {
        _coreDiffKey = Core.Config.GetConfigNode<PluginsRemoteHandlerConfig>(PluginsRemoteHandlerConfig.ConfigKey)?.coreDiffKey ?? "";
        if (_coreDiffKey.Length > 0)
        {
            Core.InitializationSucceeded += OnCoreStarted;
        }

        configDownloaded?.Invoke();
    }

    public void Deinitialize(Action? callback)
    {
        Core.InitializationSucceeded -= OnCoreStarted;
        Core.Plugins?.Initialized -= OnPluginsReady;
        Core.Plugins?.Configuration?.NewConfigDownloaded -= ApplyDiff;
        callback?.Invoke();
    }

    private void OnCoreStarted()
    {
        if (Core.Plugins is { IsInitialized: true })
        {
            OnPluginsReady();
        }
        else
        {
            Core.Plugins?.Initialized += OnPluginsReady;
        }
    }

    private void OnPluginsReady()
    {
        Core.Plugins?.Initialized -= OnPluginsReady;
        ApplyDiff();
        Core.Plugins?.Configuration?.NewConfigDownloaded += ApplyDiff;
    }

    private void ApplyDiff()
    {
        if (Core.Plugins?.Configuration?.GetParameter(_coreDiffKey) is { Length: > 0 } patch)
        {
            ConfigTools.ApplyPatch(patch, permanent: true);
        }
    }
}
