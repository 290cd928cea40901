using Kestrum.Config;

namespace Kestrum.Advertisements.Metica;

/// <summary>The second SDK runs on top of the mediation SDK, and takes that one's key and ad units.</summary>
public sealed class MeticaConfigNode : ConfigNode
{
    public const string ConfigKey = "MeticaConfigNode";
    public const string DefaultAssetName = "Metica Config Node";

    /// <summary>Never logged.</summary>
    public string? apiKey = "";

    public string? appId = "";
    public MeticaBannerPosition bannerPosition = MeticaBannerPosition.BottomCenter;
    public bool enableSdkLogs;
    public bool useTestUserIdOverride;
    public string? testUserId = "";

    public override string Key => ConfigKey;

    public string? appLovinSdkKey => MeticaEnvironment.GetAlmaxConfigNode()?.appLovinId;

    public string? bannerAdUnitId => MeticaEnvironment.GetAlmaxConfigNode()?.bannerId;

    public string? interstitialAdUnitId => MeticaEnvironment.GetAlmaxConfigNode()?.interstitialId;

    public string? rewardedAdUnitId => MeticaEnvironment.GetAlmaxConfigNode()?.videoId;

    /// <summary>The node, or why there is none.</summary>
    internal static (MeticaConfigNode? Node, string? Error) Read()
    {
        try
        {
            return MeticaEnvironment.GetConfigNode() is { } node ? (node, null) : (null, "MeticaConfigNode is missing.");
        }
        catch (Exception failure)
        {
            return (null, "Failed to read MeticaConfigNode: " + failure.Message);
        }
    }

    /// <summary>The error text for a blank setting; none for one that is there.</summary>
    internal static string? Missing(string? value, string name) => string.IsNullOrWhiteSpace(value) ? $"Metica {name} is missing." : null;
}
