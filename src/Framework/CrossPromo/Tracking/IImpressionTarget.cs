namespace Kestrum.CrossPromo;

/// <summary>A way to report an impression. All are found by type and asked by falling priority, until one has got a link out.</summary>
public interface IImpressionTarget
{
    int Priority { get; }

    void Initialize();

    void Deinitialize();

    Task<bool> ExecuteImpression(AdUnit adUnit, IAdInfo adInfo);

    Task<bool> ExecuteImpression(IAdInfo adInfo, IReadOnlyList<string>? impressionEndpoints);

    /// <summary>With <paramref name="processUrls"/>, the endpoints first go through the ad's tracking events.</summary>
    Task<bool> ExecuteImpression(IAdInfo adInfo, IReadOnlyList<string>? impressionEndpoints, bool processUrls);
}

internal static class AdInfoExtensions
{
    public static IReadOnlyList<string> LinksFor(this IAdInfo adInfo, IReadOnlyList<string>? endpoints, bool processUrls) =>
        (processUrls ? adInfo.TrackingEvents?.ProcessUrls(endpoints) : null) ?? endpoints ?? [];
}
