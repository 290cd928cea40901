/*
 * Configuration for the store identity, the legal links and the attribution endpoint, found in the
 * config under ConfigKey. ApplicationMetadataService reads the links and picks a translation from
 * localizedUrls; the tester foldout shows appStoreId. UpgradeVersion changes old data in place.
 */
using Kestrum.Config;

namespace Kestrum.Metadata.Configuration;

public sealed class ApplicationMetadataConfigNode : ConfigNode, IVersionedConfigNode
{
    public const string ConfigKey = "core_applicationMetadata";
    public const string DefaultAssetName = "Application Metadata Config Node";

    private const string DefaultReportEndpoint = "https://postbacks.attribution.invalid/";

    /// <summary>For editing tools only, like <see cref="useCustomUrls"/>.</summary>
    public int companyIndex;

    public bool useCustomUrls;
    public string? termsOfServiceUrl = "";
    public string? privacyPolicyUrl = "";
    public List<LocalizedPrivacyPolicyUrls?>? localizedUrls = [];

    /// <summary>Where ad networks send their install postbacks.</summary>
    public string? advertisingAttributionReportEndpoint = DefaultReportEndpoint;

    public string? appStoreId = "";

    public override string Key => ConfigKey;

    /// <summary>Replaces the two retired report endpoints.</summary>
    public bool UpgradeVersion()
    {
        // Null or any other endpoint is left as it is. The default is not one of the two, so a
        // second call finds nothing to do and returns false.
        if (advertisingAttributionReportEndpoint is not ("https://postbacks.kestrum.invalid/" or "https://attribution.kestrum.invalid/"))
        {
            return false;
        }

        advertisingAttributionReportEndpoint = DefaultReportEndpoint;
        return true;
    }
}

public sealed class LocalizedPrivacyPolicyUrls
{
    /// <summary>Two letters.</summary>
    public string? isoLanguageCode = "";

    public string? privacyPolicyUrl = "";
    public string? termsOfServiceUrl = "";
}
