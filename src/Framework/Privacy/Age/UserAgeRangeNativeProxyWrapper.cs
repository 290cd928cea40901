/*
 * Hides the platform's age check behind an abstract wrapper, with an implementation for Android.
 * The wrapper hands the required age and a callback to its proxy, which keeps the callback and
 * passes itself to the Java plug-in as listener. The answer arrives on the plug-in's thread, moves
 * to the main thread, is reported to analytics and then goes to the callback as a
 * UserAgeRangeResult.
 */
using Engine.Plugins;
using Kestrum.Utility;

namespace Kestrum.Privacy;

/// <summary>The platform's age signal.</summary>
public abstract class UserAgeRangeNativeProxyWrapper
{
    public abstract bool IsAgeVerificationRequired { get; }

    /// <summary>Calls back on the main thread.</summary>
    public abstract void CheckAgeRangeResult(int requiredAge, Action<UserAgeRangeResult> callback);
}

public sealed class AndroidUserAgeRangeNativeProxyWrapper : UserAgeRangeNativeProxyWrapper
{
    /// <summary>
    /// Has room for one callback, so a second check on the same wrapper replaces the first one's
    /// callback.
    /// </summary>
    private readonly AndroidUserAgeRangeNativeProxy _proxy = new();

    /// <summary>
    /// On Android a regulated place therefore always leads to a platform check.
    /// </summary>
    public override bool IsAgeVerificationRequired => true;

    public override void CheckAgeRangeResult(int requiredAge, Action<UserAgeRangeResult> callback)
    {
        Log.InfoFormat("{0} {1} Age => {2}", nameof(AndroidUserAgeRangeNativeProxyWrapper), nameof(CheckAgeRangeResult), requiredAge);
        _proxy.GetAgeSignal(requiredAge, callback);
    }
}

/// <summary>Each check has a proxy of its own, so a late or second answer never reaches the next one.</summary>
public sealed class AndroidUserAgeRangeNativeProxy
{
    public const string JavaClass = "com.ostrel.useragerange.UserAgeRangeManager";

    private Action<UserAgeRangeResult>? _callback;

    public void GetAgeSignal(int requiredAge, Action<UserAgeRangeResult> callback)
    {
        // Stored before the plug-in is called, because the answer finds its way back only through
        // this field.
        _callback = callback;
        PluginHost.CallStatic(
            JavaClass, "getAgeSignal", requiredAge, PluginHost.Listener("com.ostrel.useragerange.UserAgeRangeProxy", this));
    }

    /// <summary>Called by the plug-in, on its thread.</summary>
    public void UserAgeRangeCallback(string? status, string? reason) =>
        ThreadUtility.ExecuteOnMainThread(() => OnUserAgeRangeCallback(status, reason));

    private void OnUserAgeRangeCallback(string? status, string? reason)
    {
        Log.InfoFormat(
            "{0}::{1} AgeRangeStatus: {2}, Reason: {3}",
            nameof(AndroidUserAgeRangeNativeProxy), nameof(OnUserAgeRangeCallback), status, reason);
        // Guarded because the callback below must still run: the view awaits it, and its pending
        // flag stays set until then.
        EngineLog.Guard(() => UserAgeRangeAnalytics.LogAgeComplianceResult(status, reason));
        _callback?.Invoke(new UserAgeRangeResult(status));
    }
}
