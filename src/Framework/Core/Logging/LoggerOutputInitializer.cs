namespace Kestrum.FilteredLogger;

/// <summary>Gives a logger the configurations of all loaders, and keeps them up to date.</summary>
internal sealed class LoggerOutputInitializer(Logger logger)
{
    private readonly List<ILoggerOutputConfigLoader> _loaders =
        [.. LoggerReflectionUtility.GetInheritingTypes(typeof(ILoggerOutputConfigLoader))
            .Select(Activator.CreateInstance)
            .OfType<ILoggerOutputConfigLoader>()];

    public void LoadAll()
    {
        logger.AutogenerateCategories = _loaders.Count == 0;
        foreach (var loader in _loaders)
        {
            loader.LoggerOutputConfigChangedFrom += Replace;

            // A loader that fails must not take the other outputs with it.
            EngineLog.Guard(() => Load(loader));
        }
    }

    private void Load(ILoggerOutputConfigLoader loader)
    {
        if (loader.Load() is { } config)
        {
            logger.AddConfig(config);
            logger.AutogenerateCategories |= loader.AutogenerateCategories;
        }
    }

    private void Replace(ILoggerOutputConfig? newConfig, ILoggerOutputConfig? oldConfig)
    {
        if (oldConfig is not null)
        {
            logger.RemoveConfig(oldConfig);
        }

        if (newConfig is not null)
        {
            logger.AddConfig(newConfig);
        }

        logger.AutogenerateCategories = _loaders.Exists(loader => loader.AutogenerateCategories);
    }
}
