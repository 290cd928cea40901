/*
 * Connects the game to Android's runtime permissions. Initialize asks at once for what the package
 * declares, while RequestRuntimePermission asks for a single permission later. Both hand over a
 * listener around the same proxy, which turns the platform's calls into
 * PermissionRequestCompleted.
 */
using Engine.Plugins;
using Kestrum.Sdks;
using Kestrum.Utility;

namespace Kestrum.Privacy;

/// <summary>Asks for all the permissions that the app declares when it starts.</summary>
public sealed class AndroidNativePermissionsService : CoreService, INativePermissionsService
{
    public const string RequesterClass = "com.ostrel.nativepermissions.PermissionRequester";
    public const string PlatformClass = "com.vantry.player.Permission";

    private readonly OptionalSdk _platform = new(PlatformClass, "the system's permissions");
    private readonly AndroidPermissionsProxy _proxy = new();

    /// <summary>
    /// Handlers attach directly to the proxy's event, so they run on whatever thread the platform
    /// calls from; code that needs the main thread must switch itself.
    /// </summary>
    public event Action<NativePermission>? PermissionRequestCompleted
    {
        add => _proxy.Completed += value;
        remove => _proxy.Completed -= value;
    }

    /// <summary>
    /// Evaluated for each request but around the one _proxy, so every answer reaches the same
    /// subscribers.
    /// </summary>
    private PluginListener Listener => PluginHost.Listener("com.ostrel.nativepermissions.PermissionProxy", _proxy);

    public bool IsPermissionGranted(string permission) => _platform.Call<bool>("hasUserAuthorizedPermission", permission);

    /// <summary>
    /// Returns no answer: a grant or a plain denial arrives later through
    /// PermissionRequestCompleted, matched by the permission's name.
    /// </summary>
    public void RequestRuntimePermission(string permission) =>
        ThreadUtility.ExecuteOnMainThread(() => _platform.Call("requestUserPermission", permission, Listener));

    protected override void Initialize() => _platform.Try(() =>
    {
        var package = CurrentActivity.Get().Call<string>("getPackageName");
        return PluginHost.New(RequesterClass).Call<object>("requestAllPermissions", package, Listener);
    });

    protected override void Deinitialize()
    {
    }
}

/// <summary>What the platform calls back.</summary>
public sealed class AndroidPermissionsProxy
{
    /// <summary>
    /// Without a subscriber the answer is dropped; it is not kept for one that comes later.
    /// </summary>
    public event Action<NativePermission>? Completed;

    public void OnPermissionGranted(string permission) => Completed?.Invoke(new(permission, PermissionStatus.Granted));

    public void OnPermissionDenied(string permission) => Completed?.Invoke(new(permission, PermissionStatus.Denied));

    /// <summary>The platform needs the method; the game is not told of such a denial.</summary>
    public void OnPermissionDeniedAndDontAskAgain(string permission)
    {
    }
}
