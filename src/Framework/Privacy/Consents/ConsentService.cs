namespace Kestrum.Privacy;

/// <summary>Stand-in: no question is open, nothing is granted, and there is no view to show.</summary>
[RequiredServices]
public sealed class ConsentService : CoreService, IConsentService
{
    public event Action<ConsentType>? ConsentChanged { add { } remove { } }

    public event Action<ConsentType, string?, ConsentStatus>? ConsentStatusChanged { add { } remove { } }

    public event Action<string>? AskForConsentFailed { add { } remove { } }

    private static Task<ConsentViewResult> NoView => Task.FromResult(new ConsentViewResult("This build has no consent views."));

    public IReadOnlyCollection<Consent> GetConsents(ConsentType consentType) =>
        consentType == ConsentType.Legal ? [] : [new Consent(consentType, ConsentStatus.Unavailable)];

    public ConsentStatus GetConsentStatus(string serviceIdentifier) => ConsentStatus.Unknown;

    public bool DidAskForConsent(ConsentType types) => true;

    public Task<ConsentViewResult> AskForConsentAsync(ConsentType types) => NoView;

    public Task<ConsentViewResult> OpenConsentManagementAsync() => NoView;

    protected override void Initialize()
    {
    }

    protected override void Deinitialize()
    {
    }
}
