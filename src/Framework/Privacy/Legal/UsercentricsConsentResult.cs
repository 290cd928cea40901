using Kestrum.Serialization.Json;

namespace Kestrum.Privacy;

/// <summary>The platform's answer, as its JSON has it.</summary>
public sealed class UsercentricsConsentResult
{
    public List<ServiceConsent?>? consents;
    public bool shouldCollectConsent;

    /// <exception cref="InvalidJsonFormatException">The text is not such an answer.</exception>
    public static UsercentricsConsentResult FromResponseJsonString(string? json) =>
        Json.DeserializeFromString<UsercentricsConsentResult>(json) ?? throw new InvalidJsonFormatException("It is not a JSON object.");

    public ConsentViewResult ToConsentViewResult() => new([.. (consents ?? []).OfType<ServiceConsent>().Select(service =>
        new Consent(ConsentType.Legal, service.templateId, service.status ? ConsentStatus.Granted : ConsentStatus.Denied))]);

    public sealed class ServiceConsent
    {
        public string? templateId;

        /// <summary>Whether the player has accepted it.</summary>
        public bool status;
    }
}
