namespace Game.Shell.RemoteConfig;

/// <summary>The flat remote values, fetched once by the boot. Until then, and after a failed fetch, every key is absent.</summary>
public sealed class RemoteConfigController : App.IAppController
{
    public IReadOnlyDictionary<string, string>? remoteConfig { get; private set; }

    public bool IsRemoteConfigUpdated => remoteConfig is not null;

    public bool HasConfig(string key) => remoteConfig?.ContainsKey(key) ?? false;

    /// <summary>Empty when absent.</summary>
    public string GetConfig(string key) => remoteConfig?.GetValueOrDefault(key) ?? "";

    public IReadOnlyDictionary<string, string>? GetConfigs() => remoteConfig;
}
