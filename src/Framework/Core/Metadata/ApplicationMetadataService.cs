/*
 * Gives the application's package identifier and its legal links. Initialize copies the identifier
 * and loads the config node; a link getter then looks for a translation in the language that
 * SystemLocaleProvider reports, and lets Link add the mobile suffix. Before Initialize the
 * identifier and the plain links are empty strings.
 */
using Engine.Hosting;
using Kestrum.Metadata.Configuration;

namespace Kestrum.Metadata;

/// <summary>The application's store identity and its legal links, in the device's language where there is a translation.</summary>
[ServiceIdentifyingType]
public interface IApplicationMetadataService : ICoreService
{
    /// <summary>The package identifier.</summary>
    string StoreApplicationIdentifier { get; }

    string GetPrivacyPolicyUrl(bool shouldGetMobileView = false);

    string GetTermsOfServiceUrl(bool shouldGetMobileView = false);
}

[RequiredServices]
public sealed class ApplicationMetadataService : CoreService, IApplicationMetadataService
{
    public const string MobileViewUrlSuffix = "?layout=mobile";

    private ApplicationMetadataConfigNode _configNode = new();

    public string StoreApplicationIdentifier { get; private set; } = "";

    /// <summary>
    /// Searched again at each read. Case is ignored, so "DE" serves a device set to de-AT; the
    /// first match wins and null entries never match.
    /// </summary>
    private LocalizedPrivacyPolicyUrls? Translation => _configNode.localizedUrls?.Find(static urls =>
        string.Equals(
            urls?.isoLanguageCode, SystemLocaleProvider.CultureInfo.TwoLetterISOLanguageName, StringComparison.OrdinalIgnoreCase));

    /// <summary>
    /// A translation that matches is used even if its url is empty; the node's own url serves only
    /// when none matches.
    /// </summary>
    public string GetPrivacyPolicyUrl(bool shouldGetMobileView = false) =>
        Link(Translation is { } urls ? urls.privacyPolicyUrl : _configNode.privacyPolicyUrl, shouldGetMobileView);

    public string GetTermsOfServiceUrl(bool shouldGetMobileView = false) =>
        Link(Translation is { } urls ? urls.termsOfServiceUrl : _configNode.termsOfServiceUrl, shouldGetMobileView);

    protected override void Initialize()
    {
        StoreApplicationIdentifier = AppInfo.PackageId;
        _configNode = Core.Config.GetDeserializedPropertyTree<ApplicationMetadataConfigNode>(ApplicationMetadataConfigNode.ConfigKey)
            ?? new();
    }

    protected override void Deinitialize()
    {
    }

    private static string Link(string? url, bool mobileView) => url + (mobileView ? MobileViewUrlSuffix : "");
}
