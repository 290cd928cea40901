using System.Diagnostics.CodeAnalysis;
using System.Text.Json;
using Engine.Serialisation;

namespace Kestrum.AppUpdate;

/// <summary>The remote parameter that says which builds must or may be updated. An empty version sets no bound.</summary>
public sealed class AppUpdateConfig
{
    public bool enabled;

    /// <summary>Builds below it get a forced update.</summary>
    public string? minSupportedVersion = "";

    /// <summary>Builds below it get a prompt, which <see cref="forceUpdate"/> makes a forced one.</summary>
    public string? latestVersion = "";

    public bool forceUpdate;
    public string? title = "";
    public string? message = "";
    public string? storeUrl = "";

    /// <summary>How often an optional prompt for one latest version may be closed.</summary>
    public int maxShowCount;

    /// <summary>Builds outside this range, and the ignored ones, are never prompted.</summary>
    public string? targetMinVersion = "";

    public string? targetMaxVersion = "";
    public string[]? ignoreVersions;
}

/// <summary>Decides whether the running build is due for an update prompt.</summary>
public sealed class AppUpdateManager(IRemoteConfigService remoteConfig, IAppInfoProvider appInfo, IUpdateStateStore stateStore)
{
    public const string ANDROID_KEY = "app_update_config_android";
    public const string IOS_KEY = "app_update_config_ios";

    /// <summary>A parameter or a version that can't be read is a warning, and means that no update is due.</summary>
    public bool TryGetUpdate([NotNullWhen(true)] out AppUpdateConfig? config, out bool isForce)
    {
        config = null;
        isForce = false;
        try
        {
            config = remoteConfig.GetString(ANDROID_KEY) is { Length: > 0 } text ? Json.Read<AppUpdateConfig>(text) : null;
            return config is not null && IsDue(config, appInfo.GetAppVersion(), out isForce);
        }
        catch (Exception failure) when (failure is JsonException or FormatException or ArgumentException or OverflowException)
        {
            EngineLog.Warning($"{ANDROID_KEY} can't be used: {failure.Message}");
            return false;
        }
    }

    /// <summary>Call it when the player closes an optional prompt.</summary>
    public void MarkShown(AppUpdateConfig config) => stateStore.IncrementShowCount(config.latestVersion ?? "");

    private bool IsDue(AppUpdateConfig config, string version, out bool isForce)
    {
        isForce = false;
        if (!config.enabled || config.ignoreVersions?.Contains(version) == true
            || !VersionUtils.IsInRange(version, config.targetMinVersion, config.targetMaxVersion))
        {
            return false;
        }

        isForce = IsBelow(config.minSupportedVersion) || (config.forceUpdate && IsBelow(config.latestVersion));
        return isForce || (IsBelow(config.latestVersion) && stateStore.GetShowCount(config.latestVersion) < config.maxShowCount);

        bool IsBelow([NotNullWhen(true)] string? bound) => !string.IsNullOrEmpty(bound) && VersionUtils.IsLower(version, bound);
    }
}

/// <summary>Compares dotted numeric versions; any other text throws.</summary>
public static class VersionUtils
{
    public static bool IsLower(string a, string b) => Version.Parse(a) < Version.Parse(b);

    public static bool IsInRange(string version, string? min, string? max) =>
        (string.IsNullOrEmpty(min) || !IsLower(version, min)) && (string.IsNullOrEmpty(max) || !IsLower(max, version));
}
