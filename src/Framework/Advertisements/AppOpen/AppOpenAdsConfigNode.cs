using Kestrum.Config;

namespace Kestrum.Advertisements.AppOpen;

public sealed class AppOpenAdsConfigNode : ConfigNode
{
    public const string ConfigKey = "AppOpenAdsConfigNode";

    public AppOpenAdsConfiguration? configuration = new();
    public bool disableInEditor = true;

    public override string Key => ConfigKey;

    public override void OnWillSerialize() => Validate();

    public override bool Validate() => configuration?.Validate() ?? false;
}

public sealed class AppOpenAdsConfiguration
{
    /// <summary>When the window gets the focus back.</summary>
    public bool showAutomaticallyOnWarmLaunch;

    public bool showAutomaticallyOnColdLaunch;

    /// <summary>How long a launch waits for the ad.</summary>
    public float automaticLaunchTimeoutInSeconds = 5;

    public int minimumTimeBetweenAdsInSeconds = 20;
    public int minimumTimeAfterFullscreenAdInSeconds = 20;

    /// <summary>Whole days after the first launch without any app-open ad.</summary>
    public int coolDownPeriodInDays;

    /// <summary>Raises negative times to 0. True when there was one.</summary>
    public bool Validate()
    {
        var hadNegative = automaticLaunchTimeoutInSeconds < 0 || minimumTimeBetweenAdsInSeconds < 0
            || minimumTimeAfterFullscreenAdInSeconds < 0 || coolDownPeriodInDays < 0;
        automaticLaunchTimeoutInSeconds = Math.Max(0, automaticLaunchTimeoutInSeconds);
        minimumTimeBetweenAdsInSeconds = Math.Max(0, minimumTimeBetweenAdsInSeconds);
        minimumTimeAfterFullscreenAdInSeconds = Math.Max(0, minimumTimeAfterFullscreenAdInSeconds);
        coolDownPeriodInDays = Math.Max(0, coolDownPeriodInDays);
        return hadNegative;
    }
}
