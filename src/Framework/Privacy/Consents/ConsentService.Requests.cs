/*
 * Runs the configured views one after another and gathers what they answer. AskForConsentAsync
 * checks that the types are supported, shows each matching view through ShowAsync, and hands all
 * the answers to ApplyConsentChange in one batch at the end. An age answer found on the way is
 * passed to the views after it, which is why the views must already be sorted with the age first.
 * OpenConsentManagementAsync is the separate path for changing legal answers later; it stores its
 * result the same way.
 */
namespace Kestrum.Privacy;

// Showing the views. A view that fails costs only its own answer.
public sealed partial class ConsentService
{
    private const string Asking = nameof(AskForConsentAsync);
    private const string Managing = nameof(OpenConsentManagementAsync);

    public async Task<ConsentViewResult> AskForConsentAsync(ConsentType types)
    {
        // One unsupported type refuses the whole request before any view is shown. With Legal and
        // AgeCompliance asked (5) and only AgeCompliance supported (4), 5 & ~4 leaves 1, so Legal
        // is reported.
        if ((types & ~supportedConsentTypes) is not ConsentType.None and var unsupported)
        {
            Log.ErrorFormat(
                "{0} {1} unable to ask for consent of type '{2}'. Supported consent types are '{3}'. "
                + "Configure consent views for missing types in '{4}'.",
                Name, Asking, unsupported, supportedConsentTypes, nameof(ConsentConfigNode));
            return Fail("Unable to ask for consent. Unsupported consent type.");
        }

        List<Consent> answers = [];
        Dictionary<ConsentType, string> errors = [];
        // Starts from the stored age, so a request without AgeCompliance still tells its views
        // what an earlier one found.
        var age = _ageConsent;
        // One shared type is enough. A view configured for Legal and AdvertisingIdentifier (3) is
        // shown when only Legal (1) is asked, and all of its answers are kept.
        foreach (var info in consentViewInfos.Where(info => (info.consentType & types) != 0))
        {
            Log.InfoFormat("{0} {1} for type {2} using view {3}.", Name, Asking, info.consentType, info.Name);
            var view = info.Create();
            // The view must support everything it is configured for, not just the types asked for
            // now.
            if (!view.SupportedConsentTypes.HasFlag(info.consentType))
            {
                Log.ErrorFormat(
                    "{0} {1} '{2}' does not support consent types '{3}'. Asking for consent type '{4}' failed. Fix configuration in '{5}'.",
                    Name, Asking, info.Name, types & ~view.SupportedConsentTypes, types, nameof(ConsentConfigNode));
                return Fail("Configuration error. Invalid consent type for view.");
            }

            var result = await ShowAsync(view, info, age);
            if (result is { Error.Length: > 0 })
            {
                errors[info.consentType] = result.Error;
                // The failure is noted under all the types of this view, and the loop goes on, so
                // the other views still get their turn.
                continue;
            }

            var consents = result.Consents ?? [];
            answers.AddRange(consents);
            if (info.consentType.HasFlag(ConsentType.AgeCompliance))
            {
                // Kept in a local because _ageConsent changes only after the loop. If the view
                // gave no age consent, this becomes a default value with status Unknown, and later
                // views are told nothing.
                age = consents.FirstOrDefault(consent => consent.Type == ConsentType.AgeCompliance);
            }
        }

        ApplyConsentChange(answers);
        // A result can hold both answers and errors. The answers are stored by then, so an error
        // here doesn't mean that nothing changed.
        return errors.Count == 0 ? new(answers) : new(answers, "Error while showing consents in at least one consent view.", errors);
    }

    public async Task<ConsentViewResult> OpenConsentManagementAsync()
    {
        // Needs a view configured for Legal and nothing else; one that also has another type is
        // not taken.
        if (consentViewInfos.FirstOrDefault(info => info.consentType == ConsentType.Legal) is not { } info)
        {
            const string NoView = "Unable to open consent management: legal consent view is not configured.";
            Log.ErrorFormat("{0} {1} {2} supportedConsentTypes={3}", Name, Managing, NoView, supportedConsentTypes);
            return new(NoView);
        }

        Log.InfoFormat("{0} {1} opening Legal consent management using view {2}.", Name, Managing, info.Name);
        var result = await info.Create().ShowLegalConsentManagement();
        Log.Info(() => $"{Name} {Managing} Legal consent management result is {Describe(result)}");
        // Failures on this path go to the caller and the log but don't raise AskForConsentFailed,
        // and the stored consents stay as they are.
        if (result is { Error.Length: > 0 })
        {
            Log.ErrorFormat("{0} {1} Legal consent management failed. view={2} error={3}", Name, Managing, info.Name, result.Error);
            return result;
        }

        if (result.Consents is null)
        {
            const string Missing = "Legal consent management returned invalid result: consents are missing.";
            Log.ErrorFormat(
                "{0} {1}::{2} {3} view={4}", Name, Managing, nameof(IConsentView.ShowLegalConsentManagement), Missing, info.Name);
            return new(Missing);
        }

        ApplyConsentChange(result.Consents);
        return result;
    }

    private static void TellAge(IConsentView view, ConsentViewInfo info, Consent age)
    {
        // A view that asks for the age itself is not told it. Unknown and Unavailable are passed
        // over too, so silence means "not known" and never "adult". Denied gives true, Granted
        // gives false.
        if (!info.consentType.HasFlag(ConsentType.AgeCompliance) && age.Status is ConsentStatus.Granted or ConsentStatus.Denied)
        {
            var isChild = age.Status == ConsentStatus.Denied;
            Log.InfoFormat(
                "{0} {1}::{2} type={3} userUnderChildProtection={4} ageComplianceStatus={5} contextFlags={6}",
                Name, Asking, nameof(view.SetUserUnderChildProtection), info.consentType, isChild, age.Status, age.ContextFlags);
            view.SetUserUnderChildProtection(isChild);
        }
    }

    private static string Describe(ConsentViewResult result) => result switch
    {
        { Consents: null } => "invalid empty result.",
        { Error.Length: > 0 } => $"an error: '{result.Error}'.",
        _ => string.Concat(result.Consents.Select(consent =>
            $"\ntype={consent.Type} service={(consent.ServiceIdentifier is { Length: > 0 } id ? id : "none")} "
            + $"status={consent.Status} contextFlags={consent.ContextFlags}")),
    };

    /// <summary>Gives consents, or an error that has been reported.</summary>
    private async Task<ConsentViewResult> ShowAsync(IConsentView view, ConsentViewInfo info, Consent age)
    {
        ConsentViewResult result;
        try
        {
            // Guarded as well, since it calls the platform too: its failure must not cost the answers of the other views.
            TellAge(view, info, age);
            result = await view.Show();
        }
        catch (Exception failure)
        {
            const string Thrown = "Exception while showing consent view.";
            Log.ErrorFormat("{0} {1}::{2} {3} view={4} exception={5}", Name, Asking, nameof(view.Show), Thrown, info.Name, failure.Message);
            // An exception doesn't mark the types as asked, so DidAskForConsent can still report
            // them as open.
            return Fail(Thrown);
        }

        Log.Info(() => $"{Name} {Asking} for type {info.consentType} using view {info.Name}. Result is {Describe(result)}");
        if (result is { Error.Length: > 0 })
        {
            // An error that the view itself returns counts as asked, though there is no consent to
            // store.
            _asked |= info.consentType;
            return Fail(result.Error);
        }

        if (result.Consents is null)
        {
            const string Missing = "Consent view returned invalid result: consents are missing.";
            Log.ErrorFormat("{0} {1}::{2} {3} view={4}", Name, Asking, nameof(view.Show), Missing, info.Name);
            return Fail(Missing);
        }

        return result;
    }

    private ConsentViewResult Fail(string error)
    {
        // Raised for each failing view, so one request can raise it several times. The combined
        // error at the end of a request doesn't raise it again.
        EngineLog.GuardEach(AskForConsentFailed, listener => listener(error));
        return new(error);
    }
}
