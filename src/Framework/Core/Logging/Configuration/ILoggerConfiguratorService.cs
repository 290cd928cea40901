/*
 * Lets code that works with core services read the logger's output configuration, which may be
 * null.
 */
using Kestrum.FilteredLogger;

namespace Kestrum.Logging;

[ServiceTypeKey("servicesFacade/servicesConfig/loggerConfiguratorServiceType", "Kestrum.FilteredLoggerConfigurator.LoggerConfiguratorService")]
[ServiceInitializationConfiguration(true)]
public interface ILoggerConfiguratorService : ICoreService
{
    ILoggerOutputConfig? LoggerOutputConfig { get; }
}
