/*
 * Passes each call by method name to the SDK's class through PluginHost, inside a guard shared by
 * the session. The guard and the started flag live in session state. Nothing here checks that
 * Initialize came first; callers have to see to that order.
 */
using Engine.Plugins;
using Kestrum.Utility;

namespace Game.Analytics;

public enum ProgressionStatus
{
    Start,
    Complete,
    Fail,
}

/// <summary>The calls into the game-analytics SDK. The game uses <see cref="GameAnalyticsController"/>, which starts it first.</summary>
public static class GameAnalytics
{
    public const string ClassName = "com.kestrum.gameanalytics.GameAnalytics";

    /// <summary>The SDK has taken the call that starts it.</summary>
    public static bool InitializationCalled => Link.IsStarted;

    private static SdkLink Link => Session.State<SdkLink>();

    internal static void Initialize() => Link.IsStarted = Call("initialize");

    internal static void SetEnabledEventSubmission(bool enabled) => Call("setEnabledEventSubmission", enabled);

    internal static void NewDesignEvent(string path) => Call("addDesignEvent", path);

    /// <summary>
    /// The status travels as the enum member's name, such as "Complete", so renaming a member
    /// changes what is sent.
    /// </summary>
    internal static void NewProgressionEvent(ProgressionStatus status, string first, string? second = null) =>
        Call("addProgressionEvent", status.ToString(), first, second);

    internal static void SetCustomDimension(int number, string value) => Call("setCustomDimension", number, value);

    /// <summary>
    /// The result is the guard's answer. Initialize stores it as the started flag; the other
    /// callers ignore it.
    /// </summary>
    private static bool Call(string method, params object?[] args) => Link.Guard.Try(() => PluginHost.CallStatic(ClassName, method, args));

    private sealed class SdkLink
    {
        public PluginGuard Guard { get; } = new("game analytics");

        public bool IsStarted { get; set; }
    }
}
