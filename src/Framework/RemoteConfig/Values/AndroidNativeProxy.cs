using Engine.Plugins;
using static Kestrum.Firebase.RemoteConfigFramewrightHostHandler;

namespace Kestrum.Firebase;

/// <summary>What the plug-in calls back, on a thread of its own. Its data is read there; the rest happens on the main thread.</summary>
public sealed class AndroidNativeProxy : INativeProxy<AndroidFetchData>
{
    public const string JavaInterface = "com.kestrum.firebase.remoteconfig.vantryproxy.JavaNativeProxy";

    private IFirebaseFetchCallbacksHandler<AndroidFetchData>? _handler;

    public void Build(IFirebaseFetchCallbacksHandler<AndroidFetchData> handler) => _handler = handler;

    public void InitializeSucceeded() => InvokeOnMainThread(() => _handler?.OnInitializeSucceeded());

    public void FetchSucceeded(PluginObject? native)
    {
        if (Read(native) is { } data)
        {
            InvokeOnMainThread(() => _handler?.OnFetchSucceeded(data));
        }
        else
        {
            FetchFailed();
        }
    }

    public void FetchFailed() => InvokeOnMainThread(() => _handler?.OnFetchFailed(null));

    public void UpdateValues(PluginObject? native)
    {
        if (Read(native) is { } data)
        {
            InvokeOnMainThread(() => _handler?.OnValuesUpdated(data));
        }
    }

    private static AndroidFetchData? Read(PluginObject? native)
    {
        try
        {
            return AndroidFetchData.Parse(native);
        }
        catch (PluginException failure)
        {
            InvokeOnMainThread(() => Log.WarningFormat("Firebase Remote Config failed to fetch. Error: {0}", failure.Message));
            return null;
        }
    }
}
