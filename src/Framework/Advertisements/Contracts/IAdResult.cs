namespace Kestrum.Advertisements;

/// <summary>How a show ended. Each ad unit has a result interface of its own, and that interface is the unit's identity.</summary>
public interface IAdResult
{
    bool WasSuccess { get; set; }

    string? ErrorDescription { get; set; }

    string? Placement { get; set; }

    bool WasClicked { get; set; }

    /// <summary>Set by the controller when the show ends.</summary>
    Type? ProviderType { get; set; }
}

/// <summary>What people call the unit of a result interface.</summary>
[AttributeUsage(AttributeTargets.Interface, Inherited = false)]
public sealed class AdUnitNameAttribute(string adUnitName) : Attribute
{
    public readonly string adUnitName = adUnitName;
}

[AdUnitName("Banner")]
public interface IBannerAdResult : IAdResult;

[AdUnitName("Interstitial")]
public interface IInterstitialAdResult : IAdResult;

[AdUnitName("Rewarded")]
public interface IRewardedAdResult : IAdResult
{
    bool WasRewarded { get; set; }
}

[AdUnitName("AppOpen")]
public interface IAppOpenAdResult : IAdResult;
