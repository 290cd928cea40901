using Engine.Hosting;
using Kestrum.Metadata;

namespace Kestrum.CrossPromo;

/// <summary>Gives one shown ad's tracking links their final form.</summary>
public interface ITrackingEvents
{
    List<string> Clicks { get; }

    List<string> Impressions { get; }

    /// <summary>A new list, without the empty links.</summary>
    List<string> ProcessUrls(IEnumerable<string?>? urls);

    /// <summary>A key that is there already keeps its place.</summary>
    void AddParameter(string key, string? value);
}

/// <summary>
/// Replaces the macros of links that have a query, and appends the ad's parameters to all. Macro values are looked up at each use, and
/// go in unescaped.
/// </summary>
public class TrackingEvents : ITrackingEvents
{
    public const string AssetIdParam = "af_ad_id";
    public const string AssetUnitFormatParam = "af_ad";
    public const string OsVersionKey = "{OS_VERSION}";

    private readonly AdData? _adData;
    private readonly OrderedDictionary<string, string?> _additionalAssetParams = [];

    public TrackingEvents(AdData adData)
    {
        _adData = adData;
        if (adData.CurrentContent?.VideoAsset is { } video)
        {
            NameAsset(video.AssetInfo?.assetId, video.AssetInfo?.originalName);
        }
    }

    public TrackingEvents(string? assetId, string? assetName) => NameAsset(assetId, assetName);

    public virtual List<string> Clicks => ProcessUrls(_adData?.clickUrlsRaw);

    public virtual List<string> Impressions => ProcessUrls(_adData?.impressionUrlsRaw);

    /// <summary>Each begins with an ampersand, the first too.</summary>
    public string AdditionalAssetParams => string.Concat(
        _additionalAssetParams.Select(pair => $"&{Uri.EscapeDataString(pair.Key)}={Uri.EscapeDataString(pair.Value ?? "")}"));

    public virtual List<string> ProcessUrls(IEnumerable<string?>? urls)
    {
        var suffix = AdditionalAssetParams;
        var links = (urls ?? []).OfType<string>().Where(url => url.Length > 0);
        return [.. links.Select(url => (url.Contains('?') ? ReplaceMapKeys(url) : url + "?") + suffix)];
    }

    public virtual void AddParameter(string key, string? value) => _additionalAssetParams[key] = value;

    /// <summary>In the order in which they are replaced.</summary>
    protected virtual OrderedDictionary<string, string?> BuildReplaceMap() => new()
    {
        ["{SOURCE_APP_ID}"] = Core.GetService<IApplicationMetadataService>()?.StoreApplicationIdentifier,
        ["{CAMPAIGN_ID}"] = _adData?.campaignId,
        ["{CREATIVE_ID}"] = _adData?.creativeId,
        ["{DEVICE_MODEL}"] = AppInfo.DeviceModel,
        ["{REGION}"] = SystemLocaleProvider.RegionInfo.TwoLetterISORegionName,
        ["{CREATIVE_NAME}"] = _adData?.creativeName,
    };

    private string ReplaceMapKeys(string url) =>
        BuildReplaceMap().Aggregate(url, (text, macro) => text.Replace(macro.Key, macro.Value, StringComparison.Ordinal));

    private void NameAsset(string? assetId, string? assetName)
    {
        _additionalAssetParams[AssetIdParam] = assetId;
        _additionalAssetParams[AssetUnitFormatParam] = assetName;
    }
}
