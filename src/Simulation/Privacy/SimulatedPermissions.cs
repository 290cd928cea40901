using Engine.Plugins;
using Kestrum.Privacy;
using Simulation.Plugins;

namespace Simulation.Privacy;

/// <summary>
/// The system's permissions, which it remembers. Next result of a request: "deny", or "never" for a denial for good;
/// otherwise the player allows it.
/// </summary>
[PluginClass(AndroidNativePermissionsService.PlatformClass)]
public sealed class SimulatedPermissions : Plugin
{
    private const string MemoryName = "permissions";

    /// <summary>What the app declares. None of it needs the player's yes.</summary>
    internal static readonly IReadOnlyList<string> Declared = ["android.permission.INTERNET", "android.permission.VIBRATE"];

    [Quiet]
    public bool HasUserAuthorizedPermission(string permission) =>
        Declared.Contains(permission) || Phone.Memory.Read<List<string>>(MemoryName)?.Contains(permission) == true;

    public void RequestUserPermission(string permission, PluginListener listener)
    {
        var next = HasUserAuthorizedPermission(permission) ? "granted" : Switches.TakeNextResult();
        if (next is not ("deny" or "never" or "granted"))
        {
            Phone.Memory.Change<List<string>>(MemoryName, granted => granted.Add(permission));
        }

        var callback = next switch
        {
            "deny" => "onPermissionDenied",
            "never" => "onPermissionDeniedAndDontAskAgain",
            _ => "onPermissionGranted",
        };
        Answer(() => listener.Invoke(callback, permission));
    }
}

[PluginClass(AndroidNativePermissionsService.RequesterClass)]
public sealed class SimulatedPermissionRequester : Plugin
{
    public void RequestAllPermissions(string? packageName, PluginListener listener)
    {
        foreach (var permission in SimulatedPermissions.Declared)
        {
            Answer(() => listener.Invoke("onPermissionGranted", permission));
        }
    }
}
