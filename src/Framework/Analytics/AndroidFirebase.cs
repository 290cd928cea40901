/*
 * Bridges analytics calls to a Java class through PluginHost, with PluginGuard around the plug-in
 * calls. Initialize registers a listener, asks for the instance id and hands FollowConsent to
 * CoreStart. From then on, changes in the consent service reach the plug-in by ManageConsent and
 * ManagePersonalisedAds; the first also updates HasConsent and tells listeners. Deinitialize ends
 * that following, but the consent answer and the id stay in this object.
 */
using Engine.Plugins;
using Engine.Storage;
using Kestrum.Privacy;
using Kestrum.Utility;

namespace Kestrum.Firebase;

/// <summary>
/// Calls the analytics plug-in, and keeps its consent in step with the player's. A plug-in that throws costs only reports.
/// </summary>
public sealed class AndroidFirebase : IFirebase, IConsentConsumer
{
    public const string UsercentricsID = ConsentServiceIds.Analytics;
    public const string GoogleAnalyticsUsercentricsID = ConsentServiceIds.PersonalisedAds;
    public const string FirebaseAnalyticsJavaClass = "com.ostrel.sdk.firebase.core.Analytics";

    private const string PersonalisedAdsProperty = "allow_personalized_ads";

    private readonly PluginGuard _guard = new("analytics");

    public event Action<bool>? HasConsentChanged;

    public bool HasConsent { get; private set; }

    public bool HasAskedForConsent { get; private set; }

    public bool IsInitialized { get; private set; }

    public string? AppInstanceId { get; set; }

    public ConsentStatus ConsentStatus => StatusOf(UsercentricsID);

    private static IConsentService? Consents => Core.GetService<IConsentService>();

    public void Initialize()
    {
        if (IsInitialized)
        {
            return;
        }

        _guard.Try(() =>
        {
            var plugin = PluginHost.CallStatic<PluginObject>(FirebaseAnalyticsJavaClass, "getInstance");
            // The id comes back through this listener, so it is set before the id is asked for.
            plugin?.Call("setVantryProxyListener", AndroidFirebaseNativeProxy.Create());
            plugin?.Call("getAppInstanceId");
        });
        _guard.Expect("the analytics instance id", () => AppInstanceId is not null);
        CoreStart.Then(FollowConsent);
        // Set even when the plug-in failed inside the guard, so a later call doesn't try again
        // until Deinitialize has run.
        IsInitialized = true;
    }

    public void Deinitialize()
    {
        // Covers a stop before the core has started, when FollowConsent is still waiting.
        Core.InitializationSucceeded -= FollowConsent;
        Consents?.ConsentChanged -= OnConsentChanged;
        Consents?.AskForConsentFailed -= OnAskForConsentFailed;
        IsInitialized = false;
    }

    public void LogEvent(string eventName)
    {
        WarnWithoutConsent();
        Call("logEvent", eventName);
    }

    public void LogEvent(string eventName, IReadOnlyDictionary<string, object?> parameters)
    {
        WarnWithoutConsent();
        // The bundle is built inside the guard because AndroidBundle.Of can throw a
        // PluginException.
        _guard.Try(() => PluginHost.CallStatic(FirebaseAnalyticsJavaClass, "logEvent", eventName, AndroidBundle.Of(parameters)));
    }

    public void LogEventOnce(string eventName)
    {
        var key = $"event_{eventName}_tracked";
        if (Preferences.GetInt(key) == 0)
        {
            // Marked before sending, so a failed send isn't repeated. The event level_1 is kept
            // under event_level_1_tracked.
            Preferences.SetInt(key, 1);
            LogEvent(eventName);
        }
    }

    public void SetConsent(bool consent)
    {
        // A first answer of no equals the initial HasConsent, so only HasAskedForConsent tells it
        // from no answer, and listeners still hear it. The plug-in call below is made even when
        // nothing changed.
        if (consent != HasConsent || !HasAskedForConsent)
        {
            HasAskedForConsent = true;
            HasConsent = consent;

            // A listener that throws must not keep a withdrawal from the SDK.
            EngineLog.GuardEach(HasConsentChanged, listener => listener(consent));
        }

        Call("setConsent", consent);
    }

    public void SetUserId(string? userId) => Call("setUserId", userId);

    public void SetUserPropertyString(string name, string? value) => Call("setUserProperty", name, value);

    /// <summary>
    /// The plug-in gets milliseconds. The long factor matters: 3,000,000 seconds make
    /// 3,000,000,000, which an int can't hold.
    /// </summary>
    public void SetSessionTimeoutDuration(int seconds) => Call("setSessionTimeoutDuration", seconds * 1000L);

    private static ConsentStatus StatusOf(string serviceId) => Consents?.GetConsentStatus(serviceId) ?? ConsentStatus.Unknown;

    private void FollowConsent()
    {
        Core.InitializationSucceeded -= FollowConsent;
        // Applies a decision made before this point; the handlers added below hear only of later
        // ones.
        ManageConsent();
        Consents?.ConsentChanged += OnConsentChanged;
        Consents?.AskForConsentFailed += OnAskForConsentFailed;
        ManagePersonalisedAds();
    }

    private void OnConsentChanged(ConsentType type)
    {
        if (type.HasFlag(ConsentType.Legal))
        {
            ManageConsent();
            ManagePersonalisedAds();
        }
    }

    /// <summary>Without an answer the SDK has to hear a no, and whoever waits for the decision goes on.</summary>
    private void OnAskForConsentFailed(string error)
    {
        if (!HasAskedForConsent)
        {
            ManageConsent();
        }
    }

    private void ManageConsent()
    {
        var status = ConsentStatus;
        // Any other status counts as a no once the player has been asked. Before that, or without
        // a consent service, nothing is sent and HasAskedForConsent stays as it was.
        if (status is ConsentStatus.Granted or ConsentStatus.Denied || Consents?.DidAskForConsent(ConsentType.Legal) == true)
        {
            SetConsent(status == ConsentStatus.Granted);
        }
    }

    private void ManagePersonalisedAds()
    {
        var status = StatusOf(GoogleAnalyticsUsercentricsID);
        switch (status)
        {
            // Neither Unknown nor Unavailable sends anything, so the property keeps the value it
            // last got.
            case ConsentStatus.Unknown:
                break;
            case ConsentStatus.Granted:
                SetUserPropertyString(PersonalisedAdsProperty, "true");
                Log.Info("Google Analytics for Firebase consent status granted.");
                break;
            case ConsentStatus.Denied:
                SetUserPropertyString(PersonalisedAdsProperty, "false");
                Log.Info("Google Analytics for Firebase consent status denied.");
                break;
            case ConsentStatus.Unavailable:
                Log.Warning("Google Analytics for Firebase consent status is unavailable.");
                break;
            default:
                throw new ArgumentOutOfRangeException(null, status, "No such consent status.");
        }
    }

    /// <summary>
    /// Only warns: both LogEvent methods go on to call the plug-in whatever the status.
    /// </summary>
    private void WarnWithoutConsent()
    {
        if (ConsentStatus != ConsentStatus.Granted)
        {
            Log.RoutineWarning($"Firebase Consent Status is '{ConsentStatus}'. Won't log Firebase events.");
        }
    }

    private void Call(string method, params object?[] args) =>
        _guard.Try(() => PluginHost.CallStatic(FirebaseAnalyticsJavaClass, method, args));
}
