using Engine.Plugins;
using Kestrum.Utility;

namespace Kestrum.Firebase;

/// <summary>The client over the remote-values plug-in. A plug-in that throws makes every fetch a failure, and nothing worse.</summary>
public sealed class AndroidFirebaseRemoteConfig : NativeFirebaseRemoteConfig<AndroidFetchData, AndroidNativeProxy>
{
    public const string FirebaseRemoteConfigJavaClass = "com.kestrum.firebase.remoteconfig.FirebaseRemoteConfigWrapper";

    /// <summary>Seconds for which the SDK may answer from its cache.</summary>
    public const long MinimumFetchInterval = 3600;

    private readonly PluginGuard _guard = new("remote values");
    private PluginObject? _remoteConfigJava;

    public override void OnValuesUpdated(AndroidFetchData data)
    {
        Take(data.ChangedEntries);
        data.RemovedKeys.ForEach(key => RemoteConfig.Remove(key));
        OnFirebaseRemoteConfigUpdate([.. data.ChangedKeys.Union(data.RemovedKeys)]);
    }

    protected override void OnInitialize(AndroidNativeProxy proxy)
    {
        RemoteConfigFramewrightHostHandler.CreateRemoteConfigFramewrightHost();
        _guard.Try(() =>
        {
            var plugin = PluginHost.CallStatic<PluginObject>(FirebaseRemoteConfigJavaClass, "getInstance");
            plugin?.Call("setVantryProxyListener", PluginHost.Listener(AndroidNativeProxy.JavaInterface, proxy));
            plugin?.Call("initialize", MinimumFetchInterval);
            _remoteConfigJava = plugin;
        });
    }

    protected override void OnDeinitialize() => _remoteConfigJava = null;

    protected override bool ParseDataFromResult(AndroidFetchData data)
    {
        Log.InfoFormat("{0} {1}.", nameof(AndroidFirebaseRemoteConfig), nameof(ParseDataFromResult));
        if (data.Fetched || !IsRemoteConfigLoaded)
        {
            RemoteConfig.Clear();
            Take(data.ChangedEntries);
        }

        return IsRemoteConfigLoaded;
    }

    protected override void NativeFetchCall(bool ignoreCache) => RemoteConfigFramewrightHostHandler.InvokeOnMainThread(() =>
    {
        if (_remoteConfigJava is not { } plugin || !_guard.Try(() => plugin.Call("fetch", ignoreCache)))
        {
            OnFetchFailed(null);
        }
    });

    private void Take(List<KeyValuePair<string, string>> entries) => entries.ForEach(entry => RemoteConfig[entry.Key] = entry.Value);
}
