/*
 * Decides whether the player counts as old enough, and answers with one AgeCompliance consent or
 * an error. Show first finds the country and region, then looks for a regulation that covers them,
 * then asks whether the platform needs a check at all, and only after these steps starts the
 * platform's age check. Its callback is turned into a task by AskPlatformAsync, and ToConsent maps
 * the result to a consent. A pending flag shared between views refuses a request while the
 * platform is still answering an earlier one.
 */
using Kestrum.Sdks;

namespace Kestrum.Privacy;

/// <summary>Asks the platform for the player's age, but only in a place that regulates it. Everywhere else the age is granted.</summary>
public sealed class UserAgeRangeConsentView : IConsentView
{
    private const string Name = nameof(UserAgeRangeConsentView);

    public ConsentType SupportedConsentTypes => ConsentType.AgeCompliance;

    /// <summary>
    /// A request makes a new view, so the flag can't live in a field of the view: a second view
    /// would not see it.
    /// </summary>
    private static Check Running => Session.State<Check>();

    /// <summary>
    /// Created at first use, so a player outside the regulated places never causes the platform
    /// object to be made.
    /// </summary>
    private UserAgeRangeNativeProxyWrapper Wrapper => field ??= PlatformBridge.Create<UserAgeRangeNativeProxyWrapper>();

    /// <summary>
    /// Only logged, since this view finds the age itself and has no use for being told.
    /// </summary>
    public void SetUserUnderChildProtection(bool isProtected) =>
        Log.InfoFormat("{0} {1} User is under child protection: {2}", Name, nameof(SetUserUnderChildProtection), isProtected);

    public async Task<ConsentViewResult> Show()
    {
        if (Running.IsPending)
        {
            return Busy();
        }

        var place = await UsercentricsLocalization.GetCountryAndRegion();
        if (!string.IsNullOrEmpty(place.error))
        {
            Log.InfoFormat("{0} {1} Consent not granted. Error while getting localization: {2}", Name, nameof(Show), place.error);
            // An unknown place is no grant. The error carries no consent, so the service keeps the
            // age status it had before.
            return new(place.error);
        }

        // Codes are compared in upper case, "us" as "US", and a missing code becomes empty text so
        // that the lookup never gets null. The invariant culture keeps "i" from becoming a dotted
        // capital under Turkish settings.
        var country = place.countryCode?.ToUpperInvariant() ?? "";
        var region = place.regionCode?.ToUpperInvariant() ?? "";
        var node = Core.Config.GetConfigNode<UserAgeRangeConfigNode>(UserAgeRangeConfigNode.ConfigKey) ?? new();
        if (node.RegulationFor(country, region) is not { } regulation)
        {
            Log.InfoFormat(
                "{0} {1} Consent granted. Outside configured age regulations. country={2}, region={3}",
                Name, nameof(Show), country, region);
            return new(Answer(ConsentStatus.Granted));
        }

        if (!Wrapper.IsAgeVerificationRequired)
        {
            Log.InfoFormat(
                "{0} {1} Consent granted. Age verification is not required. country={2}, region={3}, requiredAge={4}",
                Name, nameof(Show), country, region, regulation.requiredAge);
            return new(Answer(ConsentStatus.Granted));
        }

        var consent = ToConsent(await AskPlatformAsync(regulation.requiredAge), regulation.nonStrictAgeResultTreatment);
        Log.InfoFormat(
            "{0} {1} Status of Consent in regulated country => {2}, country={3}, region={4}, requiredAge={5}",
            Name, nameof(Show), consent.Status, country, region, regulation.requiredAge);
        return new(consent);
    }

    public Task<ConsentViewResult> ShowLegalConsentManagement() => throw new NotImplementedException("The age has nothing to manage.");

    private static ConsentViewResult Busy()
    {
        Log.Error("UserAgeRange is unable to confirm user age, this instance is already checking it.");
        return new("Unable to check user age: another method is already checking it.");
    }

    private static Consent Answer(ConsentStatus status, ConsentContextFlags flags = ConsentContextFlags.None) =>
        new(ConsentType.AgeCompliance, status, flags);

    /// <summary>
    /// A strict answer wins whatever the treatment is, so those two arms must stay first. Declined
    /// is granted under TreatAsGeneralAudience; under any other treatment it is denied, with
    /// NoStrictAgeSignal to tell it from a real refusal.
    /// </summary>
    private static Consent ToConsent(UserAgeRangeResult result, NonStrictAgeResultTreatment treatment) => (result.Status, treatment) switch
    {
        (UserAgeRangeStatus.Granted, _) => Answer(ConsentStatus.Granted),
        (UserAgeRangeStatus.Denied, _) => Answer(ConsentStatus.Denied),
        (_, NonStrictAgeResultTreatment.TreatAsGeneralAudience) => Answer(ConsentStatus.Granted),
        _ => Answer(ConsentStatus.Denied, ConsentContextFlags.NoStrictAgeSignal),
    };

    private async Task<UserAgeRangeResult> AskPlatformAsync(int requiredAge)
    {
        // Taken once, so that the finally block clears the same object that was marked, even after
        // the wait.
        var check = Running;
        var answer = new TaskCompletionSource<UserAgeRangeResult>();
        check.IsPending = true;
        try
        {
            // TrySetResult ignores a second callback, where SetResult would throw.
            Wrapper.CheckAgeRangeResult(requiredAge, result => answer.TrySetResult(result));
            return await answer.Task;
        }
        finally
        {
            // Also reached when the plug-in call throws; otherwise every later Show would be
            // answered as busy.
            check.IsPending = false;
        }
    }

    /// <summary>One for all views.</summary>
    private sealed class Check
    {
        public bool IsPending { get; set; }
    }
}
