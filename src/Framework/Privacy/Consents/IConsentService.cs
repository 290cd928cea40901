namespace Kestrum.Privacy;

/// <summary>What the player allows. Every launch begins at "not asked"; the platforms remember earlier answers. Main thread.</summary>
[ServiceIdentifyingType]
public interface IConsentService : ICoreService
{
    /// <summary>Once for each type of a batch of answers, after all of them are stored.</summary>
    event Action<ConsentType>? ConsentChanged;

    /// <summary>For every answer but the age, changed or not, with its service identifier.</summary>
    event Action<ConsentType, string?, ConsentStatus>? ConsentStatusChanged;

    event Action<string>? AskForConsentFailed;

    /// <summary>Takes a single type. Age and advertising identifier always have exactly one consent.</summary>
    IReadOnlyCollection<Consent> GetConsents(ConsentType consentType);

    /// <summary>Unknown for a service that no answer has named.</summary>
    ConsentStatus GetConsentStatus(string serviceIdentifier);

    /// <summary>Whether no question of these types is still open. It says nothing about the answers.</summary>
    bool DidAskForConsent(ConsentType types);

    Task<ConsentViewResult> AskForConsentAsync(ConsentType types);

    Task<ConsentViewResult> OpenConsentManagementAsync();
}
