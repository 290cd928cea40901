/*
 * Formats the consents, the configuration and the player's place for reading. Consents and
 * Diagnostics return blocks for the panel, LegalList returns plain text for the clipboard, and the
 * private formatters are shared between them. Age and Legal query the service at each use, so one
 * report may ask several times and nothing in it is older than the call. Missing values become a
 * dash or a short note, which keeps the layout the same.
 */
using static System.FormattableString;

namespace Kestrum.Privacy;

/// <summary>The texts of the <see cref="ConsentFoldout"/>, read from the service at the moment of asking.</summary>
internal sealed class ConsentReport(IConsentService service, UsercentricsLocation location)
{
    public const string Nothing = "—";

    private const string NotAvailable = "— n/a";
    private const string NoLegalConsents = "— (no legal consents returned)";

    /// <summary>
    /// Without an age consent this is the default Consent, and its status is printed like a real
    /// one.
    /// </summary>
    private Consent Age => service.GetConsents(ConsentType.AgeCompliance).FirstOrDefault();

    /// <summary>
    /// A consent without an id sorts as an empty text, ahead of the named ones.
    /// </summary>
    private List<Consent> Legal =>
        [.. service.GetConsents(ConsentType.Legal).OrderBy(consent => consent.ServiceIdentifier ?? "", StringComparer.CurrentCulture)];

    /// <summary>
    /// Prefers the inner message, since wrappers such as TargetInvocationException say little
    /// themselves. It looks one level deep: for A wrapping B wrapping C the text is B's.
    /// </summary>
    public static string GetExceptionMessage(Exception failure) =>
        (failure.InnerException ?? failure).Message is { Length: > 0 } message ? message : "Unknown error.";

    public Block[] Consents(ServiceNames names) =>
    [
        new("Summary",
        [
            Invariant($"Legal consents: {Legal.Count}"),
            "Age Compliance: " + FormatConsentStatus(Age),
            "Advertising Identifier: "
                + service.GetConsents(ConsentType.AdvertisingIdentifier).Select(FormatConsentStatus).FirstOrDefault(Nothing),
            "Usercentrics country: " + location.FormatUsercentricsLocation(),
            "Usercentrics active ruleset: " + FormatActiveUsercentricsRuleset(Age.Status, GetUsercentricsRulesets()),
        ]),
        new("Legal: Service Name (Template ID)", [.. LegalLines(names)]),
    ];

    public Block[] Diagnostics(string? lastAskFailed)
    {
        // The views and the configuration belong to the concrete class. For another implementation
        // of the interface this is null, and the lines that need it fall back to "n/a".
        var own = service as ConsentService;
        // Read once and passed on, so both uses below agree and a failing config is logged once
        // for each report.
        var rulesets = GetUsercentricsRulesets();
        ConsentType[] types = [ConsentType.AgeCompliance, ConsentType.Legal, ConsentType.AdvertisingIdentifier];
        // An empty array adds no line when it is spread into the block, so the failure shows only
        // after one has happened.
        string[] failure = string.IsNullOrEmpty(lastAskFailed) ? [] : ["Last AskForConsentFailed: " + lastAskFailed];
        var views = (own?.consentViewInfos ?? []).Select(info => $"- {info.consentType} => {info.consentViewType.FullName}");
        // OfType drops null entries, which a list read from config can hold.
        var entries = (own?.configNode?.consentTypeViewConfigurations ?? []).OfType<ConsentTypeViewConfiguration>().Select(FormatEntry);
        return
        [
            new("Service",
            [
                "Implementation: " + service.GetType().FullName,
                "supportedConsentTypes: " + (own?.supportedConsentTypes.ToString() ?? "n/a"),
            ]),
            new("Asked flags", [.. types.Select(type => $"DidAskForConsent({type}): {service.DidAskForConsent(type)}"), .. failure]),
            new("Usercentrics",
            [
                "Location: " + location.FormatUsercentricsLocationWithRegion(),
                "Active ruleset (best effort): " + FormatActiveUsercentricsRuleset(Age.Status, rulesets),
                .. RulesetLines(rulesets),
            ]),
            new("Configured views (consentViewInfos)", [.. views.DefaultIfEmpty(NotAvailable)]),
            new("Config (consentTypeViewConfigurations)", [.. entries.DefaultIfEmpty(NotAvailable)]),
        ];
    }

    /// <summary>For the clipboard.</summary>
    public string LegalList(ServiceNames names)
    {
        List<string> lines =
            [Invariant($"Legal consents ({Legal.Count}) @ {GameClock.DeviceLocal:yyyy-MM-dd HH:mm:ss}"), .. LegalLines(names)];
        // KeyOf gives null and empty ids the same key, and Distinct lists it once. With the ids
        // "a", null and "" and a map that knows only "a", the result is the single entry
        // "<no-id>".
        var unnamed =
            Legal.Select(consent => ServiceNames.KeyOf(consent.ServiceIdentifier)).Where(key => !names.Has(key)).Distinct().ToList();
        if (unnamed.Count > 0)
        {
            lines.AddRange(["", "NOT PROVIDED ids:", .. unnamed.Order(StringComparer.CurrentCulture).Select(key => "- " + key)]);
        }

        // Each line, the last one included, ends in "\n" on every platform.
        return string.Concat(lines.Select(line => line + "\n"));
    }

    private static string FormatValue(string? text) => string.IsNullOrEmpty(text) ? Nothing : text;

    private static string FormatConsentStatus(Consent consent) => $"{consent.Status} (contextFlags: {consent.ContextFlags})";

    private static string FormatEntry(ConsentTypeViewConfiguration entry) =>
        $"- {entry.consentType} | autoAsk={entry.askForConsentAutomatically} "
        + $"| view='{(string.IsNullOrEmpty(entry.consentViewTypeName) ? "<empty>" : entry.consentViewTypeName)}'";

    /// <summary>
    /// The order of the arms matters: the null case comes first, so the later ones can read the
    /// rule sets. A known age decides next. Otherwise the default id is shown, or the
    /// age-restricted one if that is empty: with no default and the age-restricted id "kids", an
    /// undecided age gives "Default / pending age (kids)".
    /// </summary>
    private static string FormatActiveUsercentricsRuleset(ConsentStatus age, UsercentricsRulesets? rulesets) => (age, rulesets) switch
    {
        (_, null) => Nothing,
        (ConsentStatus.Denied, _) => $"Age restricted ({FormatValue(rulesets.AgeRestrictedRuleSetId)})",
        (ConsentStatus.Granted, _) => $"General ({FormatValue(rulesets.GeneralRuleSetId)})",
        (_, { DefaultRuleSetId.Length: > 0 }) => $"Default / pending age ({rulesets.DefaultRuleSetId})",
        _ => $"Default / pending age ({FormatValue(rulesets.AgeRestrictedRuleSetId)})",
    };

    private static string[] RulesetLines(UsercentricsRulesets? rulesets) => rulesets is null
        ? ["Configured rulesets: " + NotAvailable]
        : [
            "Default / legacy: " + FormatValue(rulesets.DefaultRuleSetId),
            "General: " + FormatValue(rulesets.GeneralRuleSetId),
            "Age restricted: " + FormatValue(rulesets.AgeRestrictedRuleSetId),
            "Alternative: " + FormatValue(rulesets.AlternativeRuleSetId),
        ];

    /// <summary>
    /// Null stands both for an absent node and for one that cannot be read. The failure is logged
    /// and not passed on, so the rest of the report still appears.
    /// </summary>
    private static UsercentricsRulesets? GetUsercentricsRulesets()
    {
        try
        {
            return Core.Config.GetDeserializedPropertyTree<UsercentricsConfigNode>(UsercentricsConfigNode.ConfigKey) is { } node
                ? new(node.ruleSetId, node.generalRuleSetId, node.ageRestrictedRuleSetId, node.alternativeRuleSetId)
                : null;
        }
        catch (Exception failure)
        {
            Log.WarningFormat("[ConsentFoldout] Unable to get Usercentrics config: {0}", GetExceptionMessage(failure));
            return null;
        }
    }

    /// <summary>
    /// Yields at least one line: an empty list becomes the note that there are no legal consents.
    /// </summary>
    private IEnumerable<string> LegalLines(ServiceNames names) => Legal
        .Select(consent => $"{names.FormatService(consent.ServiceIdentifier)} => {FormatConsentStatus(consent)}")
        .DefaultIfEmpty(NoLegalConsents);

    internal sealed record Block(string Header, string[] Lines);

    private sealed record UsercentricsRulesets(
        string? DefaultRuleSetId, string? GeneralRuleSetId, string? AgeRestrictedRuleSetId, string? AlternativeRuleSetId);
}
