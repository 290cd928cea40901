/*
 * Supplies the configured logger output and keeps it current. Load registers the loader in the
 * session, fetches the node and subscribes to its patches. LoggerConfiguratorService calls Reload
 * when it is initialised, which raises the change event if the configuration now holds a different
 * node. Without a loader in the session there is nothing to reload, and the service still reports
 * success.
 */
using Kestrum.Config;
using Kestrum.FilteredLogger;
using Kestrum.FilteredLoggerConfigurator.Configuration;
using Kestrum.Logging;

namespace Kestrum.FilteredLoggerConfigurator;

/// <summary>Hands the "logger" node to the logger, and again whenever a patch has changed it.</summary>
public sealed class LoggerConfiguratorOutputLoader : ILoggerOutputConfigLoader
{
    private LoggerConfiguratorConfigNode? _configNode;

    public event Action<ILoggerOutputConfig?, ILoggerOutputConfig?>? LoggerOutputConfigChangedFrom;

    public static ILoggerOutputConfig? LoggerOutputConfig => Session.Find<LoggerConfiguratorOutputLoader>()?._configNode;

    public bool AutogenerateCategories => _configNode?.CurrentBuildFilterSettings.autogenerateCategories == true;

    public ILoggerOutputConfig? Load()
    {
        Session.Provide(this);
        // Unsubscribing first keeps one handler per node when the same node comes back.
        _configNode?.UpdatedExternally -= OnPatched;
        _configNode = ConfigTools.LoadConfig().GetConfigNode<LoggerConfiguratorConfigNode>(LoggerConfiguratorConfigNode.ConfigKey);
        _configNode?.UpdatedExternally += OnPatched;
        return _configNode;
    }

    /// <summary>A stop of the core cuts the held node off from patches; this takes the one that they now reach.</summary>
    internal void Reload()
    {
        var old = _configNode;
        if (!ReferenceEquals(Load(), old))
        {
            LoggerOutputConfigChangedFrom?.Invoke(_configNode, old);
        }
    }

    /// <summary>
    /// The same node stands as new and old: LoggerOutputInitializer removes it and adds it again,
    /// which resolves the output type anew.
    /// </summary>
    private void OnPatched() => LoggerOutputConfigChangedFrom?.Invoke(_configNode, _configNode);
}

[RequiredServices]
public sealed class LoggerConfiguratorService : AsyncCoreService, ILoggerConfiguratorService
{
    public ILoggerOutputConfig? LoggerOutputConfig => LoggerConfiguratorOutputLoader.LoggerOutputConfig;

    protected override void Initialize(Action<bool> callback)
    {
        Session.Find<LoggerConfiguratorOutputLoader>()?.Reload();
        callback(true);
    }

    protected override void Deinitialize(Action callback) => callback();
}
