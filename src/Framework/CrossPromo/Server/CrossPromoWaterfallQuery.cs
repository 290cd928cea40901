using Engine.Hosting;
using Kestrum.Metadata;

namespace Kestrum.CrossPromo.WaterfallSource;

/// <summary>The body of a request for a queue or for the More Games page.</summary>
public sealed class CrossPromoWaterfallQuery
{
    public string? productId;
    public string? queueName;
    public string? idfa = "";
    public string? idfv;
    public string? gaid;
    public string? userCountry;
    public string? userRegion;
    public CrossPromoScreenResolution resolution;
    public string? osType;
    public string? osVersion;
    public int deviceMemory;
    public string? userAgent;
    public List<string>? supportedClickTargets;
    public List<string>? adUnits;
    public string? deviceModel;

    /// <summary>With what both requests say about the device.</summary>
    internal static CrossPromoWaterfallQuery For(string? appId, string advertisingId, List<string> adUnits) => new()
    {
        productId = appId,
        idfa = advertisingId,
        gaid = advertisingId,
        userCountry = SystemLocaleProvider.RegionInfo.TwoLetterISORegionName,
        userRegion = SystemLocaleProvider.RegionInfo.TwoLetterISORegionName,
        resolution = new() { width = Screen.Width, height = Screen.Height },
        osType = CrossPromoWaterfallSourceUtils.GetPlatformID(),
        supportedClickTargets = CrossPromoWaterfallSourceUtils.GetSupportedClickTargets(),
        adUnits = adUnits,
        deviceModel = AppInfo.DeviceModel,
    };
}

public struct CrossPromoScreenResolution
{
    public int width;
    public int height;
}
