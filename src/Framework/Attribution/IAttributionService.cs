namespace Kestrum.Attribution;

public enum ConversionStatus
{
    Unspecified = 0,
    Received = 1,
    Failed = 2,
}

public enum DeepLinkStatus
{
    Unspecified = 0,
    Found = 1,
    NotFound = 2,
    Error = 3,
}

public enum AdRevenueMediation
{
    VantryLevelPlay = 0,
    AppLovinMax = 1,
    Custom = 2,
    Direct = 3,
    Other = 4,
    AdMob = 5,
    CloudX = 6,
}

/// <summary>Where an install came from, and what it has earned since. Main thread.</summary>
[ServiceIdentifyingType]
[ServiceInitializationConfiguration(true)]
public interface IAttributionService : ICoreService
{
    event Action<Dictionary<string, object?>>? ConversionDataReceived;

    event Action<string>? ConversionDataFailed;

    event Action<Dictionary<string, object?>>? DeepLinkDataReceived;

    /// <summary>Also when there simply is no deep link.</summary>
    event Action<string>? DeepLinkDataFailed;

    /// <summary>Once a run, after the consents were asked, whatever the answers.</summary>
    event Action? AttributionProviderStarted;

    ConversionStatus ConversionDataStatus { get; }

    bool IsAttributionProviderStarted { get; }

    /// <summary>The SDK's own name for this install.</summary>
    string? UniqueDeviceId { get; }

    Dictionary<string, object?>? ConversionData { get; }

    DeepLinkStatus DeepLinkDataStatus { get; }

    Dictionary<string, object?>? DeepLinkData { get; }

    void StartAttributionProvider();

    /// <summary>Only for a configuration in which the developer provides it, and only before the start.</summary>
    void SetCustomUserId(string? id);

    void SendEvent(string name);

    void SendEvent(string name, Dictionary<string, string>? parameters);

    /// <summary>Does nothing where the purchase connector reports the store's purchases by itself.</summary>
    void TrackPurchase(double revenue, string currency, string contentId);

    void TrackCustomPurchase(double revenue, string currency, string contentId, string purchaseSource);

    void LogAdRevenue(
        string network, AdRevenueMediation mediation, double revenue, string currency, Dictionary<string, string>? parameters);

    void SetAdditionalData(Dictionary<string, string>? data);
}
