namespace Kestrum.Privacy;

/// <summary>Shows nothing: the device's own setting is the answer. For a child the device is not even asked.</summary>
public sealed class AdvertisingIdentifierConsentView : IConsentView
{
    private bool _isChild;

    public ConsentType SupportedConsentTypes => ConsentType.AdvertisingIdentifier;

    public bool SupportsConsentManagement => false;

    public void SetUserUnderChildProtection(bool isProtected) => _isChild = isProtected;

    public async Task<ConsentViewResult> Show() =>
        new(new Consent(ConsentType.AdvertisingIdentifier, _isChild ? ConsentStatus.Denied : await AskDeviceAsync()));

    public Task<ConsentViewResult> ShowLegalConsentManagement() => throw new NotImplementedException("The device manages this itself.");

    private static async Task<ConsentStatus> AskDeviceAsync()
    {
        var service = Core.GetService<IAdvertisingIdService>() ?? throw new InvalidOperationException("There is no IAdvertisingIdService.");
        return (await service.GetAdvertisingIdInfoAsync()).ConsentStatus;
    }
}
