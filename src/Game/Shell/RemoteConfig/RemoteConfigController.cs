using Kestrum.Firebase;

namespace Game.Shell.RemoteConfig;

/// <summary>The flat remote values, fetched once by the boot. Until then, and after a failed fetch, every key is absent.</summary>
public sealed class RemoteConfigController : App.IAppController
{
    public const string DEBUG_ALLOW_KEY = "debug_allow_versions";

    // Both a JSON array and a plain list fall apart into versions at these.
    private static readonly char[] VersionSeparators = [',', ';', ' ', '\t', '\n', '\r', '[', ']', '"'];

    public IFirebaseRemoteConfigService? remoteConfigService { get; private set; }

    public IReadOnlyDictionary<string, string>? remoteConfig { get; private set; }

    public bool IsRemoteConfigUpdated => remoteConfig is not null;

    /// <summary>The fetch has ended, with or without values.</summary>
    public bool IsInitialized { get; private set; }

    /// <summary>The value of a key for the running game; none when it is absent or nothing has been fetched.</summary>
    public static string? Find(string key) => App.Current.GetController<RemoteConfigController>()?.remoteConfig?.GetValueOrDefault(key);

    public async Task Init(CancellationToken token)
    {
        remoteConfigService = Kestrum.Core.GetService<IFirebaseRemoteConfigService>()
            ?? throw new InvalidOperationException("The framework has no service for remote values.");
        remoteConfig = await remoteConfigService.FetchRemoteConfigAsync();
        token.ThrowIfCancellationRequested();

        // Quitting cancels the fetch, and frames go on for a moment while SDKs owe answers.
        if (remoteConfig is null && !GameHost.IsQuitting)
        {
            EngineLog.Error("RC failed");
        }

        IsInitialized = true;
    }

    public bool HasConfig(string key) => remoteConfig?.ContainsKey(key) ?? false;

    /// <summary>Empty when absent.</summary>
    public string GetConfig(string key) => remoteConfig?.GetValueOrDefault(key) ?? "";

    public IReadOnlyDictionary<string, string>? GetConfigs() => remoteConfig;

    /// <summary>Whether this version of the game may show the testers' tools.</summary>
    public bool IsDebugAllow() =>
        GetConfig(DEBUG_ALLOW_KEY).Split(VersionSeparators, StringSplitOptions.RemoveEmptyEntries).Contains(AppInfo.Version);
}
