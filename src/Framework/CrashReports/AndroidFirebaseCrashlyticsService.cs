/*
 * Passes crash-report calls to a Java class through one OptionalSdk, and switches its collection
 * on or off with the player's consent to analytics. Initialize subscribes to consent changes and
 * applies the present answer at once; Deinitialize ends the subscription. Both do nothing more
 * when there is no consent service.
 */
using Kestrum.Privacy;
using Kestrum.Sdks;

namespace Kestrum.Firebase;

[RequiredServices(typeof(IFirebaseService))]
public sealed class AndroidFirebaseCrashlyticsService : CoreService, IFirebaseCrashlyticsService
{
    public const string JavaClass = "com.ostrel.sdk.firebase.FCrashlytics";
    public const string UsercentricsID = ConsentServiceIds.Analytics;

    private readonly OptionalSdk _sdk = new(JavaClass, "crash reports");
    private IConsentService? _consent;

    public void SetCustomKey(string key, string value) => _sdk.Call("setCustomKey", key, value);

    public void SetCustomKey(string key, int value) => _sdk.Call("setCustomKey", key, value);

    public void SetCustomKey(string key, float value) => _sdk.Call("setCustomKey", key, value);

    public void SetCustomKey(string key, bool value) => _sdk.Call("setCustomKey", key, value);

    public void LogMessage(string message) => _sdk.Call("logMessage", message);

    public void SetUserId(string userId) => _sdk.Call("setUserId", userId);

    /// <summary>
    /// Only writes a line to the log. The string overload is the one that reaches the SDK.
    /// </summary>
    public void LogException(Exception exception) => Log.InfoFormat(
        "{0} {1} Exception '{2}' not sent. Method obsolete", nameof(AndroidFirebaseCrashlyticsService), nameof(LogException), exception);

    public void LogException(string message) => _sdk.Call("reportException", message);

    public void SetCrashlyticsCollectionEnabled(bool enabled) => _sdk.Call("setCrashlyticsCollectionEnabled", enabled);

    // It listens also when the answer is known already, since the player may take it back.
    protected override void Initialize()
    {
        _consent = Core.GetService<IConsentService>();
        _consent?.ConsentChanged += Follow;
        // Passes Legal because Follow ignores a change without that flag, so the present answer
        // would otherwise not be applied.
        Follow(ConsentType.Legal);
    }

    protected override void Deinitialize() => _consent?.ConsentChanged -= Follow;

    private void Follow(ConsentType changed)
    {
        var status = _consent?.GetConsentStatus(UsercentricsID);
        // Only a clear answer is passed on. With no consent service the status is null, and the
        // SDK's collection setting stays as it was.
        if (changed.HasFlag(ConsentType.Legal) && status is ConsentStatus.Granted or ConsentStatus.Denied)
        {
            SetCrashlyticsCollectionEnabled(status == ConsentStatus.Granted);
        }
    }
}
