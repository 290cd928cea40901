/*
 * Puts one core service in front of the bridge that FirebaseWrapper.Firebase finds. Calls go
 * straight through, except that SetUserPropertyString first cuts long values. The consent
 * properties and event work only when the bridge is also an IConsentConsumer. The service holds no
 * state of its own: the id, the consent answer and the listeners belong to the bridge.
 */
using Kestrum.Privacy;

namespace Kestrum.Firebase;

/// <summary>Passes everything on to the platform's bridge.</summary>
[RequiredServices(typeof(IConsentService))]
public sealed class FirebaseService : CoreService, IFirebaseService, IConsentConsumer
{
    public const int UserPropertyValueMaxLength = 36;

    public event Action<bool>? HasConsentChanged
    {
        // The handler goes to the bridge, which outlives a stop of this service, so a subscriber
        // has to remove it itself. With a bridge that is no IConsentConsumer, adding does nothing.
        add => Consumer?.HasConsentChanged += value;
        remove => Consumer?.HasConsentChanged -= value;
    }

    public bool HasConsent => Consumer?.HasConsent == true;

    public bool HasAskedForConsent => Consumer?.HasAskedForConsent == true;

    public string? AppInstanceId
    {
        get => Bridge.AppInstanceId;
        set => Bridge.AppInstanceId = value;
    }

    private static IFirebase Bridge => FirebaseWrapper.Firebase;

    private static IConsentConsumer? Consumer => Bridge as IConsentConsumer;

    public void LogEvent(string eventName) => Bridge.LogEvent(eventName);

    public void LogEvent(string eventName, IReadOnlyDictionary<string, object?> parameters) => Bridge.LogEvent(eventName, parameters);

    public void LogEventOnce(string eventName) => Bridge.LogEventOnce(eventName);

    public void SetConsent(bool consent) => Bridge.SetConsent(consent);

    public void SetUserId(string? userId) => Bridge.SetUserId(userId);

    public void SetSessionTimeoutDuration(int seconds) => Bridge.SetSessionTimeoutDuration(seconds);

    public void SetUserPropertyString(string name, string? value)
    {
        if (value is null)
        {
            Log.WarningFormat("User-property '{0}' received a null value – passing null (clears property).", name);
        }
        else if (value.Length > UserPropertyValueMaxLength)
        {
            // A value of 36 characters passes whole; one of 40 loses its last 4.
            var cut = value[..UserPropertyValueMaxLength];
            Log.InfoFormat(
                "Length of the value for '{0}' User Property exceeded {1} characters and will be truncated before sending to Firebase. "
                + "Original value: '{2}', Truncated value: '{3}'.",
                name, UserPropertyValueMaxLength, value, cut);
            value = cut;
        }

        Bridge.SetUserPropertyString(name, value);
    }

    protected override void Initialize() => Bridge.Initialize();

    protected override void Deinitialize() => Bridge.Deinitialize();
}
