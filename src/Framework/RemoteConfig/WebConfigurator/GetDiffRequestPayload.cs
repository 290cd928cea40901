using System.Collections.Frozen;

namespace Kestrum.WebConfigurator;

/// <summary>What the server picks a player's diff by.</summary>
public abstract class GetDiffRequestPayload
{
    /// <summary>From 0 up to 1, drawn once for each install.</summary>
    public float playerSeed;

    /// <summary>The legal question has been answered; not that the answer was yes.</summary>
    public bool hasConsent;
    public bool? isEditor;
    public Dictionary<string, object>? parameters;
    public ExperimentInfo? experimentInfo;
}

public sealed class GetDiffByVersionConfigRequestPayload : GetDiffRequestPayload
{
    public string? versionConfigUuid;
}

public sealed class GetDiffByVersionNameRequestPayload : GetDiffRequestPayload
{
    public string? applicationId;
    public string? platformId;
    public string? version;

    /// <summary>The server's id for each platform name.</summary>
    public static IReadOnlyDictionary<string, string> PlatformNamesMappings { get; } = new Dictionary<string, string>
    {
        ["iOS"] = "ios",
        ["macOS"] = "macos",
        ["tvOS"] = "tvos",
        ["Android"] = "android-gp",
        ["Amazon"] = "android-amazon",
        ["Samsung"] = "android-samsung",
        ["SamsungTV"] = "samsung-tv",
        ["Linux"] = "linux",
        ["WindowsStandalone"] = "windows-standalone",
        ["WSAPlayer"] = "wsa-player",
        [WebConfiguratorConfigNode.EditorPlatformName] = WebConfiguratorConfigNode.EditorPlatformId,
    }.ToFrozenDictionary();
}

/// <summary>The diff in force, so that the server can keep the player in their variant.</summary>
public sealed class ExperimentInfo
{
    public int iteration;
    public string? experimentUuid;
    public string? experimentDiffUuid;
}
