/*
 * Fetches a flat map of remote values over HTTP and lets one of them patch the framework's
 * configuration. FetchRemoteConfigAsync downloads and parses the map, then raises
 * RemoteConfigLoadingSucceeded. Once initialisation has succeeded, FirebaseRemoteConfigHandler
 * subscribes Apply to that event; Apply looks up the value under GetCoreDiffKey and hands it to
 * ConfigTools.
 */
using System.Text.Json;
using Engine.Net;
using Engine.Serialisation;
using Kestrum.Config;
using Kestrum.Initialization;
using Kestrum.Vantry;

namespace Kestrum.Firebase;

[ServiceIdentifyingType]
[ServiceInitializationConfiguration(true)]
public interface IFirebaseRemoteConfigService : ICoreService
{
    event Action<IReadOnlyDictionary<string, string>>? RemoteConfigLoadingSucceeded;

    /// <summary>The flat remote values; none when the fetch fails.</summary>
    Task<IReadOnlyDictionary<string, string>?> FetchRemoteConfigAsync();

    /// <summary>The remote value that holds the patch of the framework's configuration.</summary>
    string GetCoreDiffKey();
}

public sealed class FirebaseRemoteConfigConfigNode : ConfigNode
{
    public const string ConfigKey = "core_firebaseRemoteConfig";

    public string? coreDiffKey = "CORE_CONFIG_DIFF";

    public override string Key => ConfigKey;
}

/// <summary>Stand-in: asks the local backend directly, where the real service goes through a native SDK and keeps a cache.</summary>
[RequiredServices(typeof(IFirebaseService), typeof(IFramewrightHostService))]
public sealed class FirebaseRemoteConfigService : CoreService, IFirebaseRemoteConfigService
{
    private const string Address = "https://config.marvane.invalid/remote-values";
    private const double TimeLimit = 10;

    public event Action<IReadOnlyDictionary<string, string>>? RemoteConfigLoadingSucceeded;

    public async Task<IReadOnlyDictionary<string, string>?> FetchRemoteConfigAsync()
    {
        var answer = await Http.SendAsync(HttpRequest.Get(Address, TimeLimit));
        // A failed request and text that Parse can't read end alike: a warning, null and no event.
        // The fixed message is for the case where the answer itself carries no error.
        if (!answer.IsSuccess || Parse(answer.Text) is not { } values)
        {
            Log.WarningFormat("Fetching the remote values failed: {0}", answer.Error ?? "the answer is no map of texts.");
            return null;
        }

        // Subscribers run before the caller gets the values, so a configuration patch has already
        // been applied when the await returns.
        RemoteConfigLoadingSucceeded?.Invoke(values);
        return values;
    }

    /// <summary>
    /// A missing node or key gives text instead of null, because the dictionary lookup in Apply
    /// can't take a null key.
    /// </summary>
    public string GetCoreDiffKey() =>
        Core.Config.GetConfigNode<FirebaseRemoteConfigConfigNode>(FirebaseRemoteConfigConfigNode.ConfigKey)?.coreDiffKey ?? "";

    protected override void Initialize()
    {
    }

    /// <summary>
    /// This also ends the handler's Apply subscription, which the handler's own Deinitialize
    /// doesn't remove.
    /// </summary>
    protected override void Deinitialize() => RemoteConfigLoadingSucceeded = null;

    private static Dictionary<string, string>? Parse(string text)
    {
        try
        {
            return Json.Read<Dictionary<string, string>>(text);
        }
        catch (JsonException)
        {
            return null;
        }
    }
}

/// <summary>Stand-in: fetches nothing itself, and patches the configuration whenever anyone's fetch has brought a diff.</summary>
public sealed class FirebaseRemoteConfigHandler : IRemoteConfigHandler
{
    public bool IsAwaitable => false;

    private static IFirebaseRemoteConfigService? Service => Core.GetService<IFirebaseRemoteConfigService>();

    /// <summary>
    /// Reports completion at once, without waiting for remote values, in line with IsAwaitable
    /// being false. Listen is put off until InitializationSucceeded because it needs the service
    /// from Core.
    /// </summary>
    public void Initialize(Action? configDownloaded)
    {
        Core.InitializationSucceeded += Listen;
        configDownloaded?.Invoke();
    }

    public void Deinitialize(Action? callback)
    {
        Core.InitializationSucceeded -= Listen;
        callback?.Invoke();
    }

    private static void Listen() => Service?.RemoteConfigLoadingSucceeded += Apply;

    private static void Apply(IReadOnlyDictionary<string, string> values)
    {
        // An absent entry and an empty value both leave the configuration as it is. With the
        // default key, it is the text under CORE_CONFIG_DIFF that gets applied.
        if (values.GetValueOrDefault(Service?.GetCoreDiffKey() ?? "") is { Length: > 0 } patch)
        {
            ConfigTools.ApplyPatch(patch, permanent: true);
            Log.Info("Core Config patched with remote diff from Firebase Remote Config.");
        }
    }
}
