using Kestrum.Initialization;

namespace Kestrum.Config;

/// <summary>How the core starts.</summary>
public sealed class ServicesFacadeConfigNode : ConfigNode
{
    public const string ConfigKey = "servicesFacade";
    public const string CoreServicesConfigPath = ConfigKey + "/servicesConfig";

    public bool initializeCoreAutomatically = true;
    public string? remoteConfigHandlerTypeName = typeof(PluginsRemoteConfigHandler).FullName;
    public bool loadRemoteConfigOnInitializationInEditor = true;

    /// <summary>Holds the services back until an awaitable handler has applied its patch.</summary>
    public bool waitForRemoteConfig;

    public ServicesConfig? servicesConfig = new();

    /// <summary>Full names of the services whose failure never stops the start.</summary>
    public List<string>? ignoredInitializationFailureTypes = [];

    public override string Key => ConfigKey;
}

/// <summary>The full name of the class that serves each configurable interface; empty for the interface's default.</summary>
public sealed class ServicesConfig
{
    public string assetsServiceType = "";
    public string advertsServiceType = "";
    public string audioServiceType = "";
    public string dataServiceType = "";
    public string localizationServiceType = "";
    public string loggerConfiguratorServiceType = "";
    public string pluginsServiceType = "";
    public string stateServiceType = "";
    public string storeServiceType = "";
    public string dateTimeServiceType = "";
}

/// <summary>The switch of <see cref="Exceptions"/>.</summary>
public sealed class DiagnosticsConfig : ConfigNode
{
    public const string ConfigKey = "diagnostics";

    public bool throwExceptions = true;

    public override string Key => ConfigKey;
}

/// <summary>The former name of <see cref="ServicesFacadeConfigNode"/>, kept so that old data still resolves.</summary>
public sealed class ModulesFacadeConfig;
