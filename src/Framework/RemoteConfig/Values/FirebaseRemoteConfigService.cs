using Kestrum.Vantry;

namespace Kestrum.Firebase;

[ServiceIdentifyingType]
[ServiceInitializationConfiguration(true)]
public interface IFirebaseRemoteConfigService : ICoreService, IRemoteValues
{
    /// <summary>The remote value that holds the patch of the framework's configuration.</summary>
    string GetCoreDiffKey();
}

/// <summary>Passes everything on to the platform's client. It counts as started before the SDK has reported.</summary>
[RequiredServices(typeof(IFirebaseService), typeof(IFramewrightHostService))]
public sealed class FirebaseRemoteConfigService : CoreService, IFirebaseRemoteConfigService
{
    public event Action? FirebaseRemoteConfigInitializedSuccessful
    {
        add => Client.FirebaseRemoteConfigInitializedSuccessful += value;
        remove => Client.FirebaseRemoteConfigInitializedSuccessful -= value;
    }

    public event Action<Dictionary<string, string>>? RemoteConfigLoadingSucceeded
    {
        add => Client.RemoteConfigLoadingSucceeded += value;
        remove => Client.RemoteConfigLoadingSucceeded -= value;
    }

    public event Action? RemoteConfigLoadingFailed
    {
        add => Client.RemoteConfigLoadingFailed += value;
        remove => Client.RemoteConfigLoadingFailed -= value;
    }

    public event Action<IReadOnlyDictionary<string, string>, IReadOnlyList<string>>? RemoteConfigUpdated
    {
        add => Client.RemoteConfigUpdated += value;
        remove => Client.RemoteConfigUpdated -= value;
    }

    public bool IsRemoteConfigInitialized => Client.IsRemoteConfigInitialized;

    public bool IsRemoteConfigLoaded => Client.IsRemoteConfigLoaded;

    public bool IsFetching => Client.IsFetching;

    public Dictionary<string, string> RemoteConfig => Client.RemoteConfig;

    private static IFirebaseRemoteConfig Client => FirebaseRemoteConfigWrapper.FirebaseRemoteConfig;

    public void FetchRemoteConfig() => Client.FetchRemoteConfig();

    public void FetchRemoteConfig(Action<IReadOnlyDictionary<string, string>>? success, Action? failure) =>
        Client.FetchRemoteConfig(success, failure);

    public Task<IReadOnlyDictionary<string, string>?> FetchRemoteConfigAsync() => Client.FetchRemoteConfigAsync();

    public string GetCoreDiffKey() => FirebaseRemoteConfigConfigNode.Current.coreDiffKey ?? "";

    protected override void Initialize() => Client.Initialize();

    protected override void Deinitialize() => Client.Deinitialize();
}
