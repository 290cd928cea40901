namespace Kestrum.Privacy;

[Flags]
public enum ConsentType
{
    None = 0,
    Legal = 1,
    AdvertisingIdentifier = 2,
    AgeCompliance = 4,
    All = Legal | AdvertisingIdentifier | AgeCompliance,
}

/// <param name="Error">None on success.</param>
public readonly record struct ConsentViewResult(string? Error);

[ServiceIdentifyingType]
public interface IConsentService : ICoreService
{
    /// <summary>Whether no question of these types is still open. It says nothing about the answers.</summary>
    bool DidAskForConsent(ConsentType types);

    Task<ConsentViewResult> AskForConsentAsync(ConsentType types);

    Task<ConsentViewResult> OpenConsentManagementAsync();
}

/// <summary>
/// Stand-in: no SDK in this build collects anything, so no question is open, nothing is granted, and there is no view to show.
/// </summary>
[RequiredServices]
public sealed class ConsentService : CoreService, IConsentService
{
    private static Task<ConsentViewResult> NoView => Task.FromResult(new ConsentViewResult("This build has no consent views."));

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
