using Kestrum.Privacy;

namespace Kestrum.Advertisements;

/// <summary>
/// Holds an ad SDK back until the question of the advertising identifier, and then the legal one, is settled either way. From then on
/// the SDK hears of every legal answer, so a consent that is withdrawn reaches it too.
/// </summary>
/// <param name="consent">Where the answers are.</param>
/// <param name="apply">Gets whether the player allows the SDK's service.</param>
/// <param name="logTag">With one, each wait is logged.</param>
internal sealed class AdConsentGate(IConsentService consent, Action<bool> apply, string? logTag = null)
{
    private ConsentStatus Status => consent.GetConsentStatus(ConsentServiceIds.AdMediation);

    private bool WasLegalAsked => consent.DidAskForConsent(ConsentType.Legal);

    public void Open()
    {
        if (consent.GetConsents(ConsentType.AdvertisingIdentifier).FirstOrDefault().Status != ConsentStatus.Unknown)
        {
            FollowLegalConsent();
            return;
        }

        LogWait("Advertising Identifier");
        consent.ConsentChanged += OnIdentifierAnswered;
    }

    private void OnIdentifierAnswered(ConsentType type)
    {
        if (type == ConsentType.AdvertisingIdentifier)
        {
            consent.ConsentChanged -= OnIdentifierAnswered;
            FollowLegalConsent();
        }
    }

    private void FollowLegalConsent()
    {
        consent.ConsentChanged += type => ApplyIf(type == ConsentType.Legal);
        consent.AskForConsentFailed += _ => ApplyIf(WasLegalAsked);
        var isSettled = Status != ConsentStatus.Unknown || WasLegalAsked;
        if (!isSettled)
        {
            LogWait("legal");
        }

        ApplyIf(isSettled);
    }

    private void ApplyIf(bool isSettled)
    {
        if (isSettled)
        {
            apply(Status == ConsentStatus.Granted);
        }
    }

    private void LogWait(string question)
    {
        if (logTag is not null)
        {
            Log.Info($"{logTag} Waiting for {question} consent before initializing SDK.");
        }
    }
}
