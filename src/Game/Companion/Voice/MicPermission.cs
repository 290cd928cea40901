/*
 * Asks Android whether the app may record audio and turns its callbacks into flags that a waiting
 * routine can poll. Request hands a new object to the system as listener and returns it at once;
 * an answer that comes later sets IsAnswered through one of the callbacks. Ask wraps the platform
 * calls, so that a plugin failure is logged and reads as false.
 */
using Engine.Plugins;
using Kestrum.Privacy;

namespace Game.Companion.Voice;

/// <summary>One request to the system for the use of the microphone. The system calls its methods by name.</summary>
internal sealed class MicPermission
{
    private const string Name = "android.permission.RECORD_AUDIO";
    private const string Platform = AndroidNativePermissionsService.PlatformClass;

    public static bool IsGranted => Ask(() => PluginHost.CallStatic<bool>(Platform, "hasUserAuthorizedPermission", Name));

    public bool IsAnswered { get; private set; }

    public bool WasGranted { get; private set; }

    public bool WasDeniedForever { get; private set; }

    /// <summary>A system that can't be asked has said no.</summary>
    public static MicPermission Request()
    {
        var request = new MicPermission();
        var listener = PluginHost.Listener("com.vantry.player.PermissionCallbacks", request);
        // Ask gives true when the call went through, which leaves IsAnswered as it is, even if a
        // callback has already set it. After a failure the request counts as answered with neither
        // outcome flag set, so nobody waits for it.
        request.IsAnswered |= !Ask(() =>
        {
            PluginHost.CallStatic(Platform, "requestUserPermission", Name, listener);
            return true;
        });
        return request;
    }

    public void OnPermissionGranted(string permission)
    {
        WasGranted = permission == Name;
        IsAnswered = true;
    }

    /// <summary>
    /// Sets no outcome flag: answered, but neither granted nor denied forever, means a refusal
    /// after which the player may be asked again.
    /// </summary>
    public void OnPermissionDenied(string permission) => IsAnswered |= permission == Name;

    public void OnPermissionDeniedAndDontAskAgain(string permission)
    {
        WasDeniedForever = permission == Name;
        IsAnswered = true;
    }

    private static bool Ask(Func<bool> call)
    {
        try
        {
            return call();
        }
        catch (PluginException failure)
        {
            EngineLog.Warning($"[AumiChat] the microphone permission can't be asked for: {failure.Message}");
            return false;
        }
    }
}
