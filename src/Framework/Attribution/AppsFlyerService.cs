/*
 * Ties the controllers together and owns the SDK object that the lifecycle controller shares.
 * Initialize hands out the config and the callbacks, and gives CompleteInitialization to the
 * customer user ID controller. When that calls back, the SDK is initialised, the purchase
 * connector is set up and the start is requested. The start in turn calls SetAdditionalData,
 * SetUserInviteAttribution and OnProviderStarted, the last of which tells the game.
 */
using Kestrum.Firebase;
using Kestrum.GameServices;
using Kestrum.Metadata;
using Kestrum.Privacy;
using Kestrum.Sdks;
using Kestrum.Vantry;

namespace Kestrum.Attribution;

/// <summary>Brings the attribution SDK up through its five controllers, and turns events and revenue into its calls.</summary>
[RequiredServices(
    typeof(IConsentService), typeof(IAdvertisingIdService), typeof(IApplicationMetadataService), typeof(IFramewrightHostService))]
[InitializeAfterServices(typeof(IFirebaseService), typeof(IFirebaseMessagingService), typeof(IGameServicesService))]
public sealed partial class AppsFlyerService : CoreService, IAttributionService
{
    public const string JavaClass = "com.kestrum.attribution.AppsFlyer";

    private readonly OptionalSdk _sdk = new(JavaClass, "install attribution");
    private readonly AppsFlyerCustomerUserIdController _customerUserId = new();
    private readonly AppsFlyerAdditionalDataController _additionalData = new();
    private readonly AppsFlyerAttributionDataController _data = new();
    private readonly AppsFlyerPurchaseConnectorController _purchaseConnector = new();
    private readonly AppsFlyerSdkLifecycleController _lifecycle;
    private AppsFlyerConfigNode? _node;
    /// <summary>
    /// The last user ID that was not empty, kept for when a later callback brings none.
    /// </summary>
    private string? _resolvedUserId;

    /// <summary>
    /// A field initialiser cannot read another instance field, so the controller that shares _sdk
    /// is made here.
    /// </summary>
    public AppsFlyerService() => _lifecycle = new(_sdk);

    public event Action? AttributionProviderStarted;

    public bool IsAttributionProviderStarted => AppsFlyerSdkLifecycleController.IsAttributionProviderStarted;

    public string? UniqueDeviceId => _sdk.Call<string>("getAppsFlyerId");

    public void StartAttributionProvider() => _lifecycle.StartAttributionProvider();

    public void SetCustomUserId(string? id) => _customerUserId.SetCustomUserId(id, AppsFlyerSdkLifecycleController.IsStartingOrStarted);

    public void SetAdditionalData(Dictionary<string, string>? data)
    {
        // Null and empty data end here without a call to the SDK. During a start this leaves just
        // the warning, and the start goes on.
        if (data is not { Count: > 0 })
        {
            ModuleLog.Warning(this, "Additional data is empty.");
            return;
        }

        ModuleLog.Info(this, FormattableString.Invariant($"Setting  '{data.Count}' additional data parameters."));
        _sdk.Call("setAdditionalData", data);
    }

    protected override void Initialize()
    {
        var node = Core.Config.GetConfigNode<AppsFlyerConfigNode>(AppsFlyerConfigNode.ConfigKey) ?? new();
        _node = node;
        _additionalData.Initialize(node);
        _lifecycle.Initialize(node, _additionalData, new(
            _data.OnConversionDataSuccess, _data.OnConversionDataFail, _data.OnDeepLink,
            SetAdditionalData, SetUserInviteAttribution, OnProviderStarted));
        _purchaseConnector.Initialize(node, () => AppsFlyerSdkLifecycleController.Listener);
        // Last, so that CompleteInitialization finds the lifecycle and purchase controllers ready
        // even if it is called straight away.
        _customerUserId.Initialize(node, CompleteInitialization);
    }

    protected override void Deinitialize()
    {
        _customerUserId.Deinitialize();
        _lifecycle.Deinitialize();
        _purchaseConnector.Deinitialize();
    }

    private void CompleteInitialization(string? userId)
    {
        // An empty ID does not erase a known one: "a" followed by null stays "a".
        _resolvedUserId = string.IsNullOrEmpty(userId) ? _resolvedUserId : userId;
        // True the first time only, so a repeated callback neither sets up the connector again nor
        // asks for another start. The connector comes after it because it needs the listener that
        // InitializeSdk creates.
        if (_lifecycle.InitializeSdk(_resolvedUserId))
        {
            _purchaseConnector.InitializePurchaseConnector();
            StartAttributionProvider();
        }
    }

    private void SetUserInviteAttribution()
    {
        // The template is sent only if the switch is on and the ID has text; otherwise the start
        // goes on without it.
        if (_node is { userInviteAttribution: true, oneLinkId: { Length: > 0 } template })
        {
            ModuleLog.Info(this, template);
            _sdk.Call("setAppInviteOneLinkID", template);
        }
    }

    private void OnProviderStarted()
    {
        ModuleLog.Info(this, method: nameof(AttributionProviderStarted));
        // Received and Failed both meet this condition, since either one is an answer.
        _sdk.Expect("the install's source", () => ConversionDataStatus != ConversionStatus.Unspecified);
        EngineLog.GuardEach(AttributionProviderStarted);
    }
}
