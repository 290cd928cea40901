using Kestrum.Config;

namespace Kestrum.Advertisements.AlMax;

public sealed class AlmaxConfigNode : ConfigNode
{
    public const string ConfigKey = "AlmaxConfigNode";

    /// <summary>The SDK's key. Never logged.</summary>
    public string? appLovinId = "default";

    public string? videoId = "";
    public string? interstitialId = "";
    public string? appOpenAdId = "";
    public string? bannerId = "";

    /// <summary>For a network adapter; only the testers' panel reads it.</summary>
    public string? adMobAppId = "";

    /// <summary>The start waits for the install's media source, whose segment may have ad units of its own.</summary>
    public bool enableSegmentationByMediaSource;

    public List<Segment?>? segments = [];

    /// <summary>Else the first prepare starts the SDK.</summary>
    public bool startMediationOnInitialization = true;

    public bool enableMediationLogs;
    public bool showMediationDebugOnStart;

    /// <summary>For the build, like <see cref="androidAdapters"/>.</summary>
    public List<AdapterUseChoice?>? appleAdapters = [];

    public List<AdapterUseChoice?>? androidAdapters = [];

    public static AlmaxConfigNode Current => Core.Config.GetConfigNode<AlmaxConfigNode>(ConfigKey) ?? new();

    public override string Key => ConfigKey;

    /// <summary>That of the media source's segment if it names one, else the common one.</summary>
    public string AdUnitIdOf(AlMaxFormat format, string? mediaSource)
    {
        var segment = enableSegmentationByMediaSource && !string.IsNullOrEmpty(mediaSource)
            ? segments?.Find(candidate => candidate?.mediaSource == mediaSource)
            : null;
        var (special, common) = format switch
        {
            AlMaxFormat.Banner => (segment?.bannerId, bannerId),
            AlMaxFormat.Interstitial => (segment?.interstitialId, interstitialId),
            AlMaxFormat.Rewarded => (segment?.videoId, videoId),
            _ => (segment?.appOpenAdId, appOpenAdId),
        };
        return string.IsNullOrEmpty(special) ? common ?? "" : special;
    }
}

public sealed class Segment(string? source, string? interstitial, string? video, string? appOpen, string? banner)
{
    public string? mediaSource = source;
    public string? interstitialId = interstitial;
    public string? videoId = video;
    public string? appOpenAdId = appOpen;
    public string? bannerId = banner;

    public Segment() : this("", "", "", "", "")
    {
    }
}

public sealed class AdapterUseChoice
{
    public string? adapterName;
    public bool use = true;
    public bool isRequired;
    public bool isDefault;
}
