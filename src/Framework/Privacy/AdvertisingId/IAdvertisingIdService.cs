namespace Kestrum.Privacy;

/// <param name="IsSupported">Whether the device has such an identifier at all.</param>
/// <param name="Id">The advertising identifier.</param>
/// <param name="ConsentStatus">Denied when the player has limited ad tracking on the device.</param>
/// <param name="ErrorMessage">Has no bearing on the status.</param>
public sealed record AdvertisingIdInfo(bool IsSupported, string? Id, ConsentStatus ConsentStatus, string? ErrorMessage);

/// <summary>The device's advertising identifier, and whether it may be used. Main thread.</summary>
[ServiceIdentifyingType]
public interface IAdvertisingIdService : ICoreService
{
    event Action<ConsentStatus>? ConsentStatusChanged;

    /// <summary>Asks the device anew, without a time limit. Callers at the same time share one request.</summary>
    Task<AdvertisingIdInfo> GetAdvertisingIdInfoAsync();

    /// <summary>Unknown until the device has answered once.</summary>
    ConsentStatus GetCachedConsentStatus();
}
