/*
 * Holds the consents in memory and answers questions about them. Initialize reads the
 * configuration, builds the views and starts the automatic questions without waiting for them.
 * Whatever the views answer comes back through ApplyConsentChange, which updates the stored age,
 * the consents by service and the set of asked types, and then raises the events. The advertising
 * identifier is the exception: its status is worked out on each query and not stored.
 */
namespace Kestrum.Privacy;

/// <summary>Keeps the answers of this run and tells who listens. Its other parts find the views and show them.</summary>
[RequiredServices]
public sealed partial class ConsentService : CoreService, IConsentService
{
    private const string Name = nameof(ConsentService);

    /// <summary>The order of asking: the age decides what the others may ask.</summary>
    private static readonly ConsentType[] ConsentPriority =
        [ConsentType.AgeCompliance, ConsentType.Legal, ConsentType.AdvertisingIdentifier];

    private readonly Dictionary<string, Consent> _consents = [];
    private Consent _ageConsent = new(ConsentType.AgeCompliance, ConsentStatus.Unknown);
    private ConsentType _asked;

    public event Action<ConsentType>? ConsentChanged;

    public event Action<ConsentType, string?, ConsentStatus>? ConsentStatusChanged;

    public event Action<string>? AskForConsentFailed;

    public IReadOnlyCollection<Consent> GetConsents(ConsentType consentType)
    {
        // Compares the whole value, so a combination such as Legal and AgeCompliance (5) matches
        // no case and gives an empty list.
        switch (consentType)
        {
            case ConsentType.AgeCompliance:
                return [_ageConsent];
            case ConsentType.AdvertisingIdentifier:
                return [new Consent(consentType, AdvertisingIdStatus())];
            case ConsentType.Legal:
                // A copy, so a list handed out earlier doesn't change with later answers.
                return [.. _consents.Values.Where(consent => consent.Type == ConsentType.Legal)];
            default:
                Log.WarningFormat(
                    "{0} {1} invalid '{2}'. {1} method does not support '{2}' parameter in form of bitmask.",
                    Name, nameof(GetConsents), nameof(consentType));
                return [];
        }
    }

    /// <summary>
    /// A missing entry gives a default Consent, whose status is 0, which is Unknown.
    /// </summary>
    public ConsentStatus GetConsentStatus(string serviceIdentifier) => _consents.GetValueOrDefault(serviceIdentifier).Status;

    /// <summary>
    /// True only when every type given has been asked. For Legal and AgeCompliance (5) with only
    /// AgeCompliance asked (4), 5 &amp; 7 &amp; ~4 leaves 1, so the result is false.
    /// </summary>
    public bool DidAskForConsent(ConsentType types) => types != ConsentType.None && (types & ConsentType.All & ~_asked) == 0;

    protected override void Initialize()
    {
        if (!Core.Config.ContainsKey(ConsentConfigNode.ConfigKey))
        {
            Log.ErrorFormat("'{0}' is not set up. This is required for {1} to work.", nameof(ConsentConfigNode), Name);
            return;
        }

        configNode = Core.Config.GetConfigNode<ConsentConfigNode>(ConsentConfigNode.ConfigKey);
        CreateViewsInfos();
        // Not awaited, so start-up goes on while views may still be open. Other code learns of the
        // answers through the events.
        AskForConsentAutomatically().Forget();
    }

    protected override void Deinitialize()
    {
        consentViewInfos = [];
        supportedConsentTypes = ConsentType.None;
        _asked = ConsentType.None;
    }

    private ConsentStatus AdvertisingIdStatus()
    {
        // Looks for an entry of exactly this type with a view name; an entry that combines it with
        // other types doesn't count.
        if (!Entries.Any(entry => entry is { consentType: ConsentType.AdvertisingIdentifier, consentViewTypeName.Length: > 0 }))
        {
            return ConsentStatus.Unavailable;
        }

        // A denied age overrides whatever the advertising service has cached.
        return _ageConsent.Status == ConsentStatus.Denied
            ? ConsentStatus.Denied
            : Core.GetService<IAdvertisingIdService>()?.GetCachedConsentStatus() ?? ConsentStatus.Unavailable;
    }

    // Each listener is guarded: one that throws must not keep a refusal from the SDKs behind it.
    private void ApplyConsentChange(IReadOnlyList<Consent> answers)
    {
        foreach (var consent in answers)
        {
            _asked |= consent.Type;
            if (consent.Type == ConsentType.AgeCompliance)
            {
                _ageConsent = consent;
                Log.InfoFormat(
                    "{0} {1} updated AgeCompliance consent. status={2} contextFlags={3}",
                    Name, nameof(ApplyConsentChange), consent.Status, consent.ContextFlags);
                // The age has no service and raises no ConsentStatusChanged, but the loop at the
                // end still raises ConsentChanged for it.
                continue;
            }

            if (!string.IsNullOrEmpty(consent.ServiceIdentifier))
            {
                _consents[consent.ServiceIdentifier] = consent;
            }

            // Raised while the batch is being stored, so a listener that queries other services
            // here may still see their old status.
            EngineLog.GuardEach(ConsentStatusChanged, listener => listener(consent.Type, consent.ServiceIdentifier, consent.Status));
        }

        // A second loop, so that listeners find the complete batch stored. Ten legal answers raise
        // the event once.
        foreach (var type in answers.Select(consent => consent.Type).Distinct())
        {
            EngineLog.GuardEach(ConsentChanged, listener => listener(type));
        }
    }
}
