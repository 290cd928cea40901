using Engine.Hosting;
using Kestrum.Config;

namespace Kestrum.WebConfigurator;

public sealed class WebConfiguratorConfigNode : ConfigNode
{
    public const string ConfigKey = "ConfigServiceConfigNode";
    public const string DefaultNodeFileName = "Web Configurator Config Node";
    public const string EditorPlatformName = "Editor";
    public const string EditorPlatformId = "vantry-editor";

    /// <summary>The ids under which the server knows this version's configuration, by platform.</summary>
    public List<PlatformVersionConfig?>? platformVersionConfigs;

    // These three are for the editor and build tools.
    public bool useEditorPlatform;
    public bool downloadExperimentsInEditor;
    public bool uploadConfigOnBuild = true;

    public bool useCustomVersionName;
    public string? customVersionName;
    public string? panelApplicationId = "";
    public WebRequestConfiguration? webRequestConfiguration = new();

    /// <summary>Nothing is sent before the legal question has been answered, either way.</summary>
    public bool waitForConsentBeforeDiffDownload = true;

    /// <summary>A remote value can then switch the download off: see <see cref="ConfigHandlerFirebaseFallback"/>.</summary>
    public bool enableFirebaseFallback;

    public static WebConfiguratorConfigNode Current => Core.Config.GetConfigNode<WebConfiguratorConfigNode>(ConfigKey) ?? new();

    public override string Key => ConfigKey;

    public bool DownloadExperimentsInEditor => false;

    public string PlatformName => Platform.CurrentPlatformName;

    public WebRequestConfiguration Requests => webRequestConfiguration ?? new() { requestUrl = null };

    public string? ApplicationVersionName
    {
        get => useCustomVersionName ? customVersionName : AppInfo.Version;
        set
        {
            customVersionName = value;
            if (!useCustomVersionName)
            {
                Log.WarningFormat(
                    "Setting version name, but the '{0}' is disabled, so this value will not be used. Enable '{0}' manually.",
                    nameof(useCustomVersionName));
            }
        }
    }

    /// <summary>None, with a warning, when nothing was uploaded for this version on that platform.</summary>
    public string? GetVersionConfigUuid(string platformName)
    {
        if (Find(platformName) is not { } uploaded)
        {
            Log.WarningFormat("Version Config was not uploaded for platform '{0}'", platformName);
            return null;
        }

        if (uploaded.versionName != ApplicationVersionName)
        {
            Log.WarningFormat(
                "Version Config was uploaded for version '{0}', which is different from current version '{1}'",
                uploaded.versionName, ApplicationVersionName);
            return null;
        }

        return uploaded.platformVersionConfigUuid;
    }

    public void SetVersionConfigUuid(string platformName, string versionName, string uuid)
    {
        if (Find(platformName) is not { } uploaded)
        {
            uploaded = new PlatformVersionConfig { platformName = platformName };
            platformVersionConfigs ??= [];
            platformVersionConfigs.Add(uploaded);
        }

        uploaded.versionName = versionName;
        uploaded.platformVersionConfigUuid = uuid;
    }

    private PlatformVersionConfig? Find(string platformName) => platformVersionConfigs?.Find(entry => entry?.platformName == platformName);

    public sealed class PlatformVersionConfig
    {
        public string? platformName;
        public string? versionName;
        public string? platformVersionConfigUuid;
    }
}

public sealed class WebRequestConfiguration
{
    /// <summary>Ends in a slash: the endpoints follow it directly.</summary>
    public string? requestUrl = "https://configurator.kestrum.invalid/api/v1/";
    public string? getDiffEndpoint = "runtime/get-diff";
    public string? getDiffByNameEndpoint = "runtime/get-diff-by-name";
    public string? cancelExperimentDiffDistributionEndpoint = "runtime/cancel-diff-distribution";
    public int timeoutSeconds = 10;
}
