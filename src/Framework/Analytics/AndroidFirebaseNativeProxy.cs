using Engine.Plugins;
using Kestrum.Utility;

namespace Kestrum.Firebase;

/// <summary>What the analytics plug-in calls back, on a thread of its own.</summary>
internal sealed class AndroidFirebaseNativeProxy
{
    public static PluginListener Create() =>
        PluginHost.Listener("com.ostrel.sdk.firebase.core.VantryProxyListener", new AndroidFirebaseNativeProxy());

    public void AppInstanceIdReceived([Secret] string? id) =>
        ThreadUtility.ExecuteOnMainThread(() => Core.GetService<IFirebaseService>()?.AppInstanceId = id);
}
