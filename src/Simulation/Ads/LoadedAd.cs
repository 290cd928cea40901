using Engine.Documents;
using Engine.Loading;
using Engine.Objects;

namespace Simulation.Ads;

public enum AdFormat
{
    Banner,
    Interstitial,
    Rewarded,
    AppOpen,
}

/// <summary>What can happen to an ad. Each SDK has its own names for these.</summary>
public enum AdHappening
{
    Loaded,
    Displayed,
    RevenuePaid,
    Clicked,
    Rewarded,
    Hidden,
}

/// <summary>An ad that a network has sold for one impression.</summary>
public sealed record LoadedAd(AdFormat Format, string AdUnitId, AdCreative Creative, double Revenue, string? Placement = null)
{
    /// <summary>What it is made of, which must outlast the clearing out of assets between two days.</summary>
    public IReadOnlyList<object> Held { get; init; } = [];

    /// <summary>As revenue reports spell it.</summary>
    public string FormatName => Format switch
    {
        AdFormat.Banner => "BANNER",
        AdFormat.Interstitial => "INTER",
        AdFormat.Rewarded => "REWARDED",
        _ => "APPOPEN",
    };

    /// <summary>Builds a template, which then lives as long as its document is held.</summary>
    public static Document Built(string address)
    {
        Assets.Require<SceneObject>(address);
        return Assets.Require<Document>(address);
    }
}

public sealed record AdFailure(int Code, string Message)
{
    public static AdFailure NoFill { get; } = new(204, "No fill");

    public static AdFailure Offline { get; } = new(-1009, "No network");

    public static AdFailure NotReady { get; } = new(-24, "No ad is loaded");

    public static AdFailure Busy { get; } = new(-23, "Another ad is on the screen");

    public static AdFailure Broken { get; } = new(-4205, "The ad could not be displayed");
}
